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

    public static Vector3 Share(Vector3 seconds, float deltaTime) =>
        new(Share(seconds.X, deltaTime), Share(seconds.Y, deltaTime), Share(seconds.Z, deltaTime));
}
