using Engine.Assets;

namespace PDLX.Gameplay.Cameras;

/// <summary>The tuning of the race cameras' shake, sway and post-processing.</summary>
public sealed class RacingGameCameraConfiguration : DataAsset
{
    /// <summary>How fast the post-processing of the race fades in and out, per second.</summary>
    public float RacingVolumeWeightTransitionSpeed { get; set; } = 1f;

    public float ShakeDecayRate { get; set; } = 0.5f;

    public float DefaultTriggeredShakeIntensity { get; set; } = 1f;

    public float StartRaceShakeIntensity { get; set; } = 0.7f;

    /// <summary>Indexed by the gear shifted into; higher gears take the last entry.</summary>
    public List<float> ShiftShakeIntensityPerGear { get; set; } = [0f, 0f, 0.2f, 0.3f, 0.4f, 0.5f];

    public float PreRaceBaseShakeIntensity { get; set; } = 0.1f;

    public float RaceBaseShakeIntensity { get; set; } = 0.15f;

    public float PostRaceBaseShakeIntensity { get; set; }

    public float LaunchCameraSwayAmount { get; set; } = 2f;

    public float LaunchCameraSwaySmoothing { get; set; } = 5f;

    public float LaunchRPMShakeScale { get; set; } = 0.5f;
}
