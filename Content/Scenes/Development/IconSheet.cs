using Engine.Drawing;
using Engine.Objects;
using Engine.Text;
using Engine.UI;
using PDLX.Content.Art;
using PDLX.Content.Art.Icons;

namespace PDLX.Content.Scenes.Development;

/// <summary>Shows every icon and the sizes of type, to judge them by eye.</summary>
public sealed class IconSheet : Component, IScreenLayer
{
    private const int Columns = 12;

    private static readonly Color Chalk = Color.FromHex(0xF7F1E6);
    private static readonly TextStyle Note = new() { Size = 13f, Weight = FontWeight.SemiBold, Horizontal = HorizontalAlignment.Center };
    private static readonly TextStyle Line = new() { Size = 20f, Weight = FontWeight.Medium };
    private static readonly TextStyle Hero = new() { Size = 110f, Weight = FontWeight.Bold, Lean = 0.176f, CharacterSpacing = -4f };
    private static readonly TextLook Chrome = new()
    {
        Shadow = Color.Black,
        ShadowOffset = new Vector2(0f, -4f),
        Gradient = new LetterGradient(
            (0f, Color.White), (0.46f, Color.FromHex(0xF4EEE4)), (0.54f, Color.FromHex(0xB4ABB8)), (1f, Color.FromHex(0xEDE7E4))),
    };

    private static readonly TextStyle Rimmed = new() { Size = 16f, Weight = FontWeight.Bold, Lean = 0.176f };
    private static readonly TextLook Rim = new() { Outline = Color.FromHex(0x09080B) };

    private static readonly string[] Lines =
    [
        "Win <b>\U0001F4B5 1,250</b>  <b>\U0001F3C6 14</b>  <color=red>\U0001F3B2 0</color>  \\ue034Skip 5m  <style=\"link\">A link</style>  x<sup>2</sup>  <s>12.50</s>",
        "<size=13>Small 13 px: AVATAR To 1234567890 (quick) <i>lean</i> <mark=#FFB21A66>marked</mark></size>  <u><#28a3f1>Blue</color> line</u>",
    ];

    public int Order => 0;

    protected override void OnEnabled() => World.Layers.Add(this);

    protected override void OnDisabled() => World.Layers.Remove(this);

    public void Paint(Painter painter)
    {
        var screen = World.Platform.Screen;
        var scale = Math.Min(screen.Width / 1280f, screen.Height / 720f);
        (painter.Transform, painter.CanvasScale) = (Matrix3x2.CreateScale(scale), scale);
        painter.Fill(new Rect(0f, 0f, 1280f, 720f), Color.FromHex(0x141217), Color.FromHex(0x1E1B22));

        var index = 0;
        foreach (var icon in GameIcons.All)
        {
            var middle = new Vector2(70f + (index % Columns * 104f), 670f - (index / Columns * 98f));
            var own = World.Text.Library.FindIcon(icon.Name)?.Color ?? Chalk;
            painter.Draw(icon, new Rect(middle.X - 40f, middle.Y - 24f, 48f, 48f), own);
            painter.Draw(icon, new Rect(middle.X + 20f, middle.Y - 10f, 20f, 20f), own);
            var name = World.Text.Lay(icon.Name, Note, new Vector2(100f, 20f));
            painter.Draw(name, new Vector2(middle.X - 50f, middle.Y - 28f), Chalk);
            index++;
        }

        for (var i = 0; i < Lines.Length; i++)
            painter.Draw(World.Text.Lay(Lines[i], Line, new Vector2(900f, 40f)), new Vector2(32f, 90f - (i * 36f)), Chalk);
        painter.Draw(ProgramIcon.Sprite, new Rect(250f, 112f, 64f, 64f), Color.White);
        painter.Fill(new Rect(330f, 128f, 260f, 14f), Color.FromHex(0xFFC53A), Color.FromHex(0xFF8A1F));
        painter.Draw(World.Text.Lay("1,250 / 2,000 with a rim", Rimmed, new Vector2(300f, 30f)), new Vector2(350f, 145f), Chalk, Rim);
        painter.Draw(World.Text.Lay("142", Hero, new Vector2(400f, 150f)), new Vector2(960f, 150f), Chalk, Chrome);
    }
}
