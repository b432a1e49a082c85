using Engine.Drawing;

namespace Engine.UI.Graphics;

/// <param name="Position">In world space; on a canvas that covers the window these are its pixels.</param>
/// <param name="Rotation">Degrees, against the clock.</param>
/// <param name="Size">Height in units of the canvas.</param>
/// <param name="RemainingLifetime">Seconds; with the total it says how far the particle is through its life.</param>
public readonly record struct SpriteParticle(
    Vector3 Position, float Rotation, float Size, Color Color, float RemainingLifetime, float TotalLifetime);

/// <summary>Draws many copies of a sprite that someone else moves, such as coins on their way to a counter.</summary>
public sealed class SpriteBatch : Graphic
{
    private SpriteParticle[] particles = [];

    public Sprite? Sprite { get; set => SetLook(ref field, value); }

    /// <summary>Multiplies the size of each particle.</summary>
    public float StartSize { get; set => SetLook(ref field, value); } = 1f;

    /// <summary>Multiplies the size on the way from birth (0) to death (1).</summary>
    public AnimationCurve? SizeOverLifetime { get; set => SetLook(ref field, value); }

    /// <summary>Multiplies the colour on the way from birth (0) to death (1).</summary>
    public Gradient? ColorOverLifetime { get; set => SetLook(ref field, value); }

    public int Count { get; private set; }

    public ReadOnlySpan<SpriteParticle> Particles => particles.AsSpan(0, Count);

    /// <summary>Shows exactly these from now on.</summary>
    public void SetParticles(ReadOnlySpan<SpriteParticle> shown)
    {
        if (particles.Length < shown.Length)
            particles = new SpriteParticle[shown.Length];

        shown.CopyTo(particles);
        Count = shown.Length;
        MarkDirty();
    }

    public void Clear() => SetParticles([]);

    protected internal override void Paint(Painter painter)
    {
    }
}
