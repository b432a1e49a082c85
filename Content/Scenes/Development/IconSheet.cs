/*
 * Paints a sheet of all icons at two sizes, with samples of text, markup and colour beneath. The
 * component is a screen layer: it joins World.Layers when enabled and leaves when disabled, and
 * Paint draws the whole sheet anew at each call. Positions are given for a screen of 1280 by 720
 * and scaled to the real one.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using PDLX.Content.Art;
using PDLX.Kit;
using PDLX.Kit.Icons;

namespace PDLX.Content.Scenes.Development;

/// <summary>Shows every icon and the sizes of type, to judge them by eye.</summary>
public sealed class IconSheet : Component, IScreenLayer
{
    private const int Columns = 12;

    private static readonly TextStyle Caption = Lettering.Note with { Horizontal = HorizontalAlignment.Center };
    private static readonly TextStyle Line = Lettering.Value with { Weight = FontWeight.Medium };
    private static readonly TextLook Chrome = Lettering.Chrome with { Shadow = Color.Black, ShadowOffset = new Vector2(0f, -4f) };

    /// <summary>
    /// These test the markup, so the tags are meant to reach the text library. The doubled
    /// backslash passes on the escape as written, instead of letting C# turn it into one character.
    /// </summary>
    private static readonly string[] Lines =
    [
        "Win <b>💵 1,250</b>  <b>🏆 14</b>  <color=red>🎲 0</color>  \\ue034Skip 5m  <style=\"link\">A link</style>  x<sup>2</sup>  <s>12.50</s>",
        "<size=13>Small 13 px: AVATAR To 1234567890 (quick) <i>lean</i> <mark=#FFB21A66>marked</mark></size>  <u><#28a3f1>Blue</color> line</u>",
    ];

    public int Group => SortingLayer.Default.Order;

    public int Order => 0;

    protected override void OnEnabled() => World.Layers.Add(this);

    protected override void OnDisabled() => World.Layers.Remove(this);

    public void Paint(Painter painter)
    {
        var screen = World.Platform.Screen;
        // The smaller ratio keeps the whole sheet on the screen: 1920 by 1200 gives 1.5 and not
        // 1.67.
        var scale = Math.Min(screen.Width / 1280f, screen.Height / 720f);
        (painter.Transform, painter.CanvasScale) = (Matrix3x2.CreateScale(scale), scale);
        painter.Fill(new Rect(0f, 0f, 1280f, 720f), Palette.Panel, Palette.Row);

        var index = 0;
        foreach (var icon in GameIcons.All)
        {
            // Rows run downwards as y falls. Icon 14 is in column 2 of row 1, so its middle is at
            // 278, 572.
            var middle = new Vector2(70f + (index % Columns * 104f), 670f - (index / Columns * 98f));
            // An icon that the text library doesn't know, or knows without a colour, is drawn in
            // chalk.
            var own = World.Text.Library.FindIcon(icon.Name)?.Color ?? Palette.Chalk;
            painter.Draw(icon, new Rect(middle.X - 40f, middle.Y - 24f, 48f, 48f), own);
            painter.Draw(icon, new Rect(middle.X + 20f, middle.Y - 10f, 20f, 20f), own);
            // The caption box is 100 wide and starts 50 left of the middle, which fits the column
            // step of 104.
            var name = World.Text.Lay(icon.Name, Caption, new Vector2(100f, 20f));
            painter.Draw(name, new Vector2(middle.X - 50f, middle.Y - 28f), Palette.Chalk);
            index++;
        }

        for (var i = 0; i < Lines.Length; i++)
            painter.Draw(World.Text.Lay(Lines[i], Line, new Vector2(900f, 40f)), new Vector2(32f, 90f - (i * 36f)), Palette.Chalk);
        painter.Draw(ProgramIcon.Sprite, new Rect(250f, 112f, 64f, 64f), Color.White);
        painter.Fill(new Rect(330f, 128f, 260f, 14f), Palette.Heat.Evaluate(0f), Palette.Heat.Evaluate(0.5f));
        painter.Draw(
            World.Text.Lay("1,250 / 2,000 with a rim", Lettering.Display(16f), new Vector2(300f, 30f)),
            new Vector2(350f, 145f),
            Palette.Chalk,
            Lettering.Rim
        );
        painter.Draw(World.Text.Lay("142", Lettering.Hero, new Vector2(400f, 150f)), new Vector2(960f, 150f), Palette.Chalk, Chrome);
    }
}
