using Engine.Drawing;

namespace Engine.Text;

/// <summary>A picture that stands in a text like a letter.</summary>
/// <param name="Color">Its own colour, where the text does not choose one; null takes the text's.</param>
public sealed record TextIcon(Sprite Sprite, Color? Color = null);

/// <summary>What texts can name: icons by character or name, colours and styles. The game adds its own.</summary>
public sealed class TextLibrary
{
    private readonly Dictionary<int, TextIcon> iconsByCodePoint = [];
    private readonly Dictionary<string, TextIcon> iconsByName = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Colours by the names that tags use. Pure blue and red cannot be read on a dark ground, so these are lighter.</summary>
    public Dictionary<string, Color> Colors { get; } =
        new(StringComparer.OrdinalIgnoreCase)
        {
            ["black"] = Color.Black,
            ["blue"] = Color.FromHex(0x4FA8FF),
            ["cyan"] = Color.FromHex(0x4FE3E9),
            ["gray"] = Color.FromHex(0x909090),
            ["green"] = Color.FromHex(0x3BF296),
            ["grey"] = Color.FromHex(0x909090),
            ["lightblue"] = Color.FromHex(0xADD8E6),
            ["magenta"] = Color.FromHex(0xFF4FD8),
            ["orange"] = Color.FromHex(0xFF8A1F),
            ["purple"] = Color.FromHex(0xB87BFF),
            ["red"] = Color.FromHex(0xFF3B4E),
            ["white"] = Color.White,
            ["yellow"] = Color.FromHex(0xFFD23A),
        };

    /// <summary>Tags that a named style stands for.</summary>
    public Dictionary<string, string> Styles { get; } = new(StringComparer.OrdinalIgnoreCase) { ["link"] = "<u><color=blue>" };

    /// <param name="characters">Each character of the text brings the icon: emoji, private-use ones, or none at all.</param>
    public void AddIcon(string name, TextIcon icon, string characters = "")
    {
        iconsByName[name] = icon;
        foreach (var rune in characters.EnumerateRunes())
            iconsByCodePoint[rune.Value] = icon;
    }

    public TextIcon? FindIcon(int codePoint) => iconsByCodePoint.GetValueOrDefault(codePoint);

    public TextIcon? FindIcon(ReadOnlySpan<char> name) =>
        iconsByName.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var icon) ? icon : null;

    /// <summary>Reads "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a name.</summary>
    public bool TryFindColor(ReadOnlySpan<char> text, out Color color) =>
        text.StartsWith("#")
            ? Color.TryParseHex(text[1..], out color)
            : Colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
}
