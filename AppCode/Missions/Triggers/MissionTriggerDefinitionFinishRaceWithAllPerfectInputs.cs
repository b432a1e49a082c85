using PDLX.Gameplay.Timing;
using PDLX.RaceEvents;
using PDLX.Services;

namespace PDLX.Missions.Triggers;

/// <summary>Counts races without a late launch and with only perfect shifts.</summary>
public sealed class MissionTriggerDefinitionFinishRaceWithAllPerfectInputs : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Performance, game.Race);

    /// <summary>A race that is quit, or driven without a shift, has no late input either, and does not count.</summary>
    private sealed class Trigger : MissionTrigger
    {
        private bool hasShifted;

        public Trigger(RacePerformanceTracker tracker, RaceControlService race)
        {
            race.PlayerShifted += OnShifted;
            tracker.RaceEndedWithPerformance += OnRaceEnded;
            OnDispose(() => race.PlayerShifted -= OnShifted);
            OnDispose(() => tracker.RaceEndedWithPerformance -= OnRaceEnded);

            void OnRaceEnded(RacePerformanceData performance)
            {
                var wasDriven = hasShifted && !race.IsQuitting;
                hasShifted = false;
                TriggerIf(wasDriven && performance is { LateLaunch: false, LateShiftCount: 0 });
            }
        }

        private void OnShifted(ShiftData shift) => hasShifted = true;
    }
}
