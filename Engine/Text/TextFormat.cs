namespace Engine.Text;

/// <summary>How a piece of text looks and stands, with all tags around it applied. Lengths in units.</summary>
internal readonly record struct TextFormat(float Size, FontWeight Weight, float Lean, HorizontalAlignment Alignment)
{
    public LetterColor Color { get; init; } = LetterColor.Label;

    public Color? Mark { get; init; }

    public bool IsUnderlined { get; init; }

    public bool IsStruck { get; init; }

    public string? Link { get; init; }

    /// <summary>How far the letters stand above the baseline.</summary>
    public float Rise { get; init; }

    /// <summary>Every letter gets at least this width and stands in its middle; 0 leaves letters their own.</summary>
    public float CellWidth { get; init; }

    public float LetterSpacing { get; init; }

    public float Indent { get; init; }

    public bool KeepsTogether { get; init; }

    public LetterCase Case { get; init; }
}

internal enum LetterCase
{
    AsWritten,
    Upper,
    Lower,
}
