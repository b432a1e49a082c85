using PDLX.Crates;

namespace PDLX.Missions.Triggers;

/// <summary>Each crate.</summary>
public sealed class MissionTriggerDefinitionOpenCrate : MissionTriggerDefinition
{
    /// <summary>Null for any crate.</summary>
    public Crate? CrateFilter { get; set; }
}
