/*
 * Draws the scene mirrored at the height y = 0 into a half-size target and blurs it into the
 * smaller mip levels. Make shares the FrameBlock and the DrawQueue with its caller and leaves the
 * mirrored view in both. Whoever draws the normal view afterwards has to describe, upload and
 * collect again. Texture is 0 until Make has run once.
 */
using Engine.Rendering;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>The scene upside down at half the size, as shiny ground shows it.</summary>
internal sealed class GroundMirror(FrameBlock frame, DrawQueue queue) : IDisposable
{
    private const int Levels = 5;

    private GpuTarget? picture;
    private BlurredCopies? blurredCopies;

    public uint Texture => picture?.Texture ?? 0;

    /// <param name="shadows">How the scene is shaded.</param>
    /// <param name="drawSky">Draws the sky around a place into the current target.</param>
    public void Make(
        RenderWorld world,
        Camera camera,
        in Matrix4x4 viewProjection,
        int width,
        int height,
        SurfaceVariant shadows,
        Action<Vector3> drawSky
    )
    {
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        if (picture is null || picture.Width != halfWidth || picture.Height != halfHeight)
        {
            picture?.Dispose();
            picture = new GpuTarget(halfWidth, halfHeight, TargetFormat.SmallLight, hasDepth: true, mips: Levels);
        }

        var eye = camera.Transform.Position * new Vector3(1f, -1f, 1f);
        // Vectors multiply from the left, so the world is flipped first and then seen through the
        // usual camera. The eye flips along: (1, 2, 3) becomes (1, -2, 3).
        var mirrored = Matrix4x4.CreateScale(1f, -1f, 1f) * viewProjection;
        frame.DescribeView(mirrored, eye, halfWidth, halfHeight);
        frame.Upload();

        var gl = Gpu.Gl;
        picture.Bind();
        // Clearing obeys the depth mask; with writing switched off the old depth would survive.
        gl.DepthMask(true);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Enable(EnableCap.DepthTest);
        // Mirroring reverses the winding of triangles, so the front side is swapped for the scene
        // and the sky, then set back to clockwise.
        gl.FrontFace(FrontFaceDirection.Ccw);
        queue.Collect(world, mirrored, eye, DrawPass.GroundMirror, camera.LayerMask);
        queue.Draw(SurfaceVariant.Plain | shadows);
        drawSky(eye);
        gl.FrontFace(FrontFaceDirection.CW);
        blurredCopies ??= new BlurredCopies();
        blurredCopies.Make(picture, spread: 1.3f);
    }

    public void Dispose() => picture?.Dispose();
}
