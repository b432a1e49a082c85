namespace Engine.Rendering.PostProcessing;

public enum TonemappingMode
{
    None = 0,

    /// <summary>Rolls bright light off and leaves colours alone.</summary>
    Neutral = 1,

    /// <summary>A film's curve: deeper shadows, warmer highlights.</summary>
    ACES = 2,
}

/// <summary>Brings bright light into what a screen can show.</summary>
public sealed class Tonemapping : VolumeEffect
{
    public ChoiceParameter<TonemappingMode> Mode { get; } = new(TonemappingMode.None);
}

/// <summary>Bright things glow.</summary>
public sealed class Bloom : VolumeEffect
{
    /// <summary>Only what is brighter than this glows.</summary>
    public FloatParameter Threshold { get; } = new(0.9f, 0f);

    public FloatParameter Intensity { get; } = new(0f, 0f);

    /// <summary>How far the glow reaches.</summary>
    public FloatParameter Scatter { get; } = new(0.7f, 0f, 1f);

    /// <summary>Light above this glows no stronger.</summary>
    public FloatParameter Clamp { get; } = new(65472f, 0f);

    public ColorParameter Tint { get; } = new(Color.White);

    public ChoiceParameter<bool> HighQualityFiltering { get; } = new(false);

    /// <summary>How much the glow lights up dirt on the lens.</summary>
    public FloatParameter DirtIntensity { get; } = new(0f, 0f);
}

public enum DepthOfFieldMode
{
    Off = 0,

    /// <summary>Far things blur softly.</summary>
    Gaussian = 1,

    /// <summary>Blurs before and behind the focus as a lens does.</summary>
    Bokeh = 2,
}

/// <summary>Keeps a distance sharp and blurs the rest.</summary>
public sealed class DepthOfField : VolumeEffect
{
    public ChoiceParameter<DepthOfFieldMode> Mode { get; } = new(DepthOfFieldMode.Off);

    /// <summary>Metres at which the soft blur begins.</summary>
    public FloatParameter GaussianStart { get; } = new(10f, 0f);

    /// <summary>Metres at which it is full.</summary>
    public FloatParameter GaussianEnd { get; } = new(30f, 0f);

    public FloatParameter GaussianMaxRadius { get; } = new(1f, 0f, 1.5f);

    public FloatParameter FocusDistance { get; } = new(10f, 0.1f);

    /// <summary>The focal length in millimetres; a longer one blurs more.</summary>
    public FloatParameter FocalLength { get; } = new(50f, 1f, 300f);

    /// <summary>The f-number; a smaller one blurs more.</summary>
    public FloatParameter Aperture { get; } = new(5.6f, 1f, 32f);

    public ChoiceParameter<int> BladeCount { get; } = new(5);

    /// <summary>1 makes blurred lights round, 0 gives them corners.</summary>
    public FloatParameter BladeCurvature { get; } = new(1f, 0f, 1f);

    public FloatParameter BladeRotation { get; } = new(0f, -180f, 180f);
}

public enum FilmGrainLookup
{
    Thin1,
    Thin2,
    Medium1,
    Medium2,
    Medium3,
    Medium4,
    Medium5,
    Medium6,
    Large01,
    Large02,
    Custom,
}

/// <summary>The grain of a film.</summary>
public sealed class FilmGrain : VolumeEffect
{
    public ChoiceParameter<FilmGrainLookup> Type { get; } = new(FilmGrainLookup.Thin1);

    public FloatParameter Intensity { get; } = new(0f, 0f, 1f);

    /// <summary>Higher keeps bright parts free of grain.</summary>
    public FloatParameter Response { get; } = new(0.8f, 0f, 1f);
}

public sealed class ColorAdjustments : VolumeEffect
{
    /// <summary>The exposure in stops: 1 doubles the light.</summary>
    public FloatParameter PostExposure { get; } = new(0f);

    public FloatParameter Contrast { get; } = new(0f, -100f, 100f);

    public ColorParameter ColorFilter { get; } = new(Color.White);

    public FloatParameter HueShift { get; } = new(0f, -180f, 180f);

    public FloatParameter Saturation { get; } = new(0f, -100f, 100f);
}

/// <summary>Tints dark, middle and bright parts on their own. In each vector w brightens or darkens.</summary>
public sealed class ShadowsMidtonesHighlights : VolumeEffect
{
    public Vector4Parameter Shadows { get; } = new(new Vector4(1f, 1f, 1f, 0f));

    public Vector4Parameter Midtones { get; } = new(new Vector4(1f, 1f, 1f, 0f));

    public Vector4Parameter Highlights { get; } = new(new Vector4(1f, 1f, 1f, 0f));
}

/// <summary>Darkens the corners.</summary>
public sealed class Vignette : VolumeEffect
{
    public ColorParameter Color { get; } = new(Maths.Color.Black);

    public Vector2Parameter Center { get; } = new(new Vector2(0.5f));

    public FloatParameter Intensity { get; } = new(0f, 0f, 1f);

    public FloatParameter Smoothness { get; } = new(0.2f, 0.01f, 1f);

    /// <summary>A circle instead of the window's shape.</summary>
    public ChoiceParameter<bool> Rounded { get; } = new(false);
}

public sealed class WhiteBalance : VolumeEffect
{
    /// <summary>The white balance, from blue to amber.</summary>
    public FloatParameter Temperature { get; } = new(0f, -100f, 100f);

    /// <summary>The white balance, from green to magenta.</summary>
    public FloatParameter Tint { get; } = new(0f, -100f, 100f);
}

/// <summary>Colours dark and bright parts differently; grey changes nothing.</summary>
public sealed class SplitToning : VolumeEffect
{
    public ColorParameter Shadows { get; } = new(new Color(0.5f, 0.5f, 0.5f));

    public ColorParameter Highlights { get; } = new(new Color(0.5f, 0.5f, 0.5f));

    public FloatParameter Balance { get; } = new(0f, -100f, 100f);
}

/// <summary>Separates the colours towards the edges, as a cheap lens does.</summary>
public sealed class ChromaticAberration : VolumeEffect
{
    public FloatParameter Intensity { get; } = new(0f, 0f, 1f);
}

/// <summary>Bends the picture like a wide lens.</summary>
public sealed class LensDistortion : VolumeEffect
{
    public FloatParameter Intensity { get; } = new(0f, -1f, 1f);

    public FloatParameter XMultiplier { get; } = new(1f, 0f, 1f);

    public FloatParameter YMultiplier { get; } = new(1f, 0f, 1f);

    public Vector2Parameter Center { get; } = new(new Vector2(0.5f));

    public FloatParameter Scale { get; } = new(1f, 0.01f, 5f);
}

public enum MotionBlurMode
{
    CameraOnly = 0,
    CameraAndObjects = 1,
}

public enum MotionBlurQuality
{
    Low = 0,
    Medium = 1,
    High = 2,
}

/// <summary>What moves across the picture leaves a streak.</summary>
public sealed class MotionBlur : VolumeEffect
{
    public ChoiceParameter<MotionBlurMode> Mode { get; } = new(MotionBlurMode.CameraOnly);

    public ChoiceParameter<MotionBlurQuality> Quality { get; } = new(MotionBlurQuality.Low);

    public FloatParameter Intensity { get; } = new(0f, 0f, 1f);

    /// <summary>The longest streak, as a share of the picture's width.</summary>
    public FloatParameter Clamp { get; } = new(0.05f, 0f, 0.2f);
}

/// <summary>
/// Another motion blur, for machines with power to spare: it smooths its own streaks in a second pass, so that even long ones show
/// no steps. It takes the place of <see cref="MotionBlur"/> where both are active.
/// </summary>
public sealed class SmoothMotionBlur : VolumeEffect
{
    public FloatParameter Intensity { get; } = new(0f, 0f, 1f);

    /// <summary>The longest streak, as a share of the picture's width.</summary>
    public FloatParameter Clamp { get; } = new(0.09f, 0f, 0.2f);
}
