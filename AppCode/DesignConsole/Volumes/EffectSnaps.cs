/*
 * Defines what a slot file stores for each picture effect. Every class lists its fields and pairs
 * them with the effect's parameters in Map, which the base class calls both when capturing and
 * when applying; the transfer it passes decides the direction. Map is not run for an effect that
 * is missing on capture or marked as not present on apply. The values are fields because Copy
 * takes them by ref, which a plain property would not allow. Since the file uses the field names,
 * renaming a field changes the format.
 */
using Engine.Rendering.PostProcessing;

namespace PDLX.DesignConsole.Volumes;

/// <summary>
/// The mode is the only parameter kept, so a single Copy serves as the whole mapping.
/// </summary>
public sealed class DesignConsoleTonemappingSnap : EffectSnap<Tonemapping>
{
    public TonemappingMode mode;

    private protected override void Map(Tonemapping effect, ParameterTransfer transfer) => transfer.Copy(effect.Mode, ref mode);
}

public sealed class DesignConsoleBloomSnap : EffectSnap<Bloom>
{
    public float threshold;
    public float intensity;
    public float scatter;
    public float clamp;
    public bool highQualityFiltering;
    public float dirtIntensity;

    /// <summary>
    /// A field needs its line here to take part. Without one it would be saved with its default
    /// value and have no effect when the slot is applied.
    /// </summary>
    private protected override void Map(Bloom effect, ParameterTransfer transfer)
    {
        // If the parameter is 0.9, capturing sets the field to 0.9; applying a stored 0.9
        // overrides the parameter with it.
        transfer.Copy(effect.Threshold, ref threshold);
        transfer.Copy(effect.Intensity, ref intensity);
        transfer.Copy(effect.Scatter, ref scatter);
        transfer.Copy(effect.Clamp, ref clamp);
        transfer.Copy(effect.HighQualityFiltering, ref highQualityFiltering);
        transfer.Copy(effect.DirtIntensity, ref dirtIntensity);
    }
}

/// <summary>
/// Stores the values of both blur modes whichever is active, so a change of mode after loading
/// finds the saved settings of the other one.
/// </summary>
public sealed class DesignConsoleDepthOfFieldSnap : EffectSnap<DepthOfField>
{
    public DepthOfFieldMode mode;
    public float gaussianStart;
    public float gaussianEnd;
    public float gaussianMaxRadius;
    public float focusDistance;
    public float focalLength;
    public float aperture;
    /// <summary>
    /// Must be an int like its parameter, because Copy uses one type for the parameter and the
    /// field.
    /// </summary>
    public int bladeCount;
    public float bladeCurvature;
    public float bladeRotation;

    private protected override void Map(DepthOfField effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Mode, ref mode);
        transfer.Copy(effect.GaussianStart, ref gaussianStart);
        transfer.Copy(effect.GaussianEnd, ref gaussianEnd);
        transfer.Copy(effect.GaussianMaxRadius, ref gaussianMaxRadius);
        transfer.Copy(effect.FocusDistance, ref focusDistance);
        transfer.Copy(effect.FocalLength, ref focalLength);
        transfer.Copy(effect.Aperture, ref aperture);
        transfer.Copy(effect.BladeCount, ref bladeCount);
        transfer.Copy(effect.BladeCurvature, ref bladeCurvature);
        transfer.Copy(effect.BladeRotation, ref bladeRotation);
    }
}

/// <summary>
/// The grain type is stored as its enum, through the same Copy as the numbers.
/// </summary>
public sealed class DesignConsoleFilmGrainSnap : EffectSnap<FilmGrain>
{
    public FilmGrainLookup type;
    public float intensity;
    public float response;

    private protected override void Map(FilmGrain effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Type, ref type);
        transfer.Copy(effect.Intensity, ref intensity);
        transfer.Copy(effect.Response, ref response);
    }
}

public sealed class DesignConsoleColorAdjustmentsSnap : EffectSnap<ColorAdjustments>
{
    public float postExposure;
    public float contrast;
    public float hueShift;
    public float saturation;

    /// <summary>
    /// Values are passed on as they stand, with no range check here, so a number edited in the file
    /// can lie outside the tuner's sliders.
    /// </summary>
    private protected override void Map(ColorAdjustments effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.PostExposure, ref postExposure);
        transfer.Copy(effect.Contrast, ref contrast);
        transfer.Copy(effect.HueShift, ref hueShift);
        transfer.Copy(effect.Saturation, ref saturation);
    }
}

/// <summary>
/// Keeps each tone as a whole vector, so the offset in the fourth element is saved together with
/// red, green and blue.
/// </summary>
public sealed class DesignConsoleSmhSnap : EffectSnap<ShadowsMidtonesHighlights>
{
    public Vector4 shadows;
    public Vector4 midtones;
    public Vector4 highlights;

    private protected override void Map(ShadowsMidtonesHighlights effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Shadows, ref shadows);
        transfer.Copy(effect.Midtones, ref midtones);
        transfer.Copy(effect.Highlights, ref highlights);
    }
}

public sealed class DesignConsoleVignetteSnap : EffectSnap<Vignette>
{
    public float intensity;
    public float smoothness;
    public bool rounded;

    /// <summary>
    /// Copies two floats and a bool; the type of each Copy is inferred from its parameter and
    /// field.
    /// </summary>
    private protected override void Map(Vignette effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Intensity, ref intensity);
        transfer.Copy(effect.Smoothness, ref smoothness);
        transfer.Copy(effect.Rounded, ref rounded);
    }
}

public sealed class DesignConsoleWhiteBalanceSnap : EffectSnap<WhiteBalance>
{
    public float temperature;
    public float tint;

    /// <summary>
    /// The two values are independent of each other, so the order of these copies does not matter.
    /// </summary>
    private protected override void Map(WhiteBalance effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Temperature, ref temperature);
        transfer.Copy(effect.Tint, ref tint);
    }
}

/// <summary>
/// Each colour is laid out as three floats in the file, while the balance is a plain number.
/// </summary>
public sealed class DesignConsoleSplitToningSnap : EffectSnap<SplitToning>
{
    public float shadowsR;
    public float shadowsG;
    public float shadowsB;
    public float highlightsR;
    public float highlightsG;
    public float highlightsB;
    public float balance;

    private protected override void Map(SplitToning effect, ParameterTransfer transfer)
    {
        // Picks the colour overload of Copy, which takes the channels in the order red, green,
        // blue. A colour of (0.2, 0.4, 0.6) fills the three fields in that order, and swapping two
        // arguments would swap the channels in both directions.
        transfer.Copy(effect.Shadows, ref shadowsR, ref shadowsG, ref shadowsB);
        transfer.Copy(effect.Highlights, ref highlightsR, ref highlightsG, ref highlightsB);
        transfer.Copy(effect.Balance, ref balance);
    }
}

public sealed class DesignConsoleChromaticAberrationSnap : EffectSnap<ChromaticAberration>
{
    public float intensity;

    /// <summary>
    /// Covers the one value that the tuner offers for this effect besides its Active switch.
    /// </summary>
    private protected override void Map(ChromaticAberration effect, ParameterTransfer transfer) =>
        transfer.Copy(effect.Intensity, ref intensity);
}

public sealed class DesignConsoleLensDistortionSnap : EffectSnap<LensDistortion>
{
    public float intensity;
    public float xMultiplier;
    public float yMultiplier;
    /// <summary>
    /// Both axes are stored as one vector, although the tuner edits them with separate sliders.
    /// </summary>
    public Vector2 center;
    public float scale;

    private protected override void Map(LensDistortion effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Intensity, ref intensity);
        transfer.Copy(effect.XMultiplier, ref xMultiplier);
        transfer.Copy(effect.YMultiplier, ref yMultiplier);
        transfer.Copy(effect.Center, ref center);
        transfer.Copy(effect.Scale, ref scale);
    }
}

/// <summary>
/// Mode and quality are separate enums with a field each, so one can be changed without touching
/// the other.
/// </summary>
public sealed class DesignConsoleMotionBlurSnap : EffectSnap<MotionBlur>
{
    public MotionBlurMode mode;
    public MotionBlurQuality quality;
    public float intensity;
    public float clamp;

    private protected override void Map(MotionBlur effect, ParameterTransfer transfer)
    {
        transfer.Copy(effect.Mode, ref mode);
        transfer.Copy(effect.Quality, ref quality);
        transfer.Copy(effect.Intensity, ref intensity);
        transfer.Copy(effect.Clamp, ref clamp);
    }
}
