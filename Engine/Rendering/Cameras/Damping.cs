namespace Engine.Rendering.Cameras;

/// <summary>Lets cameras lag softly behind what they follow.</summary>
public static class Damping
{
    /// <summary>The share of the distance that is left when the damping time has passed.</summary>
    private const float Rest = 0.01f;

    /// <summary>
    /// The share of the remaining distance to cover in this frame, so that nearly all of it is covered in the given seconds.
    /// </summary>
    public static float Share(float seconds, float deltaTime) =>
        deltaTime < 0f || seconds <= 1e-4f ? 1f : 1f - MathF.Exp(MathF.Log(Rest) * deltaTime / seconds);

    /// <summary>How far a camera goes in this frame to follow a moving point.</summary>
    /// <param name="missing">The way to the point.</param>
    /// <param name="moved">The point's own way in this frame. It is taken as steady, so that the lag does not depend on the frame rate.</param>
    /// <param name="seconds">The damping times along the axes.</param>
    public static Vector3 Step(Vector3 missing, Vector3 moved, Vector3 seconds, Quaternion axes, float deltaTime)
    {
        var toAxes = Quaternion.Conjugate(axes);
        (missing, moved) = (Vector3.Transform(missing, toAxes), Vector3.Transform(moved, toAxes));
        var step = new Vector3(
            Step(missing.X, moved.X, seconds.X, deltaTime),
            Step(missing.Y, moved.Y, seconds.Y, deltaTime),
            Step(missing.Z, moved.Z, seconds.Z, deltaTime)
        );
        return Vector3.Transform(step, axes);
    }

    private static float Step(float missing, float moved, float seconds, float deltaTime)
    {
        var share = Share(seconds, deltaTime);
        var lagging = share > 0f ? share / -MathF.Log(1f - share) : 1f;
        return ((missing - moved) * share) + (moved * (1f - lagging));
    }
}
