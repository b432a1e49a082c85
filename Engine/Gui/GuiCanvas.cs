using Engine.Drawing;
using Engine.Rendering.Materials;
using Engine.Text;
using Engine.UI;

namespace Engine.Gui;

/// <summary>Paints in the coordinates of the developer windows: pixels from the upper left corner, y down.</summary>
public sealed class GuiCanvas
{
    /// <summary>How far a slanted edge fades out, so that it has no steps.</summary>
    private const float SoftEdge = 1f;

    private readonly Stack<(GuiRect Area, ClipShape? Shape)> clips = new();
    private Painter? painter;
    private Vector2 screen;

    /// <summary>The area that is painted and receives the pointer.</summary>
    public GuiRect Clip => clips.Peek().Area;

    public bool IsVisible(GuiRect area) => painter is not null && area.Overlaps(Clip);

    public void Fill(GuiRect area, Color color) => Fill(area, color, color);

    /// <param name="lean">How far the upper edge stands to the right of the lower one, as a share of the height.</param>
    public void Fill(GuiRect area, Color top, Color bottom, float lean = 0f)
    {
        if (!IsVisible(area))
            return;

        if (lean == 0f)
            painter!.Fill(Turn(area), bottom, top);
        else
            FillLeaning(Turn(area), top, bottom, lean * area.Height / 2f);
    }

    public void Draw(Texture texture, GuiRect area, Color color)
    {
        if (IsVisible(area))
            painter!.Draw(texture, Turn(area), color);
    }

    public void Draw(Sprite sprite, GuiRect area, Color color)
    {
        if (IsVisible(area))
            painter!.Draw(sprite, Turn(area), color);
    }

    public void Draw(TextLayout text, Vector2 corner, Color color)
    {
        if (IsVisible(new GuiRect(corner.X, corner.Y, text.Size.X, text.Size.Y)))
            painter!.Draw(text, new Vector2(corner.X, screen.Y - corner.Y), color);
    }

    /// <param name="target">Null outside a repaint.</param>
    internal void Begin(Painter? target, Vector2 screenSize)
    {
        (painter, screen) = (target, screenSize);
        clips.Clear();
        PushWholeScreen();
    }

    internal void PushWholeScreen() => Push(new GuiRect(0f, 0f, screen.X, screen.Y), null);

    /// <param name="kept">Stays with whoever clips, so that an unchanged clip costs no new memory.</param>
    internal void PushClip(GuiRect area, ref ClipShape? kept)
    {
        area = area.Common(Clip);
        if (kept?.Bounds != Turn(area))
            kept = new ClipShape(Turn(area), Matrix3x2.Identity);
        Push(area, kept);
    }

    internal void PopClip()
    {
        clips.Pop();
        if (painter is not null)
            painter.Clip = clips.Peek().Shape;
    }

    private void Push(GuiRect area, ClipShape? shape)
    {
        clips.Push((area, shape));
        if (painter is not null)
            painter.Clip = shape;
    }

    private Rect Turn(GuiRect area) => new(area.X, screen.Y - area.Bottom, area.Width, area.Height);

    private void FillLeaning(Rect area, Color top, Color bottom, float shift)
    {
        var white = painter!.Atlas.White;
        var quads = painter.Add(3, white.Page);
        var (left, right) = (area.X + SoftEdge, area.Right - SoftEdge);
        SetColumn(quads, area.X, left, 0f, 1f);
        SetColumn(quads[4..], left, right, 1f, 1f);
        SetColumn(quads[8..], right, area.Right, 1f, 0f);

        void SetColumn(Span<UiVertex> quad, float from, float to, float fromAlpha, float toAlpha)
        {
            quad[0] = Corner(from - shift, area.Y, bottom, fromAlpha);
            quad[1] = Corner(from + shift, area.Top, top, fromAlpha);
            quad[2] = Corner(to + shift, area.Top, top, toAlpha);
            quad[3] = Corner(to - shift, area.Y, bottom, toAlpha);
        }

        UiVertex Corner(float x, float y, Color color, float alpha) =>
            painter.Vertex(new Vector2(x, y), white.UvMin, color.WithAlpha(color.A * alpha));
    }
}
