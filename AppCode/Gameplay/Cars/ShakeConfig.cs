namespace PDLX.Gameplay.Cars;

/// <summary>How a car's body shakes on its wheels.</summary>
public sealed record ShakeConfig
{
    /// <summary>How far the nose rises, in degrees.</summary>
    public float MaxAngle { get; set; } = 3f;

    public float RiseDuration { get; set; } = 0.15f;

    public float SettleDuration { get; set; } = 0.4f;

    /// <summary>Metres to either side.</summary>
    public float LateralAmplitude { get; set; } = 1.5f;

    /// <summary>Degrees to either side.</summary>
    public float RollAmplitude { get; set; } = 40f;

    public float NoiseFrequency { get; set; } = 8f;

    public float TotalDuration => RiseDuration + SettleDuration;
}
