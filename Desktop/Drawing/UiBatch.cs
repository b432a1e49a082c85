using Engine.Drawing;
using Engine.Rendering.Materials;
using Raylib_cs;

namespace PDLX.Desktop.Drawing;

/// <summary>Brings a draw list to the screen: one upload for all vertices, one call for each change of page, texture or clip.</summary>
/// <param name="textureOf">The device's number of a texture of the 3D picture.</param>
public sealed unsafe class UiBatch(Atlas atlas, Func<Texture, uint> textureOf) : IDisposable
{
    /// <summary>As many as 16-bit indexes reach. Longer lists use several buffers.</summary>
    private const int QuadsPerBuffer = 16384;

    private const int Floats = 0x1406;
    private const int Bytes = 0x1401;

    private readonly PlainShader plain = new("UI", UiShaders.Fragment);
    private readonly PlainShader clipping = new("UI clip", UiShaders.ClippingFragment);
    private readonly List<VertexBuffer> buffers = [];

    public void Draw(DrawList list, int width, int height)
    {
        if (list.QuadCount == 0)
            return;

        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Upload(list.Vertices);

        for (var i = 0; i < list.Commands.Count; i++)
            Draw(list.Commands[i], new Vector2(width, height));

        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        plain.Dispose();
        clipping.Dispose();
        foreach (var buffer in buffers)
            buffer.Dispose();
    }

    private void Upload(ReadOnlySpan<UiVertex> vertices)
    {
        for (var i = 0; vertices.Length > 0; i++)
        {
            if (i == buffers.Count)
                buffers.Add(new VertexBuffer());

            var part = vertices[..Math.Min(vertices.Length, QuadsPerBuffer * 4)];
            buffers[i].Write(part);
            vertices = vertices[part.Length..];
        }
    }

    private void Draw(in DrawCommand command, Vector2 window)
    {
        var isClippedByShader = command.Clip is { IsUpright: false };
        var shader = isClippedByShader ? clipping : plain;
        shader.Use(window, isStraight: command.Texture is PaintedTexture);
        if (command.Clip is null || isClippedByShader)
            Rlgl.DisableScissorTest();
        else
            SetScissor(command.Clip.Bounds);
        if (isClippedByShader)
            shader.SetClip(command.Clip!);

        // Sending a changed texture to the graphics card leaves another slot active.
        var shown = command.Texture is { } texture ? textureOf(texture) : atlas.TextureOf(command.Page);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(shown);
        for (var (first, left) = (command.FirstQuad, command.QuadCount); left > 0;)
        {
            var start = first % QuadsPerBuffer;
            var count = Math.Min(left, QuadsPerBuffer - start);
            buffers[first / QuadsPerBuffer].Draw(start, count);
            (first, left) = (first + count, left - count);
        }
    }

    private static void SetScissor(Engine.UI.Rect bounds)
    {
        var (left, bottom) = ((int)MathF.Round(bounds.X), (int)MathF.Round(bounds.Y));
        var (right, top) = ((int)MathF.Round(bounds.Right), (int)MathF.Round(bounds.Top));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, Math.Max(0, right - left), Math.Max(0, top - bottom));
    }

    /// <summary>Vertices on the graphics card, with indexes that make two triangles of each quad.</summary>
    private sealed class VertexBuffer : IDisposable
    {
        private readonly uint array = Rlgl.LoadVertexArray();
        private readonly uint vertices;
        private readonly uint indexes;

        public VertexBuffer()
        {
            Rlgl.EnableVertexArray(array);
            vertices = Rlgl.LoadVertexBuffer(null, QuadsPerBuffer * 4 * sizeof(UiVertex), true);
            SetAttribute(0, 2, Floats, 0);
            SetAttribute(1, 2, Floats, 8);
            SetAttribute(2, 4, Bytes, 16);
            SetAttribute(3, 4, Bytes, 20);
            indexes = LoadIndexes();
            Rlgl.DisableVertexArray();
        }

        public void Write(ReadOnlySpan<UiVertex> part)
        {
            fixed (UiVertex* data = part)
                Rlgl.UpdateVertexBuffer(vertices, data, part.Length * sizeof(UiVertex), 0);
        }

        public void Draw(int firstQuad, int count)
        {
            Rlgl.EnableVertexArray(array);
            Rlgl.DrawVertexArrayElements(firstQuad * 6, count * 6, null);
        }

        public void Dispose()
        {
            Rlgl.UnloadVertexBuffer(vertices);
            Rlgl.UnloadVertexBuffer(indexes);
            Rlgl.UnloadVertexArray(array);
        }

        private static void SetAttribute(uint index, int parts, int kind, int offset)
        {
            Rlgl.SetVertexAttribute(index, parts, kind, kind == Bytes, sizeof(UiVertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }

        private static uint LoadIndexes()
        {
            var corners = new ushort[QuadsPerBuffer * 6];
            for (var quad = 0; quad < QuadsPerBuffer; quad++)
            {
                ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
                for (var i = 0; i < order.Length; i++)
                    corners[(quad * 6) + i] = (ushort)((quad * 4) + order[i]);
            }

            fixed (ushort* data = corners)
                return Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), false);
        }
    }

    private sealed class PlainShader(string name, string fragment) : IDisposable
    {
        private readonly ShaderProgram program = new(name, UiShaders.Vertex, fragment);
        private int window = -1;
        private int straight = -1;

        public void Use(Vector2 windowSize, bool isStraight)
        {
            Rlgl.EnableShader(program.Id);
            if (window < 0)
                (window, straight) = (program.FindUniform("windowSize"), program.FindUniform("straightAlpha"));
            ShaderProgram.Set(window, windowSize);
            ShaderProgram.Set(straight, isStraight ? 1f : 0f);
        }

        public void SetClip(ClipShape clip)
        {
            var (bounds, toLocal) = (clip.Bounds, clip.ToLocal);
            ShaderProgram.Set(program.FindUniform("clipCenter"), bounds.Center);
            ShaderProgram.Set(program.FindUniform("clipHalfSize"), bounds.Size / 2f);
            ShaderProgram.Set(program.FindUniform("clipRadius"), clip.Radius);
            ShaderProgram.Set(program.FindUniform("toClip"), new Vector4(toLocal.M11, toLocal.M12, toLocal.M21, toLocal.M22));
            ShaderProgram.Set(program.FindUniform("clipOffset"), toLocal.Translation);
        }

        public void Dispose() => program.Dispose();
    }
}
