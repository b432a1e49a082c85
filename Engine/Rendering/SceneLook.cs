using Engine.Rendering.Materials;

namespace Engine.Rendering;

/// <summary>Rows of lamps along z on both sides. They are too many to be lights of their own, so shiny surfaces compute them.</summary>
/// <param name="X">Distance of each row from the middle.</param>
public readonly record struct FloodlightRows(float X, float Height, float Spacing, float FirstZ, float LastZ);

/// <summary>A bright flat lamp under the ceiling, seen in shiny surfaces.</summary>
/// <param name="Size">Full width along x and length along z.</param>
public readonly record struct LightBox(Vector3 Center, Vector2 Size, Vector3 Light);

/// <summary>Light, sky and air of the loaded scene.</summary>
public sealed class SceneLook
{
    public const int MaxLightBoxes = 4;

    /// <summary>The sky, fog and ambient light. See <see cref="Apply"/>.</summary>
    public LightPreset Light { get; private set; } = Plain;

    /// <summary>The scene's chosen sun; else the strongest directional light serves.</summary>
    public Light? Sun { get; set; }

    /// <summary>The multiplier of the ambient light.</summary>
    public float AmbientIntensity { get; set; } = 1f;

    public bool HasFog { get; set; }

    public Color FogColor { get; set; }

    /// <summary>The share of light that fog absorbs per metre.</summary>
    public float FogDensity { get; set; }

    /// <summary>How wet the ground is, 0 to 1.</summary>
    public float Wetness { get; set; }

    /// <summary>The sky's material; null shows the horizon colour.</summary>
    public Material? Sky { get; set; }

    public FloodlightRows? Floodlights { get; set; }

    /// <summary>The ceiling lamps, at most <see cref="MaxLightBoxes"/>.</summary>
    public IReadOnlyList<LightBox> LightBoxes { get; set; } = [];

    /// <summary>The point from which reflections are captured. Moving it captures them anew.</summary>
    public Vector3 ReflectionCenter { get; set; } = new(0f, 1f, 0f);

    /// <summary>Counts up when the surroundings changed and their reflection has to be made anew.</summary>
    public int SurroundingsVersion { get; private set; }

    private static LightPreset Plain { get; } =
        new()
        {
            Name = "plain",
            KeyLight = new Vector3(3f),
            SkyLight = new Vector3(0.4f),
            GroundLight = new Vector3(0.15f),
            Zenith = new Vector3(0.3f),
            HorizonToSun = new Vector3(0.6f),
            HorizonAway = new Vector3(0.6f),
            FogColor = new Vector3(0.6f),
            FogDensity = 0f,
        };

    /// <summary>Takes over a preset with its fog and wetness, and gives the sun its colour.</summary>
    public void Apply(LightPreset preset)
    {
        Light = preset;
        HasFog = preset.FogDensity > 0f;
        FogColor = Color.FromLinear(preset.FogColor);
        FogDensity = preset.FogDensity;
        Wetness = preset.Wetness;
        if (Sun is { } sun)
        {
            sun.Intensity = Math.Max(preset.KeyLight.X, Math.Max(preset.KeyLight.Y, preset.KeyLight.Z));
            sun.Color = Color.FromLinear(preset.KeyLight / Math.Max(sun.Intensity, 1e-6f));
        }

        MarkSurroundingsChanged();
    }

    public void MarkSurroundingsChanged() => SurroundingsVersion++;
}
