/*
 * Passes on the amount that each quick repair announces, so one repair can bring many points of
 * progress.
 */
using PDLX.Menu.Garage.Model;

namespace PDLX.Missions.Triggers;

/// <summary>Counts the durability that quick repairs restore.</summary>
public sealed class MissionTriggerDefinitionRepairDurability : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) => new Trigger(game.Repairs);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(QuickRepairController repairs)
        {
            repairs.QuickRepairPerformed += OnQuickRepairPerformed;
            OnDispose(() => repairs.QuickRepairPerformed -= OnQuickRepairPerformed);

            // The vehicle is ignored: repairs of different cars add to the same mission.
            void OnQuickRepairPerformed(VehicleInstanceData vehicle, int amount) => OnTriggered(amount);
        }
    }
}
