using Engine.Rendering.Particles;

namespace PDLX.Content.Templates.Cars;

/// <summary>Lets fire shine on the car and the road while it is seen.</summary>
public sealed class FlameLight : Component
{
    /// <summary>Of a flame of one metre; it grows with the flame's area.</summary>
    private const float Brightness = 7f;

    private const float Flicker = 0.35f;
    private const float FlickersPerSecond = 11f;

    private static readonly Color Heat = Color.FromLinear(new Vector3(1f, 0.4f, 0.12f));

    private Light light = null!;

    public required ParticleSystem Flame { get; set; }

    /// <summary>Metres.</summary>
    public required float Length { get; set; }

    protected override void OnCreated()
    {
        light = new SceneObject("Light", SceneObject).AddComponent(
            new Light
            {
                Kind = LightKind.Point,
                Color = Heat,
                Range = 4.5f,
            }
        );
        light.Transform.LocalPosition = new Vector3(0f, 0f, Length / 2f);
    }

    protected override void Update()
    {
        light.IsEnabled = Flame is { IsRendered: true, IsEmissionEnabled: true };
        light.Intensity = Brightness * Length * Length * (1f + (Flicker * MathF.Sin((float)Clock.Time * FlickersPerSecond * MathF.Tau)));
    }
}
