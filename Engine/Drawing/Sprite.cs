namespace Engine.Drawing;

/// <summary>How far the unstretched edges of a nine-slice picture reach inwards, in units.</summary>
public readonly record struct Borders(float Left, float Bottom, float Right, float Top)
{
    public static Borders All(float width) => new(width, width, width, width);

    public bool IsNone => this == default;
}

/// <summary>
/// A resolution-independent UI picture. The renderer paints or decodes it at the window's scale and packs it into a shared atlas.
/// </summary>
public abstract class Sprite(string name, Vector2 size, Borders border = default) : INamedObject
{
    public string Name { get; } = name;

    /// <summary>Natural size in units.</summary>
    public Vector2 Size { get; } = size;

    public Borders Border { get; } = border;

    /// <summary>Transparent room around the picture, for glows and shadows; drawn outside the rectangle.</summary>
    public float Margin { get; init; }

    public override string ToString() => Name;
}
