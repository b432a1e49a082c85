/*
 * Tracks the chosen race event, its latest result and the loss streak. SetNextRaceEvent stores the
 * event and subscribes to the race service; OnRaceOver and OnPlayerQuit then pass their outcome to
 * Settle. An event with several races also gets a progress object and stays subscribed between its
 * races.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.RaceEvents;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>Keeps count of the races of this session.</summary>
internal sealed class SessionRaceResults(RaceControlService race, AppConfiguration configuration) : IRaceResults
{
    public RaceEvent? LastRaceEvent { get; private set; }

    public AbstractRaceEvent? CurrentLicenseEvent => configuration.LicenseEvents.Get(LastRaceEvent?.ID);

    public bool IsRacingLicenseEvent => CurrentLicenseEvent is not null;

    public RaceEventProgress? CurrentMultiRaceProgress { get; private set; }

    public RaceResult LastRaceResult
    {
        // A race that was started but never settled reads as quit.
        get => field == RaceResult.MidRace ? RaceResult.PlayerQuit : field;
        private set;
    }

    public int CurrentLossStreak { get; private set; }

    public void SetNextRaceEvent(RaceEvent raceEvent)
    {
        LastRaceEvent = raceEvent;
        LastRaceResult = RaceResult.MidRace;
        CurrentMultiRaceProgress = raceEvent.RaceSetup.Count > 1 ? new RaceEventProgress { EventID = raceEvent.ID } : null;
        // Removing a handler that is not there does nothing, so this leaves exactly one
        // subscription even if the previous event was still being listened to.
        Listen(false);
        Listen(true);
    }

    public void CancelRace()
    {
        Listen(false);
        (LastRaceEvent, CurrentMultiRaceProgress, LastRaceResult) = (null, null, RaceResult.Canceled);
    }

    public RewardData? GetLastRaceResultRewards() => null;

    /// <summary>
    /// The loss streak and any progress of a series are kept.
    /// </summary>
    public void ApplyLastRaceResult() => (LastRaceEvent, LastRaceResult) = (null, RaceResult.None);

    private void Listen(bool listens)
    {
        if (listens)
        {
            race.RaceOver += OnRaceOver;
            race.PlayerQuit += OnPlayerQuit;
        }
        else
        {
            race.RaceOver -= OnRaceOver;
            race.PlayerQuit -= OnPlayerQuit;
        }
    }

    private void OnRaceOver(RaceResult raw, bool localPlayerFinishedFirst, float duration)
    {
        // Has to come before the counters move on, because both the result and the opponent type
        // are looked up with the progress of the race just run.
        Settle(LastRaceEvent!.GetRaceResult(raw, duration, CurrentMultiRaceProgress));
        if (CurrentMultiRaceProgress is { } progress)
        {
            progress.CurrentRaceIndex++;
            progress.Wins += LastRaceResult == RaceResult.PlayerWon ? 1 : 0;
            // Whatever is not a win counts as a loss, disqualification included.
            progress.Losses += LastRaceResult == RaceResult.PlayerWon ? 0 : 1;
        }
        else
        {
            // A single race is over for good. A series keeps listening until it is quit, cancelled
            // or replaced.
            Listen(false);
        }
    }

    private void OnPlayerQuit()
    {
        Listen(false);
        // Settle still needs the progress to find the current race's setup, so it is cleared
        // afterwards.
        Settle(RaceResult.PlayerQuit);
        CurrentMultiRaceProgress = null;
    }

    /// <summary>Only races against matched opponents count for the streak.</summary>
    private void Settle(RaceResult result)
    {
        if (
            LastRaceEvent!.GetCurrentRaceSetup(CurrentMultiRaceProgress)?.OpponentModifier.Type
            == RaceEventOpponentModifier.OpponentType.Replay
        )
            CurrentLossStreak = LossStreakCalculator.NextLossStreak(CurrentLossStreak, result);
        LastRaceResult = result;
    }
}
