/*
 * Lets the kind of the current event decide what a control call does. In the layout pass a button
 * or slider adds its node, lists itself in the page and returns the caller's value unchanged; in
 * later passes it reads its arranged rectangle by index to paint, take the pointer or obey a
 * command. Ids are counted in the order of the calls, so the same calls have to come in the same
 * order in every pass. The field hot keeps the capturing control between passes, and caption hands
 * a label's text to a control after it.
 */
using Engine.Text;

namespace Engine.Gui;

/// <summary>The controls themselves. A style or layout that is not given comes from the skin and from what the control holds.</summary>
public sealed partial class ImmediateGui
{
    /// <summary>The control that has captured the pointer.</summary>
    private GuiControlId hot;

    /// <summary>The last label, which names the field after it.</summary>
    private string? caption;

    /// <summary>
    /// The text stays as the caption until a slider, grid or field takes it or another label
    /// replaces it; buttons and toggles leave it alone.
    /// </summary>
    public void Label(string text, GuiStyle? style = null, GuiLayout layout = default)
    {
        style ??= Skin.Label;
        var index = Open.Tree.AddControl(style, layout, text);
        Note(new GuiControl(GuiControlKind.Label, text));
        caption = text;
        if (IsRepaint)
            PaintText(index, style, style.Normal);
    }

    /// <summary>Draws a text in a given rectangle.</summary>
    public void Label(GuiRect area, string text, GuiStyle? style = null)
    {
        if (!canvas.IsVisible(area))
            return;

        style ??= Skin.Label;
        PaintBackground(area, style, style.Normal);
        area = area.Within(style.Padding);
        var lines = world.Text.Lay(text, style.Text, area.Size);
        canvas.Draw(lines, new Vector2(area.X, area.Y) + style.ContentOffset, style.Normal.TextColor * ContentColor);
    }

    /// <summary>Draws a button; returns true in the pass in which it was pressed.</summary>
    public bool Button(string title, GuiStyle? style = null, GuiLayout layout = default)
    {
        style ??= Skin.Button;
        // The id is taken in every pass, the layout pass included, or the controls after this one
        // would get different ids from pass to pass.
        var (id, index) = (NextId(), Open.Tree.AddControl(style, layout, title));
        Note(new GuiControl(GuiControlKind.Button, title));
        return Press(id, index, title, style, isOn: false);
    }

    /// <summary>Draws a toggle and returns its new value.</summary>
    public bool Toggle(bool isOn, string title, GuiStyle? style = null, GuiLayout layout = default)
    {
        style ??= Skin.Toggle;
        var (id, index) = (NextId(), Open.Tree.AddControl(style, layout, title));
        Note(new GuiControl(GuiControlKind.Toggle, title, Value: isOn ? 1f : 0f));
        // A press flips the value, as true ^ true gives false; without one, as in the layout pass,
        // it comes back unchanged.
        return isOn ^ Press(id, index, title, style, isOn);
    }

    /// <summary>Draws a slider and returns its new value. NaN is kept until the slider is moved.</summary>
    public float Slider(
        float value,
        float least,
        float most,
        GuiStyle? style = null,
        GuiStyle? thumbStyle = null,
        GuiLayout layout = default
    )
    {
        style ??= Skin.Slider;
        thumbStyle ??= Skin.SliderThumb;
        var (id, index) = (NextId(), Open.Tree.AddControl(style, layout, null, new Vector2(thumbStyle.Padding.Across * 4f, 0f)));
        var title = TakeCaption();
        Note(new GuiControl(GuiControlKind.Slider, title, Value: value));
        if (IsLayout)
            return value;

        var area = Open.Tree[index].Rect;
        var way = area.Width - thumbStyle.Padding.Across;
        // Min and Max put reversed bounds in order, since Math.Clamp throws when the lower one is
        // above the upper.
        if (IsCommanded(GuiVerb.Slide, title, out var given))
            return Math.Clamp(given.Value, Math.Min(least, most), Math.Max(least, most));
        // IsHeld comes first, so the press is taken even when the thumb has no room or the range
        // is not finite; the value then stays. With the area at 100, a way of 200, a left padding
        // of 5 and a range of 0 to 8, a pointer at 155 gives 50 / 200 = 0.25 and so 2.
        if (IsHeld(id, area) && way > 0f && float.IsFinite(most - least))
            value = float.Lerp(least, most, Math.Clamp((Event.Pointer.X - area.X - thumbStyle.Padding.Left) / way, 0f, 1f));
        if (IsRepaint)
            PaintSlider(id, area, way * ShareOf(value, least, most), style, thumbStyle);
        return value;
    }

    /// <summary>Draws a grid of options and returns the selected index, or -1.</summary>
    /// <param name="columns">-1 puts all options into one row.</param>
    public int SelectionGrid(int chosen, IReadOnlyList<string> options, int columns, GuiStyle? style = null)
    {
        style ??= Skin.Button;
        Note(new GuiControl(GuiControlKind.SelectionGrid, TakeCaption(), Value: chosen));
        // Zero also means one row, and the step of the loop stays at least 1. Seven options in 3
        // columns give rows of 3, 3 and 1.
        columns = columns > 0 ? columns : Math.Max(1, options.Count);
        using var all = BeginVertical();
        for (var first = 0; first < options.Count; first += columns)
        {
            using var row = BeginGroup(GuiNodeKind.Row, null, default, columns);
            for (var option = first; option < Math.Min(first + columns, options.Count); option++)
            {
                var (id, index) = (NextId(), Open.Tree.AddControl(style, default, options[option]));
                if (Press(id, index, options[option], style, option == chosen))
                    chosen = option;
            }
        }

        return chosen;
    }

    /// <summary>Keeps room for something that the caller draws.</summary>
    public GuiRect Reserve(float width, float height, GuiLayout layout = default) =>
        Open.Tree[Open.Tree.AddControl(Skin.Blank, layout, null, new Vector2(width, height))].Rect;

    public void Space(float pixels) => Reserve(pixels, pixels);

    /// <summary>The size of a text without wrapping, including the style's padding.</summary>
    public Vector2 Measure(string text, GuiStyle style) =>
        world.Text.Measure(text, style.Text) + new Vector2(style.Padding.Across, style.Padding.Down);

    private static float ShareOf(float value, float least, float most)
    {
        var share = (value - least) / (most - least);
        // A NaN value, or 0 / 0 when the value equals both bounds, would pass through Math.Clamp
        // as NaN, so it counts as 0.
        return float.IsNaN(share) ? 0f : Math.Clamp(share, 0f, 1f);
    }

    /// <summary>
    /// Clears the caption so that one label names at most one control. Callers take it in every
    /// pass, because commands compare the title outside the layout pass.
    /// </summary>
    private string TakeCaption()
    {
        var taken = caption ?? "";
        caption = null;
        return taken;
    }

    private void Note(GuiControl control)
    {
        if (IsLayout)
            page!.Controls.Add(control);
    }

    // Input

    private GuiControlId NextId() => new(Open, ++Open.ControlCount);

    /// <summary>
    /// Uses the clip in force at the moment, so it has to be asked while the control's own scroll
    /// views are open. A hovered window keeps the controls of other panes from reacting.
    /// </summary>
    private bool IsOver(GuiRect area) =>
        area.Contains(Event.Pointer) && canvas.Clip.Contains(Event.Pointer) && (hoveredWindow is null || hoveredWindow == pane);

    /// <summary>
    /// Serves buttons, toggles and grid options. The pointer has to go down and come up over the
    /// control; a release elsewhere is still consumed but returns false.
    /// </summary>
    private bool Press(GuiControlId id, int index, string title, GuiStyle style, bool isOn)
    {
        if (IsLayout)
            return false;
        if (IsCommanded(GuiVerb.Press, title, out _))
            return true;

        var area = Open.Tree[index].Rect;
        switch (Event.Kind)
        {
            case GuiEventKind.Repaint:
                // The pressed look needs the pointer over the control, so it shows whether a
                // release would count; the hover look appears only while no control has captured
                // the pointer.
                PaintText(index, style, style.StateFor(isOn, hot == id && IsOver(area), hot == default && IsOver(area), isFocused: false));
                break;
            case GuiEventKind.PointerDown when IsOver(area):
                hot = id;
                Consume();
                break;
            case GuiEventKind.PointerUp when hot == id:
                var isPressed = IsOver(area);
                Consume();
                return isPressed;
        }

        return false;
    }

    /// <summary>True from a press on this control until the pointer is released.</summary>
    private bool IsHeld(GuiControlId id, GuiRect area)
    {
        // The capture is set before the test below, so the press itself counts as held and a
        // slider jumps to it at once.
        if (Event.Kind == GuiEventKind.PointerDown && IsOver(area))
            hot = id;
        if (hot != id || Event.Kind is not (GuiEventKind.PointerDown or GuiEventKind.PointerDrag))
            return false;

        Consume();
        return true;
    }

    /// <summary>
    /// The press captures the control but returns false, so only later movement counts. The kind is
    /// read before IsHeld consumes the event.
    /// </summary>
    private bool IsDraggedFrom(GuiControlId id, GuiRect area)
    {
        var isDrag = Event.Kind == GuiEventKind.PointerDrag;
        return IsHeld(id, area) && isDrag;
    }

    // Painting

    private void PaintBackground(GuiRect area, GuiStyle style, GuiStyleState state)
    {
        if (state.Background is null || !canvas.IsVisible(area))
            return;

        if (state.Background is GuiShape shape)
            shape.Paint(canvas, area, style.Border, BackgroundColor);
        else
            canvas.Draw(state.Background, area, BackgroundColor);
    }

    private void PaintText(int index, GuiStyle style, GuiStyleState state)
    {
        ref var node = ref Open.Tree[index];
        if (!canvas.IsVisible(node.Rect))
            return;

        PaintBackground(node.Rect, style, state);
        if (node.Lines is { } lines)
            canvas.Draw(lines, CornerOf(lines, node.IsTextFitted, node.Rect.Within(style.Padding), style), state.TextColor * ContentColor);
    }

    /// <summary>Positions the text block; wrapped lines are already aligned within it.</summary>
    private static Vector2 CornerOf(TextLayout lines, bool isFitted, GuiRect area, GuiStyle style)
    {
        var free = isFitted || lines.Lines.Count > 1 ? 0f : area.Width - lines.Size.X;
        var x = style.Horizontal switch
        {
            HorizontalAlignment.Center => free / 2f,
            HorizontalAlignment.Right => free,
            _ => 0f,
        };
        var y = style.Vertical switch
        {
            VerticalAlignment.Top => 0f,
            VerticalAlignment.Bottom => area.Height - lines.Size.Y,
            _ => (area.Height - lines.Size.Y) / 2f,
        };
        return new Vector2(area.X + x, area.Y + y) + style.ContentOffset;
    }

    private void PaintWindow(GuiRect area, string title, GuiStyle style)
    {
        PaintBackground(area, style, style.Normal);
        // The title's strip lies between the top border and the top padding: a border of 4 and a
        // padding of 24 give a strip 20 high that starts 4 below the window's edge.
        var head = area.Within(style.Padding with { Top = style.Border.Top }) with { Height = style.Padding.Top - style.Border.Top };
        var lines = world.Text.Lay(title, style.Text, new Vector2(head.Width - style.ContentOffset.X, float.PositiveInfinity));
        var corner = new Vector2(head.X, head.Y + ((head.Height - lines.Size.Y) / 2f));
        canvas.Draw(lines, corner + style.ContentOffset, style.Normal.TextColor * ContentColor);
    }

    /// <summary>
    /// The offset runs to the thumb's left edge. The thumb's width has to match what Slider
    /// subtracts from the area, or painting and dragging would disagree.
    /// </summary>
    private void PaintSlider(GuiControlId id, GuiRect area, float offset, GuiStyle style, GuiStyle thumbStyle)
    {
        PaintBackground(area, style, style.Normal);
        var height = thumbStyle.FixedHeight > 0f ? thumbStyle.FixedHeight : area.Height;
        var thumb = new GuiRect(area.X + offset, area.Y, thumbStyle.Padding.Across, height);
        PaintBackground(thumb, thumbStyle, thumbStyle.StateFor(isOn: false, hot == id, IsOver(thumb), isFocused: false));
    }
}
