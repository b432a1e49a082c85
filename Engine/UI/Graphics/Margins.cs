namespace Engine.UI.Graphics;

/// <summary>Room between the edges of a rectangle and what is shown in it; below 0 that reaches over the edge.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public Rect Inside(Rect area) => Rect.FromEdges(area.X + Left, area.Y + Bottom, area.Right - Right, area.Top - Top);
}
