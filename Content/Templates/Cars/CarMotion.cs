namespace PDLX.Content.Templates.Cars;

/// <summary>
/// Animates a car's suspension and tyres: it squats at the launch, dives when it slows down, and its slicks grow with the speed.
/// </summary>
public sealed class CarMotion : Component
{
    /// <summary>How far the nose rises for each metre per second squared.</summary>
    private const float DegreesPerAcceleration = 0.11f;

    /// <summary>How far the car sinks on its rear springs, likewise.</summary>
    private const float SquatPerAcceleration = 0.0016f;
    private const float HighestAcceleration = 24f;
    private const float SpringSeconds = 0.28f;

    /// <summary>Where the springs end, in metres above the road.</summary>
    private const float LeastClearance = 0.03f;

    /// <summary>Slicks are as large as they get at this speed.</summary>
    private const float FullGrowthSpeed = 95f;
    private const float GrowthHeight = 0.08f;
    private const float GrowthWidth = -0.15f;
    private const float GrowthSeconds = 0.16f;

    /// <summary>A longer step is treated as a teleport.</summary>
    private const float FarthestStep = 8f;

    private float push;
    private float pushSpeed;
    private Vector3? lastPosition;
    private float lastSpeed;
    private float growth;
    private Vector3 shellPosition;
    private Quaternion shellRotation;
    private float[] axleHeights = [];

    /// <summary>Rests on the springs; turns about the rear axle.</summary>
    public required Transform Shell { get; set; }

    public required Transform[] Slicks { get; set; }

    /// <summary>Around the body's skin, in the shell's space.</summary>
    public required Bounds Skin { get; set; }

    protected override void OnCreated()
    {
        (shellPosition, shellRotation) = (Shell.LocalPosition, Shell.LocalRotation);
        axleHeights = Array.ConvertAll(Slicks, slick => slick.LocalPosition.Y);
    }

    protected override void LateUpdate()
    {
        var elapsed = (float)Clock.DeltaTime;
        if (elapsed <= 0f)
            return;

        var position = Transform.Position;
        var way = position - (lastPosition ?? position);
        lastPosition = position;
        if (way.LengthSquared() > FarthestStep * FarthestStep)
            way = Vector3.Zero;

        var speed = Vector3.Dot(way, Transform.Forward) / elapsed;
        var acceleration = Math.Clamp((speed - lastSpeed) / elapsed, -HighestAcceleration, HighestAcceleration);
        lastSpeed = speed;
        push = Smoothing.Damp(push, acceleration, ref pushSpeed, SpringSeconds, elapsed);
        Lean();
        StayAboveRoad();
        Grow(speed, elapsed);
    }

    private void Lean()
    {
        Shell.LocalRotation = shellRotation * Rotations.AboutAxis(Vector3.UnitX, -push * DegreesPerAcceleration);
        Shell.LocalPosition = shellPosition - new Vector3(0f, Math.Max(0f, push) * SquatPerAcceleration, 0f);
    }

    /// <summary>Lifts nose and tail to the least clearance, whatever has tilted the body on its wheels.</summary>
    private void StayAboveRoad()
    {
        var toWheels = Shell.LocalToParent * Shell.Parent!.LocalToParent;
        var (tail, nose) = (FindLift(Skin.Min.Z), FindLift(Skin.Max.Z));
        var slope = (nose - tail) / Skin.Size.Z;
        Shell.LocalRotation *= Rotations.AboutAxis(Vector3.UnitX, -MathF.Atan(slope) * 180f / MathF.PI);
        Shell.LocalPosition += new Vector3(0f, tail - (slope * Skin.Min.Z), 0f);

        float FindLift(float z) => Math.Max(0f, LeastClearance - Math.Min(FindHeight(Skin.Min.X, z), FindHeight(Skin.Max.X, z)));

        float FindHeight(float x, float z) => Vector3.Transform(new Vector3(x, Skin.Min.Y, z), toWheels).Y;
    }

    private void Grow(float speed, float elapsed)
    {
        var share = Math.Clamp(MathF.Abs(speed) / FullGrowthSpeed, 0f, 1f);
        growth = float.Lerp(growth, share * share, 1f - MathF.Exp(-elapsed / GrowthSeconds));
        var height = 1f + (GrowthHeight * growth);
        for (var i = 0; i < Slicks.Length; i++)
        {
            // The axle rises with the tyre, which stays on the ground.
            Slicks[i].LocalScale = new Vector3(1f + (GrowthWidth * growth), height, height);
            Slicks[i].LocalPosition = Slicks[i].LocalPosition with { Y = axleHeights[i] * height };
        }
    }
}
