namespace Engine.Text;

/// <param name="Position">Pen position on the baseline from the upper left corner of the text's box; x right, y up (so below 0).</param>
/// <param name="Size">Height of the em in units.</param>
/// <param name="Lean">Shear, top to the right, as a share of the height.</param>
/// <param name="TextIndex">Where the glyph's character stands in the source text.</param>
public readonly record struct PlacedGlyph(
    int Face,
    uint Glyph,
    Vector2 Position,
    float Size,
    float Advance,
    float Lean,
    LetterColor Color,
    int TextIndex,
    int Line
);

/// <summary>A colour that a tag chose, or the label's own; either way the label's transparency counts.</summary>
public readonly record struct LetterColor(Color? Own, float Alpha = 1f)
{
    public static LetterColor Label { get; } = new(null);

    public Color On(Color label)
    {
        var color = Own ?? label;
        return color.WithAlpha((Own is null ? 1f : color.A) * Alpha * label.A);
    }
}

/// <param name="TextStart">Index in the source text of the line's first character.</param>
/// <param name="TextEnd">Index behind its last one; a line break does not count.</param>
/// <param name="Left">Where the line begins, from the left edge of the text's box.</param>
public readonly record struct TextLine(int TextStart, int TextEnd, float Left, float Top, float Baseline, float Bottom, float Width);

/// <param name="Area">From the upper left corner of the text's box, y up.</param>
public readonly record struct TextLink(string Id, UI.Rect Area);

/// <summary>A picture that a text carries in its line: an icon painted from shapes, not a letter.</summary>
public readonly record struct PlacedIcon(Drawing.Sprite Icon, UI.Rect Area, LetterColor Color, int TextIndex, int Line);

/// <summary>A rule under or through letters, or a mark behind them.</summary>
public readonly record struct PlacedBar(UI.Rect Area, LetterColor Color);

/// <summary>A text with every letter in its place. It never changes; a new text or width gives a new layout.</summary>
public sealed record TextLayout
{
    /// <summary>How high capital letters and digits stand, as a share of the font size.</summary>
    public const float CapitalHeight = 0.727f;

    /// <summary>The distance between two lines, as a multiple of the font size.</summary>
    public const float LineHeight = 1.21f;

    public required IReadOnlyList<PlacedGlyph> Glyphs { get; init; }

    public required IReadOnlyList<TextLine> Lines { get; init; }

    public IReadOnlyList<PlacedIcon> Icons { get; init; } = [];

    public IReadOnlyList<PlacedBar> Bars { get; init; } = [];

    public IReadOnlyList<TextLink> Links { get; init; } = [];

    /// <summary>The size that the laid-out text occupies.</summary>
    public Vector2 Size { get; init; }

    /// <summary>The size chosen by auto sizing, else the style's.</summary>
    public float FontSize { get; init; }

    /// <summary>The text without its tags, as shown.</summary>
    public string ShownText { get; init; } = "";

    /// <summary>The line that holds a character of the source text.</summary>
    public int LineOf(int textIndex)
    {
        var line = Lines.Count - 1;
        while (line > 0 && Lines[line].TextStart > textIndex)
            line--;
        return line;
    }

    /// <summary>Where the caret stands before a character, from the left edge of the text's box.</summary>
    public float CaretX(int textIndex)
    {
        var line = LineOf(textIndex);
        var (next, x) = (int.MaxValue, Lines[line].Left);
        for (var i = 0; i < PlaceCount; i++)
        {
            var place = PlaceAt(i);
            if (place.Line != line)
                continue;

            if (place.TextIndex >= textIndex && place.TextIndex < next)
                (next, x) = (place.TextIndex, place.Left);
            else if (next == int.MaxValue)
                x = Math.Max(x, place.Right);
        }

        return x;
    }

    /// <summary>The text index nearest to a point of the box, measured from its upper left corner, y up.</summary>
    public int IndexAt(Vector2 point)
    {
        var line = 0;
        while (line < Lines.Count - 1 && point.Y < Lines[line].Bottom)
            line++;

        var (index, left) = (Lines[line].TextEnd, float.PositiveInfinity);
        for (var i = 0; i < PlaceCount; i++)
        {
            var place = PlaceAt(i);
            if (place.Line == line && place.Left < left && point.X < (place.Left + place.Right) / 2f)
                (index, left) = (place.TextIndex, place.Left);
        }

        return index;
    }

    private int PlaceCount => Glyphs.Count + Icons.Count;

    private (int Line, int TextIndex, float Left, float Right) PlaceAt(int index)
    {
        if (index >= Glyphs.Count)
        {
            var icon = Icons[index - Glyphs.Count];
            return (icon.Line, icon.TextIndex, icon.Area.X, icon.Area.Right);
        }

        var glyph = Glyphs[index];
        return (glyph.Line, glyph.TextIndex, glyph.Position.X, glyph.Position.X + glyph.Advance);
    }
}
