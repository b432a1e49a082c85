namespace Engine.Maths;

public static class Closeness
{
    /// <summary>True when the values are equal within single-precision rounding.</summary>
    public static bool IsCloseTo(this float left, float right) =>
        MathF.Abs(left - right) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(left), MathF.Abs(right)), 8f * float.Epsilon);
}
