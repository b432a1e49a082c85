/*
 * Builds a row of three leaning bars whose measures all derive from one height, so that they fit
 * any title.
 */
using Engine.UI.Graphics;
using PDLX.Content.Art;

namespace PDLX.Content.Templates;

/// <summary>The three bars that mark titles.</summary>
internal static class TitleBars
{
    /// <summary>
    /// From left to right. The width in Create counts on three colours, so a fourth would stick
    /// out.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Amber, Color.FromHex(0xFF8A1F), Palette.SignalRed];

    public static SceneObject Create(SceneObject parent, float height)
    {
        // A height of 50 gives bars of 9 at steps of 16, thus gaps of 7 and a total of 41.
        var (width, step) = (height * 0.18f, height * 0.32f);
        var bars = SceneObject.CreateUi("Bars", parent);
        bars.Rect.SizeDelta = new Vector2((step * 2f) + width, height);
        for (var i = 0; i < Colors.Length; i++)
        {
            var bar = SceneObject.CreateUi("Bar", bars);
            bar.AddComponent(new Image { Color = Colors[i], LeanDegrees = 10f, IsHitTarget = false });
            bar.Rect.Place(new Vector2(0f, 0.5f), new Vector2(i * step, 0f), new Vector2(width, height));
        }

        return bars;
    }
}
