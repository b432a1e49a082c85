using Engine.Rendering.Materials;
using Engine.Rendering.Particles;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Effects;

/// <summary>What falls from the sky.</summary>
public static class WeatherEffects
{
    private static readonly Material Drop = new Material(ShaderFiles.Surface("Spark"), "rain").Set("_BaseColor", new Color(0.8f, 0.85f, 0.92f, 0.46f));

    /// <summary>The rain of one cell of the air; it falls along its object's forward direction.</summary>
    public static SceneObject CreateRain()
    {
        var rain = new SceneObject("rain").AddComponent<ParticleSystem>();
        (rain.Material, rain.Look, rain.StretchSeconds) = (Drop, ParticleLook.Stretched, 0.028f);
        (rain.EmissionRate, rain.MaxParticles, rain.StartSpeed, rain.StartLifetime) = (520f, 1200, 24f, 2f);
        (rain.StartSize, rain.Shape, rain.ShapeScale) = (new FloatRange(0.015f, 0.026f), EmitterShape.Rectangle, new Vector3(25f, 25f, 0f));
        (rain.Duration, rain.IsPrewarmed, rain.SimulatesInWorld) = (2f, true, false);
        return rain.SceneObject;
    }
}
