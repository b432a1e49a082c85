using Engine.Injection;
using PDLX.Menu.Garage.Parts;

namespace PDLX.Menu.Shop.Page;

/// <summary>The card of upgrade material, which shows the part that it is for.</summary>
public sealed class ShopCardItemView : ShopOfferView
{
    public required VehiclePartSelectionButton Card { get; init; }

    [InjectedProperty]
    private ShopPartLookup Parts { get; set; } = null!;

    public override void Initialize(ShopItem item, string? cost)
    {
        base.Initialize(item, cost);
        if (Parts.FindPart(item) is { } part)
            Card.Initialize(part, quantity: ShopPartLookup.FormatQuantity(item));
    }
}
