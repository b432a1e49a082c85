using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Text;
using Lattix.Util.Device;

namespace Lattix.Util.Text;

/// <summary>Shows prices of a store whose currency symbol the font may lack.</summary>
public static partial class CurrencyUtil
{
    /// <summary>The store's own text when it can be drawn, else one that begins with the currency's code.</summary>
    public static string GetLocalizedPrice(string localizedPrice, string isoCode, decimal price, ITextEngine text) =>
        localizedPrice.EnumerateRunes().All(rune => text.CanDraw(rune.Value))
            ? localizedPrice
            : ReplaceCurrencySymbolWithIsoCode(localizedPrice, isoCode, price);

    public static string ReplaceCurrencySymbolWithIsoCode(string localizedPrice, string isoCode, decimal price)
    {
        // One run of digits is the store's own way to write the number.
        if (NumberRuns().Matches(localizedPrice) is [var number])
            return $"{isoCode} {number.Value}";

        return FindCulture(isoCode) is { } culture
            ? $"{isoCode} {Format(price, culture)}"
            : $"{isoCode} {price.ToString("#,0.##", MobileCurrentRegion.GetCurrentCulture())}";
    }

    /// <summary>The player's own culture if it pays in this currency, else one that does, best in the player's language.</summary>
    private static CultureInfo? FindCulture(string isoCode)
    {
        var current = MobileCurrentRegion.GetCurrentCulture();
        if (UsesCurrency(current))
            return current;

        var candidates = CultureInfo.GetCultures(CultureTypes.SpecificCultures).Where(UsesCurrency).ToArray();
        return Array.Find(candidates, culture => culture.ThreeLetterISOLanguageName == current.ThreeLetterISOLanguageName)
            ?? candidates.FirstOrDefault();

        bool UsesCurrency(CultureInfo culture) => MobileCurrentRegion.RegionOf(culture)?.ISOCurrencySymbol == isoCode;
    }

    /// <summary>Whole amounts lose their decimals.</summary>
    private static string Format(decimal price, CultureInfo culture)
    {
        var format = (NumberFormatInfo)culture.NumberFormat.Clone();
        format.CurrencySymbol = "";
        format.CurrencyPositivePattern = 0;
        if (decimal.IsInteger(decimal.Round(price, format.CurrencyDecimalDigits, MidpointRounding.AwayFromZero)))
            format.CurrencyDecimalDigits = 0;
        return price.ToString("C", format);
    }

    [GeneratedRegex(@"[0-9.,\u00A0]+")]
    private static partial Regex NumberRuns();
}
