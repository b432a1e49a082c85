using System.Globalization;
using PDLX.Gameplay.Timing;
using PDLX.Kit;

namespace PDLX.Gameplay.Hud;

/// <summary>The texts and colours of the grades for launches and shifts.</summary>
internal static class GradeTexts
{
    public static Grade OfLaunch(LaunchData launch) =>
        (QTEFeedbackEvaluator.GetLaunchRpmTier(launch), launch.RPMResult) switch
        {
            (LaunchFeedbackTier.Perfect, _) => new("Perfect!", Palette.SignalGreen, FeedbackTone.Praise),
            (LaunchFeedbackTier.Great, _) => new("Great!", Palette.GradeYellow),
            (LaunchFeedbackTier.Good, _) => new("Good!", Palette.GradeOrange),
            (_, QTEResult.Redlight) => new("Red Light!", Palette.SignalRed, FeedbackTone.Blame),
            (_, QTEResult.Late) => new("Too High!", Palette.SignalRed, FeedbackTone.Blame),
            (_, QTEResult.Early) => new("Too Low!", Palette.SignalRed, FeedbackTone.Blame),
            _ => new("?", null),
        };

    /// <summary>Null for a shift without a grade.</summary>
    public static Grade? OfShift(ShiftData shift) =>
        QTEFeedbackEvaluator.TryGetShiftTier(shift, out var tier)
            ? (tier, shift.Quality) switch
            {
                (ShiftFeedbackTier.Great, QTEResult.Perfect) => new("Perfect!", Palette.SignalGreen, FeedbackTone.Praise),
                (ShiftFeedbackTier.Great, _) => new("Great!", Palette.GradeYellow),
                (ShiftFeedbackTier.Good, _) => new("Good!", Palette.GradeOrange),
                (_, QTEResult.Missed) => new("Late!", Palette.GradeGrey, FeedbackTone.Blame),
                (_, QTEResult.Early) => new("Early!", Palette.GradeMagenta, FeedbackTone.Blame),
                _ => new("Late!", Palette.SignalRed, FeedbackTone.Blame),
            }
            : null;

    /// <param name="Color">Null for the colour of the text around it.</param>
    public sealed record Grade(string Text, Color? Color, FeedbackTone Tone = FeedbackTone.Plain)
    {
        /// <summary>The text with a tag for its colour, to be part of a longer text.</summary>
        public string RichText => Color is { } color ? $"<color=#{Part(color.R)}{Part(color.G)}{Part(color.B)}>{Text}</color>" : Text;

        private static string Part(float value) =>
            ((int)MathF.Round(Math.Clamp(value, 0f, 1f) * 255f)).ToString("X2", CultureInfo.InvariantCulture);
    }
}
