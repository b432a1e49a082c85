using System.Collections;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Effects;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.Shared;

namespace PDLX.Gameplay.Race;

/// <summary>
/// The referee of one race: it runs the phases and decides who has won. This file holds the steps from the intro to the
/// launch; the others hold the set-up before it and the finish after it.
/// </summary>
public sealed partial class RacingGameManager : Component, IInjectOnLoad
{
    private const string IntroFinishedSignalName = "IntroFinished";
    private const double StagingSeconds = 0.5;
    private const int AmberLights = 3;
    private const double SecondsBetweenNormalTicks = 0.5;
    private const double SecondsBetweenProTreeTicks = 0.4;

    /// <summary>A red-light reaction time is capped at this value, so it never shows as 0.000.</summary>
    private const double LatestEarlyReaction = -0.001;

    private RaceState _currentRaceState;
    private bool isIntroOver;
    private bool waitsForIntro;
    private int mulligans;
    private double earlyBeamCrossTime;
    private bool playerWasDisqualified;

    public event Action? Initialized;

    /// <summary>Raised on every assignment, also when the state stays the same.</summary>
    public event Action<RaceState>? RaceStateChanged;

    public event Action<AbstractCarController>? PlayerHumanCarReady;

    /// <summary>Raised when the opponent's car is ready; the argument is null in a solo race.</summary>
    public event Action<AbstractCarController?>? PlayerAICarReady;

    public event Action? CountdownStarted;

    /// <summary>3, 2, 1 for the amber lights, 0 for green, -1 when the lights go out.</summary>
    public event Action<int>? CountdownTick;

    public event Action<LaunchData>? PlayerStartedRace;

    public event Action? PlayerFalseStart;

    /// <summary>The countdown has been called off, and the player may pull back anew.</summary>
    public event Action? CountdownCanceled;

    public event Action? PlayerDisqualified;

    public event Action? PlayerQuit;

    public event RaceOverDelegate? RaceOver;

    /// <summary>Raised with the second car's seconds from green; 0 when no second car finishes.</summary>
    public event Action<float>? SecondPlaceFinished;

    public enum RaceState
    {
        /// <summary>The intro plays, and the cars do not react yet.</summary>
        BeforeStart = 0,

        /// <summary>The player may pull the launch handle back.</summary>
        PreLaunchPullback = 1,

        LaunchStaging = 2,

        /// <summary>The lights count down.</summary>
        LaunchReady = 3,

        Racing = 4,

        /// <summary>The first car has finished.</summary>
        RaceOver = 5,
    }

    public enum OpponentSource
    {
        None = 0,
        AsyncReplay = 1,
        Bot = 2,
    }

    public PlayerCarController? PlayerHumanCar { get; set; }

    public HumanInputController? HumanInputController { get; set; }

    /// <summary>The opponent, whoever drives it; null when the player races alone.</summary>
    public AbstractCarController? PlayerAICar { get; set; }

    public RacingGameCameraManager? CameraManager { get; private set; }

    public RacingLightsManager? LightsManager { get; private set; }

    public RacingLoadingEffectsManager? LoadingEffectsManager { get; private set; }

    public RacingGameComponents RacingComponents { get; private set; } = null!;

    public AbstractRaceEvent? RaceEvent { get; private set; }

    /// <summary>Which race of the event this is. The event itself moves on with the result.</summary>
    public RaceSetupData? RaceSetup { get; private set; }

    public RaceState CurrentRaceState
    {
        get => _currentRaceState;
        set
        {
            _currentRaceState = value;
            RaceStateChanged?.Invoke(value);
        }
    }

    public bool PlayerRedLighted { get; private set; }

    /// <summary>Game time of the green light; 0 before it.</summary>
    public double RaceStartTime { get; private set; }

    /// <summary>Game time at which green is planned.</summary>
    public double ScheduledGreenTime { get; private set; }

    /// <summary>The player may let go before green.</summary>
    public bool AllowEarlyLaunch => PlayerHumanCar!.VehicleConfig.AllowRedLighting;

    /// <inheritdoc cref="GameplayConfigurationConstants.MaxMulligans"/>
    public int MaxMulligans => Constants.MaxMulligans;

    /// <inheritdoc cref="GameplayConfigurationConstants.FalseStartDelay"/>
    public float FalseStartDelay => Constants.FalseStartDelay;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    /// <summary>Gives the cars the abilities of the player's parts; null when content is tested on a bare strip.</summary>
    [InjectedProperty]
    internal GarageController? Garage { get; private set; }

    [InjectedProperty]
    private RaceResultsManager RaceResults { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService RaceControl { get; set; } = null!;

    [InjectedProperty]
    private RaceSetupOpponentService Opponents { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)ConstantsManager.Constants;

    /// <summary>Licence races forgive every false start.</summary>
    private bool CanMulligan => RaceResults.IsRacingLicenseEvent || mulligans < MaxMulligans - 1;

    /// <summary>Lets the player pull back as soon as the intro is over, which may already be the case.</summary>
    public void StartRace()
    {
        waitsForIntro = true;
        if (isIntroOver || !RacingComponents.IntroSequenceSelector.IsPlaying)
            StartPreLaunchPullback();
    }

    public void SkipIntro()
    {
        if (CurrentRaceState != RaceState.BeforeStart)
            return;

        var cut = new IntroCut(RacingComponents);
        RacingComponents.IntroSequenceSelector.SkipIntroSequence();
        StartPreLaunchPullback();
        StartRoutine(TakeBack());

        IEnumerator TakeBack()
        {
            yield return null;
            yield return null;
            cut.TakeBack();
        }
    }

    /// <summary>Lets the player pull back anew, and counts no false start.</summary>
    public void CancelCountdown()
    {
        CountdownCanceled?.Invoke();
        ReturnToLine();
    }

    /// <summary>Seconds from a light of the countdown to green.</summary>
    public float SecondsFromCountdownTickToGreen(int tick) =>
        tick < 1 ? 0f : (float)(tick * (Constants.UseProTree ? SecondsBetweenProTreeTicks : SecondsBetweenNormalTicks));

    protected override void Start() => CurrentRaceState = RaceState.BeforeStart;

    protected override void OnDestroyed()
    {
        trackConditions?.Destroy();
        RaceControl.ClearManager();
    }

    // The intro

    /// <summary>The intro plays while the cars load, so it can end before <see cref="StartRace"/> is called.</summary>
    private void HandleCutsceneSignal(string signalName)
    {
        if (signalName != IntroFinishedSignalName)
            return;

        isIntroOver = true;
        if (waitsForIntro)
            StartPreLaunchPullback();
    }

    private void StartPreLaunchPullback()
    {
        RacingComponents.CutsceneSignalReceiver.SignalReceived -= HandleCutsceneSignal;
        CurrentRaceState = RaceState.PreLaunchPullback;
    }

    // The start

    private void OnPlayerStartedPulling()
    {
        if (CurrentRaceState != RaceState.PreLaunchPullback)
            return;

        if (HumanInputController is { } input)
            input.StartedPulling -= OnPlayerStartedPulling;
        CurrentRaceState = RaceState.LaunchStaging;
        StartRoutine(Stage());
    }

    private IEnumerator Stage()
    {
        yield return new WaitSeconds(StagingSeconds);
        CurrentRaceState = RaceState.LaunchReady;
        PlayerHumanCar!.CaptureStagingBeamDistanceOrigin();
        if (PlayerAICar.IsAlive())
        {
            PlayerAICar.CaptureStagingBeamDistanceOrigin();
            StartRoutine(
                new OpponentReactionWatch(this, PlayerAICar, Constants.StagingBeamCrossDistance, Constants.TimedBot.TimeFudge).Run()
            );
        }

        yield return CountDown();
    }

    private IEnumerator CountDown()
    {
        var firstTick = Constants.UseProTree ? 1 : AmberLights;
        var delay = SeededRandom.Shared.Between(Constants.MinTimeBeforeStart, Constants.MaxTimeBeforeStart);
        ScheduledGreenTime = Clock.Time + delay + SecondsFromCountdownTickToGreen(firstTick);
        CountdownStarted?.Invoke();
        for (var tick = firstTick; tick > 0; tick--)
        {
            yield return WaitUntil(ScheduledGreenTime - SecondsFromCountdownTickToGreen(tick));
            CountdownTick?.Invoke(tick);
        }

        yield return WaitUntil(ScheduledGreenTime);
        GiveGreen();
        if (CurrentRaceState != RaceState.Racing)
            yield return WaitForLaunch();
    }

    private void GiveGreen()
    {
        CountdownTick?.Invoke(0);
        RaceStartTime = Clock.Time;
        if (PlayerRedLighted)
            PlayerHumanCar!.SetReactionTime((float)Math.Min(earlyBeamCrossTime - RaceStartTime, LatestEarlyReaction));
        if (CurrentRaceState != RaceState.Racing)
            PlayerHumanCar!.IsInStartQTE = true;
        if (PlayerAICar.IsAlive())
            PlayerAICar.IsInStartQTE = true;
    }

    private IEnumerator WaitForLaunch()
    {
        yield return new WaitSeconds(FalseStartDelay);
        var isLate = PlayerHumanCar!.IsInStartQTE;
        if (!isLate || !CanMulligan)
            CountdownTick?.Invoke(-1);
        if (isLate)
            DisqualifyOrFalseStart();
    }

    private IEnumerator WaitUntil(double gameTime)
    {
        while (Clock.Time < gameTime)
            yield return null;
    }

    // The launch

    private void OnPlayerLaunched(LaunchData launchData)
    {
        // The handle still works after a disqualification, but the race is over for the player.
        if (playerWasDisqualified || CurrentRaceState is not (RaceState.LaunchReady or RaceState.Racing))
            return;

        if (CurrentRaceState == RaceState.LaunchReady)
            CurrentRaceState = RaceState.Racing;
        if (!MovesCar(launchData.RPMResult) || !MovesCar(launchData.AngleResult))
        {
            DisqualifyOrFalseStart();
            return;
        }

        CameraManager!.TriggerStartRaceShake();
        CameraManager.SetRaceBaseShake();
        PlayerStartedRace?.Invoke(launchData);
        StartRoutine(WatchPlayerBeam(launchData));
    }

    private static bool MovesCar(QTEResult result) => result is not (QTEResult.None or QTEResult.Missed);

    private IEnumerator WatchPlayerBeam(LaunchData launchData)
    {
        var car = PlayerHumanCar!;
        var beamDistance = Constants.StagingBeamCrossDistance;
        while (car.ForwardDistanceFromStart < beamDistance)
            yield return null;

        if (RaceStartTime > 0.0)
        {
            car.SetReactionTime((float)(Clock.Time - RaceStartTime));
            yield break;
        }

        earlyBeamCrossTime = Clock.Time;
        if (car.VehicleConfig.AllowRedLighting)
        {
            PlayerRedLighted = true;
            launchData.RPMResult = QTEResult.Redlight;
        }
        else
        {
            DisqualifyOrFalseStart();
        }
    }

    private void DisqualifyOrFalseStart()
    {
        if (CanMulligan)
        {
            FalseStart();
            return;
        }

        playerWasDisqualified = true;
        PlayerDisqualified?.Invoke();
        if (PlayerAICar.IsAlive())
            StartRoutine(GiveUpOnLater(PlayerAICar));
        else
            CompleteSoloDisqualifiedRace();
    }

    private void FalseStart()
    {
        PlayerFalseStart?.Invoke();
        mulligans++;
        ReturnToLine();
    }

    /// <summary>Puts both cars back on the line, where the player pulls back anew.</summary>
    private void ReturnToLine()
    {
        PlayerRedLighted = false;
        earlyBeamCrossTime = 0.0;
        RaceStartTime = 0.0;
        StopAllRoutines();
        CurrentRaceState = RaceState.PreLaunchPullback;
        if (HumanInputController is { } input)
        {
            input.StartedPulling -= OnPlayerStartedPulling;
            input.StartedPulling += OnPlayerStartedPulling;
        }

        var player = PlayerHumanCar!;
        player.IsInStartQTE = false;
        player.StopVehicle();
        player.FalseStart(player.Transform.Position);
        if (!PlayerAICar.IsAlive())
            return;

        PlayerAICar.IsInStartQTE = false;
        PlayerAICar.StopVehicle();

        // Cars differ in length, and it is their fronts that stand on the line.
        var lead = player.GetFrontBumperWorldZ() - PlayerAICar.GetFrontBumperWorldZ();
        PlayerAICar.FalseStart(PlayerAICar.Transform.Position + (lead * Vector3.UnitZ));
    }
}
