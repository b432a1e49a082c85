namespace PDLX.Missions.Triggers;

/// <summary>Each time the player does what he is being taught.</summary>
public sealed class MissionTriggerDefinitionBeginnerStep : MissionTriggerDefinition
{
    public BeginnerStep Step { get; set; }

    /// <summary>The numbers are stored.</summary>
    public enum BeginnerStep
    {
        None = 0,
        SwapPart = 4,

        /// <summary>Within a tenth of a second after green, and the race driven to its end.</summary>
        LaunchWithGoodReactionTime = 5,
    }
}
