using System.Diagnostics.CodeAnalysis;
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>
/// What shiny things reflect: everything that never moves, seen once from one point and kept as a round picture of the upper half
/// of the world. Its smaller copies are blurred, for duller surfaces.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "Its GPU resources last as long as the window and are freed with it.")]
internal sealed class SurroundingsPicture(FrameBlock frame, DrawQueue queue)
{
    private const int Size = 512;
    private const int Levels = 7;
    private const int FaceSize = 320;
    private const double SecondsBetweenPictures = 0.5;

    private readonly GpuTarget dome = new(Size, Size, TargetFormat.Color, mips: Levels);
    private readonly GpuTarget face = new(FaceSize, FaceSize, TargetFormat.SmallLight, hasDepth: true);
    private readonly ScreenPass layDown = new("DomeFace");
    private readonly BlurredCopies blurredCopies = new();
    private (SceneLook? Look, int Version, Material? Sky, Vector3 Center) shown;
    private double madeAt;

    public uint Texture => dome.Texture;

    /// <summary>Whether the surroundings changed, or may have while they are followed.</summary>
    public bool IsStale(RenderWorld world) =>
        shown != KeyOf(world.Look)
        || (world.Quality.Current.RealtimeReflectionProbes && world.Clock.RealTimeSinceStart > madeAt + SecondsBetweenPictures);

    /// <param name="drawSky">Draws the sky around a place into the current target.</param>
    public void Make(RenderWorld world, Action<Vector3> drawSky)
    {
        (shown, madeAt) = (KeyOf(world.Look), world.Clock.RealTimeSinceStart);
        var eye = world.Look.ReflectionCenter;
        for (var side = 0; side < CubeFaces.Count; side++)
        {
            if (side == CubeFaces.Down)
                continue;

            var toFace = CubeFaces.View(side, eye, 0.2f, 900f);
            face.Bind();
            Gpu.Gl.ClearColor(0f, 0f, 0f, 0f);
            Gpu.Gl.DepthMask(true);
            Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            frame.DescribeView(toFace, eye, FaceSize, FaceSize);
            frame.Upload();
            Gpu.Gl.Enable(EnableCap.DepthTest);
            queue.Collect(world, toFace, eye, DrawPass.Surroundings);
            queue.Draw(SurfaceVariant.Plain);
            drawSky(eye);

            dome.BindMip(0);
            layDown.Begin().Texture("uFace", 0, face.Texture);
            layDown.Program.Set("uToFace", CubeFaces.View(side, Vector3.Zero, 0.2f, 900f));
            layDown.Draw();
        }

        blurredCopies.Make(dome, spread: 1.6f);
    }

    /// <summary>The sky may be replaced by a still picture of it, which shows the light of its own moment.</summary>
    private static (SceneLook Look, int Version, Material? Sky, Vector3 Center) KeyOf(SceneLook look) =>
        (look, look.SurroundingsVersion, look.Sky, look.ReflectionCenter);
}
