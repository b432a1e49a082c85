/*
 * Edits the sky material of the current scene and turns its sun, with nothing to do when no sky is
 * set. Build adds hand-picked controls for the sun and clouds, then a list made from the shader's
 * own properties, so one property can appear twice. All material controls read and write the same
 * Material by property ID. The two sun sliders instead share one set of angles inside AddSun.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Gameplay.Effects;
using PDLX.Shared;

namespace PDLX.DesignConsole.Picture;

/// <summary>Tunes the sky and the sun of the loaded scene. Nothing is saved.</summary>
public sealed class DesignConsoleSkyboxScreen() : CheatScreen("Skybox")
{
    private const float MinSunIntensityLog = -1f;
    private const float MaxSunIntensityLog = 5f;
    private const float NoonDegrees = 90f;
    private const float DegreesPerHour = 15f;

    private static readonly PropertyId SunIntensity = "_SunIntensity";
    private static readonly PropertyId CloudDrift = "_CloudLateralSpeedMultiplier";

    private static RenderWorld Rendering => World.Current.Rendering;

    protected override void Build()
    {
        if (Rendering.Look.Sky is not { } sky)
        {
            AddText("No skybox material set");
            return;
        }

        AddText("<b>Skybox</b>");
        if (World.Current.Scenes.Find<SkyboxStaticFromCapture>() is { IsBaked: true } capture)
        {
            AddText("<color=yellow>This quality level shows a still picture of the sky, which has no sun or cloud properties.</color>");
            AddAction("Use Live Sky", capture.ShowLiveSky);
        }

        // Without a main camera the toggle reads as off, and switching it does nothing.
        AddToggle(
            "Enabled",
            static () => Rendering.MainCamera?.Clear == CameraClear.Skybox,
            static isOn => Rendering.MainCamera?.Clear = isOn ? CameraClear.Skybox : CameraClear.SolidColor
        );
        AddSun(sky);
        AddClouds(sky);

        AddSection("<b>All Properties</b>");
        // The invariant culture keeps the order the same whatever language the device is set to.
        foreach (var property in sky.Shader.Properties.OrderBy(static property => property.Name, StringComparer.InvariantCulture))
            AddProperty(sky, property);
    }

    /// <summary>At night the floodlights light a strip, so the scene's brightest light need not be its sun.</summary>
    private static Transform? FindSun() => World.Current.Scenes.Find<FastSkySunColor>()?.Transform ?? Rendering.Sun?.Transform;

    /// <summary>
    /// The day starts with the sun at -90 degrees: -90 gives midnight, 0 gives (0 + 90) / 15 = 6
    /// o'clock, 90 gives noon, and 270 wraps round to midnight. Input must not fall below -90,
    /// because DateTime.MinValue cannot go back by any hours.
    /// </summary>
    private static string FormatTimeOfDay(float degrees) =>
        $"{DateTime.MinValue.AddHours((degrees + NoonDegrees) % 360f / DegreesPerHour):t}";

    private void AddSun(Material sky)
    {
        AddText("<b>Sun Properties</b>");
        AddSlider(sky, "Sun Size", "_SunSize", max: 1f);
        // The slider moves on a base-10 logarithm, so its range of -1 to 5 covers intensities from
        // 0.1 to 100000, and position 3 sets 1000. Zero and negative intensities have no logarithm
        // and are shown at the lower end; the material keeps them until the slider is moved.
        AddSlider(
            "Sun Intensity",
            MinSunIntensityLog,
            MaxSunIntensityLog,
            () => sky.GetFloat(SunIntensity) is > 0f and var intensity ? MathF.Log10(intensity) : MinSunIntensityLog,
            log => sky.Set(SunIntensity, MathF.Pow(10f, log))
        );
        // Without a sun the intensity slider above remains, since it needs only the material.
        if (FindSun() is not { } sun)
            return;

        // A sun below the horizon reads as 270 to 360 degrees, which the slider has at -90 to 0.
        var angles = sun.LocalEulerAngles with
        {
            Z = 0f,
        };
        // The remainder brings 300 degrees to -60, for example, which the slider shows as 2
        // o'clock.
        angles.X = MathF.IEEERemainder(angles.X, 360f);
        AddOtherSlider("Time of day", -NoonDegrees, 360f - NoonDegrees, angles.X, SetTimeOfDay, FormatTimeOfDay);
        AddSlider("Sun Angle", 0f, 360f, angles.Y, degrees => Turn(angles with { Y = degrees }));

        // A sun that shines straight down has no heading.
        void SetTimeOfDay(float degrees) => Turn(angles with { X = degrees == NoonDegrees ? NoonDegrees - 1f : degrees });

        // Both sliders go through this one captured variable, so changing the time keeps the last
        // heading and the reverse. Reading the angles back from the transform could return a
        // different set for the same direction.
        void Turn(Vector3 degrees) => sun.LocalEulerAngles = angles = degrees;
    }

    private void AddClouds(Material sky)
    {
        AddSection("<b>Cloud Properties</b>");
        AddField(sky, "Cloud Brightness", "_CloudBrightness");
        AddSlider(sky, "Cloud Anistropy", "_CloudAnisotropy", max: 1f);
        AddField(sky, "Cloud Density", "_CloudDensity");
        AddSlider(sky, "Cloud Height", "_CloudHeight", max: 1f);
        AddSlider(sky, "Cloud Thickness", "_CloudThickness", max: 1f);
        AddSlider(sky, "Cloud Softness", "_CloudSoftness", max: 1f);
        AddSlider(sky, "Cloud Twirl", "_CloudTwirl", max: 5f);
        AddField(sky, "Cloud Scale", "_CloudScale");
        AddField(sky, "Cloud Speed Base", "_CloudSpeed");
        // Both drift speeds live in one vector property. Each field reads the vector again when it
        // writes and replaces only its own component: setting X to 5 turns (2, 3) into (5, 3), so
        // an edit made in the other field survives.
        AddFloatTextField(
            "Cloud Speed (Forward)",
            () => sky.GetVector(CloudDrift).X,
            x => sky.Set(CloudDrift, sky.GetVector(CloudDrift) with { X = x })
        );
        AddFloatTextField(
            "Cloud Speed (Sideways)",
            () => sky.GetVector(CloudDrift).Y,
            y => sky.Set(CloudDrift, sky.GetVector(CloudDrift) with { Y = y })
        );
    }

    /// <summary>
    /// Colors are edited as vectors. A kind without a control, such as a texture, is still listed,
    /// so that the list covers the whole shader.
    /// </summary>
    private void AddProperty(Material sky, ShaderProperty property)
    {
        var id = property.Id;
        switch (property.Kind)
        {
            case PropertyKind.Float:
                AddField(sky, $"{id} (float):", id);
                break;
            case PropertyKind.Int:
                AddIntTextField($"{id} (int):", () => sky.GetInt(id), value => sky.Set(id, value));
                break;
            case PropertyKind.Vector or PropertyKind.Color:
                AddVectorField($"{id} (vector):", sky.GetVector(id), value => sky.Set(id, value));
                break;
            default:
                AddText($"{id} ({property.Kind})", "Unsupported");
                break;
        }
    }

    /// <summary>
    /// The slider receives the value read now, while AddField passes a delegate that reads the
    /// material whenever it is called.
    /// </summary>
    private void AddSlider(Material sky, string label, PropertyId id, float max) =>
        AddSlider(label, 0f, max, sky.GetFloat(id), value => sky.Set(id, value));

    private void AddField(Material sky, string label, PropertyId id) =>
        AddFloatTextField(label, () => sky.GetFloat(id), value => sky.Set(id, value));
}
