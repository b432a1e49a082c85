using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Controls;

/// <summary>The frame of a text input: amber while it has focus, red when its content is invalid.</summary>
public sealed class TextField : UiComponent
{
    internal static readonly Sprite Usual = MakeFrame("field", Palette.Seam);

    private static readonly Sprite Focused = MakeFrame("focused field", Palette.Amber);
    private static readonly Sprite Wrong = MakeFrame("wrong field", Palette.SignalRed);

    public required TextInput Input { get; set; }

    public required Image Frame { get; set; }

    /// <summary>Marks the content as invalid until it is cleared again.</summary>
    public bool IsWrong { get; set; }

    public string Text
    {
        get => Input.Text;
        set => Input.Text = value;
    }

    protected override void Update() =>
        Frame.Sprite =
            IsWrong ? Wrong
            : Input.IsFocused ? Focused
            : Usual;

    private static Sprite MakeFrame(string name, Color line) =>
        new SurfaceSprite(
            name,
            new Surface
            {
                Fill = new Gradient(Color.FromHex(0x0C0A0E), Color.FromHex(0x0C0A0E)),
                Line = line,
                LineWidth = 2f,
                Radius = 3f,
                EdgeLight = 0f,
            }
        );
}
