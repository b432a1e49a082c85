using Engine.Assets;

namespace PDLX.Missions;

/// <summary>The game event that advances a mission. Each kind has its own settings, and missions may share a definition.</summary>
public abstract class MissionTriggerDefinition : DataAsset
{
    /// <param name="alreadyCreditedProgress">The mission's saved progress.</param>
    /// <returns>Null when the settings name nothing to listen to.</returns>
    internal abstract MissionTrigger? CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress);
}
