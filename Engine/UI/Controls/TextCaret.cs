using Engine.Drawing;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>Shows the caret and the selection of a text field; stands beside the field's label.</summary>
internal sealed class TextCaret : Graphic
{
    public const float Width = 2f;

    private bool wasVisible;

    public TextCaret() => IsHitTarget = false;

    public TextInput? Input { get; set; }

    public void Blink()
    {
        if (wasVisible != Input!.IsCaretVisible)
            MarkDirty();
    }

    protected internal override void Paint(Painter painter)
    {
        if (Input is not { IsFocused: true, Label: { } label })
            return;

        var layout = label.Layout;
        var area = label.Margins.Inside(Area);
        var corner = new Vector2(area.X, area.Top);
        var (start, end) = (Math.Min(Input.SelectionAnchor, Input.CaretPosition), Math.Max(Input.SelectionAnchor, Input.CaretPosition));
        for (var i = layout.LineOf(start); start != end && i <= layout.LineOf(end); i++)
        {
            var line = layout.Lines[i];

            // The end of a wrapped line is also the start of the next one, and looking for a place takes long in a long text.
            var left = start > line.TextStart ? layout.CaretX(start) : line.Left;
            var right = end < line.TextEnd ? layout.CaretX(end) : line.Left + line.Width;
            Fill(painter, corner, line, left, right, Input.SelectionColor);
        }

        wasVisible = Input.IsCaretVisible;
        if (!wasVisible || start != end)
            return;

        var x = layout.CaretX(end);
        Fill(painter, corner, layout.Lines[layout.LineOf(end)], x, x + Width, Input.CaretColor);
    }

    private static void Fill(Painter painter, Vector2 corner, in Text.TextLine line, float left, float right, Color color) =>
        painter.Fill(new Rect(corner.X + left, corner.Y + line.Bottom, right - left, line.Top - line.Bottom), color);
}
