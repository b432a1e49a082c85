using Lattix.Saving;

namespace PDLX.Missions.Triggers;

/// <summary>Whatever is spent of a currency.</summary>
public sealed class MissionTriggerDefinitionSpendCurrency : MissionTriggerDefinition
{
    public CurrencyType Currency { get; set; }
}
