namespace PDLX.Gameplay.Cars;

/// <summary>
/// The engine speed of a car. It climbs with time in each gear, not with the car's own speed. The floor multiplier says how
/// far it may fall below idle.
/// </summary>
public sealed class EngineRpmHandler(VehicleConfigurationData config)
{
    public float CurrentRpm { get; private set; } = config.MinIdleRPM;

    public void ResetToIdle() => CurrentRpm = config.MinIdleRPM;

    public void SetRpm(float rpm) => CurrentRpm = rpm;

    public void AddRpm(float delta, float floorMultiplier)
    {
        CurrentRpm += delta;
        Clamp(floorMultiplier);
    }

    public void Clamp(float floorMultiplier)
    {
        var (floor, ceiling) = (config.MinIdleRPM * floorMultiplier, config.MaxEngineRPM + config.RevLimiterLagRPM);
        CurrentRpm = Math.Max(floor, Math.Min(CurrentRpm, ceiling));
    }

    public void RampForGear(int gear, float deltaSeconds, float floorMultiplier)
    {
        if (gear > 0 && deltaSeconds > 0f)
            AddRpm(config.GetGearBehavior(gear).RpmGainPerSecond * deltaSeconds, floorMultiplier);
    }

    public void LerpTowardIdle(float deltaSeconds, float rate)
    {
        if (deltaSeconds > 0f)
            CurrentRpm = float.Lerp(CurrentRpm, config.MinIdleRPM, Math.Clamp(deltaSeconds * rate, 0f, 1f));
    }

    public void ApplyShiftDrop(int previousGear, float floorMultiplier)
    {
        if (previousGear > 0)
            AddRpm(-config.GetGearBehavior(previousGear).RpmDropOnUpShift, floorMultiplier);
    }
}
