using Engine.Rendering.Materials;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Lamps that burn when the floodlights do, with their glare.</summary>
public sealed class TrackLamps : Component
{
    private static readonly PropertyId Emission = "_EmissionColor";
    private static readonly PropertyId Strength = "_Strength";

    private LightPreset? shown;

    /// <summary>At full strength.</summary>
    public required Color Color { get; set; }

    /// <summary>Of the children that show the light around the lamps.</summary>
    public Material? Glare { get; set; }

    protected override void Update()
    {
        var light = World.Rendering.Look.Light;
        if (light == shown)
            return;

        shown = light;
        var strength = light.Floodlights;
        GetComponent<MeshRenderer>()?.Values.Set(Emission, Color * new Color(strength, strength, strength));
        Glare?.Set(Strength, strength);
        foreach (var glare in SceneObject.Children)
            glare.IsActive = strength > 0f;

        // The surroundings were reflected with the lamps as they burned before.
        World.Rendering.Look.MarkSurroundingsChanged();
    }
}
