namespace Engine.Maths;

/// <summary>An axis-aligned box.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>Bounds that contain nothing; the first point that is added defines them.</summary>
    public static Bounds Empty { get; } = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public static Bounds FromCenter(Vector3 center, Vector3 size) => new(center - (size / 2f), center + (size / 2f));

    public Vector3 Center => (Min + Max) / 2f;

    public Vector3 Size => Max - Min;

    public bool IsEmpty => Min.X > Max.X;

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The size grows by this amount, half of it on each side.</summary>
    public Bounds Expanded(Vector3 amount) => new(Min - (amount / 2f), Max + (amount / 2f));

    public bool Contains(Vector3 point) => ClosestPoint(point) == point;

    public Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public bool Intersects(Bounds other) =>
        Min.X <= other.Max.X
        && Max.X >= other.Min.X
        && Min.Y <= other.Max.Y
        && Max.Y >= other.Min.Y
        && Min.Z <= other.Max.Z
        && Max.Z >= other.Min.Z;

    /// <summary>The axis-aligned bounds of this box after a transformation.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2f;
        var reach = new Vector3(
            (MathF.Abs(matrix.M11) * half.X) + (MathF.Abs(matrix.M21) * half.Y) + (MathF.Abs(matrix.M31) * half.Z),
            (MathF.Abs(matrix.M12) * half.X) + (MathF.Abs(matrix.M22) * half.Y) + (MathF.Abs(matrix.M32) * half.Z),
            (MathF.Abs(matrix.M13) * half.X) + (MathF.Abs(matrix.M23) * half.Y) + (MathF.Abs(matrix.M33) * half.Z)
        );
        return new Bounds(center - reach, center + reach);
    }

    /// <summary>Whether some of the box lies on the inner side of every plane, such as those of a camera.</summary>
    public bool IsInside(ReadOnlySpan<Plane> planes)
    {
        foreach (var plane in planes)
        {
            var farthest = new Vector3(
                plane.Normal.X >= 0f ? Max.X : Min.X,
                plane.Normal.Y >= 0f ? Max.Y : Min.Y,
                plane.Normal.Z >= 0f ? Max.Z : Min.Z
            );
            if (Plane.DotCoordinate(plane, farthest) < 0f)
                return false;
        }

        return true;
    }
}
