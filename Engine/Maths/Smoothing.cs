namespace Engine.Maths;

/// <summary>Functions that follow a target. Damping is a critically damped spring, independent of the frame rate.</summary>
public static class Smoothing
{
    /// <param name="velocity">Kept by the caller from frame to frame.</param>
    /// <param name="smoothSeconds">About how long the way to a resting target takes.</param>
    public static float Damp(float current, float target, ref float velocity, float smoothSeconds, float deltaTime)
    {
        var (keep, pull) = Spring(smoothSeconds, deltaTime);
        var distance = current - target;
        var drift = (velocity + (pull * distance)) * deltaTime;
        velocity = (velocity - (pull * drift)) * keep;
        return target + ((distance + drift) * keep);
    }

    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothSeconds, float deltaTime)
    {
        var (keep, pull) = Spring(smoothSeconds, deltaTime);
        var distance = current - target;
        var drift = (velocity + (pull * distance)) * deltaTime;
        velocity = (velocity - (pull * drift)) * keep;
        return target + ((distance + drift) * keep);
    }

    /// <summary>Goes straight to the target, by at most one step.</summary>
    public static float MoveTowards(float current, float target, float step) => current + Math.Clamp(target - current, -step, step);

    /// <summary>Damps an angle in degrees, along the shorter arc.</summary>
    public static float DampAngle(float current, float target, ref float velocity, float smoothSeconds, float deltaTime) =>
        Damp(current, current + DeltaAngle(current, target), ref velocity, smoothSeconds, deltaTime);

    /// <summary>The signed difference between two angles, from -180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to) => MathF.IEEERemainder(to - from, 360f);

    private static (float Keep, float Pull) Spring(float smoothSeconds, float deltaTime)
    {
        var pull = 2f / Math.Max(0.0001f, smoothSeconds);
        return (MathF.Exp(-pull * deltaTime), pull);
    }
}
