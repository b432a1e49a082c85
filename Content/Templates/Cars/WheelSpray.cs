using Engine.Rendering.Particles;

namespace PDLX.Content.Templates.Cars;

/// <summary>Lets tyres throw up water while the road is wet.</summary>
public sealed class WheelSpray : Component
{
    private const float WetFrom = 0.1f;

    public required ParticleSystem[] Tyres { get; set; }

    protected override void Update()
    {
        var isWet = World.Rendering.Look.Wetness > WetFrom;
        foreach (var spray in Tyres)
            spray.IsEmissionEnabled = isWet;
    }
}
