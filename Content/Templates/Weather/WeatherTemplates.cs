/*
 * Registers a factory for each kind of weather under the address by which it is requested. Both
 * kinds get a TrackConditionContainer with particles that follow the camera. Rain adds fog, a wet
 * track, sound, falling drops and a volume for colour and blur, whose weight another component
 * controls.
 */
using Engine.Assets;
using Engine.Rendering.Particles;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art.Effects;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Speakers;
using PDLX.Shared.TrackConditions;

namespace PDLX.Content.Templates.Weather;

/// <summary>The weather that tracks offer. The catalogue names it by these addresses.</summary>
public static class WeatherTemplates
{
    public const string Clear = "Weather/Clear";
    public const string Rain = "Weather/Rain";

    /// <summary>Drops farther away than this, in metres, cannot be told from fog.</summary>
    private const float RainDistance = 42f;

    /// <summary>
    /// Passes the methods themselves, so no weather is built until the content system calls for
    /// one.
    /// </summary>
    public static void Register(ContentSystem content)
    {
        content.RegisterTemplate(Clear, BuildClear);
        content.RegisterTemplate(Rain, BuildRain);
    }

    private static SceneObject BuildClear()
    {
        var weather = new SceneObject("Clear weather");
        weather.AddComponent(new TrackConditionContainer { Dust = AddWind(weather, WeatherEffects.AddDust) });
        return weather;
    }

    private static SceneObject BuildRain()
    {
        var weather = new SceneObject("Rain");
        // Takes the same place as the dust in clear weather, but with spray.
        weather.AddComponent(new TrackConditionContainer { Dust = AddWind(weather, WeatherEffects.AddSpray) });
        weather.AddComponent(new EnableFog { FogDensity = 0.006f });
        weather.AddComponent<WetTrack>();
        RaceSpeakers.AddRain(weather);
        // The drops come as a prefab for the controller, so their object is not attached to the
        // weather here.
        weather.AddComponent(
            new GridParticleSystemController
            {
                RainParticleSystemPrefab = WeatherEffects.CreateRain().GetComponent<ParticleSystem>(),
                CellSize = new Vector3(14f, 16f, 14f),
                RainFarPlane = RainDistance,
            }
        );

        // Lowers the saturation and turns on Gaussian blur for distance. It is kept in a variable
        // because the setter below needs this same volume.
        var look = weather.AddComponent(
            new Volume
            {
                SharedProfile = new VolumeProfile("rain")
                    .With<ColorAdjustments>(static colors => colors.Saturation.Override(-14f))
                    .With<DepthOfField>(static focus => focus.Mode.Override(DepthOfFieldMode.Gaussian)),
            }
        );
        // Between the Min and the Max pair the blur moves closer: its start goes from 300 to 60
        // and its end from 900 to 320.
        weather.AddComponent(
            new TrackConditionVolumeWeightSetter
            {
                Volume = look,
                ControlDepthOfField = true,
                MinStartDepthOfFieldWeight = 300f,
                MinEndDepthOfFieldWeight = 900f,
                MaxStartDepthOfFieldWeight = 60f,
                MaxEndDepthOfFieldWeight = 320f,
            }
        );
        return weather;
    }

    /// <summary>What flies past the camera, so that speed can be seen.</summary>
    private static ParticleSystem AddWind(SceneObject weather, Func<SceneObject, ParticleSystem> add)
    {
        var wind = add(weather);
        // Goes on the particles' own object; on the weather it would tie everything else there to
        // the camera too.
        wind.SceneObject.AddComponent<AttachToCamera>();
        return wind;
    }
}
