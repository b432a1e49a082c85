/*
 * Judges each gear change on its own, so a single race can report several times.
 */
using PDLX.Gameplay.Timing;
using PDLX.Services;

namespace PDLX.Missions.Triggers;

/// <summary>Counts perfect shifts.</summary>
public sealed class MissionTriggerDefinitionPerfectShift : MissionTriggerDefinition
{
    /// <summary>Whether great shifts count, too.</summary>
    public bool AcceptGreat { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Race, AcceptGreat);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(RaceControlService race, bool acceptGreat)
        {
            race.PlayerShifted += OnShifted;
            OnDispose(() => race.PlayerShifted -= OnShifted);

            // Perfect passes whatever the option says; Good, the rating that the option calls
            // great, passes only with it. Other ratings end in a false condition.
            void OnShifted(ShiftData shift) =>
                TriggerIf(shift.Quality == QTEResult.Perfect || (acceptGreat && shift.Quality == QTEResult.Good));
        }
    }
}
