namespace Engine.Rendering;

public enum AnisotropicFiltering
{
    Disable = 0,

    /// <summary>Anisotropic filtering, for surfaces seen at a flat angle.</summary>
    Enable = 1,
    ForceEnable = 2,
}

public enum ShadowProjection
{
    /// <summary>The shadow map covers just the view: sharper, but edges may crawl.</summary>
    CloseFit = 0,

    /// <summary>The shadow map is stabilised, so that edges do not crawl.</summary>
    StableFit = 1,
}

/// <summary>How many joints of a soft body follow its movement.</summary>
public enum SkinWeights
{
    OneBone = 1,
    TwoBones = 2,
    FourBones = 4,
    Unlimited = 255,
}

/// <summary>The rendering settings of one quality level; see <see cref="QualityLevels"/>.</summary>
public sealed record QualityLevel(string Name)
{
    private float renderScale = 1f;

    /// <summary>Pixels drawn for each pixel of the window, along each side; 0.1 to 2.</summary>
    public float RenderScale
    {
        get => renderScale;
        set => renderScale = Math.Clamp(value, 0.1f, 2f);
    }

    /// <summary>
    /// Cheap shaders on reduced meshes, straight to finished colours. Glow, focus and motion blur need more than that and are left out.
    /// </summary>
    public bool IsPlain { get; set; }

    /// <summary>Smooths steps along edges in the finished picture.</summary>
    public bool SmoothsEdges { get; set; }

    /// <summary>The ground mirrors what stands on it.</summary>
    public bool HasGroundReflections { get; set; }

    /// <summary>Smoke and flames are drawn at half size and enlarged.</summary>
    public bool HasSmallParticles { get; set; }

    public int PixelLightCount { get; set; } = 4;

    /// <summary>How many times textures are halved.</summary>
    public int TextureMipmapLimit { get; set; }

    public AnisotropicFiltering AnisotropicFiltering { get; set; }

    /// <summary>Samples for each pixel: 0, 2, 4 or 8.</summary>
    public int AntiAliasing { get; set; }

    /// <summary>Reflected surroundings follow changes while the game runs.</summary>
    public bool RealtimeReflectionProbes { get; set; }

    /// <summary>Flat pictures turn to where the camera stands instead of along its view.</summary>
    public bool BillboardsFaceCameraPosition { get; set; }

    public bool HasShadows { get; set; } = true;

    public int ShadowResolution { get; set; } = 2048;

    public ShadowProjection ShadowProjection { get; set; } = ShadowProjection.StableFit;

    /// <summary>Metres from the camera.</summary>
    public float ShadowDistance { get; set; } = 40f;

    /// <summary>The number of shadow cascades: 0, 2 or 4.</summary>
    public int ShadowCascades { get; set; }

    /// <summary>Where the second cascade begins, as a share of the shadow distance.</summary>
    public float ShadowCascade2Split { get; set; } = 0.33f;

    public Vector3 ShadowCascade4Split { get; set; } = new(0.07f, 0.2f, 0.47f);

    public SkinWeights SkinWeights { get; set; } = SkinWeights.FourBones;

    /// <summary>Screen refreshes for each frame; 0 doesn't wait for the screen.</summary>
    public int VSyncCount { get; set; } = 1;

    /// <summary>Above 1 keeps detailed meshes for longer.</summary>
    public float LodBias { get; set; } = 1f;

    /// <summary>The most detailed mesh that may be drawn: 0 the full one, from 1 on the reduced one.</summary>
    public int MaximumLodLevel { get; set; }

    /// <summary>How many particles may test for the ground in one frame.</summary>
    public int ParticleRaycastBudget { get; set; } = 256;
}
