/*
 * Sells a single configured store item, so PickItem has nothing to draw and records only the kind
 * and the offer's ID.
 */
using Lattix.GameData;
using Lattix.Util.VKS;

namespace PDLX.Menu.Shop;

/// <summary>Offers one item of the store.</summary>
public sealed class ShopLiteralOffer : ShopOffer
{
    public StoreItem? StoreItem { get; set; }

    public ShopItemDisplay Display { get; set; } = new();

    public override bool CanSelect(EvaluatorVariables variables) => StoreItem is not null && base.CanSelect(variables);

    public override (ShopItem Item, ShopItemSaveEntry Entry)? PickItem(ShopOfferContext context) =>
        StoreItem is null
            ? null
            : (CreateItem(StoreItem, Display, context), new ShopItemSaveEntry { Kind = ShopItemSaveKind.Literal, OfferID = ID });

    /// <summary>
    /// Reads nothing from the entry, so a change to the configured item or display also reaches a
    /// saved page.
    /// </summary>
    public override ShopItem? ResolveItem(ShopOfferContext context, ShopItemSaveEntry entry) =>
        StoreItem is null ? null : CreateItem(StoreItem, Display, context);
}
