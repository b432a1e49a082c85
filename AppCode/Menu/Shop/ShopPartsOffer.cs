/*
 * Sells the upgrade material of one owned part, drawn at random from those of the configured
 * rarity. ShopStock calls PickItem during the daily roll and saves the returned entry. On a
 * restore it hands that entry to ResolveItem, which looks the part up by the saved ID and doesn't
 * draw again. Both build the item through CreateItem, so a restored item follows the current
 * price, quantity and formulas.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Menu.Shop;

/// <summary>Offers upgrade material for a random part that the player owns.</summary>
public sealed class ShopPartsOffer : ShopOffer
{
    private const string DisplayType = "card";

    /// <summary>The rarity of the parts to pick from.</summary>
    public PartRarity? Rarity { get; set; }

    public int Quantity { get; set; } = 1;

    public StoreItemCurrencyPrice? Price { get; set; }

    // Formulas of the store item that is created for the part.

    public SerializableExpression StoreItemAvailable { get; set; } = "1";

    public SerializableExpression StoreItemHidden { get; set; } = "0";

    public override (ShopItem Item, ShopItemSaveEntry Entry)? PickItem(ShopOfferContext context)
    {
        var parts = context
            .AppConfiguration.Inventory.GetItems<VehiclePart>()
            .Where(part => Fits(part) && context.RewardDataContext.Inventory[part.ID] > 0)
            .ToArray();
        // ShopStock's FillSlot treats null as a failed attempt and draws again.
        if (parts.Length == 0)
            return null;

        var part = parts[context.Rng.Next(parts.Length)];
        return (
            CreateItem(part, context),
            new ShopItemSaveEntry
            {
                Kind = ShopItemSaveKind.VehicleParts,
                OfferID = ID,
                Metadata = part.ID,
            }
        );
    }

    /// <summary>
    /// Ownership isn't checked again, so using up the part later in the day doesn't remove the
    /// offer. A part that no longer fits gives null, and the item is skipped.
    /// </summary>
    public override ShopItem? ResolveItem(ShopOfferContext context, ShopItemSaveEntry entry) =>
        context.AppConfiguration.Inventory.Get<VehiclePart>(entry.Metadata) is { } part && Fits(part) ? CreateItem(part, context) : null;

    /// <summary>
    /// The material check is what allows CreateItem to use UpgradeMaterial without a null test.
    /// </summary>
    private bool Fits(VehiclePart part) => part.Rarity == Rarity && part.UpgradeMaterial is not null;

    private ShopItem CreateItem(VehiclePart part, ShopOfferContext context)
    {
        var material = new RewardEntryInventory(part.UpgradeMaterial!.ID, Quantity);
        var storeItem = context.Instantiator.NewScriptableObject<CurrencyCostStoreItem>();
        storeItem.AssetName = $"{ID}_{material.ItemID}";
        storeItem.Price = Price;
        storeItem.SetContents([material]);
        (storeItem.Available, storeItem.Hidden) = (StoreItemAvailable, StoreItemHidden);
        storeItem.Description = material.GetDisplayString(context.RewardDataContext, includeQuantity: true);
        // Availability is evaluated once, here. On a restore, ShopStock has already put the
        // entry's PurchasesToday into the evaluator for the formula to read.
        return new ShopItem
        {
            Offer = this,
            StoreItem = storeItem,
            Display = new ShopItemDisplay { DisplayType = DisplayType, BottomText = part.Name ?? "" },
            IsAvailable = storeItem.GetAvailable(null, context.Evaluator),
            Quantity = Quantity,
        };
    }
}
