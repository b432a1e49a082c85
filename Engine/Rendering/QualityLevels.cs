/*
 * Holds one template for each quality level, in the order that QualitySettings uses as its level
 * index. QualitySettings.SetLevel picks an entry by clamped index or by name and puts a copy in
 * force, so later changes to the current settings don't reach the template.
 */
namespace Engine.Rendering;

/// <summary>The quality levels to choose from. Those for machines without a graphics card come first.</summary>
public static class QualityLevels
{
    /// <summary>
    /// Names are matched with their case: "Low" finds no level, and SetLevel throws.
    /// </summary>
    public const string Low = "low";
    public const string Performance = "performance";
    public const string High = "high";

    /// <summary>The level whose single settings are meant to be changed.</summary>
    public const string Custom = "Custom";

    /// <summary>
    /// Moving an entry shifts the indexes, and a new QualitySettings starts with the first. What an
    /// entry doesn't set keeps the default of QualityLevel: Custom gets 4 pixel lights.
    /// </summary>
    public static IReadOnlyList<QualityLevel> All { get; } =
    [
        new QualityLevel(Low)
        {
            IsPlain = true,
            HasSmallParticles = true,
            HasShadows = false,
            PixelLightCount = 0,
            TextureMipmapLimit = 1,
            SkinWeights = SkinWeights.OneBone,
            LodBias = 0.5f,
            MaximumLodLevel = 1,
            ParticleRaycastBudget = 16,
        },
        new QualityLevel(Performance)
        {
            SmoothsEdges = true,
            HasSmallParticles = true,
            PixelLightCount = 2,
            ShadowResolution = 1024,
            ShadowDistance = 30f,
            SkinWeights = SkinWeights.TwoBones,
            ParticleRaycastBudget = 64,
        },
        new QualityLevel(High)
        {
            SmoothsEdges = true,
            HasGroundReflections = true,
            AntiAliasing = 4,
            AnisotropicFiltering = AnisotropicFiltering.Enable,
            ShadowCascades = 2,
            ShadowDistance = 60f,
            LodBias = 2f,
        },
        new QualityLevel(Custom)
        {
            SmoothsEdges = true,
            HasGroundReflections = true,
            AntiAliasing = 2,
        },
    ];
}
