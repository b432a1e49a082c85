using System.Collections;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Util.Maths;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.Services;

namespace PDLX.Gameplay.Race;

/// <summary>
/// Turns the player's touches into the launch and the shifts. Before the launch the player pulls the handle back to rev up and
/// aside to steer against the swinging of the car, and lets go at green; on the way a touch anywhere shifts up.
/// </summary>
public sealed class HumanInputController : Component, IInjectOnLoad
{
    private const float LongestNoiseStart = 1000f;

    /// <summary>The window used for shifts whose grade a developer has forced.</summary>
    private static readonly QTEWindowRange NominalWindow = new(1f, 2f, 3f, 4f, 5f, 6f);

    private PlayerCarController car = null!;
    private RacingGameManager raceManager = null!;

    private float rpmNoiseTime;
    private float rpmVarianceFrequency;
    private float rpmVarianceAmplitude;

    /// <summary>The player holds the handle while the lights run.</summary>
    private bool isReadyToLaunch;

    /// <summary>The swing behind <see cref="AngleValue"/>.</summary>
    private float swing;

    public event Action? StartedPulling;

    /// <summary>While set, a touch does not shift.</summary>
    public bool Paused { get; set; }

    /// <summary>How far the handle is pulled, in pixels; never upwards.</summary>
    public Vector2 SlingshotVector { get; private set; }

    /// <summary>The same in heights of the screen, downwards.</summary>
    public float PullbackDistance { get; private set; }

    /// <summary>The engine speed that the pull asks for.</summary>
    public float RPMValue { get; private set; }

    /// <summary>Where the car points, as it is graded.</summary>
    public float AngleValue { get; private set; }

    public QTEWindowRange? LaunchRPMWindowRange { get; private set; }

    public QTEWindowRange? LaunchAngleWindowRange { get; private set; }

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private RaceUIService RaceUIService { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)ConstantsManager.Constants;

    private SlingshotUIController Slingshot =>
        RaceUIService.SlingshotController ?? throw new InvalidOperationException("Nothing shows the handle that launches the car.");

    /// <summary>Releasing the handle launches the car: after green always, before it only if the car may red-light.</summary>
    private bool CanLaunch => car.IsInStartQTE || raceManager.AllowEarlyLaunch;

    /// <summary>The player needs the mouse for the pause menu, and the lights would not wait until the handle is pulled again.</summary>
    private bool HasLetGoToPause =>
        Clock.TimeScale == 0.0
        && raceManager.CurrentRaceState is RacingGameManager.RaceState.LaunchStaging or RacingGameManager.RaceState.LaunchReady
        && !car.IsInStartQTE
        && !Slingshot.IsDragging;

    private Vector2 ScreenSize => new(World.Platform.Screen.Width, World.Platform.Screen.Height);

    /// <summary>For the player's car on the same object.</summary>
    public void Initialize()
    {
        car = GetComponent<PlayerCarController>() ?? throw new InvalidOperationException($"'{Name}' is no car to drive.");
        raceManager = car.GameManager;
        raceManager.PlayerDisqualified += car.Disqualified;
        raceManager.RaceStateChanged += OnRaceStateChanged;
        Garage.StatsUpdated += InitializeLaunchParameters;
        World.FrameBegan += AnswerAtOnce;
        InitializeLaunchParameters();
    }

    protected override void OnDestroyed()
    {
        raceManager.PlayerDisqualified -= car.Disqualified;
        raceManager.RaceStateChanged -= OnRaceStateChanged;
        Garage.StatsUpdated -= InitializeLaunchParameters;
        World.FrameBegan -= AnswerAtOnce;
    }

    private void InitializeLaunchParameters()
    {
        var (config, stats) = (car.VehicleConfig, car.RaceStats.CurrentStats);
        LaunchRPMWindowRange = config.BuildLaunchRpmWindow(stats);
        LaunchAngleWindowRange = config.BuildLaunchAngleWindow();
        rpmVarianceFrequency = car.VehicleSelection.Engine?.LaunchRPMVarianceFrequency ?? 0f;

        // From a third to three times the base: power makes an engine restless, endurance calms it.
        var restlessness = Math.Tanh((stats.Power - stats.Endurance) * config.LaunchRPMVarianceStatScaleFactor);
        rpmVarianceAmplitude = config.LaunchBaseRPMVariance * MathF.Exp((float)(restlessness * Math.Log(3.0)));
    }

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        Log.D($"OnRaceStateChanged: {state}");
        if (state == RacingGameManager.RaceState.RaceOver)
            return;

        StopAllRoutines();
        isReadyToLaunch = false;
        var steps = state switch
        {
            RacingGameManager.RaceState.PreLaunchPullback => WaitForPull(),
            RacingGameManager.RaceState.LaunchStaging => Stage(),
            RacingGameManager.RaceState.LaunchReady => AwaitRelease(),
            _ => null,
        };
        if (steps is not null)
            StartRoutine(steps);
    }

    // The launch

    private IEnumerator WaitForPull()
    {
        while (Constants.DisableLaunch)
            yield return null;

        ForgetPull();
        yield return Slingshot.WaitForSlingshotStart();
        InitializeLaunchParameters();
        StartedPulling?.Invoke();
    }

    /// <summary>A player who releases before the countdown starts has to pull again.</summary>
    private IEnumerator Stage()
    {
        BeginSwinging();
        AngleValue = 0f;
        var slingshot = Slingshot;
        while (slingshot.IsDragging)
        {
            FollowPull(slingshot);
            yield return null;
        }

        SetSlingshotVector(Vector2.Zero, 0f);
        RPMValue = 0f;
        AngleValue = 0f;
        car.PerformLaunch(new LaunchData(QTEResult.None, null, 0f, QTEResult.None, 0f, 0f, 0f));
    }

    private IEnumerator AwaitRelease()
    {
        if (Constants.CheatOverrideLaunchQTEResult is not QTEResult.None and var result)
        {
            while (!car.IsInStartQTE)
                yield return null;
            car.PerformLaunch(new LaunchData(result, LaunchRPMWindowRange, RPMValue, result, AccuracyOf(result), 0f, 0f));
            yield break;
        }

        var slingshot = Slingshot;
        yield return slingshot.WaitForSlingshotRestartIfNeeded();
        while (true)
        {
            isReadyToLaunch = true;
            while (slingshot.IsDragging)
            {
                FollowPull(slingshot);
                yield return null;
            }

            if (CanLaunch)
                break;

            isReadyToLaunch = false;
            ForgetPull();
            yield return slingshot.WaitForSlingshotRestartIfNeeded();
            BeginSwinging();
            yield return null;
        }

        EvaluateLaunch();
    }

    private void BeginSwinging()
    {
        rpmNoiseTime = SeededRandom.Shared.Between(0f, LongestNoiseStart);
        car.InitializeLaunchFishtail();
    }

    private void ForgetPull()
    {
        SetSlingshotVector(Vector2.Zero, 0f);
        RPMValue = 0f;
        AngleValue = 0f;
        car.RevAmount = 0f;
    }

    private void FollowPull(SlingshotUIController slingshot)
    {
        var drag = slingshot.DesiredPullbackVector;
        SetSlingshotVector(drag, car.VehicleConfig.MaxNormalizedSlingshotDragDistance);
        ApplyLaunchVariance(drag.X / ScreenSize.X);
    }

    /// <param name="maxDistance">In heights of the screen.</param>
    private void SetSlingshotVector(Vector2 drag, float maxDistance)
    {
        var height = ScreenSize.Y;
        if (drag.Length() / height > maxDistance)
            drag = Vector2.Normalize(drag) * maxDistance * height;
        SlingshotVector = drag with { Y = Math.Min(drag.Y, 0f) };
        PullbackDistance = -SlingshotVector.Y / height;
    }

    /// <param name="steering">How far the finger wants the handle aside, in widths of the screen.</param>
    private void ApplyLaunchVariance(float steering)
    {
        var config = car.VehicleConfig;
        rpmNoiseTime += rpmVarianceFrequency * Clock.DeltaTime;
        var rpm =
            (PullbackDistance * config.MaximumStartRPM * config.RevScaleFactor)
            + (MathUtilities.SimplexNoise1D(rpmNoiseTime) * rpmVarianceAmplitude);
        RPMValue = Math.Clamp(rpm, 0f, config.MaximumStartRPM);
        car.RevAmount = config.MaximumStartRPM > 0f ? RPMValue / config.MaximumStartRPM : 0f;
        car.PlayerFishtailOffset = steering * config.CounterSteeringRate;
        swing = car.FishtailAngle;
        AngleValue = VehicleConfigurationCalculations.BendSwing(swing, config.VisualFishtailAnglePower);
    }

    private void EvaluateLaunch()
    {
        isReadyToLaunch = false;
        var (rpmWindow, angleWindow) = (LaunchRPMWindowRange!, LaunchAngleWindowRange!);
        var (angleResult, angleAccuracy) = angleWindow.GetResult(AngleValue);
        car.PerformLaunch(
            new LaunchData(
                rpmWindow.GetResult(RPMValue).Result,
                rpmWindow,
                RPMValue,
                angleResult,
                angleAccuracy,
                swing,
                car.VehicleConfig.FishtailAngleMultiplier
            )
        );
    }

    private static float AccuracyOf(QTEResult result) =>
        result switch
        {
            QTEResult.Perfect => 1f,
            QTEResult.Good => 0.8f,
            QTEResult.Early or QTEResult.Late => 0.5f,
            _ => 0f,
        };

    // Input that is handled before the frame's physics

    /// <summary>
    /// Runs before anything moves, because players react to what they see: the car launches in the frame of the release, and shifts are
    /// graded by the engine speed last shown, however long frames take.
    /// </summary>
    private void AnswerAtOnce()
    {
        if (HasLetGoToPause)
            raceManager.CancelCountdown();
        else if (isReadyToLaunch && CanLaunch && !Slingshot.IsDragging)
            EvaluateLaunch();
        else if (
            !Paused
            && raceManager.CurrentRaceState >= RacingGameManager.RaceState.Racing
            && car is { CanMove: true, ShouldShift: true }
        )
            HandleRacingInput();
    }

    private void HandleRacingInput()
    {
        if (Constants.CheatOverrideShiftQTEResult is not QTEResult.None and var result)
            car.PerformShift(NominalWindow, result);
        else if (
            World.Devices.Pointer is { Began: true } press
            && !RaceUIService.IsScreenPositionInRacingInputDeadZone(press.StartPosition)
        )
            car.PerformShift();
    }
}
