/*
 * Compares one stat with the threshold at creation and again after each update of the garage's
 * stats, and reports whenever it is high enough.
 */
using PDLX.Menu.Garage.Model;

namespace PDLX.Missions.Triggers;

/// <summary>Counts when a stat of the selected car reaches a threshold.</summary>
public sealed class MissionTriggerDefinitionOwnVehicleWithStat : MissionTriggerDefinition
{
    /// <summary>A variable of its stats.</summary>
    public string StatName { get; set; } = "power";

    public float Threshold { get; set; } = 1200f;

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Garage, StatName, Threshold);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(GarageController garage, string statName, float threshold)
        {
            garage.StatsUpdated += OnStatsUpdated;
            OnDispose(() => garage.StatsUpdated -= OnStatsUpdated);
            // A car that already qualifies would otherwise go unnoticed until the next update.
            OnStatsUpdated();

            // Without a stats context the comparison is with null, which gives false.
            void OnStatsUpdated() => TriggerIf(garage.StatsContext?[statName] >= threshold);
        }
    }
}
