/*
 * Lists the sponsors as plain data, each with a name, a colour for the ground and one for the ink
 * on it.
 */
namespace PDLX.Content.Art;

/// <summary>A sponsor whose name appears on cars and walls.</summary>
public sealed record Sponsor(string Name, Color Ground, Color Ink);

/// <summary>The fictional sponsors.</summary>
public static class Sponsors
{
    /// <summary>
    /// Built once, when the class is first used; each read gives the same list. The colours are
    /// written as RGB, two hexadecimal digits for each channel.
    /// </summary>
    public static IReadOnlyList<Sponsor> All { get; } =
    [
        new("BRASSLARK TYRES", Color.FromHex(0x16161A), Color.FromHex(0xF2C21B)),
        new("TORVANE", Color.FromHex(0x1F4FC0), Color.FromHex(0xF4F1EA)),
        new("QUILLON FUEL", Color.FromHex(0xC8202C), Color.FromHex(0xF4F1EA)),
        new("PINMARK PAINTS", Color.FromHex(0x6A1F92), Color.FromHex(0xF4D13A)),
        new("VESTRAL CAMS", Color.FromHex(0x14755A), Color.FromHex(0xF4F1EA)),
        new("OKALO COOLERS", Color.FromHex(0xF0EEE8), Color.FromHex(0x14755A)),
        new("HOLLIN & DRAY TOOLS", Color.FromHex(0xE08A1E), Color.FromHex(0x1A1512)),
        new("HALDEN FORGE", Color.FromHex(0xF0EEE8), Color.FromHex(0xB81C24)),
    ];
}
