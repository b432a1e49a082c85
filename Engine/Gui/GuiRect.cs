namespace Engine.Gui;

/// <summary>A rectangle in pixels of the window, measured from its upper left corner, y down.</summary>
public readonly record struct GuiRect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Bottom => Y + Height;

    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Bottom;

    public bool Overlaps(GuiRect other) => X < other.Right && other.X < Right && Y < other.Bottom && other.Y < Bottom;

    public GuiRect Within(GuiEdges edges) =>
        new(X + edges.Left, Y + edges.Top, Math.Max(0f, Width - edges.Across), Math.Max(0f, Height - edges.Down));

    public GuiRect Common(GuiRect other)
    {
        var (x, y) = (Math.Max(X, other.X), Math.Max(Y, other.Y));
        return new GuiRect(x, y, Math.Max(0f, Math.Min(Right, other.Right) - x), Math.Max(0f, Math.Min(Bottom, other.Bottom) - y));
    }
}

/// <summary>The spacing on the four sides of a rectangle.</summary>
public readonly record struct GuiEdges(float Left, float Top, float Right, float Bottom)
{
    public float Across => Left + Right;

    public float Down => Top + Bottom;

    public static GuiEdges All(float width) => new(width, width, width, width);
}
