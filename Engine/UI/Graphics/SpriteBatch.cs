using Engine.Drawing;

namespace Engine.UI.Graphics;

/// <param name="Position">In world space; on a canvas that covers the window these are its pixels.</param>
/// <param name="Rotation">Degrees, against the clock.</param>
/// <param name="Size">Height in units of the canvas.</param>
/// <param name="RemainingLifetime">Seconds; with the total it says how far the particle is through its life.</param>
public readonly record struct SpriteParticle(
    Vector3 Position,
    float Rotation,
    float Size,
    Color Color,
    float RemainingLifetime,
    float TotalLifetime
);

/// <summary>Draws many copies of a sprite that are moved by other code, such as flying coins.</summary>
public sealed class SpriteBatch : Graphic
{
    private SpriteParticle[] particles = [];

    public Sprite? Sprite
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>Multiplies the size of each particle.</summary>
    public float StartSize
    {
        get;
        set => SetLook(ref field, value);
    } = 1f;

    /// <summary>Multiplies the size on the way from birth (0) to death (1).</summary>
    public AnimationCurve? SizeOverLifetime
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>Multiplies the colour on the way from birth (0) to death (1).</summary>
    public Gradient? ColorOverLifetime
    {
        get;
        set => SetLook(ref field, value);
    }

    public int Count { get; private set; }

    internal override bool MovesWithPlace => false;

    /// <summary>Replaces the particles to draw.</summary>
    public void SetParticles(ReadOnlySpan<SpriteParticle> shown)
    {
        if (particles.Length < shown.Length)
            particles = new SpriteParticle[shown.Length];

        shown.CopyTo(particles);
        Count = shown.Length;
        MarkDirty();
    }

    protected internal override void Paint(Painter painter)
    {
        if (Sprite is not { } sprite || Count == 0)
            return;

        var region = painter.Find(sprite);
        var toLocal = Transform.WorldToLocal.Flat();
        var shape = sprite.Size / sprite.Size.Y;
        var margin = new Vector2(sprite.Margin / sprite.Size.Y);
        var room = painter.Add(Count, region.Page);
        for (var i = 0; i < Count; i++)
        {
            ref readonly var particle = ref particles[i];
            var age = particle.TotalLifetime > 0f ? 1f - Math.Clamp(particle.RemainingLifetime / particle.TotalLifetime, 0f, 1f) : 0f;
            var size = particle.Size * StartSize * (SizeOverLifetime?.Evaluate(age) ?? 1f);
            var color = Color * particle.Color * (ColorOverLifetime?.Evaluate(age) ?? Color.White);

            var center = Vector2.Transform(new Vector2(particle.Position.X, particle.Position.Y), toLocal);
            var (sin, cos) = MathF.SinCos(particle.Rotation * MathF.PI / 180f);
            var reach = ((shape / 2f) + margin) * size;
            var (right, up) = (new Vector2(cos, sin) * reach.X, new Vector2(-sin, cos) * reach.Y);
            room[i * 4] = painter.Vertex(center - right - up, region.UvMin, color);
            room[(i * 4) + 1] = painter.Vertex(center - right + up, new Vector2(region.UvMin.X, region.UvMax.Y), color);
            room[(i * 4) + 2] = painter.Vertex(center + right + up, region.UvMax, color);
            room[(i * 4) + 3] = painter.Vertex(center + right - up, new Vector2(region.UvMax.X, region.UvMin.Y), color);
        }
    }

    /// <summary>Always false: particles never block the pointer.</summary>
    protected internal override bool IsHit(Vector2 point) => false;
}
