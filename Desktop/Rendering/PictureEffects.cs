/*
 * Turns the drawn light of a scene into the finished picture with a chain of full-screen passes.
 * Apply runs motion blur, focus blur and glow, then joins them in the Finish pass; an Edges pass
 * follows when the quality asks for it. ApplyLens is the short way, for a picture whose colours
 * are already final, and uses the same Finish shader with other options. Targets and passes are
 * made on first use and kept, with sizes taken from the constructor, so another picture size needs
 * another instance. PictureView supplies the matrices that tell where a point stood in the
 * previous frame.
 */
using Engine.Rendering;
using Engine.Rendering.PostProcessing;
using PDLX.Desktop.Rendering.Device;

namespace PDLX.Desktop.Rendering;

/// <summary>Makes the finished picture out of the drawn scene: motion, focus, glow, lens, film and smooth edges.</summary>
internal sealed class PictureEffects(int width, int height) : IDisposable
{
    /// <summary>How coarse each kind of film grain is, in pixels.</summary>
    private static readonly float[] GrainSizes = [1f, 1.2f, 1.5f, 1.7f, 1.9f, 2.1f, 2.3f, 2.5f, 3f, 3.6f, 1.6f];

    /// <summary>
    /// Keyed by shader name and options together, because the same shader with other defines is
    /// another program.
    /// </summary>
    private readonly Dictionary<(string, PassOptions), ScreenPass> passes = [];
    private GpuTarget? moved;
    /// <summary>
    /// Filled by the second round of the smooth blur, which reads the first round's result from
    /// moved.
    /// </summary>
    private GpuTarget? movedTwice;
    private GpuTarget? blurred;
    private GpuTarget? colors;
    private Glow? glow;

    /// <summary>Whether the lens or the film change more than colours, which takes a pass of its own.</summary>
    public static bool NeedsLens(EffectStack effects) =>
        effects.FilmGrain.Intensity.Value > 0f
        || effects.ChromaticAberration.Intensity.Value > 0f
        || effects.LensDistortion.Intensity.Value != 0f
        || effects.LensDistortion.Scale.Value != 1f
        || effects.Bloom.DirtIntensity.Value > 0f
        || !IsNeutral(effects.SplitToning)
        || !IsNeutral(effects.ShadowsMidtonesHighlights);

    /// <summary>Whether streaks are wanted, so that movement has to be recorded.</summary>
    public static bool NeedsMotion(EffectStack effects) =>
        effects.MotionBlur.Intensity.Value > 0f || effects.SmoothMotionBlur.Intensity.Value > 0f;

    /// <param name="scene">The drawn light, with its depth.</param>
    /// <param name="motion">How far the things that stay sharp moved across the picture; none when nobody asked.</param>
    /// <param name="output">Where the finished picture goes; the window when there is none.</param>
    public void Apply(
        GpuTarget scene,
        GpuTarget? motion,
        in PictureView view,
        RenderWorld world,
        EffectStack effects,
        uint noise,
        GpuTarget? output,
        int outputWidth,
        int outputHeight
    )
    {
        var source = scene;
        // Without a previous view there is nothing to measure camera movement against, so the
        // picture stays sharp even if blur is wanted.
        if (NeedsMotion(effects) && view.Previous is not null)
            source = BlurMotion(scene, motion, view, effects);

        var isOutOfFocus = effects.DepthOfField.Mode.Value != DepthOfFieldMode.Off;
        // Reads colours from source, which may already be motion-blurred, but depth from scene,
        // since the blur targets are made without depth. It fills blurred and leaves source as it
        // is; the Finish pass gets both.
        if (isOutOfFocus)
            BlurDistance(source, scene, view, effects.DepthOfField);

        glow ??= new Glow(width, height);
        glow.Make(source, world.Look.Light, effects.Bloom);

        // Smoothing reads finished colours, so the Finish pass then writes to colors first, and
        // the Edges pass carries them to the output.
        var smoothsEdges = world.Quality.Current.SmoothsEdges;
        if (smoothsEdges)
            (colors ??= new GpuTarget(width, height, TargetFormat.Color)).Bind();
        else
            GpuTarget.BindOutput(output, outputWidth, outputHeight);

        // The two flags combine into one variant: out of focus with a lens gives 1 | 2 = 3, and
        // neither gives 0, the plain Finish shader.
        var options = (isOutOfFocus ? PassOptions.Out_Of_Focus : 0) | (NeedsLens(effects) ? PassOptions.Lens : 0);
        var pass = Pass("Finish", options).Begin();
        pass.Texture("uScene", 0, source.Texture).Texture("uGlow", 1, glow.Texture);
        if (isOutOfFocus)
        {
            // BlurDistance ran under the same condition, so blurred exists here.
            pass.Texture("uBlurred", 2, blurred!.Texture).Texture("uDepth", 3, scene.DepthTexture);
            SetFocus(pass, view, effects.DepthOfField);
        }

        SetLens(pass, effects, noise);
        pass.Draw();
        if (!smoothsEdges)
            return;

        GpuTarget.BindOutput(output, outputWidth, outputHeight);
        var edges = Pass("Edges").Begin().Texture("uColors", 0, colors!.Texture);
        // The step to the neighbouring pixel in texture coordinates, such as 1/1920 and 1/1080. It
        // follows the size of colors, not that of the output.
        edges.Program.Set("uPixel", new Vector2(1f / width, 1f / height));
        edges.Draw();
    }

    /// <summary>Only lens and film, on a picture whose colours are finished.</summary>
    public void ApplyLens(GpuTarget finished, EffectStack effects, uint noise)
    {
        // From_Colors selects the variant for finished colours. There is no glow on this path, so
        // the picture itself fills that texture slot.
        var pass = Pass("Finish", PassOptions.From_Colors | PassOptions.Lens)
            .Begin()
            .Texture("uScene", 0, finished.Texture)
            .Texture("uGlow", 1, finished.Texture);
        SetLens(pass, effects, noise);
        // Has to follow SetLens, which writes the bloom's dirt strength into the same uniform.
        pass.Program.Set("uDirt", 0f);
        pass.Draw();
    }

    public void Dispose()
    {
        moved?.Dispose();
        movedTwice?.Dispose();
        blurred?.Dispose();
        colors?.Dispose();
        glow?.Dispose();
    }

    /// <summary>
    /// Half grey is the tint that counts as no change. The comparison is exact, so 0.501 in one
    /// channel already asks for the lens pass.
    /// </summary>
    private static bool IsNeutral(SplitToning toning) =>
        toning.Shadows.Value is { R: 0.5f, G: 0.5f, B: 0.5f } && toning.Highlights.Value is { R: 0.5f, G: 0.5f, B: 0.5f };

    private static bool IsNeutral(ShadowsMidtonesHighlights tints)
    {
        var neutral = new Vector4(1f, 1f, 1f, 0f);
        return tints.Shadows.Value == neutral && tints.Midtones.Value == neutral && tints.Highlights.Value == neutral;
    }

    /// <summary>
    /// Blurs along the movement and returns the target that holds the result, which the caller uses
    /// as the new source. The smooth blur wins when both kinds are on, and runs the pass twice.
    /// </summary>
    private GpuTarget BlurMotion(GpuTarget scene, GpuTarget? motion, in PictureView view, EffectStack effects)
    {
        var (usual, smooth) = (effects.MotionBlur, effects.SmoothMotionBlur);
        var isSmooth = smooth.Intensity.Value > 0f;
        // Medium has no define of its own: it falls to the default arm and takes the shader
        // without options.
        var quality = isSmooth ? MotionBlurQuality.Medium : usual.Quality.Value;
        var pass = Pass(
                "MotionBlur",
                quality switch
                {
                    MotionBlurQuality.Low => PassOptions.Few_Taps,
                    MotionBlurQuality.High => PassOptions.Many_Taps,
                    _ => PassOptions.None,
                }
            )
            .Begin();
        // Without motion vectors the scene texture fills the slot, and uObjects is set to 0 below
        // to tell the shader so.
        pass.Texture("uDepth", 1, scene.DepthTexture).Texture("uMotion", 2, (motion ?? scene).Texture);
        pass.Program.Set("uToPrevious", view.ToPrevious);
        pass.Program.Set("uStrength", isSmooth ? smooth.Intensity.Value : usual.Intensity.Value);
        pass.Program.Set("uLongest", isSmooth ? smooth.Clamp.Value : usual.Clamp.Value);
        pass.Program.Set("uObjects", motion is not null ? 1f : 0f);
        // The pass is kept between frames and the smooth blur ends with a shift of 0.25, so the
        // first round has to set it back.
        pass.Program.Set("uShift", 0f);
        moved ??= new GpuTarget(width, height, TargetFormat.Light);
        moved.Bind();
        pass.Texture("uScene", 0, scene.Texture).Draw();
        if (!isSmooth)
            return moved;

        // A target can't be read while it is drawn to, so the second round needs one of its own.
        movedTwice ??= new GpuTarget(width, height, TargetFormat.Light);
        movedTwice.Bind();
        // The second round is a fifth as strong as the first and shifted: an intensity of 0.5
        // gives 0.1 here.
        pass.Program.Set("uStrength", smooth.Intensity.Value * 0.2f);
        pass.Program.Set("uShift", 0.25f);
        pass.Texture("uScene", 0, moved.Texture).Draw();
        return movedTwice;
    }

    private void BlurDistance(GpuTarget source, GpuTarget scene, in PictureView view, DepthOfField focus)
    {
        // Half size in both directions, and at least one pixel, since a width of 1 would otherwise
        // halve to 0.
        blurred ??= new GpuTarget(Math.Max(1, width / 2), Math.Max(1, height / 2), TargetFormat.Light);
        blurred.Bind();
        var pass = Pass("Focus").Begin().Texture("uScene", 0, source.Texture).Texture("uDepth", 1, scene.DepthTexture);
        SetFocus(pass, view, focus);
        pass.Program.Set("uAspect", width / (float)height);
        var isLens = focus.Mode.Value == DepthOfFieldMode.Bokeh;
        // Holds blade count, curvature and rotation in radians. The count is kept from 3 to 9, and
        // modes other than Bokeh get a curvature of 1 whatever the setting says.
        pass.Program.Set(
            "uBlades",
            new Vector4(
                Math.Clamp(focus.BladeCount.Value, 3, 9),
                isLens ? focus.BladeCurvature.Value : 1f,
                focus.BladeRotation.Value * MathF.PI / 180f,
                0f
            )
        );
        pass.Draw();
    }

    /// <summary>
    /// Shared by the Focus and Finish passes, so that both judge sharpness by the same numbers.
    /// </summary>
    private static void SetFocus(ScreenPass pass, in PictureView view, DepthOfField focus)
    {
        var isLens = focus.Mode.Value == DepthOfFieldMode.Bokeh;

        // The circle that a point becomes on a film of 24 mm, as a share of the picture's height.
        var focal = focus.FocalLength.Value / 1000f;
        // With 50 mm, aperture 5.6 and focus at 10 m: 0.0025 / (5.6 * 9.95) / 0.024 is about
        // 0.0019 of the height. The floor of 0.05 keeps the divisor from reaching zero or below
        // when the focus lies within the focal length.
        var circle = focal * focal / (focus.Aperture.Value * Math.Max(focus.FocusDistance.Value - focal, 0.05f)) / 0.024f;
        const float largest = 0.03f;
        pass.Program.Set("uClip", new Vector4(view.Near, view.Far, 0f, 0f));
        // The third number tells the modes apart. With 1, the first two are the focus distance and
        // the circle as a share of the largest; with 0, they are the start and end of the blur.
        // The last is the largest radius.
        pass.Program.Set(
            "uFocus",
            isLens
                ? new Vector4(focus.FocusDistance.Value, circle / largest, 1f, largest)
                : new Vector4(focus.GaussianStart.Value, focus.GaussianEnd.Value, 0f, 0.012f * focus.GaussianMaxRadius.Value)
        );
    }

    private static void SetLens(ScreenPass pass, EffectStack effects, uint noise)
    {
        var program = pass.Program;
        var distortion = effects.LensDistortion;
        // Unit 4 stays clear of units 0 to 3, which Apply uses for scene, glow, blur and depth.
        pass.Texture("uNoise", 4, noise);
        program.Set("uDirt", effects.Bloom.DirtIntensity.Value);
        program.Set(
            "uDistortion",
            new Vector4(
                distortion.Center.Value,
                distortion.Intensity.Value * distortion.XMultiplier.Value,
                distortion.Intensity.Value * distortion.YMultiplier.Value
            )
        );
        program.Set(
            "uLens",
            new Vector4(
                distortion.Scale.Value,
                effects.ChromaticAberration.Intensity.Value,
                effects.FilmGrain.Intensity.Value,
                effects.FilmGrain.Response.Value
            )
        );
        // The clamp keeps an unknown grain type inside the table: its eleven entries allow 0 to
        // 10.
        program.Set("uGrainSize", GrainSizes[Math.Clamp((int)effects.FilmGrain.Type.Value, 0, GrainSizes.Length - 1)]);
        program.Set("uShadows", effects.ShadowsMidtonesHighlights.Shadows.Value);
        program.Set("uMidtones", effects.ShadowsMidtonesHighlights.Midtones.Value);
        program.Set("uHighlights", effects.ShadowsMidtonesHighlights.Highlights.Value);
        program.Set("uSplitShadows", Plain(effects.SplitToning.Shadows.Value));
        program.Set("uSplitHighlights", Plain(effects.SplitToning.Highlights.Value));
        // From a percentage to a share: 50 becomes 0.5.
        program.Set("uSplitBalance", effects.SplitToning.Balance.Value / 100f);
    }

    private static Vector3 Plain(Color color) => new(color.R, color.G, color.B);

    private ScreenPass Pass(string name, PassOptions options = PassOptions.None)
    {
        // Makes a pass on first request; later calls with the same name and options get the same
        // object, along with the uniforms last set on it.
        if (!passes.TryGetValue((name, options), out var pass))
            passes[(name, options)] = pass = new ScreenPass(name, [.. GpuProgram.DefinesOf(options)]);
        return pass;
    }

    /// <summary>The member names are the preprocessor symbols that the shaders test.</summary>
    [Flags]
    private enum PassOptions
    {
        None = 0,
        Out_Of_Focus = 1,
        Lens = 2,
        From_Colors = 4,
        /// <summary>
        /// BlurMotion passes at most one of the two tap options; neither means medium quality.
        /// </summary>
        Few_Taps = 8,
        Many_Taps = 16,
    }
}

/// <summary>A camera's view in this frame and in the previous one.</summary>
internal readonly record struct PictureView(Matrix4x4 ViewProjection, Matrix4x4? Previous, float Near, float Far)
{
    /// <summary>From a point of this picture to where it was in the last one.</summary>
    public Matrix4x4 ToPrevious =>
        Previous is { } previous && Matrix4x4.Invert(ViewProjection, out var back) ? back * previous : Matrix4x4.Identity;
}
