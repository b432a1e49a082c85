namespace Engine.Rendering.Particles;

/// <summary>A value that differs from particle to particle.</summary>
public readonly record struct FloatRange(float Min, float Max)
{
    /// <summary>The constant value, or the upper limit of a range.</summary>
    public float Constant => Max;

    public static implicit operator FloatRange(float value) => new(value, value);

    public float At(float share) => Min + ((Max - Min) * share);
}
