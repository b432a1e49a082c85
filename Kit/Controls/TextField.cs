using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;

namespace PDLX.Kit.Controls;

/// <summary>The frame of a field to type into: amber while the player writes, red when what stands in it will not do.</summary>
public sealed class TextField : UiComponent
{
    internal static readonly Sprite Usual = MakeFrame("field", Palette.Seam);

    private static readonly Sprite Focused = MakeFrame("focused field", Palette.Amber);
    private static readonly Sprite Wrong = MakeFrame("wrong field", Palette.SignalRed);

    public required TextInput Input { get; set; }

    public required Image Frame { get; set; }

    /// <summary>Stays until somebody clears it.</summary>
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
