using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.Ratings;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;
using static PDLX.RaceEvents.RaceResultSaveData;

namespace PDLX.RaceEvents;

/// <summary>
/// Settles what a race means for the save game. The result stays in the save until a screen has consumed it, so a race that was
/// interrupted by closing the game is settled at the next start.
/// </summary>
public sealed class RaceResultsManager(
    SaveData.GameData gameData,
    GarageController garage,
    RaceControlService race,
    RacePayout payout,
    LicenseManager license,
    LadderService ladder,
    ITimeSource time,
    AppRatingsPromptDelegate ratingRules
) : IRaceResultsManager
{
    public event Action? RaceWillStart;

    public event Action<int, int>? PlayerWonRace;

    public event Action<RaceResult>? PlayerLostRace;

    public RaceEvent? LastRaceEvent => Save.LastRaceEvent;

    /// <summary>Set from the start of a licence race to its end. It is not saved.</summary>
    public AbstractRaceEvent? CurrentLicenseEvent { get; private set; }

    /// <summary>From the start of an event until it is decided, also between the races of a series. It is not saved.</summary>
    public bool IsEventUnderWay { get; private set; }

    public bool IsRacingLicenseEvent => CurrentLicenseEvent is not null;

    public bool IsRacingMultiRaceEvent => LastRaceEvent is { RaceSetup.Count: > 1 };

    /// <summary>Null outside a series.</summary>
    public RaceEventProgress? CurrentMultiRaceProgress => Save.CurrentMultiRaceProgress;

    public bool HasLastRaceResult => Save.LastRaceResult != RaceResult.None;

    /// <summary>A race that has not ended reads as quit.</summary>
    public RaceResult LastRaceResult => Save.LastRaceResult == RaceResult.MidRace ? RaceResult.PlayerQuit : Save.LastRaceResult;

    /// <inheritdoc cref="RaceResultSaveData.CurrentLossStreak"/>
    public int CurrentLossStreak => Save.CurrentLossStreak;

    /// <inheritdoc cref="RaceResultSaveData.LastRaceGUID"/>
    public string? LastRaceGUID
    {
        get => Save.LastRaceGUID;
        set => Save.LastRaceGUID = value;
    }

    private RaceResultSaveData Save => gameData.RaceResults;

    private AbstractRaceEvent? CurrentEvent => CurrentLicenseEvent ?? LastRaceEvent;

    private VehicleRaceData SelectedCarCounts => GetOrAdd(Save.RacesPerVehicle, garage.VehicleSelection.VehicleBody!.ID);

    /// <summary>No series is continued after a restart, so closing the game in one has lost it, also between two of its races.</summary>
    public void BecomeCurrentGame()
    {
        var wasCalledOff = Save.LastRaceResult == RaceResult.Canceled;
        if (!wasCalledOff && CurrentMultiRaceProgress is { } progress && LastRaceEvent?.HasWonSeries(progress) != true)
            Save.LastRaceResult = RaceResult.MidRace;
    }

    /// <summary>Starts a pool event whose entry fee has been paid.</summary>
    public void SetNextRaceEvent(RaceEvent raceEvent)
    {
        CurrentLicenseEvent = null;
        Save.CurrentMultiRaceProgress = raceEvent.RaceSetup.Count > 1 ? new RaceEventProgress { EventID = raceEvent.ID } : null;
        Save.LastRaceEvent = raceEvent;
        InitializeRace();
    }

    public void SetNextLicenseEvent(AbstractRaceEvent licenseEvent)
    {
        Save.LastRaceEvent = null;
        CurrentLicenseEvent = licenseEvent;
        InitializeRace();
    }

    /// <summary>Marks the event as running. A series is initialised only before its first race.</summary>
    public void InitializeRace()
    {
        ladder.ClearAccumulatedPlayModeLadderDelta();
        Save.LastRaceResultRewards = null;
        Save.LastRaceResult = RaceResult.MidRace;
        SelectedCarCounts.Started++;

        StopListening();
        race.RaceOver += OnRaceOver;
        race.PlayerQuit += OnPlayerQuit;
        IsEventUnderWay = true;

        Log.D($"race starting: {CurrentEvent?.ID}");
        RaceWillStart?.Invoke();
    }

    /// <summary>Ends an event whose race could not be set up, and gives its entry fee back.</summary>
    public void CancelRace()
    {
        CallOffRace();
        EndSeries();
        CurrentLicenseEvent = null;
    }

    /// <summary>Makes a race that the game itself interrupts cost nothing. It can go on until the game has left it, but no longer counts.</summary>
    public void CallOffRace()
    {
        StopListening();
        if (LastRaceEvent is { } raceEvent)
            payout.RefundEntryFee(raceEvent);
        Save.LastRaceResult = RaceResult.Canceled;
    }

    /// <summary>Consumes the stored result. An interrupted race is settled here, and a won series that an older version has not paid.</summary>
    public void ApplyLastRaceResult()
    {
        if (!HasLastRaceResult)
            return;

        if (Save.LastRaceResult == RaceResult.MidRace)
        {
            Log.D("Player closed app mid-race. Recording as loss.");
            SelectedCarCounts.Closed++;
            Forfeit();
        }
        else if (LastRaceEvent is { } series && series.HasWonSeries(CurrentMultiRaceProgress))
        {
            FinishSeries(series);
        }

        EndSeries();
        CurrentLicenseEvent = null;
        Save.LastRaceResult = RaceResult.None;
    }

    /// <inheritdoc cref="RaceResultSaveData.LastRaceResultRewards"/>
    public RewardData? GetLastRaceResultRewards() => Save.LastRaceResultRewards;

    public void MarkRewardsSeen() => Save.LastRaceResultRewards = null;

    public int TotalRacesForVehicle(string bodyId) => Save.RacesPerVehicle.GetValueOrDefault(bodyId)?.Started ?? 0;

    public int TotalRacesForPlayer() => Save.RacesPerVehicle.Values.Sum(static counts => counts.Started);

    public PendingAnalyticsData? GetPendingAnalyticsData() => Save.LastPendingAnalytics;

    public void SetPendingAnalyticsData(PendingAnalyticsData? data) => Save.LastPendingAnalytics = data;

    private static T GetOrAdd<T>(Dictionary<string, T> records, string id)
        where T : new() => records.TryGetValue(id, out var record) ? record : records[id] = new T();

    private void StopListening()
    {
        race.RaceOver -= OnRaceOver;
        race.PlayerQuit -= OnPlayerQuit;
        IsEventUnderWay = false;
    }

    private void OnRaceOver(RaceResult raw, bool localPlayerFinishedFirst, float duration)
    {
        if (CurrentEvent is not { } raceEvent)
            return;

        var result = raceEvent.GetRaceResult(raw, duration, CurrentMultiRaceProgress);
        Save.LastRaceResult = result;
        Log.D($"race complete: {raceEvent.ID}, raceOverResult: {raw}, duration: {duration}, finalResult: {result}");
        RecordRace(raceEvent, result);

        var won = result == RaceResult.PlayerWon;
        if (won)
            SelectedCarCounts.Won++;
        else
            SelectedCarCounts.Lost++;

        if (IsRacingMultiRaceEvent && CurrentMultiRaceProgress is { } progress)
            HandleMultiRaceProgress(raceEvent, progress, won);
        else
            FinishSingleRace(raceEvent, won);
    }

    private void OnPlayerQuit()
    {
        Save.LastRaceResult = RaceResult.PlayerQuit;
        SelectedCarCounts.Quit++;
        Forfeit();
    }

    private void FinishSingleRace(AbstractRaceEvent raceEvent, bool won)
    {
        StopListening();
        if (won && IsRacingLicenseEvent)
            license.MarkCurrentEventCompleted();
        AnnounceOutcome(raceEvent, won);
        ladder.CommitAccumulatedPlayModeLadderDelta();
        CurrentLicenseEvent = null;
    }

    private void HandleMultiRaceProgress(AbstractRaceEvent series, RaceEventProgress progress, bool won)
    {
        progress.CurrentRaceIndex++;
        if (won)
            progress.Wins++;
        else
            progress.Losses++;

        if (series.IsSeriesComplete(progress) || !series.CanStillWinSeries(progress))
        {
            FinishSeries(series);
            return;
        }

        PlayerWonRace?.Invoke(progress.CurrentRaceIndex, series.RaceSetup.Count);

        // Whatever the player does next, the reward is theirs.
        if (series.HasWonSeries(progress))
            FinishSeries(series);
    }

    private void FinishSeries(AbstractRaceEvent series)
    {
        StopListening();
        ladder.CommitAccumulatedPlayModeLadderDelta();
        AnnounceOutcome(series, series.HasWonSeries(CurrentMultiRaceProgress));
        EndSeries();
    }

    private void EndSeries()
    {
        Save.CurrentMultiRaceProgress = null;
        Save.LastRaceEvent = null;
    }

    private void AnnounceOutcome(AbstractRaceEvent raceEvent, bool won)
    {
        if (!won)
        {
            PlayerLostRace?.Invoke(LastRaceResult);
            return;
        }

        Save.LastRaceResultRewards = payout.PayVictory(raceEvent);
        PlayerWonRace?.Invoke(raceEvent.RaceSetup.Count, raceEvent.RaceSetup.Count);
    }

    private void Forfeit()
    {
        StopListening();
        if (CurrentEvent is { } raceEvent)
        {
            RecordRace(raceEvent, RaceResult.PlayerQuit);
            ladder.CommitAccumulatedPlayModeLadderDelta();
        }

        Save.CurrentMultiRaceProgress = null;
        CurrentLicenseEvent = null;
        PlayerLostRace?.Invoke(RaceResult.PlayerQuit);
    }

    /// <summary>Updates everything that counts single races: streaks, the event's history and the ladder.</summary>
    private void RecordRace(AbstractRaceEvent raceEvent, RaceResult result)
    {
        if (IsMatchmadeRace(raceEvent))
            Save.CurrentLossStreak = LossStreakCalculator.NextLossStreak(Save.CurrentLossStreak, result);
        RecordEventHistory(raceEvent, result == RaceResult.PlayerWon);
        ratingRules.SetGameEndedParameters(wonChallenge: false, Save.ConsecutiveEventVictories, 1f, tournamentLeaderboardSize: 0);
        ladder.RecordPlayModeRaceSegment(raceEvent, CurrentMultiRaceProgress, result);
    }

    private bool IsMatchmadeRace(AbstractRaceEvent raceEvent) =>
        !IsRacingLicenseEvent
        && raceEvent.GetCurrentRaceSetup(CurrentMultiRaceProgress)?.OpponentModifier?.Type == RaceEventOpponentModifier.OpponentType.Replay;

    private void RecordEventHistory(AbstractRaceEvent raceEvent, bool won)
    {
        var history = GetOrAdd(Save.EventHistory, raceEvent.ID);
        history.LastCompleted = time.Now;
        if (won)
            history.LastVictory = history.LastCompleted;
        Save.ConsecutiveEventVictories = won ? Save.ConsecutiveEventVictories + 1 : 0;
    }
}
