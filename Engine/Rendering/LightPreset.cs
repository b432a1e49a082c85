namespace Engine.Rendering;

/// <summary>The light of a time of day and weather. All light is linear: 1 is white paper in a picture, the sun is brighter.</summary>
public sealed record LightPreset
{
    public required string Name { get; init; }

    /// <summary>The sun, or the floodlights when there is none.</summary>
    public required Vector3 KeyLight { get; init; }

    /// <summary>How high the key light usually stands, in degrees.</summary>
    public float KeyElevation { get; init; } = 40f;

    public required Vector3 SkyLight { get; init; }

    public required Vector3 GroundLight { get; init; }

    public required Vector3 Zenith { get; init; }

    /// <summary>The sky's lower edge on the sun's side.</summary>
    public required Vector3 HorizonToSun { get; init; }

    public required Vector3 HorizonAway { get; init; }

    /// <summary>The heading towards which the sky glows, in degrees from z to x; the sun's own when there is none.</summary>
    public float? GlowHeading { get; init; }

    /// <summary>How fast the horizon's colour gives way to the zenith's; higher keeps it lower.</summary>
    public float SkyFalloff { get; init; } = 2.4f;

    public required Vector3 FogColor { get; init; }

    /// <summary>The share of light that fog absorbs per metre.</summary>
    public required float FogDensity { get; init; }

    public float Exposure { get; init; } = 1f;

    /// <summary>How much bright things glow.</summary>
    public float Bloom { get; init; } = 0.1f;

    /// <summary>How much darker the picture's corners are.</summary>
    public float Vignette { get; init; } = 0.35f;

    /// <summary>How strongly the floodlights burn, 0 to 1.</summary>
    public float Floodlights { get; init; }

    public float Stars { get; init; }

    /// <summary>How wet everything is, 0 to 1.</summary>
    public float Wetness { get; init; }

    public static LightPreset Blend(LightPreset from, LightPreset to, float amount)
    {
        return new LightPreset
        {
            Name = amount < 0.5f ? from.Name : to.Name,
            KeyLight = Vector3.Lerp(from.KeyLight, to.KeyLight, amount),
            KeyElevation = float.Lerp(from.KeyElevation, to.KeyElevation, amount),
            SkyLight = Vector3.Lerp(from.SkyLight, to.SkyLight, amount),
            GroundLight = Vector3.Lerp(from.GroundLight, to.GroundLight, amount),
            Zenith = Vector3.Lerp(from.Zenith, to.Zenith, amount),
            HorizonToSun = Vector3.Lerp(from.HorizonToSun, to.HorizonToSun, amount),
            HorizonAway = Vector3.Lerp(from.HorizonAway, to.HorizonAway, amount),
            GlowHeading = amount < 0.5f ? from.GlowHeading : to.GlowHeading,
            SkyFalloff = float.Lerp(from.SkyFalloff, to.SkyFalloff, amount),
            FogColor = Vector3.Lerp(from.FogColor, to.FogColor, amount),
            FogDensity = float.Lerp(from.FogDensity, to.FogDensity, amount),
            Exposure = float.Lerp(from.Exposure, to.Exposure, amount),
            Bloom = float.Lerp(from.Bloom, to.Bloom, amount),
            Vignette = float.Lerp(from.Vignette, to.Vignette, amount),
            Floodlights = float.Lerp(from.Floodlights, to.Floodlights, amount),
            Stars = float.Lerp(from.Stars, to.Stars, amount),
            Wetness = float.Lerp(from.Wetness, to.Wetness, amount),
        };
    }
}
