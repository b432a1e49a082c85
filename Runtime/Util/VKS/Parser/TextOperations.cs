/*
 * Computes the results of the text and equality operators. Joining, repeating and comparing texts
 * first charge the lengths to ScriptRun, so a text over the limit throws before any work is done
 * on it. Null texts are accepted throughout.
 */
using System.Globalization;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>What the operators compute from texts and from values of any kind. Truth values are 1 and 0.</summary>
internal static class TextOperations
{
    public static string Append(string? text, object? value) => Join(text, ValueConversion.ToText(value));

    public static string Prepend(object? value, string? text) => Join(ValueConversion.ToText(value), text);

    public static string Repeat(string? text, double count)
    {
        var times = NumberOperations.ToInt(count);
        ArgumentOutOfRangeException.ThrowIfNegative(times, nameof(count));
        // Counted before the text is built. In long, 50,000 times 50,000 characters stay 2.5
        // billion and exceed the limit, where int would wrap.
        ScriptRun.CountText((long)times * (text?.Length ?? 0));
        // An empty text returns at once, since its charge is 0 whatever the count.
        return string.IsNullOrEmpty(text) ? "" : string.Concat(Enumerable.Repeat(text, times));
    }

    public static double Equal(string? a, string? b) => Truth(CompareOrdinal(a, b) == 0);

    public static double NotEqual(string? a, string? b) => Truth(CompareOrdinal(a, b) != 0);

    /// <summary>Case and accents make no difference.</summary>
    public static double Approximately(string? a, string? b)
    {
        CountComparison(a, b);
        return Truth(
            CultureInfo.InvariantCulture.CompareInfo.Compare(a, b, CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace) == 0
        );
    }

    /// <summary>
    /// Goes by character codes, so "a" is not less than "B" (97 against 66). Null comes before
    /// every text, even the empty one.
    /// </summary>
    public static double Less(string? a, string? b) => Truth(CompareOrdinal(a, b) < 0);

    public static double Greater(string? a, string? b) => Truth(CompareOrdinal(a, b) > 0);

    public static double LessOrEqual(string? a, string? b) => Truth(CompareOrdinal(a, b) <= 0);

    public static double GreaterOrEqual(string? a, string? b) => Truth(CompareOrdinal(a, b) >= 0);

    /// <summary>Not-a-number counts as missing, and what is missing on both sides is equal.</summary>
    public static double ValuesEqual(object? a, object? b) =>
        Truth(IsMissing(a) || IsMissing(b) ? IsMissing(a) && IsMissing(b) : a!.Equals(b));

    public static double ValuesDiffer(object? a, object? b) => 1.0 - ValuesEqual(a, b);

    /// <summary>
    /// The pattern matches NaN, which == would not.
    /// </summary>
    private static bool IsMissing(object? value) => value is null or double.NaN;

    private static double Truth(bool holds) => holds ? 1.0 : 0.0;

    private static string Join(string? a, string? b)
    {
        // Widened before adding, so the sum cannot overflow.
        ScriptRun.CountText((long)(a?.Length ?? 0) + (b?.Length ?? 0));
        return a + b;
    }

    private static int CompareOrdinal(string? a, string? b)
    {
        CountComparison(a, b);
        return string.CompareOrdinal(a, b);
    }

    /// <summary>
    /// The longer text sets the charge: lengths 3 and 10 count as 10.
    /// </summary>
    private static void CountComparison(string? a, string? b) => ScriptRun.CountText(Math.Max(a?.Length ?? 0, b?.Length ?? 0));
}
