using Engine.Drawing;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;
using Texture = Engine.Rendering.Materials.Texture;

namespace PDLX.Desktop.Drawing;

/// <summary>Brings a draw list to the screen: one upload for all vertices, one call for each change of page, texture or clip.</summary>
/// <param name="textureOf">The driver's number of a texture that does not lie in the atlas.</param>
/// <param name="restoreDepth">Brings the depth of the 3D picture to the window; without one there is none.</param>
internal sealed unsafe class UiBatch(Atlas atlas, Func<Texture, uint> textureOf, Action? restoreDepth) : GpuResource
{
    private readonly GpuProgram plain = new("Ui", ShaderFiles.Read("Ui"));

    /// <summary>Slower, so only used for clips that are no upright rectangles.</summary>
    private readonly GpuProgram clipping = new("Ui", ShaderFiles.Read("Ui"), "CLIP");

    private readonly uint vertexArray = Gl.GenVertexArray();
    private readonly uint vertices = Gl.GenBuffer();
    private readonly QuadIndexes indexes = new();

    public void Draw(DrawList list, int width, int height)
    {
        if (list.QuadCount == 0)
            return;

        // A camera may have drawn into a texture of another size before.
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        if (HasSceneParts(list))
            restoreDepth?.Invoke();

        // Depth only decides what is hidden; nothing is too near or too far to be drawn.
        Gl.Enable(EnableCap.DepthClamp);
        Gl.DepthMask(false);
        Gl.Disable(EnableCap.CullFace);
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Gl.ActiveTexture(TextureUnit.Texture0);
        Upload(list);

        for (var i = 0; i < list.Commands.Count; i++)
            Draw(list.Commands[i], new Vector2(width, height));

        Gl.Disable(EnableCap.ScissorTest);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.DepthClamp);
        Gl.DepthMask(true);
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
    }

    protected override void Free()
    {
        plain.Dispose();
        clipping.Dispose();
        indexes.Dispose();
        Gl.DeleteBuffer(vertices);
        Gl.DeleteVertexArray(vertexArray);
    }

    private static bool HasSceneParts(DrawList list)
    {
        for (var i = 0; i < list.Commands.Count; i++)
        {
            if (list.Commands[i].IsInScene)
                return true;
        }

        return false;
    }

    private void Upload(DrawList list)
    {
        Gl.BindVertexArray(vertexArray);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        Gl.BufferData(BufferTargetARB.ArrayBuffer, list.Vertices, BufferUsageARB.StreamDraw);
        indexes.Cover(list.QuadCount);
        Describe(0, 2, VertexAttribPointerType.Float, 0);
        Describe(1, 2, VertexAttribPointerType.Float, 8);
        Describe(2, 4, VertexAttribPointerType.UnsignedByte, 16);
        Describe(3, 4, VertexAttribPointerType.UnsignedByte, 20);
        Describe(4, 1, VertexAttribPointerType.Float, 24);
    }

    private static void Describe(uint index, int parts, VertexAttribPointerType type, int offset)
    {
        Gl.EnableVertexAttribArray(index);
        Gl.VertexAttribPointer(index, parts, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(UiVertex), (void*)offset);
    }

    private void Draw(in DrawCommand command, Vector2 window)
    {
        var program = command.Clip is null or { IsUpright: true } ? plain : clipping;
        program.Use();
        program.Set("uWindow", window);
        program.Set("uStraightAlpha", command.Texture is PaintedTexture ? 1f : 0f);
        SetClip(program, command.Clip);
        if (command.IsInScene && restoreDepth is not null)
            Gl.Enable(EnableCap.DepthTest);
        else
            Gl.Disable(EnableCap.DepthTest);

        // Finding a texture may send it to the graphics card first, which binds others.
        var texture = command.Texture is { } own ? textureOf(own) : atlas.TextureOf(command.Page);
        Gl.ActiveTexture(TextureUnit.Texture0);
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)command.QuadCount * 6,
            DrawElementsType.UnsignedInt,
            (void*)(command.FirstQuad * 6 * sizeof(uint))
        );
    }

    private static void SetClip(GpuProgram program, ClipShape? clip)
    {
        SetScissor(clip is null or { IsUpright: true } ? clip?.Bounds : clip.Frame);
        if (clip is null or { IsUpright: true })
            return;

        var (bounds, toLocal) = (clip.Bounds, clip.ToLocal);
        program.Set("uToClip", new Vector4(toLocal.M11, toLocal.M12, toLocal.M21, toLocal.M22));
        program.Set("uClipOffset", toLocal.Translation);
        program.Set("uClipMiddle", bounds.Center);
        program.Set("uClipHalfSize", bounds.Size / 2f);
        program.Set("uClipRadius", clip.Radius);
    }

    private static void SetScissor(Engine.UI.Rect? area)
    {
        if (area is not { } frame)
        {
            Gl.Disable(EnableCap.ScissorTest);
            return;
        }

        var (left, bottom) = ((int)MathF.Round(frame.X), (int)MathF.Round(frame.Y));
        var (right, top) = ((int)MathF.Round(frame.Right), (int)MathF.Round(frame.Top));
        Gl.Enable(EnableCap.ScissorTest);
        Gl.Scissor(left, bottom, (uint)Math.Max(0, right - left), (uint)Math.Max(0, top - bottom));
    }
}
