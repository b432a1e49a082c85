namespace Engine.Gui;

/// <summary>Windows, groups and scroll views.</summary>
public sealed partial class ImmediateGui
{
    private const float WheelLines = 3f;

    private readonly Stack<(GuiPane Pane, int Depth)> scrolls = new();

    /// <summary>Shows a window and returns where it is now: it grows around its content and follows its drag strip.</summary>
    public GuiRect Window(int id, GuiRect area, string title, Action content, GuiStyle? style = null)
    {
        var (outer, outerCaption) = (Open, caption);
        var window = page!.Window(id);
        style ??= Skin.Window;
        if (IsLayout)
            page.ShownWindows.Add(window);

        canvas.PushWholeScreen();
        Enter(window, style);
        try
        {
            if (IsRepaint)
                PaintWindow(window.Area, title, style);
            content();
        }
        finally
        {
            area = Leave(area);
            canvas.PopClip();
            (pane, caption) = (outer, outerCaption);
        }

        return area;
    }

    /// <summary>Lets the window be dragged by a part of it.</summary>
    /// <param name="strip">From the window's upper left corner; null takes all of the window that no control takes.</param>
    public void DragWindow(GuiRect? strip = null)
    {
        var id = NextId();
        var area = Open.Area;
        if (strip is { } part)
            area = part with { X = area.X + part.X, Y = area.Y + part.Y };

        if (IsDraggedFrom(id, area))
            Open.Dragged += Event.Change;
    }

    public GuiGroup BeginHorizontal(GuiStyle? style = null, GuiLayout layout = default) => BeginGroup(GuiNodeKind.Row, style, layout);

    public GuiGroup BeginVertical(GuiStyle? style = null, GuiLayout layout = default) => BeginGroup(GuiNodeKind.Column, style, layout);

    /// <summary>Closes the group opened last, where the value that opened it is not at hand.</summary>
    public void EndGroup()
    {
        if (Open.Tree.Depth > 1)
            EndGroups(Open.Tree.Depth - 1);
    }

    /// <summary>A column that shows a part of its content; the position follows wheel and bar and stays within what there is.</summary>
    public GuiGroup BeginScroll(ref Vector2 position, GuiLayout layout = default)
    {
        var depth = Open.Tree.Depth;
        var bar = NextId();
        var index = Open.Tree.BeginGroup(GuiNodeKind.Scroll, Skin.Scroll, layout);
        ref var node = ref Open.Tree[index];
        if (IsLayout)
        {
            node.ScrollPosition = position;
            return new GuiGroup(this, depth);
        }

        position = node.ScrollPosition;
        var view = node.Rect.Within(Skin.Scroll.Padding);
        if (Event.Kind == GuiEventKind.Wheel && IsOver(node.Rect))
        {
            var farthest = Vector2.Max(Vector2.Zero, node.ScrolledSize - view.Size);
            position = Vector2.Clamp(position - (Event.Change * Skin.Label.LineHeight * WheelLines), Vector2.Zero, farthest);
            Consume();
        }

        position.Y = ScrollBar(bar, node.Rect, view.Height, node.ScrolledSize.Y, position.Y);
        canvas.PushClip(view, ref node.Clip);
        scrolls.Push((Open, depth));
        return new GuiGroup(this, depth);
    }

    internal void EndGroups(int depth)
    {
        Open.Tree.EndGroups(depth);
        while (scrolls.TryPeek(out var scroll) && scroll.Pane == pane && scroll.Depth >= depth)
        {
            scrolls.Pop();
            canvas.PopClip();
        }
    }

    private GuiGroup BeginGroup(GuiNodeKind kind, GuiStyle? style, GuiLayout layout, int columns = 0)
    {
        var depth = Open.Tree.Depth;
        var index = Open.Tree.BeginGroup(kind, style, layout, columns);
        if (IsRepaint && style is not null)
            PaintBackground(Open.Tree[index].Rect, style, style.Normal);
        return new GuiGroup(this, depth);
    }

    private void Enter(GuiPane entered, GuiStyle? style)
    {
        pane = entered;
        (entered.ControlCount, entered.Dragged) = (0, Vector2.Zero);
        entered.Tree.Begin(IsLayout, style);
    }

    private GuiRect Leave(GuiRect area)
    {
        EndGroups(0);
        var left = Open;
        if (IsLayout)
            return left.Area = left.Tree.Arrange(area);

        return left.Area with
        {
            X = left.Area.X + left.Dragged.X,
            Y = left.Area.Y + left.Dragged.Y,
        };
    }

    /// <summary>Returns the position that the bar was dragged to.</summary>
    private float ScrollBar(GuiControlId id, GuiRect frame, float shown, float all, float position)
    {
        if (all <= shown || shown <= 0f)
            return position;

        var style = Skin.ScrollThumb;
        var length = Math.Max(style.FixedWidth * 3f, frame.Height * shown / all);
        var perPixel = (all - shown) / Math.Max(1f, frame.Height - length);
        var thumb = new GuiRect(frame.Right - style.FixedWidth, frame.Y + (position / perPixel), style.FixedWidth, length);
        if (IsDraggedFrom(id, thumb))
            position = Math.Clamp(position + (Event.Change.Y * perPixel), 0f, all - shown);
        if (IsRepaint)
            PaintBackground(thumb, style, style.StateFor(isOn: false, hot == id, IsOver(thumb), isFocused: false));
        return position;
    }
}
