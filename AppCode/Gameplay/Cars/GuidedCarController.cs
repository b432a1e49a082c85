using Engine.Bodies;

namespace PDLX.Gameplay.Cars;

/// <summary>A kinematic car that follows a path known beforehand, and is handed over to physics at its end.</summary>
public abstract class GuidedCarController : AbstractCarController
{
    private float reactionTime;
    private bool areEffectsOn;

    public override float ReactionTime => reactionTime;

    /// <summary>Where the path begins.</summary>
    protected Vector3 StartPosition { get; private set; }

    protected Vector3 Forward { get; private set; }

    /// <summary>Metres per second with which the car rolls on when it is let go.</summary>
    protected abstract float EndSpeed { get; }

    /// <summary>From a moment of game time to the time on the path; null while there is no path.</summary>
    private Func<double, float>? PathClock { get; set; }

    public override void RecordStagingBeamCrossForSlip(float reactionTimeSeconds)
    {
        reactionTime = reactionTimeSeconds;
        StartSplitClock();
    }

    /// <summary>Hands the car over to physics at the speed with which its path ends.</summary>
    public void ReleaseVehicle() => ReleaseVehicle(EndSpeed);

    /// <param name="currentSpeedAlongPath">Metres per second.</param>
    public void ReleaseVehicle(float currentSpeedAlongPath)
    {
        if (VehicleRb is not { IsKinematic: true } body)
            return;

        body.IsKinematic = false;
        body.LinearVelocity = Forward * currentSpeedAlongPath;
    }

    public override void StopVehicle()
    {
        base.StopVehicle();
        VFXController.SetRaceEffectsActive(false);
        ReleaseVehicle();
        BackToStart();
    }

    public override void FalseStart(Vector3 position)
    {
        base.FalseStart(position);
        CanMove = false;
        reactionTime = 0f;
        if (VehicleRb is { } body)
        {
            body.IsKinematic = true;
            (body.LinearVelocity, body.AngularVelocity) = (default, default);
            (body.Position, body.Rotation) = (position, Quaternion.Identity);
        }

        SyncPathStartFromRigidbody();
        ForgetTirePosition();
        BackToStart();
    }

    protected override void Update()
    {
        UpdateBodyMotion();
        VFXController.Update();
        UpdateTires();
    }

    protected override void FixedUpdate()
    {
        if (!CanMove || VehicleRb is not { } body)
            return;

        if (!body.IsKinematic)
            ApplyLaneEdgeForcefieldDuringRace();
        else if (PathClock is not null)
            // The body arrives at its new place at the end of the step.
            RecordRaceStripSplitSampleAfterPhysics(Follow(body, PathClock(Clock.FixedTime + Clock.FixedDeltaTime)) * Forward.Z);
    }

    /// <summary>Puts the car where it has to be, or lets it go at the end.</summary>
    /// <returns>The speed in metres per second.</returns>
    protected abstract float Follow(Body body, float time);

    /// <summary>Rewinds to the start of the path.</summary>
    protected virtual void BackToStart()
    {
        areEffectsOn = false;
        SetCurrentGear(0);
        EngineRpm.ResetToIdle();
    }

    /// <summary>The path leads ahead from where the car stands now.</summary>
    protected void SetPath(Func<double, float> clock)
    {
        PathClock = clock;
        StripSplits.Reset();
        reactionTime = 0f;
        if (VehicleRb is { } body)
        {
            Forward = Vector3.Transform(Vector3.UnitZ, body.Rotation);
            body.IsKinematic = true;
        }

        SyncPathStartFromRigidbody();
        BackToStart();
    }

    /// <summary>The path begins where the car stands now.</summary>
    public virtual void SyncPathStartFromRigidbody() => StartPosition = VehicleRb?.Position ?? StartPosition;

    /// <returns>True the first time.</returns>
    protected bool TrySwitchEffectsOn()
    {
        if (areEffectsOn)
            return false;

        areEffectsOn = true;
        VFXController.SetRaceEffectsActive(true);
        return true;
    }
}
