/*
 * Edits text that the caller owns: a field gets the current text in each pass and returns the text
 * to keep. One shared editor holds the caret and selection of the field in focus, and a press on
 * another field replaces focus and editor together. Edit is the common path: it returns early for
 * layout and commands, reconciles the editor with the caller's text, then either paints or handles
 * pointer and keys.
 */
using Engine.Input;
using Engine.Text;

namespace Engine.Gui;

/// <summary>Fields to write in. One at a time has the keyboard.</summary>
public sealed partial class ImmediateGui
{
    private const float CaretWidth = 2f;

    private GuiControlId focus;
    private TextEditor editor = new();

    /// <summary>The field that takes typed text, in window pixels, y up; null while there is none.</summary>
    public UI.Rect? TypingArea { get; private set; }

    /// <summary>Takes the keyboard away from the field that has it.</summary>
    public void ClearFocus() => focus = default;

    /// <summary>Draws a text field and returns its new text.</summary>
    /// <param name="maxLength">Negative sets no limit.</param>
    public string TextField(string text, int maxLength = -1, GuiStyle? style = null, GuiLayout layout = default)
    {
        style ??= Skin.TextField;
        // The node gets no text, so the field does not grow with what is typed; a font size of 16
        // asks for a width of 96. TextArea passes its text and is sized by it.
        var index = Open.Tree.AddControl(style, layout, null, new Vector2(style.FontSize * 6f, style.LineHeight));
        return Edit(index, text, style, new TextEditor(text) { MaxLength = maxLength < 0 ? null : maxLength });
    }

    /// <summary>A field of several lines.</summary>
    /// <param name="isReadOnly">The text can be selected and copied only.</param>
    public string TextArea(string text, bool isReadOnly = false, GuiStyle? style = null, GuiLayout layout = default)
    {
        style ??= Skin.TextArea;
        var index = Open.Tree.AddControl(style, layout, text);
        return Edit(index, text, style, new TextEditor(text) { HasLines = true, IsReadOnly = isReadOnly });
    }

    private string Edit(int index, string text, GuiStyle style, TextEditor fresh)
    {
        var (id, title) = (NextId(), TakeCaption());
        Note(new GuiControl(GuiControlKind.TextField, title, text));
        if (IsLayout)
            return text;
        // The command works on the fresh editor and leaves focus and the shared editor alone; a
        // focused field picks up the new text when the caller passes it in again.
        if (IsCommanded(GuiVerb.Type, title, out var given))
            return Rewrite(fresh, given.Text);

        ref var node = ref Open.Tree[index];
        var area = node.Rect.Within(style.Padding);
        var shown = text;
        if (focus == id && editor.Text != text)
        {
            // The caller's text differs from the edited one. In a single line, typed text that
            // NumberDraft matches to it stays on show, so that writing is not disturbed; otherwise
            // the caller's text wins.
            if (!fresh.HasLines && NumberDraft.Matches(editor.Text, text))
                shown = editor.Text;
            else
                editor.Replace(text);
        }

        // A text area has lines from its node; a text field has none and is laid out here without
        // wrapping.
        var lines = node.Lines ?? world.Text.Lay(shown, style.Text, new Vector2(float.PositiveInfinity));
        var caretX = focus == id ? lines.CaretX(editor.Caret) : 0f;
        var top = fresh.HasLines ? area.Y : area.Y + ((area.Height - style.LineHeight) / 2f);
        // Moves the text left just far enough to show the caret: at 130 in an area 100 wide, 130 +
        // 2 - 100 shifts it by 32. Without focus the text starts at the left.
        var corner = new Vector2(area.X - Math.Max(0f, caretX + CaretWidth - area.Width), top);
        if (IsRepaint)
        {
            PaintField(ref node, id, lines, corner, style);
            return text;
        }

        PlaceCaret(id, node.Rect, lines, corner, fresh);
        if (focus != id || !TakeKeys(lines))
            return text;

        Consume();
        return editor.Text;
    }

    private static string Rewrite(TextEditor fresh, string text)
    {
        fresh.SelectAll();
        fresh.Insert(text);
        return fresh.Text;
    }

    /// <summary>A press gives the keyboard and places the caret; dragging selects.</summary>
    private void PlaceCaret(GuiControlId id, GuiRect area, TextLayout lines, Vector2 corner, TextEditor fresh)
    {
        var isPress = Event.Kind == GuiEventKind.PointerDown;
        if (!IsHeld(id, area))
            return;

        // Focus and editor change together, so the editor belongs to the focused field; a press in
        // that same field keeps its editor.
        if (isPress && focus != id)
            (focus, editor) = (id, fresh);
        // Event positions grow downwards and the layout's upwards, hence the swapped subtraction
        // for y.
        var index = lines.IndexAt(new Vector2(Event.Pointer.X - corner.X, corner.Y - Event.Pointer.Y));
        editor.MoveTo(index, extendsSelection: !isPress || IsDown(Key.LeftShift, Key.RightShift));
    }

    private bool TakeKeys(TextLayout lines)
    {
        if (Event.Kind == GuiEventKind.Text)
        {
            editor.Insert(Event.Text);
            return true;
        }

        if (Event.Kind != GuiEventKind.KeyDown)
            return false;

        var withShift = IsDown(Key.LeftShift, Key.RightShift);
        // Moving between lines needs the layout, so it is handled here; a single-line field passes
        // these keys on to the editor.
        if (editor.HasLines && Event.Key is Key.Up or Key.Down)
        {
            editor.MoveTo(IndexInNextLine(lines, Event.Key == Key.Up ? -1 : 1), withShift);
            return true;
        }

        return editor.Press(Event.Key, withShift, IsDown(Key.LeftControl, Key.RightControl), world.Platform);
    }

    /// <summary>
    /// Keeps the caret's x in the line above or below; beyond the first line it goes to the start
    /// of the text, beyond the last to its end.
    /// </summary>
    private int IndexInNextLine(TextLayout lines, int step)
    {
        var line = lines.LineOf(editor.Caret) + step;
        if (line < 0)
            return 0;
        if (line >= lines.Lines.Count)
            return editor.Text.Length;

        return lines.IndexAt(new Vector2(lines.CaretX(editor.Caret), lines.Lines[line].Baseline));
    }

    private bool IsDown(Key left, Key right) => heldKeys.Contains(left) || heldKeys.Contains(right);

    private void PaintField(ref GuiNode node, GuiControlId id, TextLayout lines, Vector2 corner, GuiStyle style)
    {
        if (!canvas.IsVisible(node.Rect))
            return;

        var state = style.StateFor(isOn: false, isHot: false, IsOver(node.Rect), focus == id);
        PaintBackground(node.Rect, style, state);
        // With top and bottom padding set to zero, only the side padding cuts off text that is
        // shifted sideways.
        canvas.PushClip(node.Rect.Within(style.Padding with { Top = 0f, Bottom = 0f }), ref node.Clip);
        if (focus == id)
        {
            // Turns y upwards: in a screen 600 high, a field at 100 with a height of 30 gets 470.
            TypingArea = new UI.Rect(node.Rect.X, ScreenSize.Y - node.Rect.Y - node.Rect.Height, node.Rect.Width, node.Rect.Height);
            PaintSelection(lines, corner);
        }

        canvas.Draw(lines, corner + style.ContentOffset, state.TextColor * ContentColor);
        // The caret shows for the first 0.6 of each second, on unscaled time.
        if (focus == id && !editor.IsReadOnly && world.Clock.UnscaledTime % 1.0 < 0.6)
            PaintCaret(lines, corner, state.TextColor);
        canvas.PopClip();
    }

    private void PaintSelection(TextLayout lines, Vector2 corner)
    {
        foreach (var line in lines.Lines)
        {
            var (start, end) = (Math.Max(editor.SelectionStart, line.TextStart), Math.Min(editor.SelectionEnd, line.TextEnd));
            if (start >= end)
                continue;

            // The index at a line's end can also be the start of the next line, where CaretX could
            // give that line's x, so the right edge comes from the line itself.
            var (from, to) = (lines.CaretX(start), end == line.TextEnd ? line.Left + line.Width : lines.CaretX(end));
            canvas.Fill(new GuiRect(corner.X + from, corner.Y - line.Top, to - from, line.Top - line.Bottom), Skin.Selection);
        }
    }

    private void PaintCaret(TextLayout lines, Vector2 corner, Color color)
    {
        var line = lines.Lines[lines.LineOf(editor.Caret)];
        canvas.Fill(new GuiRect(corner.X + lines.CaretX(editor.Caret), corner.Y - line.Top, CaretWidth, line.Top - line.Bottom), color);
    }
}
