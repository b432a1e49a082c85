/*
 * Turns a configured beginner step into the trigger that watches for it. Swapping a part reports
 * straight from its event. The launch step needs two events: a good reaction time arms the
 * trigger, and the end of the race reports and disarms it. Quitting disarms it without a report.
 */
using PDLX.Menu.Garage.Model;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts a step that beginners are taught.</summary>
public sealed class MissionTriggerDefinitionBeginnerStep : MissionTriggerDefinition
{
    public BeginnerStep Step { get; set; }

    /// <summary>What a beginner has to do. The numbers stand in saves.</summary>
    public enum BeginnerStep
    {
        None = 0,
        SwapPart = 4,

        /// <summary>Within a tenth of a second after green, and the race driven to its end.</summary>
        LaunchWithGoodReactionTime = 5,
    }

    /// <summary>
    /// None, like any number without a case, gives null, so the caller must expect a step that has
    /// no trigger.
    /// </summary>
    internal override MissionTrigger? CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        Step switch
        {
            BeginnerStep.SwapPart => new SwapPartTrigger(game.Parts),
            BeginnerStep.LaunchWithGoodReactionTime => new LaunchWithGoodReactionTimeTrigger(game.Race),
            _ => null,
        };

    private sealed class SwapPartTrigger : MissionTrigger
    {
        public SwapPartTrigger(VehiclePartManagementController parts)
        {
            parts.PartSwapped += OnPartSwapped;
            OnDispose(() => parts.PartSwapped -= OnPartSwapped);
        }

        private void OnPartSwapped(VehiclePartInstanceData? previous, VehiclePartInstanceData current) => OnTriggered();
    }

    private sealed class LaunchWithGoodReactionTimeTrigger : MissionTrigger
    {
        private const float GoodReactionSeconds = 0.1f;

        private bool isArmed;

        public LaunchWithGoodReactionTimeTrigger(RaceControlService race)
        {
            race.PlayerReactionTimeRecorded += OnReactionTimeRecorded;
            race.RaceOver += OnRaceOver;
            race.PlayerQuit += Disarm;
            OnDispose(() => race.PlayerReactionTimeRecorded -= OnReactionTimeRecorded);
            OnDispose(() => race.RaceOver -= OnRaceOver);
            OnDispose(() => race.PlayerQuit -= Disarm);
        }

        /// <summary>
        /// Zero and negative times don't count, and the upper limit is exclusive: 0.05 arms, 0.1
        /// doesn't. The |= keeps an earlier good time if a worse one follows before the race ends.
        /// </summary>
        private void OnReactionTimeRecorded(float seconds) => isArmed |= seconds is > 0f and < GoodReactionSeconds;

        private void OnRaceOver(RaceResult result, bool finishedFirst, float duration)
        {
            // Has to come before disarming, which clears the flag. Whether the race was won plays
            // no part.
            TriggerIf(isArmed);
            Disarm();
        }

        private void Disarm() => isArmed = false;
    }
}
