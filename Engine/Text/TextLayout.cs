namespace Engine.Text;

/// <param name="Position">Pen position on the baseline from the upper left corner of the text's box; x right, y up (so below 0).</param>
/// <param name="Color">From a tag; null takes the label's colour.</param>
/// <param name="TextIndex">Where the glyph's character stands in the source text.</param>
public readonly record struct PlacedGlyph(
    int Face, uint Glyph, Vector2 Position, float Size, float Advance, float Lean, Color? Color, int TextIndex, int Line);

/// <param name="TextStart">Index in the source text of the line's first character.</param>
public readonly record struct TextLine(int TextStart, int TextEnd, float Top, float Baseline, float Bottom, float Width);

/// <param name="Area">From the upper left corner of the text's box, y up.</param>
public readonly record struct TextLink(string Id, UI.Rect Area);

/// <summary>A picture that a text carries in its line: an icon painted from shapes, not a letter.</summary>
public readonly record struct PlacedIcon(Drawing.Sprite Icon, UI.Rect Area, Color? Color, int TextIndex);

/// <summary>A rule under or through letters, or a mark behind them.</summary>
public readonly record struct PlacedBar(UI.Rect Area, Color? Color);

/// <summary>A text with every letter in its place. It never changes; a new text or width gives a new layout.</summary>
public sealed record TextLayout
{
    /// <summary>How high capital letters and digits stand, as a share of the font size.</summary>
    public const float CapitalHeight = 0.727f;

    public required IReadOnlyList<PlacedGlyph> Glyphs { get; init; }

    public required IReadOnlyList<TextLine> Lines { get; init; }

    public IReadOnlyList<PlacedIcon> Icons { get; init; } = [];

    public IReadOnlyList<PlacedBar> Bars { get; init; } = [];

    public IReadOnlyList<TextLink> Links { get; init; } = [];

    /// <summary>What the text really takes.</summary>
    public Vector2 Size { get; init; }

    /// <summary>The size chosen by auto sizing, else the style's.</summary>
    public float FontSize { get; init; }

    /// <summary>The text without its tags, as shown.</summary>
    public string ShownText { get; init; } = "";
}
