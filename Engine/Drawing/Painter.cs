using Engine.Rendering.Materials;
using Engine.UI;

namespace Engine.Drawing;

/// <summary>
/// Writes shapes, sprites and texts into a draw list, without allocating. Transform, clip and tint stay in effect until they are
/// changed.
/// </summary>
public sealed partial class Painter(DrawList list, IAtlas atlas)
{
    private Matrix3x2 transform = Matrix3x2.Identity;
    private float canvasScale = 1f;
    private float stretch = 1f;
    private uint effect;

    public IAtlas Atlas => atlas;

    /// <summary>The transform from the caller's units to window pixels, y up.</summary>
    public Matrix3x2 Transform
    {
        get => transform;
        set
        {
            transform = value;
            MeasureStretch();
        }
    }

    /// <summary>Pixels per unit while nothing is scaled. Pictures are painted for it, so that a growing dialog needs no new ones.</summary>
    public float CanvasScale
    {
        get => canvasScale;
        set
        {
            canvasScale = value;
            MeasureStretch();
        }
    }

    public ClipShape? Clip { get; set; }

    /// <summary>Multiplies every colour.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <param name="greyscale">0 keeps the colours, 1 takes them away.</param>
    /// <param name="light">1 adds the colours to what lies behind, as light does; 0 covers it.</param>
    public void SetEffect(float greyscale, float light = 0f) => effect = Part(greyscale) | (Part(light) << 8);

    public void Reset()
    {
        (Transform, CanvasScale) = (Matrix3x2.Identity, 1f);
        (Clip, Tint, effect) = (null, Color.White, 0);
    }

    // Building blocks for custom shapes

    /// <summary>Room for quads from an atlas page. The corners of each: lower left, upper left, upper right, lower right.</summary>
    public Span<UiVertex> Add(int quads, int page) => list.Add(quads, page, Clip);

    /// <summary>Reserves quads for a sprite in the 3D scene, whose corners are projected.</summary>
    public Span<UiVertex> AddInScene(int quads, int page) => list.Add(quads, page, Clip, isInScene: true);

    public Span<UiVertex> Add(int quads, Texture texture) => list.Add(quads, 0, Clip, texture);

    public UiVertex Vertex(Vector2 point, Vector2 uv, Color color) =>
        new(Vector2.Transform(point, transform), uv, (color * Tint).ToPremultipliedBytes(), effect);

    /// <summary>The sprite's picture in the size that the transform calls for.</summary>
    public AtlasRegion Find(Sprite sprite) => atlas.Find(sprite, canvasScale * PaintedStretch(stretch));

    /// <summary>The sprite's picture in the size that an area calls for.</summary>
    public AtlasRegion Find(Sprite sprite, Rect area)
    {
        // The larger side decides, so that the picture is scaled down rather than up.
        var size = sprite.Border.IsNone ? Math.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y) : 1f;
        return atlas.Find(sprite, canvasScale * size * PaintedStretch(stretch));
    }

    // Shapes

    public void Fill(Rect area, Color color) => Fill(area, color, color);

    public void Fill(Rect area, Color bottom, Color top)
    {
        var white = atlas.White;
        SetQuad(Add(1, white.Page), area, white.UvMin, white.UvMax, bottom, top);
    }

    public void Draw(Texture texture, Rect area, Color color) => Draw(texture, area, new Rect(0f, 0f, 1f, 1f), color);

    /// <param name="part">Which part of the texture, in fractions of it, y up.</param>
    public void Draw(Texture texture, Rect area, Rect part, Color color)
    {
        SetQuad(Add(1, texture), area, new Vector2(part.X, part.Y), new Vector2(part.Right, part.Top), color, color);
    }

    // Sprites

    /// <summary>Fills the area; a sprite with borders keeps their width and stretches only what lies between.</summary>
    public void Draw(Sprite sprite, Rect area, Color color)
    {
        var region = Find(sprite, area);
        Span<SpritePart> parts = stackalloc SpritePart[SpritePart.Most];
        parts = parts[..SpritePart.Cut(sprite, region, area, parts)];
        var quads = Add(parts.Length, region.Page);
        for (var i = 0; i < parts.Length; i++)
            SetQuad(quads[(i * 4)..], parts[i].Area, parts[i].UvMin, parts[i].UvMax, color, color);
    }

    private bool IsUpright =>
        transform.M11 > 0f && MathF.Abs(transform.M12) + MathF.Abs(transform.M21) + MathF.Abs(transform.M11 - transform.M22) < 0.0001f;

    private void MeasureStretch()
    {
        stretch = new Vector2(transform.M21, transform.M22).Length() / canvasScale;
        if (MathF.Abs(stretch - 1f) < 0.001f)
            stretch = 1f;
    }

    /// <summary>Rounds a stretch factor to halves, so that an animated sprite needs pictures of only a few sizes.</summary>
    private static float PaintedStretch(float stretch) => Math.Max(0.5f, MathF.Round(stretch * 2f) / 2f);

    internal void SetQuad(Span<UiVertex> quad, Rect area, Vector2 uvMin, Vector2 uvMax, Color bottom, Color top)
    {
        quad[0] = Vertex(new Vector2(area.X, area.Y), uvMin, bottom);
        quad[1] = Vertex(new Vector2(area.X, area.Top), new Vector2(uvMin.X, uvMax.Y), top);
        quad[2] = Vertex(new Vector2(area.Right, area.Top), uvMax, top);
        quad[3] = Vertex(new Vector2(area.Right, area.Y), new Vector2(uvMax.X, uvMin.Y), bottom);
    }

    private static uint Part(float value) => (uint)((Math.Clamp(value, 0f, 1f) * 255f) + 0.5f);
}
