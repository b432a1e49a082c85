using Engine.Gui;
using Engine.Text;

namespace Lattix.DesignConsole.Controls;

/// <summary>The styles of all console controls: those of a skin, resized for one scale.</summary>
public sealed class DesignConsoleStyles
{
    /// <param name="screenWidth">Label columns take a quarter of it.</param>
    internal DesignConsoleStyles(GuiSkin skin, float scale, float screenWidth)
    {
        Window = skin.Window with
        {
            Text = Shrinking(skin.Window.Text),
            Padding = skin.Window.Padding with { Top = Scaled(skin.Window.Padding.Top) },
            ContentOffset = skin.Window.ContentOffset * scale,
        };
        Text = skin.Label with { FontSize = Scaled(12f) };
        PlainText = Text with { Text = Text.Text with { IsRich = false } };
        Label = Text with
        {
            Horizontal = HorizontalAlignment.Right,
            Vertical = VerticalAlignment.Middle,
            FixedWidth = screenWidth * 0.25f,
            Padding = Text.Padding with { Right = Scaled(5f) },
        };
        TextLabel = Label with { Vertical = VerticalAlignment.Top };
        Caption = Text with { Text = Text.Text with { Size = Scaled(9f), Wraps = false, Overflow = TextOverflow.Ellipsis } };
        Option = skin.Button with { Text = Shrinking(skin.Button.Text) };
        Button = skin.Button with { FontSize = Scaled(14f), Margin = GuiEdges.All(Scaled(6f)) };
        CellText = Text with { Margin = Button.Margin };
        TextField = skin.TextField with { FontSize = Scaled(12f) };
        InvalidTextField = TextField with
        {
            Normal = InRed(TextField.Normal)!,
            Hover = InRed(TextField.Hover),
            Focused = InRed(TextField.Focused),
        };
        Toggle = Resized(skin.Toggle, Scaled(14f), scale);
        CellToggle = Resized(skin.Toggle, Scaled(12f), scale * 0.7f) with { Margin = Button.Margin };

        var sliderHeight = Scaled(23f);
        Slider = skin.Slider with { FixedHeight = sliderHeight };
        SliderThumb = skin.SliderThumb with
        {
            FixedHeight = sliderHeight,
            Padding = new GuiEdges(sliderHeight / 2, 0f, sliderHeight / 2, 0f),
        };
        SliderValue = Label with
        {
            FixedWidth = Label.FixedWidth * 0.4f,
            Padding = Text.Padding,
            Text = Label.Text with { Size = Scaled(10f), Wraps = false },
        };

        TextStyle Shrinking(TextStyle text) => text with { Size = Scaled(14f), AutoSize = (Scaled(9f), Scaled(14f)) };

        int Scaled(float size) => Math.Max(1, (int)(size * scale));
    }

    public GuiStyle Window { get; }

    /// <summary>The column in front of an input control.</summary>
    public GuiStyle Label { get; }

    /// <summary>The column in front of a text. It stands beside the first line, however many follow.</summary>
    public GuiStyle TextLabel { get; }

    public GuiStyle Text { get; }

    /// <summary>One small line above a picture.</summary>
    public GuiStyle Caption { get; }

    /// <summary>Shows markup as it is written.</summary>
    public GuiStyle PlainText { get; }

    public GuiStyle Button { get; }

    /// <summary>One cell of a selection grid. Its font shrinks before a word would break.</summary>
    public GuiStyle Option { get; }

    public GuiStyle TextField { get; }

    public GuiStyle InvalidTextField { get; }

    public GuiStyle Toggle { get; }

    /// <summary>A text in a table, in line with the table's toggles and buttons.</summary>
    public GuiStyle CellText { get; }

    public GuiStyle CellToggle { get; }

    public GuiStyle Slider { get; }

    public GuiStyle SliderThumb { get; }

    public GuiStyle SliderValue { get; }

    private static GuiStyleState? InRed(GuiStyleState? state) => state is null ? null : state with { TextColor = new Color(1f, 0f, 0f) };

    private static GuiStyle Resized(GuiStyle style, float fontSize, float scale) =>
        style with
        {
            FontSize = fontSize,
            Border = Widened(style.Border, scale),
            Padding = Widened(style.Padding, scale),
            Margin = Widened(style.Margin, scale),
        };

    private static GuiEdges Widened(GuiEdges edges, float scale) =>
        new(
            MathF.Ceiling(edges.Left * scale),
            MathF.Ceiling(edges.Top * scale),
            MathF.Ceiling(edges.Right * scale),
            MathF.Ceiling(edges.Bottom * scale)
        );
}
