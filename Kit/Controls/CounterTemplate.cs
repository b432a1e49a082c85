using Engine.Text;
using Engine.UI.Layout;

namespace PDLX.Kit.Controls;

/// <summary>Builds currency counters.</summary>
public static class CounterTemplate
{
    /// <summary>A layout group widens the counter for a long number. Where the width is fixed, the number gets a smaller font instead.</summary>
    /// <param name="hasMore">Adds a button that leads to where there is more.</param>
    public static Counter AddCounter(this SceneObject place, string icon, long amount, bool hasMore = false)
    {
        place.Name = icon;
        place.AddSurface(Surfaces.NightPlate, leans: true);
        var height = Placement.WindowArea(place.Rect).Height;
        var (iconSize, textSize) = (MathF.Round(height * 0.56f), MathF.Round(height * 0.5f));
        place.StackAcross(5f, Alignment.MiddleLeft, new Padding(14, hasMore ? 7 : 9, 0, 0));
        var picture = place.Cell(iconSize, iconSize).AddIcon(icon);
        var room = place.Cell(height: height);
        room.GetComponent<LayoutElement>()!.FlexibleWidth = 1f;
        var text = room.AddText(
            "",
            Lettering.Value with
            {
                Size = textSize,
                AutoSize = (8f, textSize),
                Wraps = false,
            },
            null,
            HorizontalAlignment.Right
        );
        text.SceneObject.Name = "Amount";
        var counting = text.SceneObject.AddComponent(new CountingText { Text = text });
        counting.JumpTo(amount);
        return place.AddComponent(
            new Counter
            {
                Amount = counting,
                Icon = picture,
                More = hasMore ? place.Cell(height * 0.78f, height * 0.7f).AddIconButton("plus", ButtonStyle.Small) : null,
            }
        );
    }
}
