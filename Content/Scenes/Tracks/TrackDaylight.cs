using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using PDLX.Content.Art;
using PDLX.Content.Art.Places;
using PDLX.Content.Art.Shaders;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Reads the time of day from the height of the sun, and gives the strip the light of that time in its weather.</summary>
public sealed class TrackDaylight : Component
{
    /// <summary>Lamps take the sun's place once they burn this brightly.</summary>
    private const float LampsOutshineSun = 0.5f;

    /// <summary>Degrees between the view and the light, so that bodies get a bright side and a dark one.</summary>
    private const float LampsAside = 24f;

    /// <summary>Reflections are captured beside each pair of grandstands, and on the open run-out behind the finish.</summary>
    private static readonly float[] ReflectionPlaces = [TrackLayout.TreeZ, 110f, 200f, 400f];

    private static readonly PropertyId CloudCover = "_CloudCover";
    private static readonly PropertyId CloudDensity = "_CloudDensity";

    /// <summary>By the height of the sun in degrees.</summary>
    private static readonly (float Altitude, LightPreset Light)[] Times =
    [
        (-14f, LightPresets.Night),
        (-4f, LightPresets.Dusk),
        (9f, LightPresets.Evening),
        (30f, LightPresets.Day),
    ];

    private readonly Material sky = new(ShaderFiles.Surface("Sky"), "sky");
    private (Vector3 Sun, float Ambient, float Wetness) shown;
    private (float Cover, float Density)? weatherClouds;
    private bool hasCut;

    public required FastSkySunColor Sun { get; set; }

    /// <summary>Stands for all the floodlights together.</summary>
    public required Light Floodlights { get; set; }

    /// <summary>0 to 1.</summary>
    public float Wetness { get; set; }

    protected override void OnEnabled()
    {
        var look = World.Rendering.Look;
        look.Sky = sky;
        look.Floodlights = new FloodlightRows(
            TrackLayout.MastX,
            TrackLayout.MastHeight,
            TrackLayout.MastSpacing,
            TrackLayout.FirstMastZ,
            TrackLayout.FarEndZ
        );
        look.LightBoxes = [];
        hasCut = true;
        World.Rendering.VirtualCameras.Activated += OnCameraActivated;
        World.PicturePrepares += AdaptToCut;
        Apply();
    }

    protected override void OnDisabled()
    {
        World.Rendering.VirtualCameras.Activated -= OnCameraActivated;
        World.PicturePrepares -= AdaptToCut;
    }

    protected override void LateUpdate()
    {
        if (shown != (Sun.Transform.Forward, World.Rendering.Look.AmbientIntensity, Wetness))
            Apply();
    }

    private static LightPreset LightAt(float altitude)
    {
        var next = Array.FindIndex(Times, time => altitude <= time.Altitude);
        if (next < 0)
            return Times[^1].Light;
        if (next == 0)
            return Times[0].Light;

        var (before, after) = (Times[next - 1], Times[next]);
        return LightPreset.Blend(before.Light, after.Light, (altitude - before.Altitude) / (after.Altitude - before.Altitude));
    }

    private void OnCameraActivated(CameraActivation activation) => hasCut |= activation.IsCut;

    private void AdaptToCut()
    {
        if (hasCut && World.Rendering.MainCamera is { } camera)
            AdaptTo(camera);
    }

    /// <summary>
    /// There are lamps on all sides. Those behind the camera count most, and nobody sees them change during a cut. Nor does anybody see
    /// that the reflections change to those of another place.
    /// </summary>
    private void AdaptTo(Camera camera)
    {
        hasCut = false;
        var heading = camera.Transform.EulerAngles.Y + LampsAside;
        Floodlights.Transform.EulerAngles = new Vector3(LightPresets.Dusk.KeyElevation, heading, 0f);
        var place = ReflectionPlaces.MinBy(z => MathF.Abs(z - camera.Transform.Position.Z));
        World.Rendering.Look.ReflectionCenter = new Vector3(0f, 1.2f, place);
    }

    /// <summary>A value that was tuned in the developer console stays as it is.</summary>
    private void SetClouds(float cover, float density)
    {
        // A copy stands in for the sky while the cars are loading.
        foreach (var material in (ReadOnlySpan<Material>)[sky, World.Rendering.Look.Sky ?? sky])
        {
            if (weatherClouds is null || material.GetFloat(CloudCover) == weatherClouds.Value.Cover)
                material.Set(CloudCover, cover);
            if (weatherClouds is null || material.GetFloat(CloudDensity) == weatherClouds.Value.Density)
                material.Set(CloudDensity, density);
        }

        weatherClouds = (cover, density);
    }

    private void Apply()
    {
        var look = World.Rendering.Look;
        shown = (Sun.Transform.Forward, look.AmbientIntensity, Wetness);
        var light = LightAt(MathF.Asin(Math.Clamp(-shown.Sun.Y, -1f, 1f)) * 180f / MathF.PI);
        light = LightPreset.Blend(light, LightPreset.Blend(LightPresets.Rain, LightPresets.RainAtNight, light.Floodlights), Wetness);

        look.Sun = light.Floodlights > LampsOutshineSun ? Floodlights : Sun.GetComponent<Light>();
        Sun.SunIntensity = Math.Max(light.KeyLight.X, Math.Max(light.KeyLight.Y, light.KeyLight.Z));

        SetClouds(cover: float.Lerp(0.38f - (0.09f * light.Floodlights), 0.9f, Wetness), density: float.Lerp(1f, 0.6f, Wetness));

        // The presets know how bright it is in all; the sun's own rule for the light from all sides must not count twice.
        look.Apply(
            light with
            {
                SkyLight = light.SkyLight / look.AmbientIntensity,
                GroundLight = light.GroundLight / look.AmbientIntensity,
            }
        );
        foreach (var fog in World.Scenes.FindAll<EnableFog>())
        {
            fog.FogColor = look.FogColor;
            fog.SetFog();
        }
    }
}
