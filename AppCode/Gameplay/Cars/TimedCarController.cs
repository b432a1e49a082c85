using Engine.Bodies;
using PDLX.RaceEvents;

namespace PDLX.Gameplay.Cars;

/// <summary>A car that runs down the strip by a plan made beforehand, so that its time is known.</summary>
public sealed class TimedCarController : GuidedCarController
{
    private const float LaunchedFromSpeed = 0.5f;

    private MotionProfile? profile;
    private float lastPosition;
    private float lastSpeed;

    public override float TopSpeed => profile?.EndSpeed ?? 0f;

    /// <summary>Seconds that the plan takes by itself.</summary>
    public float TotalTime => profile?.TotalTime ?? 0f;

    /// <summary>Metres from the start of the plan to its end.</summary>
    public float TotalDistance => profile?.TotalDistance ?? 0f;

    /// <summary>The plan may run faster or slower than the game, so its own speeds are not those that players see.</summary>
    protected override float EndSpeed => lastSpeed;

    /// <returns>0 when the plan does not say.</returns>
    public float GetProfileSecondsToReachDistance(float distanceMeters) => profile?.GetSecondsToReach(distanceMeters) ?? 0f;

    /// <summary>Metres from the start and metres per second, at a time of the plan.</summary>
    public (float Position, float Velocity) GetPositionAndVelocity(float timeSeconds) => profile?.At(timeSeconds) ?? default;

    /// <param name="clock">From a moment of game time to the time in the plan.</param>
    public void CalculateMotionSegments(float targetDistance, Func<double, float> clock)
    {
        profile = new MotionProfile(VehicleConfig, RaceStats.CurrentStats, targetDistance);
        SetPath(clock);
    }

    protected override float Follow(Body body, float time)
    {
        if (time >= TotalTime)
        {
            ReleaseVehicle();
            return EndSpeed;
        }

        UpdateGearFromTime(time);
        EngineRpm.RampForGear(CurrentGear, Clock.DeltaTime, floorMultiplier: 1f);
        var (position, speed) = GetPositionAndVelocity(time);
        body.MoveTo(StartPosition + (Forward * position), body.Rotation);
        if (speed > LaunchedFromSpeed && TrySwitchEffectsOn())
            LiftFront();

        lastSpeed = (position - lastPosition) / Clock.DeltaTime;
        lastPosition = position;
        return lastSpeed;
    }

    protected override void BackToStart()
    {
        base.BackToStart();
        lastPosition = 0f;
        lastSpeed = 0f;
    }

    private void UpdateGearFromTime(float time)
    {
        var gear = profile!.Segments[profile.FindSegment(time)].GearIndex;
        if (gear > CurrentGear)
            EngineRpm.ApplyShiftDrop(CurrentGear, floorMultiplier: 1f);
        SetCurrentGear(gear);
    }

    private void LiftFront()
    {
        var weather = GameManager.RaceSetup?.WeatherCondition ?? RaceTrackCondition.Clear;
        var (angle, rise, settle) = VehicleConfig.GetWheelieParameters(VehicleSelection, weather);
        TriggerWheelie(angle, rise, settle);
        TriggerShake(ShakeType.Launch);
    }
}
