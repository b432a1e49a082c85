using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Hud;

/// <summary>What players read about their launches and shifts.</summary>
internal static class GradeTexts
{
    public static string OfLaunch(LaunchData launch) => (QTEFeedbackEvaluator.GetLaunchRpmTier(launch), launch.RPMResult) switch
    {
        (LaunchFeedbackTier.Perfect, _) => Colored("Perfect!", GradeColors.Green),
        (LaunchFeedbackTier.Great, _) => Colored("Great!", GradeColors.Yellow),
        (LaunchFeedbackTier.Good, _) => Colored("Good!", GradeColors.Orange),
        (_, QTEResult.Redlight) => Colored("Red Light!", GradeColors.Red),
        (_, QTEResult.Late) => Colored("Too High!", GradeColors.Red),
        (_, QTEResult.Early) => Colored("Too Low!", GradeColors.Red),
        _ => "?",
    };

    /// <summary>Null for a shift that nobody graded.</summary>
    public static (string Text, Color Color)? OfShift(ShiftData shift) => QTEFeedbackEvaluator.TryGetShiftTier(shift, out var tier)
        ? (tier, shift.Quality) switch
        {
            (ShiftFeedbackTier.Great, QTEResult.Perfect) => ("Perfect!", GradeColors.Green),
            (ShiftFeedbackTier.Great, _) => ("Great!", GradeColors.Yellow),
            (ShiftFeedbackTier.Good, _) => ("Good!", GradeColors.Orange),
            (_, QTEResult.Missed) => ("Late!", GradeColors.Grey),
            (_, QTEResult.Early) => ("Early!", GradeColors.Magenta),
            _ => ("Late!", GradeColors.Red),
        }
        : null;

    private static string Colored(string text, Color color)
    {
        return $"<color=#{Part(color.R)}{Part(color.G)}{Part(color.B)}>{text}</color>";

        static string Part(float value) => ((int)MathF.Round(Math.Clamp(value, 0f, 1f) * 255f)).ToString("X2");
    }
}
