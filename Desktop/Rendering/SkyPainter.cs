using Engine.Rendering;
using Engine.Rendering.Meshes;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>Draws the sky behind everything else.</summary>
internal sealed class SkyPainter(SceneLook look, FrameBlock frame, DrawQueue queue)
{
    private readonly Mesh box = MakeBox();
    private ScreenPass? overlay;

    /// <summary>All around a place, into the current target.</summary>
    public void Draw(Vector3 eye, SurfaceVariant variant)
    {
        if (look.Sky is not { } sky)
            return;

        queue.Clear();
        queue.Add(
            new DrawItem
            {
                Material = sky,
                Mesh = box,
                Part = box.SubMeshes[0],
                World = Matrix4x4.CreateScale(100f) * Matrix4x4.CreateTranslation(eye),
            },
            0f
        );

        // As far away as anything can be.
        Gpu.Gl.DepthRange(1.0, 1.0);
        queue.Draw(variant);
        Gpu.Gl.DepthRange(0.0, 1.0);
    }

    /// <summary>Draws the sky at a quarter of the pixels, for renderers that are limited by fill rate.</summary>
    public void DrawSmall(Vector3 eye, GpuTarget small, SurfaceVariant variant)
    {
        var picture = frame.Data.Picture;
        frame.Data.Picture = new Vector4(small.Width, small.Height, 1f / small.Width, 1f / small.Height);
        frame.Upload();
        small.Bind();
        Draw(eye, variant);
        frame.Data.Picture = picture;
        frame.Upload();
    }

    /// <summary>Fills the uncovered background with the low-resolution sky.</summary>
    public void LayBehind(GpuTarget small)
    {
        overlay ??= new ScreenPass("Overlay");
        overlay.Begin().Texture("uSmall", 0, small.Texture);
        Gpu.Gl.Enable(EnableCap.DepthTest);
        Gpu.Gl.DepthMask(false);
        Gpu.Gl.DepthRange(1.0, 1.0);
        overlay.Draw();
        Gpu.Gl.DepthRange(0.0, 1.0);
    }

    private static Mesh MakeBox()
    {
        var builder = new MeshBuilder();
        builder.Box(Vector3.Zero, new Vector3(2f));
        return builder.Build("sky");
    }
}
