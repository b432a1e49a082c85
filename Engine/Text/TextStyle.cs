namespace Engine.Text;

public enum FontWeight
{
    Thin = 100,
    Light = 300,
    Regular = 400,
    Medium = 500,
    SemiBold = 600,
    Bold = 700,
}

public enum HorizontalAlignment
{
    Left,
    Center,
    Right,
    Justified,
    Flush,
    Geometry,
}

public enum VerticalAlignment
{
    Top,
    Middle,
    Bottom,
    Baseline,
    Midline,
    Capline,
}

/// <summary>How text that does not fit its box is handled.</summary>
public enum TextOverflow
{
    Overflow,
    Ellipsis,

    /// <summary>The whole text is laid out, and the renderer clips it.</summary>
    Masking,
    Truncate,

    /// <summary>Behaves like <see cref="Masking"/>.</summary>
    ScrollRect,

    /// <summary>Shows what fits, as <see cref="Truncate"/> does.</summary>
    Page,

    /// <summary>Behaves like <see cref="Page"/>.</summary>
    Linked,
}

/// <summary>The base style of a text, which its tags may change. Sizes are in units, spacings in hundredths of an em.</summary>
public sealed record TextStyle
{
    /// <summary>The lean of an italic; the font has none of its own.</summary>
    public const float ItalicLean = 0.176f;

    public static TextStyle Default { get; } = new();

    public float Size { get; init; } = 16f;

    public FontWeight Weight { get; init; } = FontWeight.Regular;

    /// <summary>Shear of the letters, top to the right, as a share of their height.</summary>
    public float Lean { get; init; }

    public float CharacterSpacing { get; init; }

    public float WordSpacing { get; init; }

    public float LineSpacing { get; init; }

    public float ParagraphSpacing { get; init; }

    public bool IsRich { get; init; } = true;

    public bool Wraps { get; init; } = true;

    /// <summary>All digits take the room of "0", so that counting numbers do not jump.</summary>
    public bool FixedDigits { get; init; } = true;

    public HorizontalAlignment Horizontal { get; init; } = HorizontalAlignment.Left;

    public VerticalAlignment Vertical { get; init; } = VerticalAlignment.Top;

    public TextOverflow Overflow { get; init; } = TextOverflow.Overflow;

    /// <summary>When set, the size is chosen between the two so that the text fits.</summary>
    public (float Smallest, float Largest)? AutoSize { get; init; }
}
