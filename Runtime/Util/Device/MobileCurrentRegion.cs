using System.Globalization;

namespace Lattix.Util.Device;

/// <summary>
/// Language and country of the device. The game itself runs in the invariant culture, so that numbers in data mean the same
/// everywhere; this is the only place that remembers the player's.
/// </summary>
public static class MobileCurrentRegion
{
    private const string UnknownRegion = "A2";

    private static CultureInfo deviceCulture = CultureInfo.InstalledUICulture;

    private static State Current => World.State<State>();

    /// <summary>Language, "-" and country, such as "en-US"; the country may be missing.</summary>
    public static string VKGetNativeCurrentLocale() => $"{deviceCulture.TwoLetterISOLanguageName}-{CountryOf(deviceCulture)}";

    public static string VKGetNativeCurrentRegionCode() => CountryOf(deviceCulture) ?? UnknownRegion;

    /// <summary>The device's culture, one of the same country when its own is unknown, or "en-US".</summary>
    public static CultureInfo GetCurrentCulture() =>
        Current.Culture ??=
            Find(VKGetNativeCurrentLocale()) ?? GetCultureInfoFromInvalidCulture(VKGetNativeCurrentLocale()) ?? new CultureInfo("en-US");

    /// <summary>None when the culture names only a language.</summary>
    public static RegionInfo? GetCurrentRegion() => RegionOf(GetCurrentCulture());

    /// <summary>"A2" when the device tells no country.</summary>
    public static string GetCurrentRegionTwoLetterISOCode() => Current.RegionCode ??= VKGetNativeCurrentRegionCode();

    /// <param name="culture">None to ask the device again.</param>
    public static void OverrideCurrentCulture(CultureInfo? culture)
    {
        Current.Culture = culture;
        Current.RegionCode = culture is null ? null : CountryOf(culture) ?? UnknownRegion;
    }

    /// <summary>Some culture of the country that the name ends with.</summary>
    public static CultureInfo? GetCultureInfoFromInvalidCulture(string text)
    {
        var country = text[Math.Max(0, text.LastIndexOf('-'))..];
        return country is ['-', _, ..]
            ? Array.Find(
                CultureInfo.GetCultures(CultureTypes.SpecificCultures),
                culture => culture.Name.EndsWith(country, StringComparison.Ordinal)
            )
            : null;
    }

    internal static RegionInfo? RegionOf(CultureInfo culture) =>
        culture.IsNeutralCulture || culture.Name.Length == 0 ? null : new RegionInfo(culture.Name);

    /// <summary>Remembers the player's culture and puts the process into the invariant one.</summary>
    internal static void PinCulture()
    {
        if (CultureInfo.CurrentCulture.Name.Length > 0)
            deviceCulture = CultureInfo.CurrentCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    private static string? CountryOf(CultureInfo culture) => RegionOf(culture)?.TwoLetterISORegionName;

    private static CultureInfo? Find(string name)
    {
        try
        {
            return CultureInfo.GetCultureInfo(name, predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return null;
        }
    }

    private sealed class State
    {
        public CultureInfo? Culture { get; set; }

        public string? RegionCode { get; set; }
    }
}
