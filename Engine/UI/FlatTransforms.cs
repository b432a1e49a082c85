namespace Engine.UI;

internal static class FlatTransforms
{
    /// <summary>What a transform does to the plane of the window, seen from the front.</summary>
    public static Matrix3x2 Flat(this in Matrix4x4 matrix) => new(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);

    /// <summary>A shear about a point that moves the top to the right.</summary>
    public static Matrix3x2 Lean(Vector2 point, float degrees)
    {
        if (degrees == 0f)
            return Matrix3x2.Identity;

        var slope = MathF.Tan(degrees * MathF.PI / 180f);
        return new Matrix3x2(1f, 0f, slope, 1f, -slope * point.Y, 0f);
    }
}
