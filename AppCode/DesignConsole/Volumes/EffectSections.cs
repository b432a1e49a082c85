/*
 * Fills the tuner screen with one section per effect type. AddAll calls Section for each, which
 * looks the effect up in the profile and adds either its controls or a button that creates it. The
 * small helpers at the end tie a control to a volume parameter: they read its Value and write
 * through Override. The controls hold on to the effect objects they were built with, so adding an
 * effect ends with a call to rebuild.
 */
using Engine.Rendering.PostProcessing;
using Lattix.DesignConsole;

namespace PDLX.DesignConsole.Volumes;

/// <summary>Adds the volume tuner's controls for each effect of a profile. Changing a parameter also marks it as overridden.</summary>
/// <param name="rebuild">Builds the screen again after an effect was added.</param>
internal sealed class EffectSections(DesignConsoleScreen screen, VolumeProfile profile, Action rebuild)
{
    /// <summary>
    /// The order of the calls is the order on the screen. An effect that is to survive a save also
    /// needs a field in the snapshot and an entry in its Effects list.
    /// </summary>
    public void AddAll()
    {
        Section<Tonemapping>("Tonemapping", effect => Grid("Mode", effect.Mode));
        Section<Bloom>("Bloom", AddBloomControls);
        // The button text is given in full because the one derived from the heading would read
        // "Add Depth of Field", with a small "of".
        Section<DepthOfField>("Depth of Field", AddDepthOfFieldControls, addTitle: "Add Depth Of Field");
        Section<FilmGrain>("Film Grain", AddFilmGrainControls);
        Section<ColorAdjustments>("Color Adjustments", AddColorAdjustmentsControls);
        Section<WhiteBalance>("White Balance", AddWhiteBalanceControls);
        Section<SplitToning>("Split Toning", AddSplitToningControls);
        Section<ShadowsMidtonesHighlights>("Shadows Midtones Highlights", AddShadowsMidtonesHighlightsControls);
        Section<Vignette>("Vignette", AddVignetteControls);
        Section<ChromaticAberration>("Chromatic Aberration", effect => Slider("Intensity", 0f, 1f, effect.Intensity));
        Section<LensDistortion>("Lens Distortion", AddLensDistortionControls);
        Section<MotionBlur>("Motion Blur", AddMotionBlurControls);
    }

    /// <summary>
    /// The limits bind only what the sliders can set. A snapshot goes to the parameters without
    /// passing through them.
    /// </summary>
    private void AddBloomControls(Bloom effect)
    {
        Slider("Threshold", 0f, 2f, effect.Threshold);
        Slider("Intensity", 0f, 10f, effect.Intensity);
        Slider("Scatter", 0f, 1f, effect.Scatter);
        Slider("Clamp", 0f, 10f, effect.Clamp);
        Toggle("High Quality Filtering", effect.HighQualityFiltering);
        Slider("Dirt Intensity", 0f, 10f, effect.DirtIntensity);
    }

    private void AddDepthOfFieldControls(DepthOfField effect)
    {
        // Choosing a mode does not rebuild the screen, so the controls of both the Gaussian and
        // the Bokeh mode are shown whichever is chosen.
        Grid("Mode", effect.Mode);
        screen.AddText("Gaussian Mode:");
        Slider("Gaussian Start", 0f, 100f, effect.GaussianStart);
        Slider("Gaussian End", 0f, 100f, effect.GaussianEnd);
        Slider("Gaussian Max Radius", 0f, 1.5f, effect.GaussianMaxRadius);
        screen.AddText("Bokeh Mode:");
        Slider("Focus Distance", 0.1f, 100f, effect.FocusDistance);
        Slider("Focal Length", 1f, 300f, effect.FocalLength);
        Slider("Aperture", 1f, 32f, effect.Aperture);
        // The parameter holds an int, so the slider's number is cast first, which drops any
        // fraction. The starting value is read once, here.
        screen.AddIntSlider("Blade Count", 3, 9, effect.BladeCount.Value, count => effect.BladeCount.Override((int)count));
        Slider("Blade Curvature", 0f, 1f, effect.BladeCurvature);
        Slider("Blade Rotation", -180f, 180f, effect.BladeRotation);
    }

    private void AddFilmGrainControls(FilmGrain effect)
    {
        Grid("Type", effect.Type);
        Slider("Intensity", 0f, 1f, effect.Intensity);
        Slider("Response", 0f, 1f, effect.Response);
    }

    private void AddColorAdjustmentsControls(ColorAdjustments effect)
    {
        Slider("Post Exposure", -5f, 5f, effect.PostExposure);
        Slider("Contrast", -100f, 100f, effect.Contrast);
        Slider("Hue Shift", -180f, 180f, effect.HueShift);
        Slider("Saturation", -100f, 100f, effect.Saturation);
    }

    private void AddWhiteBalanceControls(WhiteBalance effect)
    {
        Slider("Temperature", -100f, 100f, effect.Temperature);
        Slider("Tint", -100f, 100f, effect.Tint);
    }

    private void AddSplitToningControls(SplitToning effect)
    {
        // Only red, green and blue get sliders; the alpha of the colour is carried along
        // unchanged.
        ColorSliders("Shadows", effect.Shadows);
        ColorSliders("Highlights", effect.Highlights);
        Slider("Balance", -100f, 100f, effect.Balance);
    }

    private void AddShadowsMidtonesHighlightsControls(ShadowsMidtonesHighlights effect)
    {
        ToneSliders("Shadows", effect.Shadows);
        ToneSliders("Midtones", effect.Midtones);
        ToneSliders("Highlights", effect.Highlights);
    }

    private void AddVignetteControls(Vignette effect)
    {
        Slider("Intensity", 0f, 1f, effect.Intensity);
        Slider("Smoothness", 0.01f, 1f, effect.Smoothness);
        Toggle("Rounded", effect.Rounded);
    }

    private void AddLensDistortionControls(LensDistortion effect)
    {
        // Keeps the parameter and not its value, so both sliders below work on the current centre.
        var center = effect.Center;
        Slider("Intensity", -1f, 1f, effect.Intensity);
        Slider("X Multiplier", 0f, 1f, effect.XMultiplier);
        Slider("Y Multiplier", 0f, 1f, effect.YMultiplier);
        // Each slider replaces one axis and keeps the other. From (0.2, 0.5), moving X to -0.3
        // gives (-0.3, 0.5).
        screen.AddSlider("Center X", -1f, 1f, () => center.Value.X, x => center.Override(center.Value with { X = x }));
        screen.AddSlider("Center Y", -1f, 1f, () => center.Value.Y, y => center.Override(center.Value with { Y = y }));
        Slider("Scale", 0.01f, 5f, effect.Scale);
    }

    private void AddMotionBlurControls(MotionBlur effect)
    {
        Grid("Mode", effect.Mode, columns: 2);
        Grid("Quality", effect.Quality);
        Slider("Intensity", 0f, 1f, effect.Intensity);
        Slider("Clamp", 0f, 0.2f, effect.Clamp);
    }

    /// <summary>
    /// T ties the lookup, the add button and the controls to the same effect type, and new() is
    /// what lets the profile create a missing one.
    /// </summary>
    private void Section<T>(string heading, Action<T> addControls, string? addTitle = null)
        where T : VolumeEffect, new()
    {
        // A missing effect gets only a notice and a button. addControls is not called, so it can
        // rely on an effect that exists.
        if (profile.Get<T>() is not { } effect)
        {
            screen.AddText($"<b>{heading}:</b> Not present in profile");
            screen.AddButton(addTitle ?? $"Add {heading}", AddEffect<T>);
            return;
        }

        screen.AddText($"<b>{heading}</b>");
        screen.AddToggle("Active", () => effect.IsActive, isOn => effect.IsActive = isOn);
        addControls(effect);
        screen.AddSpace();
    }

    /// <summary>
    /// The rebuild must come after the add, so that Section finds the new effect and shows its
    /// controls in place of the button.
    /// </summary>
    private void AddEffect<T>()
        where T : VolumeEffect, new()
    {
        profile.Add<T>();
        rebuild();
    }

    /// <summary>
    /// The getter reads the parameter at each call, so a value changed elsewhere can show up
    /// without a rebuild.
    /// </summary>
    private void Slider(string label, float min, float max, VolumeParameter<float> parameter) =>
        screen.AddSlider(label, min, max, () => parameter.Value, parameter.Override);

    private void Toggle(string label, VolumeParameter<bool> parameter) =>
        screen.AddToggle(label, () => parameter.Value, parameter.Override);

    /// <summary>
    /// Unlike the sliders and toggles, the grid gets the value as it is now, so a change made
    /// elsewhere shows only after the screen is rebuilt.
    /// </summary>
    private void Grid<T>(string label, VolumeParameter<T> parameter, int columns = 3)
        where T : struct, Enum => screen.AddEnumSelectionGrid(label, parameter.Value, parameter.Override, columns);

    /// <summary>
    /// A colour is one parameter, so each slider writes a whole new colour with one channel
    /// replaced. Moving G to 0.5 on (1, 0, 0) gives (1, 0.5, 0).
    /// </summary>
    private void ColorSliders(string name, VolumeParameter<Color> color)
    {
        screen.AddText($"{name} (R, G, B)");
        screen.AddSlider($"{name} R", 0f, 1f, () => color.Value.R, red => color.Override(color.Value with { R = red }));
        screen.AddSlider($"{name} G", 0f, 1f, () => color.Value.G, green => color.Override(color.Value with { G = green }));
        screen.AddSlider($"{name} B", 0f, 1f, () => color.Value.B, blue => color.Override(color.Value with { B = blue }));
    }

    /// <summary>
    /// Edits a four-part vector whose last element is the offset. Each part runs from -1 to 1,
    /// unlike the colours above, which start at 0.
    /// </summary>
    private void ToneSliders(string name, VolumeParameter<Vector4> tone)
    {
        screen.AddText($"{name} (R, G, B, Offset)");
        // The position of a name in the array is the element it edits, so their order matters: "B"
        // is element 2, and setting it to 0.5 on a zero vector gives (0, 0, 0.5, 0). Each pass has
        // its own i, so every slider keeps its own element.
        foreach (var (i, part) in new[] { "R", "G", "B", "Offset" }.Index())
            screen.AddSlider($"{name} {part}", -1f, 1f, () => tone.Value[i], value => tone.Override(tone.Value.WithElement(i, value)));
    }
}
