/*
 * Turns timing grades and their accuracy into coarser feedback tiers. Launches and shifts follow
 * the same pattern, but a perfect launch has a tier of its own, while a perfect shift shares Great
 * with the better good ones.
 */
namespace PDLX.Gameplay.Timing;

public enum LaunchFeedbackTier
{
    Perfect = 0,
    Great = 1,
    Good = 2,
    Bad = 3,
}

public enum ShiftFeedbackTier
{
    Great = 0,
    Good = 1,
    Bad = 2,
}

/// <summary>Decides how launches and shifts are praised in text and sound.</summary>
public static class QTEFeedbackEvaluator
{
    public const float LaunchGoodToGreatAccuracyMin = 0.5f;
    public const float ShiftGoodToGreatAccuracyMin = 0.75f;

    /// <summary>
    /// A missing launch counts as bad.
    /// </summary>
    public static LaunchFeedbackTier GetLaunchRpmTier(LaunchData? launchData) =>
        launchData is null ? LaunchFeedbackTier.Bad : GetLaunchRpmTier(launchData.RPMResult, launchData.RPMAccuracy);

    /// <summary>
    /// Accuracy matters only for a good result: 0.5 gives Great and 0.49 gives Good. Early, late
    /// and missed launches and red lights are all bad.
    /// </summary>
    public static LaunchFeedbackTier GetLaunchRpmTier(QTEResult rpmResult, float accuracyWithinGood) =>
        rpmResult switch
        {
            QTEResult.Perfect => LaunchFeedbackTier.Perfect,
            QTEResult.Good when accuracyWithinGood >= LaunchGoodToGreatAccuracyMin => LaunchFeedbackTier.Great,
            QTEResult.Good => LaunchFeedbackTier.Good,
            _ => LaunchFeedbackTier.Bad,
        };

    /// <returns>False when there is nothing to say about the shift.</returns>
    public static bool TryGetShiftTier(ShiftData? shiftData, out ShiftFeedbackTier tier)
    {
        tier = shiftData?.Quality switch
        {
            QTEResult.Perfect => ShiftFeedbackTier.Great,
            QTEResult.Good when shiftData.Accuracy >= ShiftGoodToGreatAccuracyMin => ShiftFeedbackTier.Great,
            QTEResult.Good => ShiftFeedbackTier.Good,
            _ => ShiftFeedbackTier.Bad,
        };
        // The tier is set even when this is false, so callers must check the return value first.
        return shiftData?.Quality is not (null or QTEResult.None or QTEResult.Redlight);
    }
}
