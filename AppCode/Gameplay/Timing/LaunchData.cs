namespace PDLX.Gameplay.Timing;

/// <summary>One launch, as the driver let go.</summary>
/// <param name="rpmWindowRange">What the engine speed was graded against; null for a launch that was not graded.</param>
/// <param name="angleValue">How far the car pointed off its lane, before grading.</param>
public sealed class LaunchData(
    QTEResult rpmResult,
    QTEWindowRange? rpmWindowRange,
    float launchRPM,
    QTEResult angleResult,
    float angleAccuracy,
    float angleValue,
    float fishtailMultiplier
)
{
    /// <summary>Becomes a red light when the car turns out to have left before green.</summary>
    public QTEResult RPMResult { get; set; } = rpmResult;

    public QTEWindowRange? RPMWindowRange { get; } = rpmWindowRange;

    public float LaunchRPM { get; } = launchRPM;

    public QTEResult AngleResult { get; } = angleResult;

    public float AngleAccuracy { get; } = angleAccuracy;

    public float AngleValue { get; } = angleValue;

    public float FishtailMultiplier { get; } = fishtailMultiplier;

    public bool Perfect => RPMPerfect && AnglePerfect;

    public bool RPMPerfect => RPMResult == QTEResult.Perfect;

    public bool AnglePerfect => AngleResult == QTEResult.Perfect;

    /// <summary>Negative below the perfect window, positive above it; infinite without a window.</summary>
    public float RPMDistanceFromPerfect => RPMWindowRange?.DistanceFromPerfect(LaunchRPM) ?? float.PositiveInfinity;

    public float RPMAccuracy => RPMWindowRange?.GetResult(LaunchRPM).Accuracy ?? 0f;
}
