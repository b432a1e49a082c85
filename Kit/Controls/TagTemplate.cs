/*
 * Puts a leaning, tinted plate on an object and a centred one-line label inside it, and returns
 * the label so that its text can be changed later.
 */
using Engine.Text;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

public static class TagTemplate
{
    private const float TextShare = 0.58f;

    /// <summary>One or two words on a bright plate: a rarity, a level, a discount.</summary>
    public static Label AddTag(this SceneObject place, string text, Color color)
    {
        place.AddComponent(
            new Image
            {
                Sprite = Surfaces.Tag,
                Color = color,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );
        // The object needs its height beforehand: 20 gives size 12, which may shrink to 10. For
        // sizes under 10 both bounds are the same.
        var size = MathF.Round(Placement.WindowArea(place.Rect).Height * TextShare);
        return place
            .Fill(6f, 0f, 6f)
            .AddText(
                text,
                Lettering.Display(size) with
                {
                    AutoSize = (Math.Min(10f, size), size),
                    Wraps = false,
                },
                Palette.Ink,
                HorizontalAlignment.Center
            );
    }
}
