using PDLX.Content.Art;
using PDLX.Content.Art.Places;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>A place in the light of its sun, without anything of a race.</summary>
/// <param name="Strip">Carries the spline of the road.</param>
/// <param name="Sun">Turning it changes the time of day.</param>
internal sealed record TrackLand(SceneObject Root, SceneObject Strip, Transform Sun)
{
    /// <summary>Takes a while, on any thread.</summary>
    public static TrackLand Build(PlaceData data)
    {
        var root = new SceneObject("Place");
        var place = new TrackPlace(data, root);
        place.Build();
        return new TrackLand(root, place.Strip, AddSun(root));
    }

    /// <summary>Its height tells the time of day.</summary>
    private static Transform AddSun(SceneObject land)
    {
        var sun = new SceneObject("Sun", land);
        sun.Transform.LocalEulerAngles = new Vector3(LightPresets.Day.KeyElevation, 0f, 0f);
        sun.AddComponent<Light>();
        var color = sun.AddComponent(
            new FastSkySunColor { DayColor = ColorOf(LightPresets.Day), EveningColor = ColorOf(LightPresets.Evening) }
        );

        var floodlights = new SceneObject("Floodlights", land).AddComponent<Light>();
        land.AddComponent(new TrackDaylight { Sun = color, Floodlights = floodlights });
        return sun.Transform;

        static Color ColorOf(LightPreset light) => Color.FromLinear(light.KeyLight / Math.Max(light.KeyLight.X, light.KeyLight.Z));
    }
}
