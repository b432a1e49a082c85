using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>What a graphic has painted, kept to be shown again in later frames.</summary>
internal sealed class PaintedQuads
{
    private readonly List<(int QuadCount, int Page, Texture? Texture)> runs = [];
    private UiVertex[] vertices = [];
    private int count;

    public void TakeFrom(DrawList list)
    {
        count = list.Vertices.Length;
        if (vertices.Length < count)
            vertices = new UiVertex[count];
        list.Vertices.CopyTo(vertices);

        runs.Clear();
        for (var i = 0; i < list.Commands.Count; i++)
            runs.Add((list.Commands[i].QuadCount, list.Commands[i].Page, list.Commands[i].Texture));
    }

    public void Move(Vector2 way)
    {
        foreach (ref var vertex in vertices.AsSpan(0, count))
            vertex.Position += way;
    }

    /// <summary>Hands all quads on, with the clip that the receiver has set.</summary>
    public void AddTo(Painter painter)
    {
        var rest = vertices.AsSpan(0, count);
        for (var i = 0; i < runs.Count; i++)
        {
            var room = AddRun(painter, i);
            rest[..room.Length].CopyTo(room);
            rest = rest[room.Length..];
        }
    }

    /// <summary>The same quads in one colour and somewhere else, as a shadow has them.</summary>
    public void AddShadowTo(Painter painter, Vector2 offset, Color color, float tintAlpha, bool usesAlpha)
    {
        var next = 0;
        for (var i = 0; i < runs.Count; i++)
        {
            foreach (ref var vertex in AddRun(painter, i))
            {
                vertex = vertices[next++];
                var alpha = usesAlpha ? (vertex.Color >> 24) / 255f : tintAlpha;
                vertex.Color = color.WithAlpha(color.A * alpha).ToPremultipliedBytes();
                vertex.Position += offset;
            }
        }
    }

    /// <summary>The quads of a canvas in the 3D world, as its camera sees them now.</summary>
    public void AddProjectedTo(Painter painter, in Matrix4x4 toClipSpace, Vector2 window)
    {
        var next = 0;
        for (var i = 0; i < runs.Count; i++)
        {
            var room = AddRun(painter, i);
            for (var corner = 0; corner < room.Length; corner += 4, next += 4)
            {
                vertices.AsSpan(next, 4).CopyTo(room[corner..]);
                Project(room.Slice(corner, 4), toClipSpace, window);
            }
        }
    }

    /// <summary>Projects a quad from a plane in the 3D world to window pixels.</summary>
    public static void Project(Span<UiVertex> quad, in Matrix4x4 toClipSpace, Vector2 window)
    {
        foreach (ref var vertex in quad)
        {
            var point = Vector4.Transform(new Vector4(vertex.Position, 0f, 1f), toClipSpace);
            if (point.W <= 0.001f)
            {
                // A quad that reaches behind the camera has no place in the picture.
                quad.Clear();
                return;
            }

            vertex.Position = ((new Vector2(point.X, point.Y) / point.W) + Vector2.One) * window / 2f;
            vertex.Depth = point.Z / point.W;
        }
    }

    private Span<UiVertex> AddRun(Painter painter, int run)
    {
        var (quads, page, texture) = runs[run];
        return texture is null ? painter.Add(quads, page) : painter.Add(quads, texture);
    }
}
