namespace PDLX.Menu.Garage.Model;

/// <summary>Writes a part's stat line as rich text. A hidden line gives null.</summary>
public static class StatLineText
{
    public static string? FormatStatDisplay(StatLinePresentationSnapshot line) =>
        line.IsHidden
            ? null
            : FormatStatDisplayFromValues(line.Value, line.BaseValue, line.AtMaxLevel, line.UpgradeDelta != 0, line.UpgradeDelta);

    /// <summary>A value that effects have changed also shows its base value and the difference.</summary>
    public static string FormatStatDisplayFromValues(
        double value,
        double baseValue,
        bool atMaxLevel,
        bool showUpgradeSuffix,
        int upgradeSuffixValue
    )
    {
        var effect = value - baseValue;
        var text = effect switch
        {
            <= -1.0 => $"<nobr>{Whole(value)} ({Whole(baseValue)} - <color=red>{Whole(-effect)}</color>)</nobr>",
            >= 1.0 => $"<nobr><#28a3f1>{Whole(value)}</color> ({Whole(baseValue)} + <#28a3f1>{Whole(effect)}</color>)</nobr>",
            _ => $"<nobr>{Whole(value)}</nobr>",
        };
        return atMaxLevel || !showUpgradeSuffix
            ? text
            : $"{text}\n<size=.8e>Upgrade: <#29D24F> {upgradeSuffixValue:+0;-0}</color></size></nobr>";
    }

    /// <summary>The first phase of an upgrade: the value counts to its new amount while the old upgrade delta counts down to 0.</summary>
    /// <param name="t">The progress, 0 to 1.</param>
    public static string? FormatStatLinePhase1(StatLinePresentationSnapshot before, StatLinePresentationSnapshot after, float t)
    {
        if (before.IsHidden || after.IsHidden)
            return FormatStatDisplay(after);

        t = Math.Clamp(t, 0f, 1f);
        return FormatStatDisplayFromValues(
            double.Lerp(before.Value, after.Value, t),
            double.Lerp(before.BaseValue, after.BaseValue, t),
            after.AtMaxLevel,
            before.UpgradeDelta != 0,
            (int)MathF.Round(before.UpgradeDelta - (before.UpgradeDelta * t))
        );
    }

    /// <summary>The second phase: the new upgrade delta counts up from 0.</summary>
    /// <param name="t">The progress, 0 to 1.</param>
    public static string? FormatStatLinePhase2(StatLinePresentationSnapshot after, float t) =>
        after.IsHidden
            ? null
            : FormatStatDisplayFromValues(
                after.Value,
                after.BaseValue,
                after.AtMaxLevel,
                after.UpgradeDelta != 0,
                (int)MathF.Round(after.UpgradeDelta * Math.Clamp(t, 0f, 1f))
            );

    private static long Whole(double value) => (long)Math.Round(value, MidpointRounding.AwayFromZero);
}
