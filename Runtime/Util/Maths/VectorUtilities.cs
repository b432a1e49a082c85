using System.Globalization;
using Engine.Rendering;

namespace Lattix.Util.Maths;

/// <summary>Distances, lines, view tests and text for vectors.</summary>
public static class VectorUtilities
{
    private static readonly char[] Separators = [',', ' '];

    public static float DistanceFromPointToSegment(Vector3 s1, Vector3 s2, Vector3 p)
    {
        var segment = s2 - s1;
        var squaredLength = segment.LengthSquared();
        if (MathUtilities.IsApproximatelyZero(squaredLength))
            return Vector3.Distance(p, s1);

        var length = MathF.Sqrt(squaredLength);
        var direction = length > 0.00001f ? segment / length : Vector3.Zero;
        var along = Vector3.Dot(p - s1, direction);
        if (along < 0f)
            return Vector3.Distance(p, s1);
        return along * along > squaredLength ? Vector3.Distance(s2, p) : Vector3.Distance(p, s1 + (direction * along));
    }

    /// <summary>Where the endless lines through the first and through the last two points cross; null for parallel ones.</summary>
    public static Vector2? FindIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        var (way12, way34) = (p1 - p2, p3 - p4);
        var denominator = (way12.X * way34.Y) - (way12.Y * way34.X);
        if (MathUtilities.IsApproximatelyZero(denominator))
            return null;

        var cross12 = (p1.X * p2.Y) - (p1.Y * p2.X);
        var cross34 = (p3.X * p4.Y) - (p3.Y * p4.X);
        return ((cross12 * way34) - (way12 * cross34)) / denominator;
    }

    /// <summary>Reads numbers between commas and blanks; more than three are ignored.</summary>
    public static bool TryParse(string? vectorInStr, out Vector3 result)
    {
        Span<float> parts = stackalloc float[3];
        var isVector = TryParse(vectorInStr, parts);
        result = isVector ? new Vector3(parts) : Vector3.Zero;
        return isVector;
    }

    /// <summary>Reads numbers between commas and blanks; more than two are ignored.</summary>
    public static bool TryParse(string? vectorInStr, out Vector2 result)
    {
        Span<float> parts = stackalloc float[2];
        var isVector = TryParse(vectorInStr, parts);
        result = isVector ? new Vector2(parts) : Vector2.Zero;
        return isVector;
    }

    public static bool TryParseFloat(string? s, out float result) =>
        float.TryParse(s, NumberStyles.Any, CultureInfo.InvariantCulture, out result);

    /// <summary>A quarter turn clockwise.</summary>
    public static Vector2 Perpendicular(Vector2 v) => new(v.Y, -v.X);

    /// <param name="precision">The square of the distance that still counts as equal.</param>
    public static bool CompareEquality(Vector3 a, Vector3 b, float precision) => Vector3.DistanceSquared(a, b) < precision;

    /// <summary>Whether a camera with this pose and lens would see the point.</summary>
    /// <param name="fov">The vertical opening in degrees.</param>
    public static bool IsInFrustum(
        Vector3 point,
        Vector3 frustumPosition,
        Quaternion frustumRotation,
        Vector3 frustumScale,
        float fov,
        float aspectRatio,
        float nearPlane,
        float farPlane
    )
    {
        var pose =
            Matrix4x4.CreateScale(frustumScale)
            * Matrix4x4.CreateFromQuaternion(frustumRotation)
            * Matrix4x4.CreateTranslation(frustumPosition);
        if (!Matrix4x4.Invert(pose, out var view))
            return false;

        var seen = Vector3.Transform(point, view);
        var halfHeight = seen.Z * MathF.Tan(fov * MathF.PI / 360f);
        return seen.Z > nearPlane && seen.Z < farPlane && MathF.Abs(seen.Y) < halfHeight && MathF.Abs(seen.X) < halfHeight * aspectRatio;
    }

    /// <summary>Whether the camera sees the point; the edges of its picture do not count.</summary>
    public static bool IsInCameraFrustum(Vector3 point, Camera camera)
    {
        var seen = camera.WorldToViewport(point);
        return seen.X is > 0f and < 1f && seen.Y is > 0f and < 1f && seen.Z > camera.NearClip && seen.Z < camera.FarClip;
    }

    public static Vector2 RotateVector2(Vector2 v, float degrees) => MathUtilities.RotateVector2(v, degrees);

    public static Vector2 Clamp01(Vector2 point) => Vector2.Clamp(point, Vector2.Zero, Vector2.One);

    public static bool IsNaN(Vector4 v) => float.IsNaN(v.X) || float.IsNaN(v.Y) || float.IsNaN(v.Z) || float.IsNaN(v.W);

    public static bool IsNaN(Vector3 v) => float.IsNaN(v.X) || float.IsNaN(v.Y) || float.IsNaN(v.Z);

    public static bool IsNaN(Vector2 v) => float.IsNaN(v.X) || float.IsNaN(v.Y);

    public static bool IsInfinity(Vector4 v) =>
        float.IsInfinity(v.X) || float.IsInfinity(v.Y) || float.IsInfinity(v.Z) || float.IsInfinity(v.W);

    public static bool IsInfinity(Vector3 v) => float.IsInfinity(v.X) || float.IsInfinity(v.Y) || float.IsInfinity(v.Z);

    public static bool IsInfinity(Vector2 v) => float.IsInfinity(v.X) || float.IsInfinity(v.Y);

    private static bool TryParse(string? text, Span<float> numbers)
    {
        var parts = text?.Split(Separators, StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (parts.Length < numbers.Length)
            return false;

        for (var i = 0; i < numbers.Length; i++)
        {
            if (!TryParseFloat(parts[i], out numbers[i]))
                return false;
        }

        return true;
    }
}
