/*
 * Judges each launch by the rating of its engine speed and reports it if that is high enough.
 */
using PDLX.Gameplay.Timing;
using PDLX.Services;

namespace PDLX.Missions.Triggers;

/// <summary>Counts launches at the perfect engine speed.</summary>
public sealed class MissionTriggerDefinitionPerfectLaunch : MissionTriggerDefinition
{
    /// <summary>Whether great launches count, too.</summary>
    public bool AcceptGreat { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Race, AcceptGreat);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(RaceControlService race, bool acceptGreat)
        {
            race.PlayerLaunched += OnLaunched;
            OnDispose(() => race.PlayerLaunched -= OnLaunched);

            // Good is the rating that the option calls great. The report comes at the launch, so
            // it doesn't depend on how the race ends.
            void OnLaunched(LaunchData launch) =>
                TriggerIf(launch.RPMResult == QTEResult.Perfect || (acceptGreat && launch.RPMResult == QTEResult.Good));
        }
    }
}
