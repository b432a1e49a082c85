/*
 * Switches the renderer's fog on and off with the component, and writes colour and density into
 * the shared look at start and at each change of weight.
 */
namespace PDLX.Shared.TrackConditions;

/// <summary>Fills the air with fog.</summary>
public sealed class EnableFog : Component, IWeightedTrackCondition
{
    private float weight = 1f;

    public Color FogColor { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>The share of light that fog absorbs per metre.</summary>
    public float FogDensity { get; set; } = 0.004f;

    public void SetWeight(float weight)
    {
        this.weight = weight;
        SetFog();
    }

    public void SetFog()
    {
        var look = World.Rendering.Look;
        look.FogColor = FogColor;
        // The weight scales only the density: 0.004 at weight 0.5 gives 0.002.
        look.FogDensity = FogDensity * weight;
    }

    protected override void OnEnabled() => World.Rendering.Look.HasFog = true;

    protected override void Start() => SetFog();

    protected override void OnDisabled() => World.Rendering.Look.HasFog = false;
}
