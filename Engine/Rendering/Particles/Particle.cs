namespace Engine.Rendering.Particles;

/// <summary>One puff, drop or spark. Places are in the system's own space unless it simulates in the world.</summary>
public record struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>The rotation in degrees.</summary>
    public float Rotation;

    /// <summary>The spin in degrees per second.</summary>
    public float Spin;

    /// <summary>Metres across, before the system's size curve.</summary>
    public float StartSize;
    public Color StartColor;
    public float StartLifetime;
    public float RemainingLifetime;

    /// <summary>0 to 1, different for each particle, so that they don't look alike.</summary>
    public float Seed;

    /// <summary>The elapsed fraction of the particle's lifetime, from 0 to 1.</summary>
    public readonly float Age => StartLifetime > 0f ? Math.Clamp(1f - (RemainingLifetime / StartLifetime), 0f, 1f) : 1f;
}
