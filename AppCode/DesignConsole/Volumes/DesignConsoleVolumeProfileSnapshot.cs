namespace PDLX.DesignConsole.Volumes;

/// <summary>A volume and its profile as a slot file stores them. The names and the order of the fields are those of the file.</summary>
public sealed class DesignConsoleVolumeProfileSnapshot
{
    public int formatVersion = 1;
    public string volumeName = "";
    public string profileName = "";
    public float volumeWeight;
    public DesignConsoleTonemappingSnap tonemapping = new();
    public DesignConsoleBloomSnap bloom = new();
    public DesignConsoleDepthOfFieldSnap depthOfField = new();
    public DesignConsoleFilmGrainSnap filmGrain = new();
    public DesignConsoleColorAdjustmentsSnap colorAdjustments = new();
    public DesignConsoleSmhSnap shadowsMidtonesHighlights = new();
    public DesignConsoleVignetteSnap vignette = new();
    public DesignConsoleWhiteBalanceSnap whiteBalance = new();
    public DesignConsoleSplitToningSnap splitToning = new();
    public DesignConsoleChromaticAberrationSnap chromaticAberration = new();
    public DesignConsoleLensDistortionSnap lensDistortion = new();
    public DesignConsoleMotionBlurSnap motionBlur = new();

    /// <summary>Leaves out an effect that an edited file has set to null.</summary>
    internal IEnumerable<EffectSnap> Effects =>
        new EffectSnap?[]
        {
            tonemapping,
            bloom,
            depthOfField,
            filmGrain,
            colorAdjustments,
            shadowsMidtonesHighlights,
            vignette,
            whiteBalance,
            splitToning,
            chromaticAberration,
            lensDistortion,
            motionBlur,
        }.OfType<EffectSnap>();
}
