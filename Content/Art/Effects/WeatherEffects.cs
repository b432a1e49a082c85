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
        rain.Material = Drop;
        rain.Look = ParticleLook.Stretched;
        rain.StretchSeconds = 0.036f;
        rain.StretchesPastCamera = true;
        rain.EmissionRate = 230f;
        rain.MaxParticles = 260;
        rain.StartSpeed = 19f;
        rain.StartSize = new FloatRange(0.015f, 0.026f);
        rain.Duration = 1f;
        rain.SimulatesInWorld = false;
        return rain.SceneObject;
    }

    /// <summary>Grains ahead of a camera. They come with its speed.</summary>
    public static ParticleSystem AddDust(SceneObject parent) => AddWind(parent, Dust, perMeter: 3f);

    /// <summary>The spray behind a car on a wet strip.</summary>
    public static ParticleSystem AddSpray(SceneObject parent) => AddWind(parent, Drop, perMeter: 4f);

    private static ParticleSystem AddWind(SceneObject parent, Material material, float perMeter)
    {
        var wind = new SceneObject("Wind", parent).AddComponent<ParticleSystem>();
        wind.Material = material;
        wind.Look = ParticleLook.Stretched;
        wind.StretchSeconds = 0.012f;
        wind.StretchesPastCamera = true;
        wind.EmissionRate = 0f;
        wind.EmissionRateOverDistance = perMeter;
        wind.MaxParticles = 180;
        wind.Shape = EmitterShape.Rectangle;
        wind.ShapeScale = new Vector3(16f, 5f, 0f);
        wind.ShapeOffset = new Vector3(0f, 0.6f, 30f);
        wind.StartSpeed = 0f;
        wind.InheritedVelocity = -0.35f;
        wind.StartLifetime = new FloatRange(0.5f, 1.1f);
        wind.StartSize = new FloatRange(0.014f, 0.036f);
        wind.Turbulence = 0.4f;
        return wind;
    }
}
