using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;
using Texture = Engine.Rendering.Materials.Texture;

namespace PDLX.Desktop.Rendering;

/// <summary>Draws the 3D picture of a world. Needs an open window, whose thread makes all calls.</summary>
public sealed class PictureRenderer : IPictureDevice, IDisposable
{
    private const int SkyQueue = 2900;

    private readonly TextureTable textures = new();
    private readonly FrameBlock frame;
    private readonly QuadBuffer quads;
    private readonly DrawQueue queue;
    private readonly DrawQueue skyQueue;
    private readonly ParticleQuads particles;
    private readonly SurroundingsPicture surroundings;
    private readonly PaintedTexture noise = NoisePicture.Paint();
    private readonly Mesh skyBox = MakeSkyBox();
    private readonly ScreenPass finish;
    private GpuTarget? scene;

    private readonly RenderWorld world;

    public PictureRenderer(RenderWorld world)
    {
        this.world = world;
        world.Device = this;
        frame = new FrameBlock();
        quads = new QuadBuffer();
        queue = new DrawQueue(textures, quads);
        skyQueue = new DrawQueue(textures, quads);
        particles = new ParticleQuads(quads);
        surroundings = new SurroundingsPicture(frame, queue);
        finish = new ScreenPass("Finish");
    }

    /// <summary>Draw calls of the last picture.</summary>
    public int DrawCalls => queue.DrawCalls;

    /// <summary>Draws every camera of the world: those without a target of their own fill the window.</summary>
    public void Draw(int width, int height)
    {
        GpuResource.FreeForgotten();
        queue.ResetCount();
        foreach (var camera in world.Cameras)
        {
            if (camera.Target is { } target)
                Render(camera, target);
            else
                Draw(camera, null, width, height);
        }

        LeaveState();
    }

    public bool Render(Camera camera, RenderTexture target)
    {
        Draw(camera, TextureTable.TargetOf(target), target.Width, target.Height);
        LeaveState();
        return true;
    }

    public TexturePixels Read(RenderTexture texture)
    {
        var target = TextureTable.TargetOf(texture);
        target.Bind();
        var bytes = new byte[target.Width * target.Height * 4];
        Gpu.Gl.ReadPixels<byte>(0, 0, (uint)target.Width, (uint)target.Height, PixelFormat.Rgba, PixelType.UnsignedByte, bytes);
        var row = target.Width * 4;
        var upright = new byte[bytes.Length];
        for (var y = 0; y < target.Height; y++)
            bytes.AsSpan(y * row, row).CopyTo(upright.AsSpan((target.Height - 1 - y) * row));
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return new TexturePixels(target.Width, target.Height, upright);
    }

    /// <summary>The driver's number of a texture, for the UI.</summary>
    public uint TextureOf(Texture texture) => textures.Find(texture);

    public void Dispose()
    {
        world.Device = null;
        scene?.Dispose();
        GpuResource.FreeForgotten();
    }

    private void Draw(Camera camera, GpuTarget? output, int width, int height)
    {
        var quality = world.Quality.Current;
        textures.Quality = quality;
        frame.Describe(world);
        PrepareState();
        BindShared();
        if (surroundings.IsStale(world.Look))
            surroundings.Make(world, () => DrawSky(world.Look, frame.Data.Eye, SurfaceVariant.None));

        var eye = camera.Transform.Position;
        var viewProjection = camera.View * camera.ProjectionFor(width / (float)height);
        frame.DescribeView(viewProjection, eye, width, height);
        frame.DescribeLamps(world.Lights, eye, quality.PixelLightCount);
        frame.Upload();
        BindShared();

        queue.Collect(world, viewProjection, eye, DrawPass.Picture, camera.LayerMask);
        quads.Clear();
        var towardsSun = frame.Data.SunDirection;
        particles.Add(world, camera, new Vector3(towardsSun.X, towardsSun.Y, towardsSun.Z), queue);
        quads.Upload();

        var target = quality.IsPlain ? output : SceneTarget(width, height);
        BindOutput(target, width, height);
        Clear(camera, world.Look);
        PrepareState();
        var variant = quality.IsPlain ? SurfaceVariant.Plain : SurfaceVariant.None;
        queue.Draw(variant, toQueue: SkyQueue);
        if (camera.Clear == CameraClear.Skybox)
            DrawSky(world.Look, new Vector4(eye, 0f), variant);
        queue.Draw(variant, fromQueue: SkyQueue);
        if (quality.IsPlain)
            return;

        BindOutput(output, width, height);
        finish.Begin().Texture("uScene", 0, scene!.Texture);
        finish.Program.Set("uExposure", frame.Data.SunLight.W);
        finish.Draw();
    }

    private void DrawSky(SceneLook look, Vector4 eye, SurfaceVariant variant)
    {
        if (look.Sky is not { } sky)
            return;

        var gl = Gpu.Gl;
        skyQueue.Clear();
        skyQueue.Add(
            new DrawItem
            {
                Material = sky,
                Mesh = skyBox,
                Part = skyBox.SubMeshes[0],
                World = Matrix4x4.CreateScale(100f) * Matrix4x4.CreateTranslation(eye.X, eye.Y, eye.Z),
            },
            0f);

        // As far away as anything can be.
        gl.DepthRange(1.0, 1.0);
        skyQueue.Draw(variant);
        gl.DepthRange(0.0, 1.0);
    }

    private GpuTarget SceneTarget(int width, int height)
    {
        if (scene is null || scene.Width != width || scene.Height != height)
        {
            scene?.Dispose();
            scene = new GpuTarget(width, height, TargetFormat.Light, hasDepth: true);
        }

        return scene;
    }

    private static void BindOutput(GpuTarget? target, int width, int height)
    {
        if (target is not null)
        {
            target.Bind();
            return;
        }

        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gpu.Gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    private static void Clear(Camera camera, SceneLook look)
    {
        var gl = Gpu.Gl;
        gl.DepthMask(true);
        var color = camera.Clear == CameraClear.SolidColor ? camera.BackgroundColor.ToLinear() : look.Light.HorizonAway;
        gl.ClearColor(color.X, color.Y, color.Z, 1f);
        gl.Clear(camera.Clear == CameraClear.Nothing ? ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    private void BindShared()
    {
        TextureTable.Bind(SurfaceProgram.SurroundingsUnit, surroundings.Texture);
        TextureTable.Bind(SurfaceProgram.NoiseUnit, textures.Find(noise));
    }

    private static void PrepareState()
    {
        var gl = Gpu.Gl;
        gl.Disable(EnableCap.ScissorTest);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.CullFace(TriangleFace.Back);
    }

    /// <summary>Leaves everything as the 2D drawing of the window expects it.</summary>
    private static void LeaveState()
    {
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.BindVertexArray(0);
        gl.UseProgram(0);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, 0);
        gl.FrontFace(FrontFaceDirection.Ccw);
        gl.DepthMask(true);
        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
    }

    private static Mesh MakeSkyBox()
    {
        var builder = new MeshBuilder();
        builder.Box(Vector3.Zero, new Vector3(2f));
        return builder.Build("sky");
    }
}
