namespace Engine.Audio;

/// <summary>Estimates a velocity from successive positions.</summary>
internal sealed class Motion
{
    /// <summary>A faster movement is treated as a teleport.</summary>
    private const float FastestMetersPerSecond = 250f;

    /// <summary>The smoothing time, which hides that frames hold different numbers of physics steps.</summary>
    private const float SmoothingSeconds = 0.08f;

    private Vector3? last;

    public Vector3 Velocity { get; private set; }

    public void Follow(Vector3 position, float seconds)
    {
        if (seconds <= 0f)
            return;

        var velocity = (position - (last ?? position)) / seconds;
        last = position;
        if (velocity.LengthSquared() < FastestMetersPerSecond * FastestMetersPerSecond)
            Velocity = Vector3.Lerp(Velocity, velocity, 1f - MathF.Exp(-seconds / SmoothingSeconds));
    }
}
