namespace Engine.Gui;

/// <summary>
/// A field that shows numbers gets them back in their shortest form after every key. Entries such as "-", "0.0" and "2." must stay as
/// typed, or no negative number or fraction could be entered.
/// </summary>
internal static class NumberDraft
{
    /// <summary>What stands around the numbers of a list or a JSON object.</summary>
    private static readonly char[] Separators = [',', ':', '}'];

    /// <summary>True when the typed text differs from the shown one only by numbers that are not finished yet.</summary>
    public static bool Matches(string typed, string shown)
    {
        var (typedParts, shownParts) = (typed.Split(Separators), shown.Split(Separators));
        return typedParts.Length == shownParts.Length
            && typedParts.Zip(shownParts).All(static part => part.First == part.Second || IsUnfinished(part.First, part.Second));
    }

    private static bool IsUnfinished(string typed, string shown) =>
        double.TryParse(shown, out var number)
        && (typed.AsSpan().TrimStart(" -").Trim("0.").IsEmpty || (double.TryParse(typed, out var entered) && entered == number));
}
