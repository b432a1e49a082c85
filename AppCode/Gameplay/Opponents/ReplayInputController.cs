using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Opponents;

/// <summary>Plays back a recorded race. The car reacts to this race's green light as fast as it did to its own.</summary>
public sealed class ReplayInputController : Component, IInjectOnLoad
{
    private ReplayCarController car = null!;
    private RacingGameManager gameManager = null!;
    private TimeWarper warper = null!;
    private bool isCountingDown;
    private bool hasLaunched;
    private double scheduledGreenAt;

    /// <summary>Seconds from green to the recorded launch; negative when the driver let go early.</summary>
    private float launchAfterGreen;

    /// <summary>Game time from which the car's reaction time counts; 0 before the countdown.</summary>
    public double PlaybackGreenAnchorWallTime =>
        !isCountingDown ? 0.0
        : launchAfterGreen >= 0f ? gameManager.RaceStartTime
        : scheduledGreenAt;

    [InjectedProperty]
    private AsyncReplayHandler ReplayHandler { get; set; } = null!;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    /// <summary>Seconds from the launch until the car leaves the staging beam.</summary>
    public static float ComputeLaunchToBeamTime(CarPositionKey[] keys, float beamDistance) => ReplayRules.FindTimeAt(keys, beamDistance);

    public void Initialize(RacingGameManager racingGameManager, IAsyncReplay replay)
    {
        car = GetComponent<ReplayCarController>() ?? throw new InvalidOperationException($"'{Name}' has no car that can be shown.");
        gameManager = racingGameManager;
        gameManager.CountdownStarted += OnCountdownStarted;
        gameManager.RaceStateChanged += OnRaceStateChanged;

        var constants = (GameplayConfigurationConstants)ConstantsManager.Constants;
        var (keys, reactionTime) = (ReplayHandler.GetPositionKeys(replay), ReplayHandler.GetReactionTime(replay));
        launchAfterGreen = reactionTime - ComputeLaunchToBeamTime(keys, constants.StagingBeamCrossDistance);
        warper = new TimeWarper(AppConfig.RaceTuningData, constants.TimedBot.TimeWarping, ReplayHandler.GetLaunchToFinishTime(replay));
        car.SetInputController(this);
        car.SetKeys(keys, GetTime);
        car.SetShiftTimesSinceLaunch(ReplayHandler.GetShiftTimesSinceLaunch(replay));
        car.SetWheelieInformation(GetWheelie(replay));
        car.SetRecordedReactionTimeFromReplay(reactionTime);
    }

    protected override void OnDestroyed()
    {
        if (!gameManager.IsAlive())
            return;

        gameManager.CountdownStarted -= OnCountdownStarted;
        gameManager.RaceStateChanged -= OnRaceStateChanged;
    }

    /// <summary>The recording counts the time of the wheelie from its own start, the car from the launch.</summary>
    private WheelieInformation GetWheelie(IAsyncReplay replay)
    {
        var wheelie = ReplayHandler.GetWheelieInformation(replay);
        return wheelie with { Time = wheelie.Time - ReplayHandler.GetLaunchKey(replay).Time };
    }

    private void OnCountdownStarted()
    {
        isCountingDown = true;
        hasLaunched = false;
        scheduledGreenAt = gameManager.ScheduledGreenTime;
        car.CanMove = true;
    }

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        if (state != RacingGameManager.RaceState.PreLaunchPullback)
            return;

        isCountingDown = false;
        car.CanMove = false;
    }

    /// <summary>Seconds since the recorded launch; 0 before it. A launch before green is timed from the scheduled green.</summary>
    private float GetTime(double now)
    {
        var green = PlaybackGreenAnchorWallTime;
        var sinceLaunch = (float)(now - green - launchAfterGreen);
        if (green <= 0.0 || sinceLaunch <= 0f)
            return 0f;

        if (!hasLaunched)
        {
            hasLaunched = true;
            car.SyncPathStartFromRigidbody();
        }

        return warper.WarpTime(sinceLaunch);
    }
}
