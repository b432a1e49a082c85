namespace PDLX.Shared;

/// <summary>Colours the sun on its object, and the light from all sides, by how high it stands.</summary>
public sealed class FastSkySunColor : Component
{
    private const float FaintestIntensity = 0.1f;

    private Light? sun;

    public float SunIntensity { get; set; } = 5f;

    public Color DayColor { get; set; } = Color.White;

    public Color EveningColor { get; set; } = Color.White;

    protected override void Start() => sun = GetComponent<Light>();

    protected override void Update()
    {
        if (sun is null)
            return;

        // The sine of the height above the horizon.
        var elevation = -sun.Transform.Forward.Y;
        var strength = Clamp01(MathF.Pow(Clamp01(elevation + 0.9f), 5f));
        sun.Intensity = float.Lerp(FaintestIntensity, SunIntensity, strength);
        sun.Color = Color.Lerp(DayColor, EveningColor, EveningShare(elevation));
        World.Rendering.Look.AmbientIntensity = 2.5f - (1.5f * strength);
    }

    /// <summary>1 while the sun is near the horizon, and less the higher or lower it stands.</summary>
    private static float EveningShare(float elevation)
    {
        if (elevation <= 0f)
            return MathF.Pow(1f - Math.Min(-elevation, 1f), 5f);

        var down = Clamp01((1f - Math.Min(elevation, 1f)) / 0.9f);
        return MathF.Pow(down * down * (3f - (2f * down)), 5f);
    }

    private static float Clamp01(float value) => Math.Clamp(value, 0f, 1f);
}
