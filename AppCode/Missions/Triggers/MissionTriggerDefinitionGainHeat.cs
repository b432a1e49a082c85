/*
 * Uses the inherited report method itself as the handler of the heat event, so what the event
 * carries becomes progress without a filter or conversion.
 */
using PDLX.SaveData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts points of heat.</summary>
public sealed class MissionTriggerDefinitionGainHeat : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) => new Trigger(game.Heat);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(HeatManager heat)
        {
            heat.HeatGained += OnTriggered;
            OnDispose(() => heat.HeatGained -= OnTriggered);
        }
    }
}
