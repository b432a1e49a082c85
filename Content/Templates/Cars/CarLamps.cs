using Engine.Rendering.Materials;

namespace PDLX.Content.Templates.Cars;

/// <summary>Lights a car's lamps when it gets dark.</summary>
public sealed class CarLamps : Component
{
    /// <summary>A sun below this many degrees asks for light.</summary>
    private const float LowSun = 15f;

    private static readonly PropertyId Emission = "_EmissionColor";
    private static readonly Color White = new(3.4f, 3.1f, 2.6f);
    private static readonly Color Red = new(1.5f, 0.02f, 0.01f);
    private static readonly Color Off = new(0f, 0f, 0f);

    private LightPreset? shown;

    public required MeshRenderer Headlamps { get; set; }

    public required MeshRenderer Taillamps { get; set; }

    protected override void Update()
    {
        var light = World.Rendering.Look.Light;
        if (light == shown)
            return;

        shown = light;
        var isDark = light.Floodlights > 0f || light.Wetness > 0f || light.KeyElevation < LowSun;
        Headlamps.Values.Set(Emission, isDark ? White : Off);
        Taillamps.Values.Set(Emission, isDark ? Red : Off);
    }
}
