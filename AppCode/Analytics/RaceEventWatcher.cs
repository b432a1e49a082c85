using Lattix.Util.Device;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceResultSaveData;

namespace PDLX.Analytics;

/// <summary>
/// Follows one race for analytics, until it is complete or its scene ends. Meanwhile it keeps a record of the race in the save
/// game, so that a race that is never completed can be reported as forfeited.
/// </summary>
public sealed class RaceEventWatcher(
    GarageModel garage,
    RaceResultsManager results,
    Skarnel skarnel,
    FocusManager focusManager,
    AnalyticsPerformanceSampling performance
) : Component
{
    private const float PerfectReactionTimeWindowSeconds = 0.017f;
    private const double Unknown = -1.0;

    private readonly DrivingRecord driving = new();
    private readonly PendingAnalyticsData record = new()
    {
        GUID = Guid.NewGuid().ToString(),
        ReactionTime = Unknown,
        ElapsedTime = Unknown,
    };
    private RacingGameManager race = null!;
    private PlayerCarController car = null!;
    private LaunchData? launchAwaitingReaction;
    private double? launchTime;
    private float targetWinRate;

    /// <param name="finalTargetWinRate">How often the player should beat such an opponent; -1 when nobody was matched.</param>
    public void InitializeForRace(AbstractRaceEvent raceEvent, RacingGameManager racingGameManager, float finalTargetWinRate)
    {
        race = racingGameManager;
        car = race.PlayerHumanCar!;
        targetWinRate = finalTargetWinRate;
        race.SceneObject.AddComponent(this);

        // A restarted race, or one that follows without a visit to the menu, would overwrite the record of the one before.
        AnalyticsGameplayEvents.CheckPendingAnalytics(results);
        record.Event = raceEvent.ID;
        record.LossStreak = results.CurrentLossStreak;
        record.IsLicenseEvent = results.IsRacingLicenseEvent;
        results.SetPendingAnalyticsData(record);
        results.LastRaceGUID = record.GUID;
        AnalyticsGameplayEvents.PlayModeRaceStarted(record, garage, results);

        race.PlayerStartedRace += OnLaunched;
        car.ReactionTimeRecorded += OnReactionTimeRecorded;
        car.Shifted += OnShifted;
        race.SecondPlaceFinished += OnBothFinished;
        race.PlayerQuit += UpdateRecord;
        skarnel.OnPause += UpdateRecord;
        skarnel.OnShutdown += UpdateRecord;
        focusManager.BackButtonPressed += UpdateRecord;
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        performance.ConsumeAverageRaceFps();
    }

    private void Unsubscribe()
    {
        race.PlayerStartedRace -= OnLaunched;
        car.ReactionTimeRecorded -= OnReactionTimeRecorded;
        car.Shifted -= OnShifted;
        race.SecondPlaceFinished -= OnBothFinished;
        race.PlayerQuit -= UpdateRecord;
        skarnel.OnPause -= UpdateRecord;
        skarnel.OnShutdown -= UpdateRecord;
        focusManager.BackButtonPressed -= UpdateRecord;
    }

    private void OnLaunched(LaunchData launch)
    {
        performance.NotifyRaceLaunched();
        launchAwaitingReaction = launch;
        launchTime = World.Clock.Time;
    }

    private void OnReactionTimeRecorded(float seconds)
    {
        if (launchAwaitingReaction is not { } launch)
            return;

        launchAwaitingReaction = null;
        AnalyticsGameplayEvents.GameplayLaunch(launch, seconds, record.GUID);
        driving.PerfectLaunchRevs = launch.RPMPerfect;
        driving.PerfectLaunchTiming = seconds is >= 0f and <= PerfectReactionTimeWindowSeconds;
        record.ReactionTime = seconds;
    }

    private void OnShifted(ShiftData shift)
    {
        driving.Shifts++;
        if (shift.Perfect)
            driving.PerfectShifts++;
        AnalyticsGameplayEvents.GameplayShift(shift, record.GUID);
    }

    private void OnBothFinished(float secondFinishTime)
    {
        Unsubscribe();
        record.AvgFPS = performance.ConsumeAverageRaceFps();
        AnalyticsGameplayEvents.PlayModeRaceComplete(record, race, results.LastRaceResult, driving, targetWinRate);
        results.SetPendingAnalyticsData(null);
        if (record.IsLicenseEvent)
            AnalyticsTutorialEvents.LicenseEventComplete(record.Event, results.LastRaceResult);
    }

    /// <summary>The race may end here without another chance to save how far it got.</summary>
    private void UpdateRecord()
    {
        record.ElapsedTime = World.Clock.Time - launchTime ?? Unknown;
        record.AvgFPS = performance.GetCurrentAverageRaceFps();
    }
}
