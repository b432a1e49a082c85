using PDLX.Shared;

namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>Sends a car down the strip again and again, with everything that moves, smokes and burns on it.</summary>
public sealed class TestDrive : Component
{
    private const float SmokeSeconds = 1.5f;
    private const float RunSeconds = 6f;
    private const float Acceleration = 16f;
    private const float WheelieDegrees = 11f;
    private const float WheelieSeconds = 1.6f;

    private Vector3 start;
    private float time;
    private float distance;

    public required AbstractVehicleComponents Car { get; set; }

    public bool IsDriving { get; set; }

    public float Steering { get; set; }

    protected override void Start() => start = Transform.Position;

    protected override void Update()
    {
        time = IsDriving ? (time + (float)Clock.DeltaTime) % RunSeconds : 0f;
        var running = Math.Max(0f, time - SmokeSeconds);
        var way = Acceleration / 2f * running * running;
        Car.VehicleTireAnimator!.UpdateTireRotation(way - distance, IsDriving && running <= 0f ? 0.5f : 0f, Steering);
        distance = way;
        Transform.Position = start + new Vector3(0f, 0f, way);
        Car.PitchLayer!.LocalEulerAngles = new Vector3(-WheelieDegrees * MathF.Sin(MathF.PI * Math.Clamp(running / WheelieSeconds, 0f, 1f)), 0f, 0f);

        var effects = Car.CommonVehicleComponents!.VFXComponents!;
        VehicleVFXComponents.SetEffectsActive(effects.BurnoutSmokeEffects, IsDriving && running <= 0.4f);
        VehicleVFXComponents.SetEffectsActive(effects.FlameEffects, running > 0f);
        VehicleVFXComponents.SetEffectsActive(effects.HeatEffects, running > 0f);
        VehicleVFXComponents.SetEffectsActive(effects.IdleExhaustEffects, !IsDriving);
        foreach (var mark in Car.VehicleTireAnimator.BackSkidmarks)
            mark.IsEmitting = running is > 0f and < 0.8f;
    }
}
