namespace Engine.UI.Graphics;

/// <summary>The spacing between a rectangle's edges and its content; negative values reach outside.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Rect Inside(Rect area) => Rect.FromEdges(area.X + Left, area.Y + Bottom, area.Right - Right, area.Top - Top);
}
