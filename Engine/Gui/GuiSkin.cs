/*
 * Holds a GuiStyle for each kind of control and builds the default look from one set of colours
 * and two base text styles. A style names only the states that look different; GuiStyle.StateFor
 * picks among them and falls back to Normal where the wanted one is absent. The backgrounds are
 * GuiShape objects that paint themselves from the style's Border and a tint, so the paddings,
 * borders and shape sizes chosen here have to agree with each other. A copy made by "with" shares
 * the styles it does not replace.
 */
using Engine.Text;

namespace Engine.Gui;

/// <summary>The look of every kind of control. A skin with other values is a copy made by "with".</summary>
public sealed record GuiSkin
{
    /// <summary>Controls lean as their italic letters do.</summary>
    internal const float Lean = TextStyle.ItalicLean;

    private static readonly Color Night = Color.FromHex(0x09080B);
    private static readonly Color Seam = Color.FromHex(0x3D3844);
    private static readonly Color Chalk = Color.FromHex(0xF7F1E6);
    private static readonly Color Steel = Color.FromHex(0xB9B1BC);
    /// <summary>
    /// Marks what is in use: the crown of a window, the frame of a focused field, a pressed
    /// button's text, a dragged thumb and selected text.
    /// </summary>
    private static readonly Color Amber = Color.FromHex(0xFFB21A);
    private static readonly Color Go = Color.FromHex(0x3BF296);

    private static readonly TextStyle Reading = new()
    {
        Size = 14f,
        Weight = FontWeight.Medium,
        Vertical = VerticalAlignment.Middle,
    };
    /// <summary>
    /// Leans by the same constant as the plates, so that the letters run parallel to the slanted
    /// sides of a button.
    /// </summary>
    private static readonly TextStyle Pressing = Reading with
    {
        Weight = FontWeight.Bold,
        Lean = Lean,
        Horizontal = HorizontalAlignment.Center,
    };

    // Controls are mostly drawn in half their brightness, which leaves room to tint them; so the fills are light here.
    private static readonly Color KeyTop = Color.FromHex(0x6E647C);
    private static readonly Color KeyBottom = Color.FromHex(0x504859);

    /// <summary>
    /// The states differ only in the colour of the frame. GuiPlate fills the whole area with that
    /// colour and then paints the plate inside Border, so the 2 pixels of Border are the thickness
    /// of the frame.
    /// </summary>
    private static readonly GuiStyle Field = new()
    {
        Normal = new GuiStyleState(Chalk, new GuiPlate("field", Color.FromHex(0x18141C), Color.FromHex(0x18141C)) { Frame = Seam }),
        Hover = new GuiStyleState(Chalk, new GuiPlate("field hover", Color.FromHex(0x18141C), Color.FromHex(0x18141C)) { Frame = Steel }),
        Focused = new GuiStyleState(
            Chalk,
            new GuiPlate("field focused", Color.FromHex(0x18141C), Color.FromHex(0x18141C)) { Frame = Amber }
        ),
        Text = Reading with { IsRich = false },
        Margin = GuiEdges.All(4f),
        Padding = new GuiEdges(8f, 5f, 8f, 5f),
        Border = GuiEdges.All(2f),
    };

    /// <summary>
    /// Static initializers run from top to bottom, and this one runs all the property initializers
    /// below. The static colours and styles they read must therefore stay above it; one moved
    /// beneath would still be null or blank here.
    /// </summary>
    public static GuiSkin Default { get; } = new();

    /// <summary>
    /// The top border of 4 is the height of the crown, which GuiPlate paints over the upper edge of
    /// the plate. The top padding of 38 starts the content well below it.
    /// </summary>
    public GuiStyle Window { get; init; } =
        new()
        {
            Normal = new GuiStyleState(
                Chalk,
                new GuiPlate("window", Color.FromHex(0x1E1B22, 0.98f), Color.FromHex(0x141217, 0.98f)) { Crown = Amber }
            ),
            Text = Pressing with
            {
                Size = 16f,
                Horizontal = HorizontalAlignment.Left,
                Vertical = VerticalAlignment.Top,
                Wraps = false,
                Overflow = TextOverflow.Ellipsis,
            },
            Padding = new GuiEdges(14f, 38f, 14f, 12f),
            Border = new GuiEdges(0f, 4f, 0f, 0f),
            ContentOffset = new Vector2(4f, 0f),
        };

    /// <summary>
    /// Has no background, so only the text is coloured. Without padding at the sides, its text
    /// begins exactly at the edge of its rectangle.
    /// </summary>
    public GuiStyle Label { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Chalk),
            Text = Reading,
            Margin = GuiEdges.All(4f),
            Padding = new GuiEdges(0f, 2f, 0f, 2f),
        };

    /// <summary>
    /// The pressed state has no foot, which makes the key look pushed down. The lower padding is 2
    /// larger than the upper, which lifts the text by 1 pixel, away from the foot. A button that is
    /// on keeps its look under the pointer, because StateFor tries OnNormal before Hover.
    /// </summary>
    public GuiStyle Button { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Chalk, new GuiPlate("button", KeyTop, KeyBottom) { Lean = Lean, Foot = 3f }),
            Hover = new GuiStyleState(
                Chalk,
                new GuiPlate("button hover", Brighter(KeyTop), Brighter(KeyBottom)) { Lean = Lean, Foot = 3f }
            ),
            Active = new GuiStyleState(Amber, new GuiPlate("button active", KeyBottom, KeyBottom) { Lean = Lean }),
            OnNormal = new GuiStyleState(
                Color.FromHex(0x150D05),
                new GuiPlate("button on", Color.FromHex(0xFFC94A), Color.FromHex(0xFFA512))
                {
                    Lean = Lean,
                    Foot = 3f,
                    KeepsColor = true,
                }
            ),
            Text = Pressing,
            Margin = GuiEdges.All(5f),
            Padding = new GuiEdges(6f, 6f, 6f, 8f),
        };

    public GuiStyle TextField { get; init; } = Field;

    /// <summary>
    /// Setting Vertical replaces the Text of the copy only, so the shared Field and the single-line
    /// TextField keep their alignment.
    /// </summary>
    public GuiStyle TextArea { get; init; } = Field with { Vertical = VerticalAlignment.Top };

    /// <summary>
    /// GuiSwitch takes its size from the left border: 46 less a gap of 8 gives a switch 38 wide and
    /// about 18 high. The left padding is the same 46, so that the text starts beyond the switch;
    /// change both together.
    /// </summary>
    public GuiStyle Toggle { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Steel, new GuiSwitch("off", isOn: false, KeyTop, Steel)),
            Hover = new GuiStyleState(Chalk, new GuiSwitch("off hover", isOn: false, Brighter(KeyTop), Chalk)),
            OnNormal = new GuiStyleState(Chalk, new GuiSwitch("on", isOn: true, Color.White, Go)),
            Text = Reading,
            Margin = GuiEdges.All(4f),
            Padding = new GuiEdges(46f, 4f, 4f, 4f),
            Border = new GuiEdges(46f, 0f, 0f, 0f),
        };

    /// <summary>
    /// The fixed height stands in for a text that would give the control its height. GuiGroove
    /// fills 0.4 of it: 22 gives a groove 9 pixels high.
    /// </summary>
    public GuiStyle Slider { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Chalk, new GuiGroove("slider", Night)),
            Margin = GuiEdges.All(4f),
            FixedHeight = 22f,
        };

    /// <summary>
    /// As high as the slider itself, so it stands out above and below the thinner groove.
    /// </summary>
    public GuiStyle SliderThumb { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Chalk, new GuiPlate("thumb", Chalk, Steel) { Lean = Lean, KeepsColor = true }),
            Active = new GuiStyleState(Chalk, new GuiPlate("thumb active", Amber, Amber) { Lean = Lean, KeepsColor = true }),
            Padding = new GuiEdges(8f, 0f, 8f, 0f),
            FixedHeight = 22f,
        };

    /// <summary>The style of scroll views; its right padding is the width of the bar.</summary>
    public GuiStyle Scroll { get; init; } = new() { Normal = new GuiStyleState(Chalk), Padding = new GuiEdges(0f, 0f, 12f, 0f) };

    /// <summary>
    /// Half as wide as the 12 pixels that Scroll keeps free at its right, which leaves 6 pixels of
    /// space beside the thumb.
    /// </summary>
    public GuiStyle ScrollThumb { get; init; } =
        new()
        {
            Normal = new GuiStyleState(Chalk, new GuiPlate("scroll thumb", Seam, Seam) { KeepsColor = true }),
            Hover = new GuiStyleState(Chalk, new GuiPlate("scroll thumb hover", Steel, Steel) { KeepsColor = true }),
            Active = new GuiStyleState(Chalk, new GuiPlate("scroll thumb active", Amber, Amber) { KeepsColor = true }),
            FixedWidth = 6f,
        };

    /// <summary>An invisible style that only takes up room.</summary>
    internal GuiStyle Blank { get; } = new() { Normal = new GuiStyleState(Chalk), Stretches = false };

    /// <summary>The background of selected text.</summary>
    public Color Selection { get; init; } = Amber.WithAlpha(0.35f);

    private static Color Brighter(Color color) => Color.Lerp(color, Color.White, 0.16f);
}
