/*
 * Draws three leaning bars at the left of an object and a one-line title beside them, then returns
 * the title's label.
 */
using Engine.Text;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Headings behind the game's three bars.</summary>
public static class TitleTemplates
{
    private const float BarStep = 9f;
    private const float BarWidth = 5f;
    private const float BarHeight = 30f;
    private const float TextStart = 37f;

    private static readonly Color[] Bars = [Palette.Amber, Color.FromHex(0xFF6A1F), Palette.SignalRed];

    /// <summary>The title of a page or dialog.</summary>
    public static Label AddTitle(this SceneObject place, string text, TextStyle? style = null)
    {
        for (var i = 0; i < Bars.Length; i++)
        {
            // The bars start at 0, 9 and 18. The last one ends at 23, which leaves 14 before the
            // text, not counting the lean.
            var bar = place.Inside(Edge.Left, BarWidth, BarHeight, i * BarStep);
            bar.Name = "Bar";
            bar.AddComponent(
                new Image
                {
                    Color = Bars[i],
                    LeanDegrees = BasicTemplates.LeanDegrees,
                    IsHitTarget = false,
                }
            );
        }

        style ??= Lettering.Title;
        // A long title shrinks to no less than half its style's size, since it may not wrap.
        var title = place.Fill(left: TextStart).AddText(text, style with { AutoSize = (style.Size / 2f, style.Size), Wraps = false });
        place.Name = "Title";
        return title;
    }
}
