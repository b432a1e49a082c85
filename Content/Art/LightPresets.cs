/*
 * Holds a complete set of light, sky, fog and exposure values for each mood, as properties that
 * are built once and have no setter. Light is given as red, green and blue that may exceed 1, and
 * Exposure belongs to the same balance, so tune the two together. What a preset leaves out, such
 * as Wetness or Stars by day, keeps the default of LightPreset. Static initializers run from top
 * to bottom, and RainAtNight copies Night, so it has to stay below Night or it would copy a value
 * that is not set yet.
 */
namespace PDLX.Content.Art;

/// <summary>The light of each time of day and weather that the game knows.</summary>
public static class LightPresets
{
    /// <summary>
    /// Both horizon colours are equal, so the sky looks the same all round. The fog is close to
    /// them in colour, which lets the far end of the strip melt into the sky.
    /// </summary>
    public static LightPreset Day { get; } =
        new()
        {
            Name = "day",
            KeyLight = new Vector3(3.7f, 3.4f, 2.9f),
            KeyElevation = 42f,
            SkyLight = new Vector3(0.30f, 0.42f, 0.64f),
            GroundLight = new Vector3(0.17f, 0.155f, 0.135f),
            Zenith = new Vector3(0.045f, 0.17f, 0.52f),
            HorizonToSun = new Vector3(0.50f, 0.68f, 0.92f),
            HorizonAway = new Vector3(0.50f, 0.68f, 0.92f),
            SkyFalloff = 3.4f,
            FogColor = new Vector3(0.50f, 0.64f, 0.84f),
            FogDensity = 0.001f,
            Exposure = 0.95f,
            Bloom = 0.06f,
        };

    /// <summary>
    /// The low key light makes the mood: at 9 degrees a shadow is about 6.3 times as long as its
    /// object is high, against 1.1 times at the 42 degrees of the day. The two horizons differ
    /// here, warm towards the sun and dull blue away from it.
    /// </summary>
    public static LightPreset Evening { get; } =
        new()
        {
            Name = "evening",
            KeyLight = new Vector3(3.6f, 1.75f, 0.72f),
            KeyElevation = 9f,
            SkyLight = new Vector3(0.34f, 0.36f, 0.52f),
            GroundLight = new Vector3(0.20f, 0.14f, 0.11f),
            Zenith = new Vector3(0.055f, 0.12f, 0.34f),
            HorizonToSun = new Vector3(1.15f, 0.52f, 0.20f),
            HorizonAway = new Vector3(0.36f, 0.33f, 0.44f),
            SkyFalloff = 4.5f,
            FogColor = new Vector3(0.60f, 0.40f, 0.32f),
            FogDensity = 0.0012f,
            Exposure = 1.0f,
            Bloom = 0.10f,
        };

    /// <summary>The sun has set down the strip, the floodlights are on: the look of the menus.</summary>
    public static LightPreset Dusk { get; } =
        new()
        {
            Name = "dusk",
            KeyLight = new Vector3(1.15f, 1.02f, 0.90f),
            KeyElevation = 38f,
            SkyLight = new Vector3(0.13f, 0.085f, 0.14f),
            GroundLight = new Vector3(0.07f, 0.045f, 0.045f),
            Zenith = new Vector3(0.022f, 0.011f, 0.04f),
            HorizonToSun = new Vector3(1.0f, 0.24f, 0.055f),
            HorizonAway = new Vector3(0.36f, 0.11f, 0.085f),
            GlowHeading = 0f,
            SkyFalloff = 8f,
            FogColor = new Vector3(0.13f, 0.045f, 0.045f),
            FogDensity = 0.0018f,
            Exposure = 1.28f,
            Bloom = 0.19f,
            Floodlights = 1f,
            Stars = 0.5f,
        };

    /// <summary>
    /// Also the base of RainAtNight. A change to KeyElevation, GroundLight, GlowHeading,
    /// SkyFalloff, Exposure, Bloom or Floodlights shows there too, while the other values are
    /// replaced.
    /// </summary>
    public static LightPreset Night { get; } =
        new()
        {
            Name = "night",
            KeyLight = new Vector3(1.35f, 1.42f, 1.5f),
            KeyElevation = 38f,
            SkyLight = new Vector3(0.13f, 0.15f, 0.20f),
            GroundLight = new Vector3(0.06f, 0.06f, 0.065f),
            Zenith = new Vector3(0.004f, 0.007f, 0.018f),
            HorizonToSun = new Vector3(0.035f, 0.035f, 0.055f),
            HorizonAway = new Vector3(0.035f, 0.035f, 0.055f),
            GlowHeading = 0f,
            SkyFalloff = 5f,
            FogColor = new Vector3(0.03f, 0.033f, 0.05f),
            FogDensity = 0.0022f,
            Exposure = 1.05f,
            Bloom = 0.16f,
            Floodlights = 1f,
            Stars = 1f,
        };

    /// <summary>
    /// The light from the sky is stronger than the key light, the reverse of the day, so shadows
    /// stay faint as under closed clouds. The fog is six times as dense as by day.
    /// </summary>
    public static LightPreset Rain { get; } =
        new()
        {
            Name = "rain",
            KeyLight = new Vector3(0.45f, 0.47f, 0.5f),
            KeyElevation = 50f,
            SkyLight = new Vector3(0.50f, 0.55f, 0.62f),
            GroundLight = new Vector3(0.20f, 0.21f, 0.22f),
            Zenith = new Vector3(0.30f, 0.34f, 0.40f),
            HorizonToSun = new Vector3(0.52f, 0.56f, 0.61f),
            HorizonAway = new Vector3(0.52f, 0.56f, 0.61f),
            SkyFalloff = 3f,
            FogColor = new Vector3(0.47f, 0.51f, 0.56f),
            FogDensity = 0.006f,
            Exposure = 1.05f,
            Bloom = 0.16f,
            Wetness = 1f,
        };

    /// <summary>Rain in the light of the floodlights.</summary>
    public static LightPreset RainAtNight { get; } =
        Night with
        {
            Name = "rain at night",
            KeyLight = new Vector3(0.95f, 1.0f, 1.08f),
            SkyLight = new Vector3(0.13f, 0.145f, 0.18f),
            Zenith = new Vector3(0.012f, 0.015f, 0.025f),
            HorizonToSun = new Vector3(0.07f, 0.065f, 0.075f),
            HorizonAway = new Vector3(0.05f, 0.05f, 0.065f),
            FogColor = new Vector3(0.055f, 0.058f, 0.072f),
            FogDensity = 0.005f,
            Stars = 0f,
            Wetness = 1f,
        };

    /// <summary>A closed hall: its light comes from boxes under the ceiling.</summary>
    public static LightPreset Garage { get; } =
        new()
        {
            Name = "garage",
            KeyLight = new Vector3(0.95f, 0.92f, 0.88f),
            KeyElevation = 62f,
            SkyLight = new Vector3(0.24f, 0.25f, 0.275f),
            GroundLight = new Vector3(0.03f),
            Zenith = new Vector3(0.01f),
            HorizonToSun = new Vector3(0.02f),
            HorizonAway = new Vector3(0.02f),
            FogColor = Vector3.Zero,
            FogDensity = 0f,
            Exposure = 1.15f,
            Bloom = 0.12f,
        };
}
