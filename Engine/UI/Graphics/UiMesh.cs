using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <param name="Position">In the graphic's own rectangle, where the pivot is the origin.</param>
/// <param name="Uv">A place on the atlas page or texture; <see cref="UiMesh.Uv"/> gives it from a fraction of the picture.</param>
public record struct MeshVertex(Vector2 Position, Color Color, Vector2 Uv);

/// <summary>The shape of a graphic: quads of four vertices each, in drawing order, that all show parts of one picture.</summary>
public sealed class UiMesh
{
    private MeshVertex[] vertices = new MeshVertex[64];
    private MeshVertex[] uncut = [];
    private AtlasRegion region;
    private Texture? texture;
    private Matrix3x2 toPixels;
    private float halfPixel;
    private bool isTurned;
    private bool isScaled;

    public int QuadCount { get; private set; }

    /// <summary>Four to a quad, going round it. They may be changed in place.</summary>
    public Span<MeshVertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    public void Clear() => QuadCount = 0;

    /// <summary>The texture place of a fraction of the picture, (0, 0) being its lower left corner.</summary>
    public Vector2 Uv(float x, float y) => region.At(new Vector2(x, y));

    /// <summary>The corners in their order round the quad, from the lower left one upwards.</summary>
    public void AddQuad(in MeshVertex first, in MeshVertex second, in MeshVertex third, in MeshVertex fourth)
    {
        if ((QuadCount + 1) * 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);

        var room = vertices.AsSpan(QuadCount++ * 4, 4);
        (room[0], room[1], room[2], room[3]) = (first, second, third, fourth);
    }

    /// <summary>An upright rectangle that shows a part of the picture.</summary>
    /// <param name="part">In fractions of the picture, y up.</param>
    public void AddRect(Rect rect, Color color, Rect part)
    {
        var (min, max) = (Uv(part.X, part.Y), Uv(part.Right, part.Top));
        AddQuad(
            new MeshVertex(new Vector2(rect.X, rect.Y), color, min),
            new MeshVertex(new Vector2(rect.X, rect.Top), color, new Vector2(min.X, max.Y)),
            new MeshVertex(new Vector2(rect.Right, rect.Top), color, max),
            new MeshVertex(new Vector2(rect.Right, rect.Y), color, new Vector2(max.X, min.Y))
        );
    }

    public void AddRect(Rect rect, Color color) => AddRect(rect, color, new Rect(0f, 0f, 1f, 1f));

    /// <summary>
    /// The area with its edges between pixels, where they are sharp. What is turned or scaled stays as it is, because it moves.
    /// </summary>
    internal Rect OnWholePixels(Rect area)
    {
        if (isTurned || isScaled)
            return area;

        var (min, max) = (ToPixel(area.X, area.Y), ToPixel(area.Right, area.Top));
        max = Vector2.Max(max, min + Vector2.Min(Vector2.One, area.Size * toPixels.M11));
        min = (min - toPixels.Translation) / toPixels.M11;
        max = (max - toPixels.Translation) / toPixels.M11;
        return Rect.FromEdges(min.X, min.Y, max.X, max.Y);

        Vector2 ToPixel(float x, float y)
        {
            var pixel = Vector2.Transform(new Vector2(x, y), toPixels);
            return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
        }
    }

    /// <summary>How far edges have to fade out to look straight. Upper and lower ones stay level under a lean and need none of it.</summary>
    internal Vector2 SoftnessUnder(float leanDegrees) =>
        isTurned ? new Vector2(halfPixel)
        : leanDegrees != 0f ? new Vector2(halfPixel, 0f)
        : Vector2.Zero;

    /// <summary>The whole sprite with its margin; one with borders keeps their width and stretches only what lies between.</summary>
    internal void AddSprite(Sprite sprite, Rect area, Color color, Vector2 softness)
    {
        Span<SpritePart> parts = stackalloc SpritePart[SpritePart.Most];
        parts = parts[..SpritePart.Cut(sprite, region, area, parts)];
        foreach (ref readonly var part in parts)
        {
            AddQuad(
                new MeshVertex(new Vector2(part.Area.X, part.Area.Y), color, part.UvMin),
                new MeshVertex(new Vector2(part.Area.X, part.Area.Top), color, new Vector2(part.UvMin.X, part.UvMax.Y)),
                new MeshVertex(new Vector2(part.Area.Right, part.Area.Top), color, part.UvMax),
                new MeshVertex(new Vector2(part.Area.Right, part.Area.Y), color, new Vector2(part.UvMax.X, part.UvMin.Y))
            );
        }

        if (softness != Vector2.Zero)
            ReachOver(parts[0].Area, parts[^1].Area, softness);
    }

    /// <summary>A plain rectangle whose slanted edges fade out over a pixel.</summary>
    internal void AddBox(Rect area, Color color, Vector2 softness)
    {
        var reach = Vector2.Min(softness, area.Size / 2f);
        AddRect(area.Grown(-reach), color);
        if (softness == Vector2.Zero)
            return;

        Span<MeshVertex> inner = stackalloc MeshVertex[4];
        Span<MeshVertex> outer = stackalloc MeshVertex[4];
        Vertices[^4..].CopyTo(inner);
        AddRect(area.Grown(reach), color.WithAlpha(0f));
        Vertices[^4..].CopyTo(outer);
        QuadCount--;
        for (var i = 0; i < 4; i++)
            AddQuad(outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]);
    }

    /// <summary>Keeps what lies in one of the slices; quads that reach over an edge are cut.</summary>
    internal void Slice(ReadOnlySpan<MeshSlice> slices)
    {
        var count = QuadCount * 4;
        if (uncut.Length < count)
            uncut = new MeshVertex[vertices.Length];
        vertices.AsSpan(0, count).CopyTo(uncut);
        Clear();

        Span<MeshVertex> corners = stackalloc MeshVertex[MeshSlice.MostCorners];
        for (var quad = 0; quad < count; quad += 4)
        {
            foreach (ref readonly var slice in slices)
            {
                uncut.AsSpan(quad, 4).CopyTo(corners);
                AddPolygon(corners[..slice.Cut(corners, 4)]);
            }
        }
    }

    /// <summary>Moves all quads.</summary>
    internal void Transform(in Matrix3x2 matrix)
    {
        foreach (ref var vertex in Vertices)
            vertex.Position = Vector2.Transform(vertex.Position, matrix);
    }

    /// <summary>Shows half a pixel of the clear rim that each picture has on its page, so that slanted edges fade out.</summary>
    private void ReachOver(Rect first, Rect last, Vector2 softness)
    {
        var step = (region.UvMax - region.UvMin) / (2f * Vector2.Max(region.Size, Vector2.One));
        foreach (ref var vertex in Vertices)
        {
            var side = new Vector2(
                softness.X <= 0f ? 0f
                    : vertex.Position.X <= first.X ? -1f
                    : vertex.Position.X >= last.Right ? 1f
                    : 0f,
                softness.Y <= 0f ? 0f
                    : vertex.Position.Y <= first.Y ? -1f
                    : vertex.Position.Y >= last.Top ? 1f
                    : 0f
            );
            vertex.Position += side * softness;
            vertex.Uv += side * step;
        }
    }

    private void AddPolygon(ReadOnlySpan<MeshVertex> corners)
    {
        for (var next = 2; next < corners.Length; next += 2)
            AddQuad(corners[0], corners[next - 1], corners[next], corners[Math.Min(next + 1, corners.Length - 1)]);
    }

    /// <summary>Empties the mesh for quads of one colour.</summary>
    internal void Begin(Painter painter)
    {
        Clear();
        SetPicture(painter.Atlas.White, null);
        toPixels = painter.Transform;
        isScaled =
            MathF.Abs(toPixels.M11 - painter.CanvasScale) + MathF.Abs(toPixels.M22 - painter.CanvasScale) > 0.001f * painter.CanvasScale;
        halfPixel = 0.5f / Math.Max(0.001f, new Vector2(toPixels.M11, toPixels.M12).Length());
        isTurned = toPixels is not { M12: 0f, M21: 0f };
    }

    /// <summary>What the quads show parts of.</summary>
    internal void SetPicture(AtlasRegion shownRegion, Texture? shownTexture) => (region, texture) = (shownRegion, shownTexture);

    internal void Paint(Painter painter)
    {
        if (QuadCount == 0)
            return;

        var room = texture is null ? painter.Add(QuadCount, region.Page) : painter.Add(QuadCount, texture);
        for (var i = 0; i < room.Length; i++)
        {
            ref readonly var vertex = ref vertices[i];
            room[i] = painter.Vertex(vertex.Position, vertex.Uv, vertex.Color);
        }
    }
}
