/*
 * Builds controls for frame rate recording, the target frame rate and the quality level, and adds
 * the detailed settings only while the custom level is selected. RefreshGUI builds everything anew
 * on push, after a level is chosen and when the recording raises Stopping. The quality controls
 * write to the engine's settings at once. OnPush subscribes to the recording and OnPop
 * unsubscribes, so the two must stay paired.
 */
using Engine.Injection;
using Engine.Rendering;
using Lattix.DesignConsole.Controls;
using Lattix.Util.Diagnostics;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Measures the frame rate and changes the quality settings. Nothing of it is saved.</summary>
public sealed class DesignConsoleGraphicsScreen() : DesignConsoleScreen("Graphics Settings")
{
    /// <summary>
    /// The position of a count is its index in the selection grid, so the order must match the
    /// labels Off, 2X, 4X and 8X.
    /// </summary>
    private static readonly int[] SampleCounts = [0, 2, 4, 8];

    /// <summary>
    /// Handed to the recording when it begins, so later changes do not reach one that is already
    /// running.
    /// </summary>
    private bool timeIsPredetermined;

    private static QualitySettings Quality => World.Current.Rendering.Quality;

    /// <summary>
    /// Looked up on each use, because SetLevel changes which level is current.
    /// </summary>
    private static QualityLevel Level => Quality.Current;

    [InjectedProperty]
    private FrameRateRecording Recording { get; set; } = null!;

    public override void OnPush()
    {
        // The summary is read only while the controls are built, so a stopped recording needs a
        // rebuild to show it.
        Recording.Stopping += RefreshGUI;
        RefreshGUI();
    }

    /// <summary>
    /// Without this the event would keep the popped screen alive and go on rebuilding its controls.
    /// </summary>
    public override void OnPop() => Recording.Stopping -= RefreshGUI;

    /// <summary>
    /// A count of 4 gives index 2. IndexOf returns -1 for a count that is not in the array, which
    /// is shown as index 0, Off.
    /// </summary>
    private static int GetAntiAliasing() => Math.Max(0, Array.IndexOf(SampleCounts, Level.AntiAliasing));

    private static void SetAntiAliasing(int index) => Level.AntiAliasing = SampleCounts[index];

    /// <summary>
    /// Index runs from 0 to 2, since four cascades have three borders between them. The setter
    /// reads the split again before it replaces one element, so the other two keep their latest
    /// values.
    /// </summary>
    private static DesignConsoleSliderControl CreateCascade4Slider(int index) =>
        new(
            $"Cascade 4 Split {index + 1}",
            0f,
            1f,
            () => Level.ShadowCascade4Split[index],
            value => Level.ShadowCascade4Split = Level.ShadowCascade4Split.WithElement(index, value)
        );

    private void RefreshGUI()
    {
        RemoveAllControls();
        // The toggle below is created switched off, so the field is reset with it. Otherwise the
        // two would disagree after a rebuild.
        timeIsPredetermined = false;
        AddButton("Toggle FPS", FPSDisplay.Toggle);
        AddText("Rolling FPS:");
        AddButton("Begin Rolling FPS Recording", () => Recording.Begin(timeIsPredetermined));
        AddButton("Stop Rolling FPS Recording", Recording.Stop);
        AddToggle("Set Predetermined Time Of 30 Seconds", false, isOn => timeIsPredetermined = isOn);
        if (Recording.Summary is { } summary)
            AddText(summary);
        AddScreenButton("Screen Info", static () => new DesignConsoleScreenInfoScreen());
        AddIntTextField("Target Framerate", static () => Quality.TargetFrameRate, static rate => Quality.TargetFrameRate = rate);
        AddSelectionGrid("Quality Level", Quality.LevelIndex, [.. QualityLevels.All.Select(static level => level.Name)], SetLevel);
        // The settings below write to the current level, so stopping here leaves the levels other
        // than the custom one unedited.
        if (Level.Name != QualityLevels.Custom)
            return;

        AddRenderingSettings();
        AddShadowSettings();
        AddOtherSettings();
    }

    /// <summary>
    /// The rebuild adds or removes the detailed settings and gives the controls the values of the
    /// new level.
    /// </summary>
    private void SetLevel(int index)
    {
        Quality.SetLevel(index);
        RefreshGUI();
    }

    private void AddRenderingSettings()
    {
        AddHeading("Rendering");
        AddIntSlider("Pixel Light Count", 0, 4, Level.PixelLightCount, static count => Level.PixelLightCount = (int)count);
        // The index serves directly as the mipmap limit. Each step halves the resolution, so 2 is
        // a quarter.
        AddSelectionGrid(
            "Texture Quality",
            Level.TextureMipmapLimit,
            ["Full Res", "Half Res", "Quarter Res", "Eighth Res"],
            static index => Level.TextureMipmapLimit = index,
            2
        );
        AddEnumSelectionGrid("Anisotropic Textures", Level.AnisotropicFiltering, static mode => Level.AnisotropicFiltering = mode);
        AddSelectionGrid("Anti Aliasing", GetAntiAliasing(), ["Off", "2X", "4X", "8X"], SetAntiAliasing);
        AddToggle("Realtime Reflection Probes", Level.RealtimeReflectionProbes, static isOn => Level.RealtimeReflectionProbes = isOn);
        AddToggle("Billboards Face Camera", Level.BillboardsFaceCameraPosition, static isOn => Level.BillboardsFaceCameraPosition = isOn);
    }

    private void AddShadowSettings()
    {
        AddHeading("Shadows");
        AddEnumSelectionGrid("Shadow Projection", Level.ShadowProjection, static mode => Level.ShadowProjection = mode);
        AddSlider("Shadow Distance", 15f, 150f, Level.ShadowDistance, static metres => Level.ShadowDistance = metres);
        // Halving turns 0, 2 and 4 cascades into the indexes 0, 1 and 2, and the setter doubles
        // them back. A count of 1 is shown as "none", because the division drops the remainder.
        AddSelectionGrid(
            "Shadow Cascades",
            Level.ShadowCascades / 2,
            ["none", "two", "four"],
            static index => Level.ShadowCascades = index * 2
        );
        // The condition is a delegate, so choosing another number of cascades shows or hides these
        // sliders without a rebuild.
        AddGroup(
            static () => Level.ShadowCascades == 2,
            new DesignConsoleSliderControl(
                "Cascade 2 Split",
                0f,
                1f,
                static () => Level.ShadowCascade2Split,
                static split => Level.ShadowCascade2Split = split
            )
        );
        AddGroup(static () => Level.ShadowCascades == 4, CreateCascade4Slider(0), CreateCascade4Slider(1), CreateCascade4Slider(2));
    }

    /// <summary>
    /// These controls are given a value and not a getter, so a level changed from elsewhere is
    /// picked up by the next RefreshGUI.
    /// </summary>
    private void AddOtherSettings()
    {
        AddHeading("Other");
        AddEnumSelectionGrid("Blend Weights", Level.SkinWeights, static mode => Level.SkinWeights = mode);
        AddIntSlider("V Sync Count", 0, 2, Level.VSyncCount, static count => Level.VSyncCount = (int)count);
        AddSlider("LOD Bias", 0.3f, 2f, Level.LodBias, static bias => Level.LodBias = bias);
        AddIntSlider("Max LOD Level", 0, 10, Level.MaximumLodLevel, static level => Level.MaximumLodLevel = (int)level);
        AddIntSlider(
            "Particle Raycast Budget",
            4,
            4096,
            Level.ParticleRaycastBudget,
            static rays => Level.ParticleRaycastBudget = (int)rays
        );
    }

    private void AddHeading(string title) => AddText($"<b><size=40>{title}</size></b>");
}
