/*
 * Moves one car through a repeating cycle of six seconds according to its act. Each Update works
 * out the state from the clock: the way along the strip, the lift of the front, and which smoke,
 * flames and skid marks are on. Apart from the start position, only the last distance is carried
 * over, so Act can be changed at any moment.
 */
using PDLX.Shared;

namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>Lets a car do something again and again, with everything that moves, smokes and burns on it.</summary>
public sealed class TestDrive : Component
{
    private const float SmokeSeconds = 1.5f;
    private const float RunSeconds = 6f;
    private const float Acceleration = 16f;
    private const float WheelieDegrees = 11f;
    private const float WheelieSeconds = 1.6f;
    private const float FullSpeed = 75f;
    private const float StripLength = 240f;

    private Vector3 start;
    private float time;
    private float distance;

    public required AbstractVehicleComponents Car { get; set; }

    public CarAct Act { get; set; }

    public float Steering { get; set; }

    protected override void Start() => start = Transform.Position;

    protected override void Update()
    {
        time = Act == CarAct.Rest ? 0f : (float)(Clock.Time % RunSeconds);
        // A drive smokes on the spot for 1.5 seconds and then runs for 4.5, covering 8 * 4.5 * 4.5
        // = 162 before it jumps back to the start.
        var running = Act == CarAct.Drive ? Math.Max(0f, time - SmokeSeconds) : 0f;
        var way = Act == CarAct.Speed ? FullSpeed * time % StripLength : Acceleration / 2f * running * running;
        var isSmoking = Act is CarAct.Burnout or CarAct.Flames or CarAct.Wheelie || (Act == CarAct.Drive && running <= 0.4f);
        var isBurning = running > 0f || Act is CarAct.Flames or CarAct.Speed;
        Car.VehicleTireAnimator!.UpdateTireRotation(way - distance, isSmoking && running <= 0f ? 0.5f : 0f, Steering);
        distance = way;
        Transform.Position = start + new Vector3(0f, 0f, way);

        // Half a sine wave over the run: the full 11 degrees at 0.8 seconds, level again from 1.6.
        // In the remaining acts running is 0, which gives 0 degrees.
        var wheelie = Act == CarAct.Wheelie ? 1f : MathF.Sin(MathF.PI * Math.Clamp(running / WheelieSeconds, 0f, 1f));
        Car.PitchLayer!.LocalEulerAngles = new Vector3(-WheelieDegrees * wheelie, 0f, 0f);

        var effects = Car.CommonVehicleComponents!.VFXComponents!;
        VehicleVFXComponents.SetEffectsActive(effects.BurnoutSmokeEffects, isSmoking);
        VehicleVFXComponents.SetEffectsActive(effects.FlameEffects, isBurning);
        VehicleVFXComponents.SetEffectsActive(effects.HeatEffects, isBurning);
        VehicleVFXComponents.SetEffectsActive([Car.BoostEffect], Act == CarAct.Drive && running > 0f);
        VehicleVFXComponents.SetEffectsActive(effects.IdleExhaustEffects, Act == CarAct.Rest);
        foreach (var mark in Car.VehicleTireAnimator.BackSkidmarks)
            mark.IsEmitting = running is > 0f and < 0.8f;
    }
}
