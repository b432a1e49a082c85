using System.Collections;
using Engine.Bodies;
using Engine.Injection;
using Engine.Rendering.Particles;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Gameplay.Effects;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Cars;

/// <summary>
/// The base of all cars in a race: gears and engine speed, shakes and wheelies, splits and the finish. The strip runs along z; each car is
/// a child of its lane.
/// </summary>
public abstract class AbstractCarController : Component, IInjectOnLoad, ITriggerListener
{
    /// <summary>How far before the line the cars wait; ten feet.</summary>
    public const float StagingDistanceMeters = 3.048f;

    private const string FinishLineTag = "FinishLine";
    private const float BumperProbeMeters = 10f;
    private const float StoppedAngularDamping = 1f;

    private BodyShake? shake;
    private Wheelie? wheelie;
    private Skidmarks skidmarks = null!;
    private float stagingBeamOriginZ;
    private Vector3 localFrontAxle;
    private Vector3? lastTirePosition;
    private Vector3 stagedPosition;

    /// <summary>Raised with the crossing time on the fixed-step clock, exact within the step.</summary>
    public event Action<AbstractCarController, double>? FinishedRace;

    public event Action<bool>? CanMoveChanged;

    public event Action<int>? GearChanged;

    public enum ShakeType
    {
        Launch = 0,
        Shift = 1,
    }

    public RacingGameManager GameManager { get; private set; } = null!;

    public AbstractVehicleComponents AbstractVehicleComponents { get; private set; } = null!;

    /// <summary>Null for a car that is only shown.</summary>
    public Body? VehicleRb => AbstractVehicleComponents.VehicleRb;

    public VehicleVFXController VFXController { get; private set; } = null!;

    public VehicleSelectionData VehicleSelection { get; private set; } = null!;

    public VehicleConfigurationData VehicleConfig => VehicleSelection.VehicleBody!.VehicleConfiguration!;

    public VehicleRaceStatsContext RaceStats { get; private set; } = null!;

    public EngineRpmHandler EngineRpm { get; private set; } = null!;

    public float CurrentRPM => EngineRpm.CurrentRpm;

    /// <summary>0 before the launch and after a stop.</summary>
    public int CurrentGear { get; private set; }

    /// <summary>Raised when the car is held or released.</summary>
    public bool CanMove
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            CanMoveChanged?.Invoke(value);
        }
    }

    /// <summary>The race manager sets it while the car may launch.</summary>
    public bool IsInStartQTE { get; set; }

    public bool HasFinishedRace { get; private set; }

    public RaceStripSplitRecorder StripSplits { get; } = new();

    /// <summary>At the finish, in metres per second.</summary>
    public float FinalSpeedMetersPerSecond { get; private set; }

    public bool HasStagingBeamDistanceOrigin { get; private set; }

    /// <summary>The body trembles with the idling engine.</summary>
    public bool IdleShakeActive { get; set; } = true;

    /// <summary>Whether a boosting shift shows its particles. The boost itself is not affected.</summary>
    public bool EnableBoostEffect { get; set; } = true;

    public ParticleSystem? BoostEffect => AbstractVehicleComponents.BoostEffect;

    /// <summary>The midpoint of the front tyres, in world space. The car turns about it, so steering on the line does not move it.</summary>
    public Vector3 CenterFrontAxle => Transform.TransformPoint(localFrontAxle);

    /// <summary>Seconds from green until the car left the staging beam; negative when it left early.</summary>
    public abstract float ReactionTime { get; }

    /// <summary>Metres per second.</summary>
    public abstract float TopSpeed { get; }

    /// <summary>How far the driver revs up before the launch, 0 to 1.</summary>
    public virtual float NormalizedRevInput => 0f;

    [InjectedProperty]
    protected AppConfiguration AppConfiguration { get; set; } = null!;

    /// <summary>Must be called first, right after the car has been built.</summary>
    public virtual void Initialize(
        AbstractVehicleComponents components,
        VehicleSelectionData vehicleSelection,
        RacingGameManager gameManager,
        GameplayConfigurationConstants constants
    )
    {
        AbstractVehicleComponents = components;
        VehicleSelection = vehicleSelection;
        GameManager = gameManager;
        EnableBoostEffect = constants.EnableBoostEffects;
        RaceStats = new VehicleRaceStatsContext(vehicleSelection);
        EngineRpm = new EngineRpmHandler(VehicleConfig);
        VFXController = new VehicleVFXController(components.CommonVehicleComponents?.VFXComponents, constants);
        VFXController.SetRaceEffectsActive(false);
        GameManager.RaceStateChanged += OnRaceStateChanged;
        FindMovingParts(components);
    }

    /// <summary>Takes the reaction time that the race manager has measured.</summary>
    public abstract void RecordStagingBeamCrossForSlip(float reactionTimeSeconds);

    /// <summary>The car rolls out: it has finished, or the start was false.</summary>
    public virtual void StopVehicle()
    {
        if (VehicleRb is not { } body)
            return;

        CanMove = false;
        body.LinearDamping = AppConfiguration.PostRaceFinishLinearDamping;
        body.AngularDamping = StoppedAngularDamping;
        ResetShakeState();
        ResetWheelieState();
    }

    /// <summary>Puts the car back on the line after <see cref="StopVehicle"/>.</summary>
    public virtual void FalseStart(Vector3 position)
    {
        ResetRun();
        HasStagingBeamDistanceOrigin = false;
    }

    /// <summary>The car rolls out and never finishes.</summary>
    public virtual void Disqualified()
    {
        StopVehicle();
        ResetRun();
        HasFinishedRace = true;
        VFXController.SetRaceEffectsActive(false);
    }

    /// <summary>The staging beam's distance counts from here.</summary>
    public void CaptureStagingBeamDistanceOrigin()
    {
        stagingBeamOriginZ = CenterFrontAxle.Z;
        HasStagingBeamDistanceOrigin = true;
    }

    /// <summary>0 while nobody has captured an origin.</summary>
    public float StagingBeamForwardDistanceFromOrigin() => HasStagingBeamDistanceOrigin ? CenterFrontAxle.Z - stagingBeamOriginZ : 0f;

    public float GetFrontBumperWorldZ() =>
        VehicleRb is { } body ? body.ClosestPointOnBounds(body.Position + (BumperProbeMeters * Vector3.UnitZ)).Z : Transform.Position.Z;

    public void TriggerShake(ShakeType type) =>
        shake?.Trigger(type == ShakeType.Launch ? VehicleConfig.LaunchShake : VehicleConfig.ShiftShake, type == ShakeType.Launch);

    public void TriggerWheelie(float maxAngle, float riseDuration, float settleDuration) =>
        wheelie?.Trigger(maxAngle, riseDuration, settleDuration);

    public void ResetShakeState() => shake?.Stop();

    public void ResetWheelieState() => wheelie?.Reset();

    /// <summary>Puts the car ahead of its place on the line, from where <see cref="MoveToStagedPosition"/> backs it up.</summary>
    public void PositionForStaging()
    {
        stagedPosition = Transform.LocalPosition;
        Transform.LocalPosition += StagingDistanceMeters * Vector3.UnitZ;
    }

    /// <summary>A routine that moves the car at a steady speed to where it stood before <see cref="PositionForStaging"/>.</summary>
    public IEnumerator MoveToStagedPosition(float durationSeconds)
    {
        var from = Transform.LocalPosition;
        for (var elapsed = Clock.DeltaTime; elapsed < durationSeconds; elapsed += Clock.DeltaTime)
        {
            Transform.LocalPosition = Vector3.Lerp(from, stagedPosition, elapsed / durationSeconds);
            yield return null;
        }

        Transform.LocalPosition = stagedPosition;
    }

    public void SetSkidmarksEmitting(bool emitting) => skidmarks.SetEmitting(emitting);

    public void SetFrontSkidmarksEmitting(bool emitting) => skidmarks.SetFrontEmitting(emitting);

    public void SetBackSkidmarksEmitting(bool emitting) => skidmarks.SetBackEmitting(emitting);

    /// <summary>The tyres draw again once the car has left its place.</summary>
    public void PauseSkidmarksUntilLaunch() => skidmarks.PauseUntilLaunch(Transform.Position.Z);

    public void ClearSkidmarks() => StartRoutine(skidmarks.Clear());

    void ITriggerListener.OnTriggerEntered(BoxCollider trigger, Body body)
    {
        if (HasFinishedRace || trigger.SceneObject.Tag != FinishLineTag)
            return;

        // The bodies have moved already, so the step's end is the time now.
        var now = Clock.FixedTime + Clock.FixedDeltaTime;
        var overshoot = GetFrontBumperWorldZ() - trigger.ClosestPoint(Vector3.Zero).Z;
        FinalSpeedMetersPerSecond = body.LinearVelocity.Z;
        HasFinishedRace = true;
        VFXController.SetRaceEffectsActive(false);
        FinishedRace?.Invoke(this, FinalSpeedMetersPerSecond > 0f ? now - (overshoot / FinalSpeedMetersPerSecond) : now);
    }

    protected override void OnDestroyed()
    {
        if (GameManager.IsAlive())
            GameManager.RaceStateChanged -= OnRaceStateChanged;
    }

    protected override void LateUpdate() => skidmarks.Update(Transform.Position.Z, wheelie?.Angle ?? 0f);

    protected void SetCurrentGear(int gear)
    {
        if (CurrentGear == gear)
            return;

        CurrentGear = gear;
        GearChanged?.Invoke(gear);
    }

    /// <summary>Every frame.</summary>
    protected void UpdateBodyMotion()
    {
        wheelie?.Update(Clock.DeltaTime);
        var idleStrength = IdleShakeActive ? VehicleConfig.IdleShakeRevStrengthCurve.Evaluate(NormalizedRevInput) : 0f;
        shake?.Update(VehicleConfig.IdleShake, idleStrength, Clock.DeltaTime);
    }

    /// <summary>Every frame. Whatever the intro does to the car turns no tyre.</summary>
    /// <param name="wheelspin">Metres that only the back tyres turned.</param>
    /// <param name="steering">-1 to 1.</param>
    protected void UpdateTires(float wheelspin = 0f, float steering = 0f)
    {
        if (GameManager.CurrentRaceState == RacingGameManager.RaceState.BeforeStart)
        {
            lastTirePosition = null;
            return;
        }

        var position = Transform.Position;
        var distance = lastTirePosition is { } last ? Vector3.Dot(position - last, Transform.Forward) : 0f;
        lastTirePosition = position;
        AbstractVehicleComponents.VehicleTireAnimator?.UpdateTireRotation(distance, wheelspin, steering);
    }

    /// <summary>Keeps a teleport from turning the tyres.</summary>
    protected void ForgetTirePosition() => lastTirePosition = null;

    /// <summary>At the end of every physics step.</summary>
    protected void RecordRaceStripSplitSampleAfterPhysics(float forwardSpeedAlongStripMps)
    {
        if (!HasFinishedRace && StripSplits.IsElapsedClockActive)
            StripSplits.RecordAfterPhysicsStep(Clock.FixedTime, GetFrontBumperWorldZ(), forwardSpeedAlongStripMps);
    }

    protected void StartSplitClock() => StripSplits.NotifyElapsedClockStart(Clock.FixedTime, GetFrontBumperWorldZ());

    /// <summary>At the end of every physics step: pushes a car back that drifts out of its lane.</summary>
    protected void ApplyLaneEdgeForcefieldDuringRace()
    {
        if (VehicleRb is not { IsKinematic: false } body || GameManager.CurrentRaceState < RacingGameManager.RaceState.Racing)
            return;

        var right = Transform.Parent?.Right ?? Vector3.UnitX;
        var speed = Vector3.Dot(body.LinearVelocity, right);
        var acceleration = LaneEdgeForcefield.GetAcceleration(VehicleConfig, Transform.LocalPosition.X, speed);
        if (acceleration != 0f)
            body.AddForce(right * acceleration, ForceMode.Acceleration);
    }

    private void OnRaceStateChanged(RacingGameManager.RaceState state) => IdleShakeActive = state < RacingGameManager.RaceState.Racing;

    private void ResetRun()
    {
        StripSplits.Reset();
        FinalSpeedMetersPerSecond = 0f;
    }

    private void FindMovingParts(AbstractVehicleComponents components)
    {
        skidmarks = new Skidmarks(components.VehicleTireAnimator, SceneObject);
        if (
            components
            is not {
                FrontLeftTire: { } frontLeft,
                FrontRightTire: { } frontRight,
                BackLeftTire: { } backLeft,
                BackRightTire: { } backRight
            }
        )
            return;

        var (frontAxle, rearAxle) = (
            Vector3.Lerp(frontLeft.Position, frontRight.Position, 0.5f),
            Vector3.Lerp(backLeft.Position, backRight.Position, 0.5f)
        );
        localFrontAxle = Transform.InverseTransformPoint(frontAxle);
        if (components.VehicleBody is { } body)
            shake = new BodyShake(body, frontAxle, rearAxle);
        if (components.PitchLayer is { } layer)
            wheelie = new Wheelie(layer, layer.InverseTransformPoint(rearAxle));
    }
}
