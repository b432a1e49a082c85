using Engine.Rendering.Materials;
using Engine.Rendering.Particles;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Effects;

/// <summary>What falls from the sky, and what the wind carries past a camera that moves.</summary>
public static class WeatherEffects
{
    private static readonly Material Drop = new Material(ShaderFiles.Surface("Spark"), "rain").Set(
        "_BaseColor",
        new Color(0.8f, 0.85f, 0.92f, 0.46f)
    );
    private static readonly Material Dust = new Material(ShaderFiles.Surface("Spark"), "dust in the wind").Set(
        "_BaseColor",
        new Color(1f, 0.84f, 0.64f, 0.35f)
    );

    /// <summary>The rain of one cell of the air; it falls along its object's forward direction.</summary>
    public static SceneObject CreateRain()
    {
        var rain = new SceneObject("rain").AddComponent<ParticleSystem>();
        (rain.Material, rain.Look, rain.StretchSeconds, rain.StretchesPastCamera) = (Drop, ParticleLook.Stretched, 0.036f, true);
        (rain.EmissionRate, rain.MaxParticles, rain.StartSpeed) = (230f, 260, 19f);
        (rain.StartSize, rain.Duration, rain.SimulatesInWorld) = (new FloatRange(0.015f, 0.026f), 1f, false);
        return rain.SceneObject;
    }

    /// <summary>Grains ahead of a camera. They come with its speed.</summary>
    public static ParticleSystem AddDust(SceneObject parent) => AddWind(parent, Dust, perMeter: 3f);

    /// <summary>The same for a wet strip.</summary>
    public static ParticleSystem AddSpray(SceneObject parent) => AddWind(parent, Drop, perMeter: 4f);

    private static ParticleSystem AddWind(SceneObject parent, Material material, float perMeter)
    {
        var wind = new SceneObject("Wind", parent).AddComponent<ParticleSystem>();
        (wind.Material, wind.Look, wind.StretchSeconds, wind.StretchesPastCamera) = (material, ParticleLook.Stretched, 0.012f, true);
        (wind.EmissionRate, wind.EmissionRateOverDistance, wind.MaxParticles) = (0f, perMeter, 180);
        (wind.Shape, wind.ShapeScale, wind.ShapeOffset) = (EmitterShape.Rectangle, new Vector3(16f, 5f, 0f), new Vector3(0f, 0.6f, 30f));
        (wind.StartSpeed, wind.InheritedVelocity, wind.StartLifetime) = (0f, -0.35f, new FloatRange(0.5f, 1.1f));
        (wind.StartSize, wind.Turbulence) = (new FloatRange(0.014f, 0.036f), 0.4f);
        return wind;
    }
}
