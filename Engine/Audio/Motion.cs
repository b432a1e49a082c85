namespace Engine.Audio;

/// <summary>Tells how fast something moves by watching where it is.</summary>
internal sealed class Motion
{
    /// <summary>Nothing in the game is this fast; such a step is a cut to another place.</summary>
    private const float FastestMetresPerSecond = 250f;

    /// <summary>Evens out that some frames hold more physics steps than others.</summary>
    private const float SmoothingSeconds = 0.08f;

    private Vector3? last;

    public Vector3 Velocity { get; private set; }

    public void Follow(Vector3 position, float seconds)
    {
        if (seconds <= 0f)
            return;

        var velocity = (position - (last ?? position)) / seconds;
        last = position;
        if (velocity.LengthSquared() < FastestMetresPerSecond * FastestMetresPerSecond)
            Velocity = Vector3.Lerp(Velocity, velocity, 1f - MathF.Exp(-seconds / SmoothingSeconds));
    }
}
