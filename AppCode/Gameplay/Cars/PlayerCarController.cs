using Engine.Bodies;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// A car that is driven: by the player, or by a computer driver in the same way. Whoever drives it calls
/// <see cref="InitializeLaunchFishtail"/> when the pull-back begins, keeps <see cref="RevAmount"/> and
/// <see cref="PlayerFishtailOffset"/> up to date, launches, and shifts while <see cref="ShouldShift"/>.
/// </summary>
/// <remarks>
/// The engine speed climbs with time in each gear and decides when to shift. The car's own speed comes from the acceleration
/// of the gear, up to the gear's top speed.
/// </remarks>
public sealed class PlayerCarController : AbstractCarController
{
    private const string PostProcessRaceLaunchPrefix = "$onRaceLaunch";
    private const string PostProcessRaceShiftPrefix = "$onRaceShift";

    private const float RpmFloor = 0.9f;
    private const float RpmAboveIdleAtLaunch = 200f;
    private const float IdleReturnRate = 10f;
    private const float DrivingLinearDamping = 0.5f;
    private const float DrivingAngularDamping = 10f;
    private const float WheelieFromSpeed = 0.5f;
    private const float SpinningTireMetersPerSecond = 30f;

    private readonly LaunchFishtail fishtail = new();
    private Body body = null!;
    private RoadForces road = null!;
    private LaneSteering steering = null!;
    private float initialZ;
    private QTEDifficulty shiftDifficulty = new();
    private float reactionTime;
    private float topSpeed;

    /// <summary>How much of the drive has built up since the launch, 0 to 1.</summary>
    private float driveRamp;

    private float launchTorqueMultiplier = 1f;
    private float boostMultiplier = 1f;
    private float boostSecondsLeft;
    private bool isAtRevLimiter;
    private bool isWheelieDue;

    /// <summary>While the tyres spin on the spot after a launch with too much speed.</summary>
    private double? wheelspinEndsAt;

    public event Action<LaunchData>? Launched;

    /// <summary>The window for the shift into this gear has opened.</summary>
    public event Action<int>? ShiftQTEStarted;

    public event Action<ShiftData>? Shifted;

    /// <summary>After each physics step in which the car may move.</summary>
    public event Action? DidFixedUpdate;

    /// <summary>Raised with the maximum angle and the seconds to rise and to settle.</summary>
    public event Action<float, float, float>? TriggeredWheelie;

    public event Action<float>? ReactionTimeRecorded;

    public override float ReactionTime => reactionTime;

    public override float TopSpeed => topSpeed;

    public override float NormalizedRevInput => RevAmount;

    /// <summary>How far the driver revs up before the launch, 0 to 1.</summary>
    public float RevAmount { get; set; }

    /// <summary>How far the car swings off its lane before the launch.</summary>
    public float FishtailAngle => fishtail.Angle;

    /// <summary>How far the driver steers against it.</summary>
    public float PlayerFishtailOffset { get; set; }

    /// <summary>The shift window is open. It stays so until the driver shifts.</summary>
    public bool ShouldShift { get; private set; }

    public float SpeedMetersPerSecond => Vector3.Dot(body.LinearVelocity, Transform.Forward);

    public float ForwardDistanceFromStart =>
        HasStagingBeamDistanceOrigin ? StagingBeamForwardDistanceFromOrigin() : Transform.Position.Z - initialZ;

    public Transform? FollowCameraTarget => AbstractVehicleComponents.CommonVehicleComponents?.FollowCameraTarget;

    public Transform? LookBehindCameraTarget => AbstractVehicleComponents.CommonVehicleComponents?.LookBehindCameraTarget;

    public Engine.UI.RectTransform? AimingLineContainer => AbstractVehicleComponents.AimingLineContainer;

    private GarageController? Garage => GameManager?.Garage;

    private bool IsDriving => CanMove && CurrentGear >= 1 && CurrentGear <= VehicleConfig.MaxGears;

    public override void Initialize(
        AbstractVehicleComponents components,
        VehicleSelectionData vehicleSelection,
        RacingGameManager gameManager,
        GameplayConfigurationConstants constants
    )
    {
        base.Initialize(components, vehicleSelection, gameManager, constants);
        body = VehicleRb ?? throw new InvalidOperationException($"'{Name}' has no body to drive with.");
        road = new RoadForces(VehicleConfig, body);
        RaceStats.SetPostProcessContext(Garage?.StatsContext);
    }

    public void InitializeLaunchFishtail()
    {
        fishtail.Begin(
            VehicleSelection.VehicleBody!.LaunchAngleVarianceFrequency,
            VehicleConfig.GetFishtailAngleAmplitude(RaceStats.AbilityContext)
        );
        PlayerFishtailOffset = 0f;
    }

    /// <summary>A launch that was not graded, or missed, leaves the car where it is. After the finish or a disqualification there is none.</summary>
    public void PerformLaunch(LaunchData launchData)
    {
        if (HasFinishedRace)
            return;

        Garage?.StatsUpdated -= RefreshVehicleSelectionCache;
        StripSplits.Reset();
        IsInStartQTE = false;
        reactionTime = 0f;
        launchTorqueMultiplier = LaunchPenalty.GetTorqueMultiplier(VehicleConfig, launchData);
        wheelspinEndsAt = Clock.Time + LaunchPenalty.GetWheelspinSeconds(VehicleConfig, launchData);
        if (wheelspinEndsAt is { } end)
            fishtail.SpinUntil(end, VehicleConfig.WheelspinFishtailAmplitudeMultiplier);

        RaceStats.ExecutePostProcess(PostProcessRaceLaunchPrefix, launchData);
        UpdateShiftDifficulty();
        var takesOff = IsHit(launchData.RPMResult) && IsHit(launchData.AngleResult);
        VFXController.SetRaceEffectsActive(takesOff);
        if (takesOff && wheelspinEndsAt is null)
        {
            fishtail.End();
            SetCanMove(true);
            isWheelieDue = true;
            TriggerShake(ShakeType.Launch);
        }

        Launched?.Invoke(launchData);

        static bool IsHit(QTEResult result) => result is not (QTEResult.None or QTEResult.Missed);
    }

    /// <summary>Shifts up, graded by the car's own window. Does nothing while the window is closed.</summary>
    public void PerformShift() =>
        PerformShift(new QTEWindowRange(VehicleConfig.GetGearBehavior(CurrentGear).ShiftPromptRPM, shiftDifficulty));

    public void PerformShift(QTEWindowRange window, QTEResult? qualityOverride = null)
    {
        if (!ShouldShift)
            return;

        ShouldShift = false;
        if (CurrentGear < 1)
        {
            // The car was stopped while its window was open.
            Log.W($"ApplyShiftMechanics: Invalid gear transition. Old: {CurrentGear}, New: {CurrentGear + 1}");
            return;
        }

        var (graded, accuracy) = window.GetResult(CurrentRPM);
        var quality = qualityOverride ?? graded;
        var gear = VehicleConfig.GetGearBehavior(CurrentGear);
        var (boost, boostSeconds) = quality switch
        {
            QTEResult.Perfect => (gear.PerfectShiftBoostMultiplier, gear.PerfectShiftBoostDuration),
            QTEResult.Good => (gear.GoodShiftBoostMultiplier, gear.GoodShiftBoostDuration),
            _ => (0f, gear.GoodShiftBoostDuration),
        };
        var shift = new ShiftData
        {
            Gear = CurrentGear + 1,
            Quality = quality,
            Window = window,
            RPMBefore = CurrentRPM,
            Accuracy = accuracy,
            BoostMultiplier = boost,
            BoostDuration = boostSeconds,
        };
        ChangeGear(gear, quality);
        shift.RPMAfter = CurrentRPM;

        RaceStats.ExecutePostProcess(PostProcessRaceShiftPrefix, shift);
        UpdateShiftDifficulty();
        if (shift.BoostMultiplier > 0f)
            StartBoost(shift.BoostMultiplier, shift.BoostDuration);
        else
            BoostFlames();
        TriggerShake(ShakeType.Shift);
        Shifted?.Invoke(shift);
    }

    public override void RecordStagingBeamCrossForSlip(float reactionTimeSeconds) => SetReactionTime(reactionTimeSeconds);

    public void SetReactionTime(float seconds)
    {
        reactionTime = seconds;
        StartSplitClock();
        ReactionTimeRecorded?.Invoke(seconds);
    }

    public override void StopVehicle()
    {
        base.StopVehicle();
        VFXController.SetRaceEffectsActive(false);
        SetCurrentGear(0);
        RevAmount = 0f;
        PlayerFishtailOffset = 0f;
        fishtail.Reset();
        wheelspinEndsAt = null;
        isWheelieDue = false;
    }

    public override void FalseStart(Vector3 position)
    {
        base.FalseStart(position);
        body.LinearVelocity = body.AngularVelocity = default;
        steering.Reset();
        ForgetTirePosition();
        reactionTime = 0f;
        driveRamp = 0f;
        launchTorqueMultiplier = 1f;
        boostMultiplier = 1f;
        boostSecondsLeft = 0f;
        ShouldShift = false;
        EngineRpm.ResetToIdle();

        // The garage's stats count again: a repair now helps, and what abilities added at the forgiven launch is gone.
        Garage?.StatsUpdated -= RefreshVehicleSelectionCache;
        Garage?.StatsUpdated += RefreshVehicleSelectionCache;
        RefreshVehicleSelectionCache();
    }

    public override void Disqualified()
    {
        base.Disqualified();
        IdleShakeActive = true;
    }

    protected override void Start()
    {
        if (body.Mass <= 1f)
            Log.W(
                "PlayerCarController: Rigidbody mass is very low. Consider setting a realistic car mass (e.g., 1000-1500 kg) for accurate physics simulation with real-world units."
            );

        steering = new LaneSteering(VehicleConfig, body, AbstractVehicleComponents);
        initialZ = body.Position.Z;
        UpdateShiftDifficulty();
        Garage?.StatsUpdated += RefreshVehicleSelectionCache;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Garage?.StatsUpdated -= RefreshVehicleSelectionCache;
    }

    protected override void Update()
    {
        if (isWheelieDue && SpeedMetersPerSecond > WheelieFromSpeed)
            LiftFront();
        UpdateBodyMotion();
        UpdateEngineSpeed();
        OpenShiftWindow();
        VFXController.Update();
        VFXController.UpdateHeatEffect(RevAmount);
        UpdateTires(wheelspinEndsAt is null ? 0f : SpinningTireMetersPerSecond * Clock.DeltaTime, steering.TireSteering);
        if (boostSecondsLeft > 0f && (boostSecondsLeft -= Clock.DeltaTime) <= 0f)
            boostMultiplier = 1f;
        if (!HasFinishedRace)
            topSpeed = Math.Max(topSpeed, body.LinearVelocity.Length());
    }

    protected override void FixedUpdate()
    {
        fishtail.Advance(Clock.Time, Clock.DeltaTime, PlayerFishtailOffset);
        if (CanMove)
            steering.HoldLane(Clock.DeltaTime);
        else
            steering.Swing(FishtailAngle, Clock.DeltaTime);

        if (IsDriving)
            Drive();
        else if (Clock.Time >= wheelspinEndsAt)
            EndWheelspin();
        else if (CurrentGear == 0)
            Roll();

        if (CanMove)
            DidFixedUpdate?.Invoke();
        RecordRaceStripSplitSampleAfterPhysics(body.LinearVelocity.Z);
        ApplyLaneEdgeForcefieldDuringRace();
    }

    /// <summary>Takes the garage's stats, which count until the launch.</summary>
    private void RefreshVehicleSelectionCache()
    {
        RaceStats.ResetFromSelection(VehicleSelection);
        RaceStats.SetPostProcessContext(Garage?.StatsContext);
        UpdateShiftDifficulty();
    }

    private void UpdateShiftDifficulty() => shiftDifficulty = VehicleConfig.GetQTEDifficulty(RaceStats);

    /// <summary>Holds or releases the car. The first release engages first gear; a car that has finished stays held.</summary>
    private void SetCanMove(bool move)
    {
        if (HasFinishedRace && move)
            return;

        CanMove = move;
        if (!move || CurrentGear != 0)
            return;

        SetCurrentGear(1);
        EngineRpm.SetRpm(VehicleConfig.MinIdleRPM + RpmAboveIdleAtLaunch);
        (body.LinearDamping, body.AngularDamping) = (DrivingLinearDamping, DrivingAngularDamping);
        driveRamp = 0f;
    }

    // Engine and gears

    private void UpdateEngineSpeed()
    {
        isAtRevLimiter = false;
        if (!IsDriving)
        {
            EngineRpm.LerpTowardIdle(Clock.DeltaTime, IdleReturnRate);
            return;
        }

        EngineRpm.RampForGear(CurrentGear, Clock.DeltaTime, RpmFloor);
        var jitter = VehicleConfig.RpmJitterAmount;
        if (CurrentRPM < VehicleConfig.MaxEngineRPM + VehicleConfig.RevLimiterLagRPM - (jitter / 2f))
            return;

        EngineRpm.AddRpm(RandomUpTo(jitter), RpmFloor);
        isAtRevLimiter = true;
    }

    private void OpenShiftWindow()
    {
        if (
            ShouldShift
            || !IsDriving
            || CurrentGear >= VehicleConfig.MaxGears
            || CurrentRPM < VehicleConfig.GetGearBehavior(CurrentGear).ShiftPromptRPM - (shiftDifficulty.Window / 2f)
        )
            return;

        ShouldShift = true;
        ShiftQTEStarted?.Invoke(CurrentGear + 1);
    }

    /// <summary>A bad shift costs engine speed, and one at the wrong time also costs the car's own.</summary>
    private void ChangeGear(VehicleConfigurationData.GearBehavior left, QTEResult quality)
    {
        var (recovery, speedFactor) = quality switch
        {
            QTEResult.Perfect => (1f, 1f),
            QTEResult.Good => (VehicleConfig.GoodRpmRecovery, 1f),
            QTEResult.Early => (VehicleConfig.EarlyRpmRecovery, VehicleConfig.EarlySpeedPenaltyFactor),
            _ => (VehicleConfig.LateRpmRecovery, VehicleConfig.LateSpeedPenaltyFactor),
        };
        var idle = VehicleConfig.MinIdleRPM;
        var dropped = Math.Max(idle, CurrentRPM - left.RpmDropOnUpShift);
        SetCurrentGear(CurrentGear + 1);
        EngineRpm.SetRpm(float.Lerp(idle, dropped, Math.Clamp(recovery, 0f, 1f)));
        if (speedFactor < 1f)
            body.LinearVelocity *= speedFactor;
    }

    private void StartBoost(float multiplier, float seconds)
    {
        boostMultiplier = multiplier;
        boostSecondsLeft = seconds >= 0f ? seconds : 1f;
        if (multiplier <= 1f || !EnableBoostEffect || BoostEffect is not { } effect)
            return;

        effect.SceneObject.IsActive = true;
        effect.Duration = boostSecondsLeft;
        effect.Play();
        BoostFlames();
    }

    private void BoostFlames()
    {
        VFXController.SetRaceEffectsActive(true);
        VFXController.BoostFlames(fromShift: true);
    }

    private void LiftFront()
    {
        isWheelieDue = false;
        var weather = GameManager.RaceSetup?.WeatherCondition ?? RaceTrackCondition.Clear;
        var (angle, rise, settle) = VehicleConfig.GetWheelieParameters(VehicleSelection, weather);
        TriggerWheelie(angle, rise, settle);
        TriggeredWheelie?.Invoke(angle, rise, settle);
    }

    // Forces

    private void Drive()
    {
        var rampRate = VehicleConfig.GetTorqueRampRate(RaceStats.CurrentStats.Torque * launchTorqueMultiplier);
        driveRamp = Math.Min(1f, driveRamp + (rampRate * Clock.DeltaTime));
        var drive = GetDriveForce();
        road.ApplyInstability(Clock.DeltaTime);
        body.AddForce(drive + road.GetResistance());
        if (isAtRevLimiter && drive != default)
            body.AddForce(
                new Vector3(RandomUpTo(0.1f), RandomUpTo(0.1f), RandomUpTo(0.1f)) * VehicleConfig.LimiterShakeIntensity * body.Mass,
                ForceMode.Impulse
            );
    }

    private Vector3 GetDriveForce()
    {
        var (gear, stats) = (VehicleConfig.GetGearBehavior(CurrentGear), RaceStats.CurrentStats);
        if (body.LinearVelocity.Length() >= VehicleConfig.GetScaledMaxSpeed(gear.MaxSpeed, stats))
            return default;

        // Rigid-body damping models nothing real here, so the drive force compensates for it.
        var acceleration = VehicleConfig.GetScaledAcceleration(gear.Acceleration, stats) * boostMultiplier * driveRamp;
        return Transform.Forward * body.Mass * (acceleration + (body.LinearDamping * SpeedMetersPerSecond));
    }

    private void Roll()
    {
        if (HasFinishedRace && body.LinearVelocity.Length() > AppConfiguration.RaceTuningData.MinSpeedForLateralInstability)
            road.ApplyInstability(Clock.DeltaTime);
        body.AddForce(road.GetResistance());
    }

    private void EndWheelspin()
    {
        wheelspinEndsAt = null;
        SetCanMove(true);
    }

    private static float RandomUpTo(float amount) => SeededRandom.Shared.Between(-amount, amount);
}
