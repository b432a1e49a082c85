/*
 * Splits a length into number and unit, and turns it into units once the em and the whole are
 * known.
 */
using System.Buffers;
using System.Globalization;

namespace Engine.Text;

/// <summary>A length as tags write it: "20", "20px", ".8em" (or ".8e"), "50%".</summary>
internal readonly record struct TextMeasure(float Value, char Unit)
{
    private static readonly SearchValues<char> NumberCharacters = SearchValues.Create("+-.0123456789");

    private const char Pixels = 'p';
    private const char Ems = 'e';
    private const char Percent = '%';

    public bool IsPercent => Unit == Percent;

    public static bool TryParse(ReadOnlySpan<char> text, out TextMeasure measure)
    {
        // The first character that cannot belong to a number is the unit, and the rest is ignored:
        // "1.5em" gives "1.5" and 'e'. A bare number counts as pixels.
        var digits = text.IndexOfAnyExcept(NumberCharacters);
        var number = digits < 0 ? text : text[..digits];
        var unit = digits < 0 ? Pixels : char.ToLowerInvariant(text[digits]);
        // Set before the checks, so a failed parse leaves a value of 0.
        measure = new TextMeasure(0f, unit);
        if (
            unit is not (Pixels or Ems or Percent)
            || !float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
        )
            return false;

        measure = measure with { Value = value };
        return true;
    }

    /// <param name="em">What one em measures.</param>
    /// <param name="whole">What 100 % measures.</param>
    public float In(float em, float whole) =>
        Unit switch
        {
            Ems => Value * em,
            Percent => Value / 100f * whole,
            _ => Value,
        };
}
