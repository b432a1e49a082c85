using Engine.UI.Layout;

namespace PDLX.Kit.Controls;

/// <summary>Builds price labels.</summary>
public static class PriceLabelTemplate
{
    private const float IconPerText = 1.15f;

    /// <summary>An amount of a currency or another thing with an icon, as large as the text.</summary>
    public static PriceLabel AddPrice(this SceneObject place, string icon, int amount, float textSize = 18f, int margin = 0)
    {
        place.Name = icon;
        place.StackAcross(textSize * 0.45f, Alignment.MiddleCenter, new Padding(margin, margin, 0, 0));
        var size = MathF.Round(textSize * IconPerText);
        var price = place.AddComponent(
            new PriceLabel
            {
                Icon = place.Cell(size, size).AddIcon(icon),
                Amount = place.Cell().AddText("", Lettering.Value with { Size = textSize, Wraps = false }),
            }
        );
        price.Show(icon, amount);
        return price;
    }
}
