/*
 * Writes its whole list in the constructor, so it shows the cultures and regions as they were at
 * that moment. Each one gets a titled section with its properties, or with a short note if it is
 * missing or equals one it is compared with.
 */
using System.Globalization;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Compares the player's culture and region with those that the process runs in.</summary>
public sealed class DesignConsoleCultureRegionScreen : DesignConsoleScreen
{
    public DesignConsoleCultureRegionScreen()
        : base("Culture and Region Info")
    {
        var mobileCulture = MobileCurrentRegion.GetCurrentCulture();
        var mobileRegion = MobileCurrentRegion.GetCurrentRegion();
        var culture = CultureInfo.CurrentCulture;
        var uiCulture = CultureInfo.CurrentUICulture;
        // Also decides whether the UI region is listed, since the same culture would only give the
        // same region again.
        var isUiCultureSame = uiCulture.LCID == culture.LCID;

        AddSection("MobileCurrentRegion: Culture", mobileCulture);
        AddSection("MobileCurrentRegion: Region", mobileRegion, "(Unset)\n");
        // A null in place of an equal culture makes AddSection print the note and not the same
        // properties a second time.
        AddSection("Runtime: Culture", culture.Equals(mobileCulture) ? null : culture, "(Same as Mobile Culture)\n");
        AddSection("Runtime: UI Culture", isUiCultureSame ? null : uiCulture, "(Same as Runtime Culture)\n");
        AddRegion("Runtime: Region", culture, mobileRegion);
        // No region equals null, so the UI region is described in full.
        if (!isUiCultureSame)
            AddRegion("Runtime: UI Region", uiCulture, null);
        AddText($"<b>Native Locale</b>: {MobileCurrentRegion.VKGetNativeCurrentLocale()}");
        AddText($"<b>Native Region</b>: {MobileCurrentRegion.VKGetNativeCurrentRegionCode()}");
    }

    /// <summary>
    /// RegionInfo rejects a culture that names no region: "en-US" works, but the neutral "en"
    /// throws. The message then takes the place of the properties, and the sections after it are
    /// still added.
    /// </summary>
    private void AddRegion(string title, CultureInfo culture, RegionInfo? mobileRegion)
    {
        try
        {
            var region = new RegionInfo(culture.Name);
            AddSection(title, region.Equals(mobileRegion) ? null : region, "(Same as Mobile Region)\n");
        }
        catch (ArgumentException failure)
        {
            AddSection(title, null, $"<color=red>{failure.Message}</color>");
        }
    }

    /// <param name="note">Shown when there is no instance.</param>
    private void AddSection(string title, object? instance, string note = "")
    {
        AddText($"<b>{title}</b>");
        foreach (var line in instance is null ? [note] : PropertyListing.Describe(instance, indent: "    ").Append(""))
            AddText(line);
    }
}
