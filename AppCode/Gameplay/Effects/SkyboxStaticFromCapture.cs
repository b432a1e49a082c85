using Engine.Rendering;
using Engine.Rendering.Materials;

namespace PDLX.Gameplay.Effects;

/// <summary>Replaces the moving sky by a still picture, which is cheaper to draw. The picture is renewed when the light changes.</summary>
public sealed class SkyboxStaticFromCapture : Component
{
    private const int SmallestFace = 64;
    private const int LargestFace = 2048;
    private const string SkyShader = "CubeSky";

    private static readonly PropertyId Picture = "_Tex";

    private Material? originalSkybox;
    private Material? bakedSkyboxMaterial;
    private RenderTexture? capturedCubemap;
    private bool followsSky;
    private int bakedVersion = -1;
    private int lastVersion = -1;

    /// <summary>Pixels along each edge, rounded to the nearest power of two.</summary>
    public int CubeFaceSize { get; set; } = 512;

    public bool CaptureOnStart { get; set; } = true;

    /// <summary>The camera from whose place the sky is captured; the main camera unless set.</summary>
    public Camera? OriginCamera { get; set; }

    public bool IsBaked => bakedSkyboxMaterial is not null;

    public void Bake()
    {
        RestoreSky();
        followsSky = true;
        var rendering = World.Rendering;
        bakedVersion = rendering.Look.SurroundingsVersion;
        if (rendering.Device is not { } device)
            return;

        if (rendering.Look.Sky is not { } sky)
        {
            Log.W($"'{Name}' has no sky material to capture.");
            return;
        }

        var size = NearestPowerOfTwo(Math.Clamp(CubeFaceSize, SmallestFace, LargestFace));
        var picture = new RenderTexture($"{Name}_SkyboxCubemap", size, size) { IsCube = true, IsHdr = true };
        if (!Capture(device, picture))
        {
            Log.W($"'{Name}' could not draw the sky into a cube map.");
            picture.Destroy();
        }
        else if (Shader.Find(SkyShader) is { } shader)
        {
            originalSkybox = sky;
            capturedCubemap = picture;
            rendering.Look.Sky = bakedSkyboxMaterial = new Material(shader, $"{Name}_BakedSkybox").Set(Picture, picture);
        }
        else
        {
            Log.E("SkyboxStaticFromCapture: Could not find a cubemap skybox shader.");
            picture.Destroy();
        }
    }

    /// <summary>Puts the moving sky back, until the next <see cref="Bake"/>.</summary>
    public void ShowLiveSky()
    {
        followsSky = false;
        RestoreSky();
    }

    protected override void Start() => followsSky = CaptureOnStart;

    protected override void LateUpdate()
    {
        // Capturing is slow, so wait until the light has stopped changing.
        var version = World.Rendering.Look.SurroundingsVersion;
        if (followsSky && bakedVersion != version && lastVersion == version)
            Bake();
        lastVersion = version;
    }

    protected override void OnDestroyed() => RestoreSky();

    /// <summary>A size exactly between two powers goes up.</summary>
    private static int NearestPowerOfTwo(int size)
    {
        var lower = 1 << int.Log2(size);
        return size - lower >= lower / 2 ? lower * 2 : lower;
    }

    /// <summary>The camera sees no layer and so nothing but the sky.</summary>
    private bool Capture(IPictureDevice device, RenderTexture picture)
    {
        var origin = (OriginCamera ?? World.Rendering.MainCamera)?.Transform ?? Transform;
        var eye = new SceneObject("SkyboxCubemapCaptureCamera");
        eye.Transform.SetPositionAndRotation(origin.Position, origin.Rotation);
        var camera = eye.AddComponent(
            new Camera
            {
                LayerMask = 0,
                FieldOfView = 90f,
                NearClip = 0.3f,
                FarClip = 1000f,
                Depth = -100f,
                IsEnabled = false,
            }
        );
        SceneObject.Scene!.Add(eye);
        try
        {
            return device.Render(camera, picture);
        }
        finally
        {
            eye.DestroyNow();
        }
    }

    private void RestoreSky()
    {
        if (originalSkybox is null)
            return;

        if (World.Rendering.Look.Sky == bakedSkyboxMaterial)
            World.Rendering.Look.Sky = originalSkybox;
        bakedSkyboxMaterial!.Destroy();
        capturedCubemap!.Destroy();
        originalSkybox = null;
        bakedSkyboxMaterial = null;
        capturedCubemap = null;
    }
}
