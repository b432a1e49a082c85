using Engine.Text;

namespace PDLX.Kit.Controls;

/// <summary>Builds currency counters.</summary>
public static class CounterTemplate
{
    /// <param name="hasMore">Adds a button that leads to where there is more.</param>
    public static Counter AddCounter(this SceneObject place, string icon, long amount, bool hasMore = false)
    {
        place.Name = icon;
        place.AddSurface(Surfaces.NightPlate, leans: true);
        var height = Placement.WindowArea(place.Rect).Height;
        var (iconSize, moreWidth) = (MathF.Round(height * 0.56f), hasMore ? height : 0f);
        var text = place
            .Fill(iconSize + 18f, 0f, moreWidth + 8f)
            .AddText(
                "",
                Lettering.Value with
                {
                    Size = MathF.Round(height * 0.5f),
                    AutoSize = (8f, MathF.Round(height * 0.5f)),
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
                Icon = place.Inside(Edge.Left, iconSize, iconSize, 14f).AddIcon(icon),
                More = hasMore
                    ? place.Inside(Edge.Right, height * 0.78f, height * 0.7f, 7f).AddIconButton("plus", ButtonStyle.Small)
                    : null,
            }
        );
    }
}
