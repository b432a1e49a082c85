/*
 * Draws the cameras of a world with OpenGL, to the window or to textures. For each camera, Draw
 * fits its targets, describes the frame, makes shadows and mirror, collects what is visible, and
 * then takes the plain path in finished colours or the full path in light with effects. Cube
 * textures go through DrawAround instead. The frame block, the draw queue and the quad buffer are
 * shared by these steps and refilled along the way, so the order of calls matters. Public entry
 * points that draw end by restoring the window as target.
 */
using System.Runtime.CompilerServices;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Machine;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;
using Texture = Engine.Rendering.Materials.Texture;

namespace PDLX.Desktop.Rendering;

/// <summary>Draws the 3D pictures of a world. Needs an open window, whose thread makes all calls.</summary>
public sealed class PictureRenderer : IPictureDevice, IDisposable
{
    /// <summary>
    /// Where the queue is split: what comes before is drawn first, then the sky, then the rest,
    /// which can so blend over the sky.
    /// </summary>
    private const int SkyQueue = 2900;

    /// <summary>Up to this screen coverage, drawing smoke directly is cheaper than a half-size pass.</summary>
    private const float LittleSmoke = 0.05f;

    private readonly RenderWorld world;
    private readonly TextureTable textures = new();
    private readonly FrameBlock frame;
    private readonly QuadBuffer quads;
    private readonly DrawQueue queue;
    /// <summary>
    /// Holds smoke that may be drawn at half size. It collects alpha because DrawSmall lays the
    /// result over the scene by its coverage.
    /// </summary>
    private readonly DrawQueue smallQueue;
    private readonly ParticleQuads particles;
    private readonly ShadowPictures shadows;
    private readonly GroundMirror mirror;
    private readonly SkyPainter sky;
    /// <summary>
    /// Weak keys let a camera be collected although it has targets here; the table doesn't keep it
    /// alive.
    /// </summary>
    private readonly ConditionalWeakTable<Camera, PictureTargets> targetsByCamera = [];
    private readonly int mostSamples;
    private readonly Action<Vector3> drawPlainSky;
    /// <summary>
    /// Stands in for the world's effects when a camera wants none, and for cube pictures.
    /// </summary>
    private readonly EffectStack noEffects = new();
    private readonly SurfacePrograms programs = new();
    /// <summary>
    /// Keeps one delegate for Deliver, instead of making a new one for every frame.
    /// </summary>
    private readonly Action<GraphicsAsset> take;
    private SurroundingsPicture? surroundings;
    private PaintedTexture? noise;
    private ScreenPass? overlay;
    private ScreenPass? depthCopy;
    private ScreenPass? cutOut;

    /// <summary>Holds the depth of what the window shows.</summary>
    private GpuTarget? windowDepth;

    public PictureRenderer(RenderWorld world)
    {
        this.world = world;
        world.Device = this;
        ShaderFiles.Register();
        frame = new FrameBlock();
        quads = new QuadBuffer();
        queue = new DrawQueue(programs, textures, quads);
        smallQueue = new DrawQueue(programs, textures, quads) { CollectsAlpha = true };
        particles = new ParticleQuads(quads);
        shadows = new ShadowPictures(frame, queue);
        mirror = new GroundMirror(frame, queue);
        sky = new SkyPainter(world.Look, frame, new DrawQueue(programs, textures, quads));
        mostSamples = Gpu.Gl.GetInteger(GLEnum.MaxSamples);
        drawPlainSky = eye => sky.Draw(eye, SurfaceVariant.Plain);
        take = Take;
    }

    public string CardName => Gpu.Name;

    public bool IsSoftware => Gpu.IsSoftware;

    /// <summary>Draws every camera of the world: those without a target of their own fill the window.</summary>
    public void Draw(int width, int height)
    {
        // Runs before drawing, on the window's thread, where OpenGL calls are allowed.
        GpuResource.FreeForgotten();
        world.Delivery.Deliver(take);
        foreach (var camera in world.Cameras)
        {
            // A camera with its own target is drawn even while the world is covered; one that
            // fills the window is skipped then.
            if (camera.Target is { } target)
                Draw(camera, TextureTable.TargetOf(target), target.Width, target.Height);
            else if (!world.IsCovered)
                Draw(camera, null, width, height);
        }

        LeaveState();
    }

    public bool Render(Camera camera, RenderTexture target)
    {
        if (target.IsCube)
            DrawAround(camera, target);
        else
            Draw(camera, TextureTable.TargetOf(target), target.Width, target.Height);
        LeaveState();
        return true;
    }

    public TexturePixels Read(RenderTexture texture)
    {
        var target = TextureTable.TargetOf(texture);
        target.Bind();
        var pixels = Gpu.ReadPixels(target.Width, target.Height);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return pixels;
    }

    /// <summary>The OpenGL name of a texture, for the UI.</summary>
    public uint TextureOf(Texture texture) => textures.Find(texture);

    /// <summary>Gives the window the depth of the scene that it shows, so that things can be drawn between those of the scene.</summary>
    public void RestoreDepth()
    {
        // Stays empty until a camera has drawn to the window.
        if (windowDepth is not { } source)
            return;

        var gl = Gpu.Gl;
        depthCopy ??= new ScreenPass("Depth");
        depthCopy.Begin().Texture("uDepth", 0, source.DepthTexture);
        // OpenGL writes depth only while the depth test is on, so it is enabled and set to let
        // everything pass. The colour mask keeps the picture itself untouched. Lequal is put back
        // afterwards, as PrepareState sets it.
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Always);
        gl.ColorMask(false, false, false, false);
        depthCopy.Draw();
        gl.ColorMask(true, true, true, true);
        gl.DepthFunc(DepthFunction.Lequal);
    }

    /// <summary>Waits until everything is really drawn, for measuring.</summary>
    public void Finish() => Gpu.Gl.Finish();

    public void ReleaseUnusedMemory()
    {
        // The order counts: the collection finds dead objects, their finalizers run, and only then
        // can FreeForgotten release what they left. The heap is trimmed last, when the most is
        // free.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        GpuResource.FreeForgotten();
        NativeHeap.Trim();
    }

    public void Dispose()
    {
        world.Device = null;
        foreach (var (_, targets) in targetsByCamera)
            targets.Dispose();
        shadows.Dispose();
        mirror.Dispose();
        GpuResource.FreeForgotten();
        LeaveState();
    }

    /// <summary>
    /// Draws one camera at its scaled size; the effects or the final copy bring the picture to the
    /// full width and height.
    /// </summary>
    private void Draw(Camera camera, GpuTarget? output, int width, int height)
    {
        var quality = world.Quality.Current;
        textures.Quality = quality;
        var targets = targetsByCamera.GetOrCreateValue(camera);
        var (sceneWidth, sceneHeight) = (Scaled(width, quality), Scaled(height, quality));
        // Comes before the last view is read, because a change of size, samples or plainness drops
        // the targets and clears that view. The sample count is capped at what the card supports.
        targets.Fit(sceneWidth, sceneHeight, Math.Min(quality.AntiAliasing, mostSamples), quality.IsPlain);

        PrepareState();
        frame.Describe(world, EffectsOf(camera));
        BindShared();
        // This, the shadows and the mirror use the same frame block and queue as the picture, so
        // the camera's own view is described and collected after them.
        RefreshSurroundings();
        var eye = camera.Transform.Position;
        // Takes the shape of the output, not of the scaled scene, so that rounding the scaled size
        // can't stretch the picture.
        var viewProjection = camera.View * camera.ProjectionFor(width / (float)height);
        frame.DescribeLamps(world.Lights, eye, quality.PixelLightCount);
        var variant = VariantFor(quality);
        if (quality.HasShadows)
        {
            shadows.Make(world, camera);
            TextureTable.Bind(SurfaceProgram.ShadowUnit, shadows.Texture);
        }

        if (quality.HasGroundReflections)
        {
            // The mirror's own picture is drawn without the mirrored variant, since it can't read
            // the texture that it is filling.
            mirror.Make(world, camera, viewProjection, sceneWidth, sceneHeight, variant & ~SurfaceVariant.Mirrored, drawPlainSky);
            TextureTable.Bind(SurfaceProgram.MirrorUnit, mirror.Texture);
        }

        // Replaces whatever view the shadows and the mirror left in the frame block.
        frame.DescribeView(viewProjection, eye, sceneWidth, sceneHeight);
        frame.Upload();
        Collect(camera, viewProjection, eye, sceneHeight);
        if (quality.IsPlain)
            DrawPlain(camera, targets, output, width, height, variant);
        else
            DrawFull(camera, targets, output, width, height, variant, viewProjection);
        // Stored after drawing, since the motion blur above still needs the view of the previous
        // picture.
        targets.LastViewProjection = viewProjection;
        // A clear colour with zero alpha asks for a see-through background. This applies to
        // textures, not to the window, and reads depth from the target that the chosen path has
        // drawn.
        if (output is not null && camera is { Clear: CameraClear.SolidColor, BackgroundColor.A: 0f })
            CutOut(output, quality.IsPlain ? targets.Colors : targets.Scene);
    }

    /// <summary>Uploads an asset ahead of its first use.</summary>
    private void Take(GraphicsAsset asset)
    {
        switch (asset)
        {
            case Mesh mesh:
                GpuMesh.Of(mesh);
                break;
            case Texture texture:
                textures.Find(texture);
                break;
            case Material material:
                // Prepares two variants: the one that pictures use at the current quality, and
                // Plain without further flags.
                programs.Find(material.Shader, VariantFor(world.Quality.Current));
                programs.Find(material.Shader, SurfaceVariant.Plain);
                break;
        }
    }

    /// <summary>
    /// Combines flags: a plain quality with shadows and no reflections gives Plain, Finished and
    /// Shadows.
    /// </summary>
    private static SurfaceVariant VariantFor(QualityLevel quality) =>
        (quality.IsPlain ? SurfaceVariant.Plain | SurfaceVariant.Finished : SurfaceVariant.None)
        | (quality.HasShadows ? SurfaceVariant.Shadows : SurfaceVariant.None)
        | (quality.HasGroundReflections ? SurfaceVariant.Mirrored : SurfaceVariant.None);

    /// <summary>Renders the surroundings of the camera's position, in HDR.</summary>
    private void DrawAround(Camera camera, RenderTexture texture)
    {
        textures.Quality = world.Quality.Current;
        PrepareState();
        frame.Describe(world, noEffects);
        BindShared();
        RefreshSurroundings();
        var (target, eye) = (TextureTable.TargetOf(texture), camera.Transform.Position);
        target.Bind();
        // Clears the whole target once, before the loop. Clearing ignores the viewport, so doing
        // it for each face would wipe the faces already drawn.
        Clear(camera);
        for (var face = 0; face < CubeFaces.Count; face++)
        {
            var view = CubeFaces.View(face, eye, camera.NearClip, camera.FarClip);
            frame.DescribeView(view, eye, texture.Width, texture.Height);
            frame.Upload();
            queue.Collect(world, view, eye, DrawPass.Picture, camera.LayerMask);
            target.Bind();
            // The faces lie in a grid in one target. If there were 3 columns, face 4 would go to
            // column 1 of row 1. It follows Bind so that this viewport is the one in force.
            Gpu.Gl.Viewport(
                face % CubeFaces.Columns * texture.Width,
                face / CubeFaces.Columns * texture.Height,
                (uint)texture.Width,
                (uint)texture.Height
            );
            PrepareState();
            // Stops at the sky, so what the picture paths draw after it doesn't appear in the
            // surroundings.
            queue.Draw(SurfaceVariant.None, toQueue: SkyQueue);
            if (camera.Clear == CameraClear.Skybox)
                sky.Draw(eye, SurfaceVariant.None);
        }
    }

    /// <summary>
    /// A height of 1080 at a scale of 0.75 gives 810; tiny sizes stop at 1, so that a target can be
    /// made.
    /// </summary>
    private static int Scaled(int size, QualityLevel quality) => Math.Max(1, (int)MathF.Round(size * quality.RenderScale));

    private void Collect(Camera camera, in Matrix4x4 viewProjection, Vector3 eye, int height)
    {
        queue.Collect(world, viewProjection, eye, DrawPass.Picture, camera.LayerMask);
        quads.Clear();
        var sun = frame.Data.SunDirection;
        // Emptied even if small particles are off, so that nothing from an earlier camera is drawn
        // again.
        smallQueue.Clear();
        // The height that one pixel covers at a distance of 1. Dividing by 360 rather than 180
        // halves the angle: 60 degrees at 1080 lines gives 2 * tan(30°) / 1080, about 0.00107.
        var pixel = 2f * MathF.Tan(camera.FieldOfView * MathF.PI / 360f) / height;
        particles.Add(world, camera, new Vector3(sun.X, sun.Y, sun.Z), pixel, world.Quality.Current.HasSmallParticles ? smallQueue : queue);
        // Follows the particles, which write their corners into the buffer, and comes before the
        // draws that read them from the card.
        quads.Upload();
    }

    /// <summary>
    /// Always draws through the same intermediate target: a software renderer recompiles each shader for every target format, which would
    /// stall the first frame with smoke.
    /// </summary>
    private void DrawPlain(Camera camera, PictureTargets targets, GpuTarget? output, int width, int height, SurfaceVariant variant)
    {
        var hasSky = camera.Clear == CameraClear.Skybox && world.Look.Sky is not null;
        // Done before Colors is bound, because it draws into a target of its own.
        if (hasSky)
            sky.DrawSmall(camera.Transform.Position, targets.SmallSky, variant);
        if (output is null)
            windowDepth = targets.Colors;

        targets.Colors.Bind();
        Clear(camera);
        PrepareState();
        queue.Draw(variant, toQueue: SkyQueue);
        if (hasSky)
            sky.LayBehind(targets.SmallSky);
        queue.Draw(variant, SkyQueue, RenderQueue.Refracting);
        // Both ways show the same smoke. The half-size pass has a fixed cost, so it is taken only
        // above the coverage limit.
        if (smallQueue.Has(0) && particles.Cover > LittleSmoke)
            DrawSmall(targets.Colors, targets.Small, variant);
        else
            smallQueue.Draw(variant);

        var effects = EffectsOf(camera);
        // With no lens or film, a plain copy replaces the effects pass.
        if (!PictureEffects.NeedsLens(effects))
        {
            targets.Colors.CopyTo(output, width, height);
            return;
        }

        GpuTarget.BindOutput(output, width, height);
        targets.Effects.ApplyLens(targets.Colors, effects, textures.Find(noise));
    }

    private void DrawFull(
        Camera camera,
        PictureTargets targets,
        GpuTarget? output,
        int width,
        int height,
        SurfaceVariant variant,
        in Matrix4x4 viewProjection
    )
    {
        targets.Drawn.Bind();
        Clear(camera);
        PrepareState();
        queue.Draw(variant, toQueue: SkyQueue);
        if (camera.Clear == CameraClear.Skybox)
            sky.Draw(camera.Transform.Position, variant);
        queue.Draw(variant, SkyQueue, RenderQueue.Refracting);
        // With several samples, colour and depth are merged into Scene, which the later steps
        // read. With one sample, Drawn is Scene and there is nothing to merge.
        if (targets.Drawn != targets.Scene)
            targets.Drawn.ResolveTo(targets.Scene, withDepth: true);
        if (output is null)
            windowDepth = targets.Scene;
        if (smallQueue.Has(0))
            DrawSmall(targets.Scene, targets.Small, variant);
        // Comes after the smoke, so that what bends the view shows the smoke behind it too.
        if (queue.Has(RenderQueue.Refracting))
            DrawRefracting(targets, variant);

        var effects = EffectsOf(camera);
        // Vectors are drawn when some motion blur is on and the usual blur's mode includes
        // objects; that mode decides for the smooth blur as well.
        var followsObjects = PictureEffects.NeedsMotion(effects) && effects.MotionBlur.Mode.Value == MotionBlurMode.CameraAndObjects;
        var motion = followsObjects ? DrawMotion(camera, targets, viewProjection) : null;
        // Set after DrawMotion, which reads the old value to learn whether the previous picture
        // recorded places.
        targets.HasMotion = followsObjects;
        var view = new PictureView(viewProjection, targets.LastViewProjection, camera.NearClip, camera.FarClip);
        targets.Effects.Apply(targets.Scene, motion, view, world, effects, textures.Find(noise), output, width, height);
    }

    private EffectStack EffectsOf(Camera camera) => camera.HasEffects ? world.Effects : noEffects;

    /// <summary>Draws smoke at half size: it has no fine detail, and is by far the most expensive thing to draw.</summary>
    private void DrawSmall(GpuTarget scene, GpuTarget small, SurfaceVariant variant)
    {
        var gl = Gpu.Gl;
        // The scene's depth hides smoke behind solid things. For that reason only colour is
        // cleared afterwards.
        scene.CopyDepthTo(small);
        small.Bind();
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        smallQueue.Draw(variant);

        overlay ??= new ScreenPass("Overlay");
        scene.Bind();
        overlay.Begin().Texture("uSmall", 0, small.Texture);
        gl.Enable(EnableCap.Blend);
        // The small picture's colour already includes its alpha: smoke of 0.3 with alpha 0.6 over
        // 0.5 gives 0.3 + 0.5 * 0.4 = 0.5. The second pair of factors leaves the scene's alpha
        // unchanged.
        gl.BlendFuncSeparate(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
        overlay.Draw();
        PrepareState();
    }

    private void DrawRefracting(PictureTargets targets, SurfaceVariant variant)
    {
        // Copies the scene first, because a target can't be read while it is drawn to.
        targets.Scene.ResolveTo(targets.Behind, withDepth: false);
        TextureTable.Bind(SurfaceProgram.BehindUnit, targets.Behind.Texture);
        targets.Scene.Bind();
        queue.Draw(variant, RenderQueue.Refracting);
    }

    /// <summary>Draws the motion vectors of moving objects.</summary>
    private GpuTarget DrawMotion(Camera camera, PictureTargets targets, in Matrix4x4 viewProjection)
    {
        targets.Motion.Bind();
        var gl = Gpu.Gl;
        // Clearing skips the depth when its mask is off, and an earlier draw may have left it so.
        gl.DepthMask(true);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        PrepareState();
        // Replaces the picture's list in the shared queue, so it has to come after the last draw
        // of the picture.
        queue.Collect(world, viewProjection, camera.Transform.Position, DrawPass.Motion, camera.LayerMask);
        // With no earlier view the current one is used, which amounts to a camera that stood
        // still.
        queue.DrawMotion(targets.LastViewProjection ?? viewProjection, knowsPlaces: targets.HasMotion);
        return targets.Motion;
    }

    private void RefreshSurroundings()
    {
        surroundings ??= new SurroundingsPicture(frame, queue);
        // Made again only when stale, as this draws the world once more with the shared queue.
        if (surroundings.IsStale(world))
            surroundings.Make(world, drawPlainSky);
        TextureTable.Bind(SurfaceProgram.SurroundingsUnit, surroundings.Texture);
    }

    private void BindShared()
    {
        noise ??= NoisePicture.Paint();
        TextureTable.Bind(SurfaceProgram.NoiseUnit, textures.Find(noise));
    }

    private void Clear(Camera camera)
    {
        var gl = Gpu.Gl;
        // The depth mask has to be on, or the depth would survive the clear.
        gl.DepthMask(true);
        var color = camera.Clear == CameraClear.SolidColor ? camera.BackgroundColor.ToLinear() : world.Look.Light.HorizonAway;
        gl.ClearColor(color.X, color.Y, color.Z, 1f);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Makes a finished picture transparent wherever the scene is empty.</summary>
    private void CutOut(GpuTarget picture, GpuTarget scene)
    {
        cutOut ??= new ScreenPass("CutOut");
        picture.Bind();
        // Only alpha can be written here, so the colours of the finished picture stay.
        Gpu.Gl.ColorMask(false, false, false, true);
        cutOut.Begin().Texture("uDepth", 0, scene.DepthTexture).Draw();
        Gpu.Gl.ColorMask(true, true, true, true);
    }

    private static void PrepareState()
    {
        var gl = Gpu.Gl;
        gl.Disable(EnableCap.ScissorTest);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        // Clockwise faces are the front ones, contrary to the OpenGL default.
        gl.FrontFace(FrontFaceDirection.CW);
        gl.CullFace(TriangleFace.Back);
    }

    /// <summary>Restores the window as the render target.</summary>
    private static void LeaveState()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gpu.Gl.BindVertexArray(0);
        Gpu.Gl.DepthMask(true);
        Gpu.Gl.Disable(EnableCap.DepthTest);
    }
}
