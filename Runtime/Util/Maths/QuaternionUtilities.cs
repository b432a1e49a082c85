namespace Lattix.Util.Maths;

public static class QuaternionUtilities
{
    private const float RadiansToDegrees = 57.29578f;

    /// <summary>Turns towards a rotation, fast at first and gently in the end. Call it once a frame.</summary>
    /// <param name="velocity">Degrees a second; kept by the caller from frame to frame.</param>
    /// <param name="smoothTime">About how many seconds the turn takes.</param>
    public static Quaternion SmoothDamp(Quaternion current, Quaternion target, ref float velocity, float smoothTime)
    {
        var likeness = Math.Min(MathF.Abs(Quaternion.Dot(current, target)), 1f);
        if (likeness > 0.999999f)
            return target;

        var angle = 2f * MathF.Acos(likeness) * RadiansToDegrees;
        var left = Smoothing.Damp(angle, 0f, ref velocity, smoothTime, World.Current.Clock.DeltaTime);
        return Quaternion.Slerp(current, target, Math.Min(1f - (left / angle), 1f));
    }
}
