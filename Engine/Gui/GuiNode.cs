using Engine.Drawing;
using Engine.Text;

namespace Engine.Gui;

internal enum GuiNodeKind : byte
{
    Control,
    Row,
    Column,

    /// <summary>A column that may be larger than its frame.</summary>
    Scroll,
}

/// <summary>
/// A control or group in a window's layout tree. Nodes are kept across frames, so that unchanged text is not laid out again.
/// </summary>
internal struct GuiNode
{
    public GuiNodeKind Kind;

    /// <summary>The index after its last descendant.</summary>
    public int End;

    public GuiStyle? Style;
    public GuiLayout Asked;
    public GuiEdges Margin;

    /// <summary>What it holds besides text.</summary>
    public Vector2 Content;

    public float LeastWidth;
    public float Width;
    public float Height;
    public bool StretchesWide;
    public bool StretchesHigh;

    /// <summary>Divides a row into this many equal parts; 0 lets its children decide.</summary>
    public int Columns;

    /// <summary>The node's rectangle; valid after the layout pass.</summary>
    public GuiRect Rect;

    public Vector2 ScrollPosition;
    public Vector2 ScrolledSize;
    public ClipShape? Clip;

    public string? Text;

    /// <summary>The text in its lines, from the upper left corner.</summary>
    public TextLayout? Lines;

    /// <summary>The width of the text without wrapping.</summary>
    public float TextWidth;

    private string? setText;
    private TextStyle? setStyle;
    private float setRoom;

    /// <summary>True when the lines were set to the control's width, and so are aligned within it.</summary>
    public readonly bool IsTextFitted => float.IsFinite(setRoom);

    public readonly GuiEdges Padding => Style?.Padding ?? default;

    /// <summary>Whether the lines are those of the present text.</summary>
    public readonly bool HasSetText => Holds(Text, Style?.Text);

    /// <summary>Takes the lines of the present text from a node that still has them.</summary>
    public bool TryTakeText(in GuiNode other)
    {
        if (!other.Holds(Text, Style?.Text))
            return false;

        (setText, setStyle, setRoom) = (other.setText, other.setStyle, other.setRoom);
        (Lines, TextWidth) = (other.Lines, other.TextWidth);
        return true;
    }

    public void SetText(ITextEngine engine)
    {
        (setText, setStyle, setRoom) = (Text, Style?.Text, float.PositiveInfinity);
        (Lines, TextWidth) = (null, 0f);
        if (Text is null || Style is null)
            return;

        Lines = engine.Lay(Text, Style.Text, new Vector2(float.PositiveInfinity));
        TextWidth = Lines.Size.X;
    }

    /// <summary>Wraps the text when it is wider than the available room.</summary>
    public void FitText(ITextEngine engine, float room)
    {
        if (Text is null || Style is null)
            return;

        room = Style.Text.Wraps && TextWidth > room + 0.5f ? room : float.PositiveInfinity;
        if (room == setRoom)
            return;

        setRoom = room;
        Lines = engine.Lay(Text, Style.Text, new Vector2(room, float.PositiveInfinity));
    }

    private readonly bool Holds(string? text, TextStyle? style) => setText == text && ReferenceEquals(setStyle, style);
}
