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

    public int QuadCount { get; private set; }

    /// <summary>Four to a quad, going round it. They may be changed in place.</summary>
    public Span<MeshVertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    public void Clear() => QuadCount = 0;

    /// <summary>The texture place of a fraction of the picture, (0, 0) being its lower left corner.</summary>
    public Vector2 Uv(float x, float y) => region.UvMin + ((region.UvMax - region.UvMin) * new Vector2(x, y));

    /// <summary>The corners in their order round the quad, from the lower left one upwards.</summary>
    public void AddQuad(in MeshVertex first, in MeshVertex second, in MeshVertex third, in MeshVertex fourth)
    {
        if ((QuadCount + 1) * 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);

        var room = vertices.AsSpan(QuadCount++ * 4, 4);
        (room[0], room[1], room[2], room[3]) = (first, second, third, fourth);
    }

    public void AddTriangle(in MeshVertex first, in MeshVertex second, in MeshVertex third) =>
        AddQuad(first, second, third, third);

    /// <summary>An upright rectangle that shows a part of the picture.</summary>
    /// <param name="part">In fractions of the picture, y up.</param>
    public void AddRect(Rect rect, Color color, Rect part)
    {
        var (min, max) = (Uv(part.X, part.Y), Uv(part.Right, part.Top));
        AddQuad(
            new MeshVertex(new Vector2(rect.X, rect.Y), color, min),
            new MeshVertex(new Vector2(rect.X, rect.Top), color, new Vector2(min.X, max.Y)),
            new MeshVertex(new Vector2(rect.Right, rect.Top), color, max),
            new MeshVertex(new Vector2(rect.Right, rect.Y), color, new Vector2(max.X, min.Y)));
    }

    public void AddRect(Rect rect, Color color) => AddRect(rect, color, new Rect(0f, 0f, 1f, 1f));

    /// <summary>The whole sprite with its margin; one with borders keeps their width and stretches only what lies between.</summary>
    internal void AddSprite(Sprite sprite, Rect area, Color color)
    {
        var (border, margin) = (sprite.Border, new Vector2(sprite.Margin));
        if (border.IsNone)
            margin *= area.Size / sprite.Size;

        // Borders that do not fit shrink together.
        var fit = Math.Min(1f, Math.Min(area.Width / (border.Left + border.Right), area.Height / (border.Bottom + border.Top)));
        Span<float> x = [area.X - margin.X, area.X + (border.Left * fit), area.Right - (border.Right * fit), area.Right + margin.X];
        Span<float> y = [area.Y - margin.Y, area.Y + (border.Bottom * fit), area.Top - (border.Top * fit), area.Top + margin.Y];
        var whole = sprite.Size + new Vector2(2f * sprite.Margin);
        Span<float> u = [0f, (sprite.Margin + border.Left) / whole.X, 1f - ((sprite.Margin + border.Right) / whole.X), 1f];
        Span<float> v = [0f, (sprite.Margin + border.Bottom) / whole.Y, 1f - ((sprite.Margin + border.Top) / whole.Y), 1f];
        var step = border.IsNone ? 3 : 1;
        for (var row = 0; row < 3; row += step)
        {
            for (var column = 0; column < 3; column += step)
            {
                AddRect(
                    new Rect(x[column], y[row], x[column + step] - x[column], y[row + step] - y[row]),
                    color,
                    new Rect(u[column], v[row], u[column + step] - u[column], v[row + step] - v[row]));
            }
        }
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

    private void AddPolygon(ReadOnlySpan<MeshVertex> corners)
    {
        for (var next = 2; next < corners.Length; next += 2)
            AddQuad(corners[0], corners[next - 1], corners[next], corners[Math.Min(next + 1, corners.Length - 1)]);
    }

    /// <summary>Empties the mesh; its quads will show this picture.</summary>
    internal void Begin(AtlasRegion shownRegion, Texture? shownTexture)
    {
        Clear();
        (region, texture) = (shownRegion, shownTexture);
    }

    internal void Paint(Painter painter)
    {
        var room = texture is null ? painter.Add(QuadCount, region.Page) : painter.Add(QuadCount, texture);
        for (var i = 0; i < room.Length; i++)
        {
            ref readonly var vertex = ref vertices[i];
            room[i] = painter.Vertex(vertex.Position, vertex.Uv, vertex.Color);
        }
    }
}
