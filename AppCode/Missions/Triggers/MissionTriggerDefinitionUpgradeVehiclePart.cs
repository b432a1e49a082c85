using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Missions.Triggers;

/// <summary>Counts upgrades of parts or of cars.</summary>
public sealed class MissionTriggerDefinitionUpgradeVehiclePart : MissionTriggerDefinition
{
    /// <summary>The level that it must lead to; below 1 any.</summary>
    public int MinLevel { get; set; }

    /// <summary>Only cars; otherwise only parts.</summary>
    public bool Vehicle { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Parts, MinLevel, Vehicle);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(VehiclePartManagementController parts, int minLevel, bool vehicle)
        {
            parts.PartUpgraded += OnPartUpgraded;
            OnDispose(() => parts.PartUpgraded -= OnPartUpgraded);

            void OnPartUpgraded(VehiclePartInstanceData part, PartStatsUpgradeTransition transition) =>
                TriggerIf((part.Part is VehicleBody) == vehicle && part.Level >= minLevel);
        }
    }
}
