using Engine.Rendering.Materials;

namespace Engine.Rendering;

/// <summary>Brings a scene's own light, sky and lamps into the picture when the scene is entered, and not while it is still being built.</summary>
public sealed class SceneLighting : Component
{
    public required LightPreset Preset { get; set; }

    public Light? Sun { get; set; }

    public Material? Sky { get; set; }

    public FloodlightRows? Floodlights { get; set; }

    public IReadOnlyList<LightBox> LightBoxes { get; set; } = [];

    /// <summary>The point from which reflections are captured.</summary>
    public Vector3 ReflectionCenter { get; set; } = new(0f, 1f, 0f);

    protected internal override void OnEnabled()
    {
        var look = World.Rendering.Look;
        look.Sun = Sun;
        look.Sky = Sky;
        look.Floodlights = Floodlights;
        look.LightBoxes = LightBoxes;
        look.ReflectionCenter = ReflectionCenter;
        look.AmbientIntensity = 1f;
        look.Apply(Preset);
    }
}
