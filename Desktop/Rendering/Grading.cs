using Engine.Rendering;
using Engine.Rendering.PostProcessing;

namespace PDLX.Desktop.Rendering;

/// <summary>
/// Turns the colour effects of a picture into a few numbers that every shader can apply, so that they cost next to nothing and
/// work at every quality level.
/// </summary>
internal static class Grading
{
    private static readonly Vector3 Brightness = new(0.2126f, 0.7152f, 0.0722f);

    /// <summary>Film dulls colours a little; this brings them back.</summary>
    private const float UsualSaturation = 1.08f;

    private const float UsualContrast = 1.1f;

    public static void Describe(ref FrameData data, LightPreset preset, EffectStack effects)
    {
        var colors = effects.ColorAdjustments;
        var matrix =
            Hue(colors.HueShift.Value)
            * Matrix4x4.CreateScale(colors.ColorFilter.Value.ToLinear() * WhiteBalance(effects.WhiteBalance))
            * Matrix4x4.CreateScale(preset.Exposure * MathF.Pow(2f, colors.PostExposure.Value));
        data.ColorMatrixRed = new Vector4(matrix.M11, matrix.M21, matrix.M31, 0f);
        data.ColorMatrixGreen = new Vector4(matrix.M12, matrix.M22, matrix.M32, 0f);
        data.ColorMatrixBlue = new Vector4(matrix.M13, matrix.M23, matrix.M33, 0f);

        var mode = effects.Tonemapping.Mode.Value;
        var vignette = effects.Vignette;
        data.Tone = new Vector4(
            mode == TonemappingMode.ACES ? 0f : 0.45f,
            mode == TonemappingMode.None ? 0f : 1f,
            UsualContrast + (colors.Contrast.Value / 100f),
            vignette.Rounded.Value ? data.Picture.Y / Math.Max(data.Picture.X, 1f) : 1f
        );

        // The light's own vignette stays under the one that the scene adds.
        var strength = Math.Max(preset.Vignette, vignette.Intensity.Value * 1.6f);
        data.Vignette = new Vector4(vignette.Center.Value, strength, (vignette.Smoothness.Value - 0.2f) * 3f);
        data.VignetteColor = new Vector4(
            vignette.Color.Value.R,
            vignette.Color.Value.G,
            vignette.Color.Value.B,
            UsualSaturation * (1f + (colors.Saturation.Value / 100f))
        );
    }

    /// <summary>Turns colours about the grey axis.</summary>
    private static Matrix4x4 Hue(float degrees) => Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.One), degrees * MathF.PI / 180f);

    private static Vector3 WhiteBalance(WhiteBalance balance)
    {
        var (warm, tint) = (balance.Temperature.Value / 100f, balance.Tint.Value / 100f);
        var gains = new Vector3(
            1f + (0.35f * warm) + (0.12f * tint),
            1f + (0.04f * warm) - (0.22f * tint),
            1f - (0.4f * warm) + (0.12f * tint)
        );
        return gains / Vector3.Dot(gains, Brightness);
    }
}
