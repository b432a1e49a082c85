namespace Engine.Rendering.Cameras;

/// <summary>One axis of an orbiting camera that the player controls.</summary>
public sealed class OrbitAxis(float value, float min, float max, bool wraps = false) : ICopiedWithObject
{
    private float current = value;
    private bool isRecentering;

    public float Value
    {
        get => current;
        set
        {
            isRecentering = false;
            current = wraps ? Wrap(value) : Math.Clamp(value, min, max);
        }
    }

    /// <summary>The value that <see cref="Recenter"/> returns to.</summary>
    public float Center { get; set; } = value;

    public float RecenterSeconds { get; set; } = 0.5f;

    /// <summary>Glides back to the centre, unless a new value comes in between.</summary>
    public void Recenter() => isRecentering = true;

    internal void Advance(float deltaTime)
    {
        if (!isRecentering)
            return;

        var missing = Center - current;
        if (wraps)
            missing -= (max - min) * MathF.Round(missing / (max - min));
        var next = current + (missing * Damping.Share(RecenterSeconds, deltaTime));
        current = wraps ? Wrap(next) : next;
        isRecentering = MathF.Abs(missing) > (max - min) * 1e-4f;
    }

    object ICopiedWithObject.CopyFor(Func<object?, object?> translate) =>
        new OrbitAxis(current, min, max, wraps) { Center = Center, RecenterSeconds = RecenterSeconds };

    private float Wrap(float angle) => angle - ((max - min) * MathF.Floor((angle - min) / (max - min)));
}
