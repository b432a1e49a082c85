/*
 * Builds a card from a title, a level, a picture and a rarity colour, and returns a PartCard that
 * holds its pieces for later updates. Heights count from the card's lower edge: upgrade bar, name,
 * picture, then level, marker and quantity tag near the top. The size is read once, so the place
 * must have its final rect before the call. The marker and the tag start switched off.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Builds the card of a part or car.</summary>
public static class PartCardTemplate
{
    private const float Inset = 14f;
    private const float BarHeight = 15f;
    private const float NameHeight = 22f;
    private const float PictureShare = 0.7f;
    private const float MarkerSize = 26f;

    public static PartCard AddPartCard(this SceneObject place, string title, int level, Sprite? picture, Color rarity)
    {
        var card = place.AddCard(rarity);
        place.Name = title;
        var (width, height) = (Placement.WindowArea(place.Rect).Width, Placement.WindowArea(place.Rect).Height);
        var upgrade = Row(10f, BarHeight).AddProgressBar();
        var name = Row(30f, NameHeight)
            .AddText(
                title,
                Lettering.Body with
                {
                    Weight = FontWeight.SemiBold,
                    AutoSize = (11f, 16f),
                    Wraps = false,
                },
                null,
                HorizontalAlignment.Center
            );
        // The bar and name below and a margin of 12 above take 66. On a card 200 wide and 260
        // high, 194 remain, the picture gets min(194, 140) = 140 and starts at 54 + 27 = 81,
        // centred in the gap.
        var pictureHeight = Math.Min(height - 66f, width * PictureShare);
        var image = Row(54f + ((height - 66f - pictureHeight) / 2f), pictureHeight).AddPicture(picture);
        var levelText = Row(height - 30f, 22f).AddText($"{level}", Lettering.Display(17f));
        var marker = Row(height - 8f - MarkerSize, MarkerSize).Inside(Edge.Right, MarkerSize, MarkerSize, -6f);
        marker.AddComponent(
            new Image
            {
                Color = Palette.GoLine,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );
        marker.Fill(6f, 6f, 6f, 6f).AddIcon("up", Palette.Ink);
        marker.IsActive = false;

        // Starts 16 below the card's top and is 31 high, so it sticks out 15 above it.
        var tag = Row(height - 16f, 31f).Inside(Edge.Center, 54f, 31f);
        var quantity = tag.AddTag("", Palette.Chalk);
        tag.IsActive = false;
        return place.AddComponent(
            new PartCard
            {
                Card = card,
                Level = levelText,
                Title = name,
                Picture = image,
                Upgrade = upgrade,
                UpgradeMarker = marker,
                QuantityTag = tag,
                Quantity = quantity,
            }
        );

        // Shifts a row sideways in proportion to its distance from the card's middle, so that rows
        // follow the leaning edges. The two insets still add up to 28, which keeps the width the
        // same at every height.
        SceneObject Row(float fromBelow, float rowHeight)
        {
            var shift = Lettering.Lean * (fromBelow + (rowHeight / 2f) - (height / 2f));
            return place.Strip(fromBelow, rowHeight, Inset + shift, Inset - shift);
        }
    }
}
