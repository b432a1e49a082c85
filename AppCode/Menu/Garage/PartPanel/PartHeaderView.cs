/*
 * Copies one part's data into labels and images that are reused from part to part. A part needs a
 * PartType and a Rarity, while its Name and Brand may be null.
 */
using Engine.UI.Graphics;
using PDLX.GameData;

namespace PDLX.Menu.Garage.PartPanel;

/// <summary>The picture, name, type, brand and rarity at the top of the part panel.</summary>
public sealed class PartHeaderView : Component
{
    public required Label PartNameText { get; init; }

    public required Label PartTypeText { get; init; }

    public required Label PartRarityText { get; init; }

    public required Image PartRarityIconBackground { get; init; }

    public required Image RarityImageBackground { get; init; }

    public required Image PartIcon { get; init; }

    /// <summary>Wider than <see cref="PartIcon"/>.</summary>
    public required Image VehicleIcon { get; init; }

    public required Image BrandLogo { get; init; }

    public void Show(VehiclePart part)
    {
        PartNameText.Text = part.Name ?? "";
        // The icon is a sprite tag inside the text, so one label holds both icon and name.
        PartTypeText.Text = $"<sprite name=\"{part.PartType!.IconCharacter}\"> {part.PartType.DisplayName}";
        PartRarityText.Text = part.Rarity!.DisplayName;
        part.Rarity.LoadIconBackground(PartRarityIconBackground);
        part.Rarity.LoadManagementBackground(RarityImageBackground);

        // Both pictures share one place, so exactly one is active, and the thumbnail goes to that
        // one.
        PartIcon.SceneObject.IsActive = part is not VehicleBody;
        VehicleIcon.SceneObject.IsActive = part is VehicleBody;
        part.LoadDetailThumbnail(part is VehicleBody ? VehicleIcon : PartIcon);

        // Hiding the logo keeps the previous part's brand from staying on a part without one.
        BrandLogo.SceneObject.IsActive = part.Brand is not null;
        part.Brand?.LoadLogo(BrandLogo);
    }
}
