/*
 * Builds quaternions from an axis, Euler angles or a facing direction, and turns them back into
 * Euler angles. Callers work in degrees, and radians stay inside.
 */
namespace Engine.Maths;

/// <summary>Rotations in degrees, for a left-handed world with y up.</summary>
public static class Rotations
{
    private const float ToRadians = MathF.PI / 180f;
    private const float ToDegrees = 180f / MathF.PI;

    /// <summary>
    /// Normalizing a zero axis would give NaN, so a tiny one means no rotation.
    /// </summary>
    public static Quaternion AboutAxis(Vector3 axis, float degrees) =>
        axis.LengthSquared() < 1e-12f ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * ToRadians);

    /// <summary>A rotation about z, then x, then y.</summary>
    public static Quaternion FromEulerDegrees(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion FromEulerDegrees(float x, float y, float z) => FromEulerDegrees(new Vector3(x, y, z));

    /// <summary>The Euler angles, each from 0 to 360.</summary>
    public static Vector3 ToEulerDegrees(this Quaternion rotation)
    {
        var (x, y, z, w) = (rotation.X, rotation.Y, rotation.Z, rotation.W);
        // Rounding can push this slightly past 1, where Asin would return NaN.
        var sinPitch = Math.Clamp(2f * ((w * x) - (y * z)), -1f, 1f);
        float yaw,
            roll;
        // Within about a quarter degree of straight up or down, yaw and roll turn about the same
        // line and cannot be told apart. Roll is set to 0 and yaw carries the whole turn.
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            yaw = MathF.Atan2(-2f * ((x * z) - (w * y)), 1f - (2f * ((y * y) + (z * z))));
            roll = 0f;
        }
        else
        {
            yaw = MathF.Atan2(2f * ((w * y) + (x * z)), 1f - (2f * ((x * x) + (y * y))));
            roll = MathF.Atan2(2f * ((w * z) + (x * y)), 1f - (2f * ((x * x) + (z * z))));
        }

        return new Vector3(Wrap(MathF.Asin(sinPitch)), Wrap(yaw), Wrap(roll));

        static float Wrap(float radians)
        {
            var degrees = radians * ToDegrees;
            // Asin and Atan2 give negative angles too; -90 becomes 270.
            return degrees < 0f ? degrees + 360f : degrees;
        }
    }

    /// <summary>A rotation that faces a direction with y up; the identity for a zero direction.</summary>
    public static Quaternion Looking(Vector3 forward) => Looking(forward, Vector3.UnitY);

    public static Quaternion Looking(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;

        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        // When up is parallel to forward the cross product vanishes. Looking along y with y up, x
        // becomes the world's x axis and y its negative z axis.
        x = x.LengthSquared() < 1e-12f ? Vector3.UnitX : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.Normalize(
            Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0f, y.X, y.Y, y.Z, 0f, z.X, z.Y, z.Z, 0f, 0f, 0f, 0f, 1f))
        );
    }
}
