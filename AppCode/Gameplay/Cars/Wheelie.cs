namespace PDLX.Gameplay.Cars;

/// <summary>Lifts the front of a car about its rear axle and lets it bounce down again. The car itself stays level.</summary>
/// <param name="layer">Holds all that is seen of the car.</param>
/// <param name="rearAxle">In the layer's own space.</param>
internal sealed class Wheelie(Transform layer, Vector3 rearAxle)
{
    private float maxAngle;
    private float riseDuration;
    private float settleDuration;
    private float elapsed;

    public float Angle { get; private set; }

    /// <summary>Call <see cref="Reset"/> before starting another wheelie.</summary>
    public void Trigger(float maxAngle, float riseDuration, float settleDuration)
    {
        this.maxAngle = maxAngle;
        this.riseDuration = riseDuration;
        this.settleDuration = settleDuration;
    }

    public void Reset()
    {
        maxAngle = 0f;
        riseDuration = 0f;
        settleDuration = 0f;
        elapsed = 0f;
        Lift(0f);
    }

    public void Update(float deltaTime)
    {
        if (elapsed >= riseDuration + settleDuration)
            return;

        elapsed += deltaTime;
        Lift(maxAngle * (elapsed < riseDuration ? Rise(elapsed / riseDuration) : Settle((elapsed - riseDuration) / settleDuration)));
    }

    private static float Rise(float t) => 1f - ((1f - t) * (1f - t));

    /// <summary>A bounce that dies out.</summary>
    private static float Settle(float t) => t >= 1f ? 0f : Math.Max(0f, MathF.Exp(-3f * t) * MathF.Cos(MathF.Tau * t) * (1f - t));

    private void Lift(float angle)
    {
        if (Angle == angle)
            return;

        Angle = angle;
        var tilt = Rotations.AboutAxis(Vector3.UnitX, -angle);
        layer.LocalRotation = tilt;
        layer.LocalPosition = rearAxle - Vector3.Transform(rearAxle, tilt);
    }
}
