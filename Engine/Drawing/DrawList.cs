using System.Runtime.InteropServices;
using Engine.Rendering.Materials;

namespace Engine.Drawing;

/// <param name="Color">Premultiplied bytes R, G, B, A.</param>
/// <param name="Effect">Greyscale in the lowest byte (0 to 255), additive light in the next one.</param>
/// <param name="Depth">For what stands in the 3D scene: how far away, as the camera's projection has it.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct UiVertex(Vector2 Position, Vector2 Uv, uint Color, uint Effect = 0, float Depth = 0f);

/// <summary>A run of quads that needs one draw call.</summary>
/// <param name="Page">The atlas page; without meaning when there is a texture.</param>
/// <param name="Clip">In canvas pixels, y up; null draws everywhere.</param>
/// <param name="IsInScene">Things of the 3D scene that are nearer hide it.</param>
public readonly record struct DrawCommand(
    int FirstQuad,
    int QuadCount,
    int Page,
    ClipShape? Clip,
    Texture? Texture = null,
    bool IsInScene = false
);

/// <summary>An upright rectangle when there is no turn, lean or radius; else cut out exactly by the shader.</summary>
/// <param name="ToLocal">Brings a canvas point into the space in which the rectangle is upright.</param>
public sealed record ClipShape(UI.Rect Bounds, Matrix3x2 ToLocal, float Radius = 0f)
{
    public bool IsUpright => Radius <= 0f && ToLocal.IsIdentity;

    /// <summary>An upright rectangle, in canvas pixels, that cuts as well: the edges of whatever lies around a turned shape.</summary>
    public UI.Rect? Frame { get; init; }
}

/// <summary>The quads of one frame in drawing order, four vertices each. Refilled every frame without allocating.</summary>
public sealed class DrawList
{
    private UiVertex[] vertices = new UiVertex[4096];
    private readonly List<DrawCommand> commands = [];

    public int QuadCount { get; private set; }

    public ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    public IReadOnlyList<DrawCommand> Commands => commands;

    public void Clear()
    {
        QuadCount = 0;
        commands.Clear();
    }

    /// <summary>Reserves quads that share a page and a clip; matching neighbours are merged into one draw call.</summary>
    public Span<UiVertex> Add(int quads, int page, ClipShape? clip, Texture? texture = null, bool isInScene = false)
    {
        var needed = (QuadCount + quads) * 4;
        if (needed > vertices.Length)
            Array.Resize(ref vertices, Math.Max(needed, vertices.Length * 2));

        if (
            commands.Count > 0
            && commands[^1] is var last
            && last.Page == page
            && last.Clip == clip
            && last.Texture == texture
            && last.IsInScene == isInScene
        )
            commands[^1] = last with { QuadCount = last.QuadCount + quads };
        else
            commands.Add(new DrawCommand(QuadCount, quads, page, clip, texture, isInScene));

        var room = vertices.AsSpan(QuadCount * 4, quads * 4);
        QuadCount += quads;
        return room;
    }
}
