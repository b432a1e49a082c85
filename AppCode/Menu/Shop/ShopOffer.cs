using Lattix.GameData;
using Lattix.Util.VKS;

namespace PDLX.Menu.Shop;

/// <summary>An offer that the shop's daily roll may pick.</summary>
public abstract class ShopOffer : Item
{
    /// <summary>The chance of being picked, relative to the other offers. An offer without a weight is never picked.</summary>
    public SerializableExpression? SelectionWeight { get; set; }

    /// <summary>Whether the offer takes part in the roll; it always does without a formula.</summary>
    public SerializableExpression? Available { get; set; }

    public virtual string SoldOutMessage => "Come back tomorrow for more.";

    public float GetWeight(EvaluatorVariables variables) => SelectionWeight?.GetValue<float>(variables) ?? 0f;

    public virtual bool CanSelect(EvaluatorVariables variables) =>
        GetWeight(variables) > 0f && (Available is null or { IsEmpty: true } || Available.GetValue<bool>(variables));

    /// <summary>Rolls an item; null when there is nothing to offer to this player.</summary>
    public abstract (ShopItem Item, ShopItemSaveEntry Entry)? PickItem(ShopOfferContext context);

    /// <summary>Restores an item from the save; null when its content no longer exists.</summary>
    public abstract ShopItem? ResolveItem(ShopOfferContext context, ShopItemSaveEntry entry);

    public virtual void Purchased(ShopItemSaveEntry entry, ShopOfferContext context) { }

    /// <summary>Sets the variables that the store item's formulas read during a purchase.</summary>
    public virtual void PopulatePurchaseVariables(EvaluatorVariables variables, ShopItemSaveEntry? entry) { }

    /// <param name="purchase">Must be called exactly once, at once or after asking the player, with the item to buy or null to cancel.</param>
    public virtual void WillPurchase(StoreItem storeItem, ShopOfferContext context, Action<StoreItem?> purchase) => purchase(storeItem);

    /// <summary>Evaluates the store item's formulas in the given context.</summary>
    protected ShopItem CreateItem(StoreItem storeItem, ShopItemDisplay? display, ShopOfferContext context, object? metadata = null) =>
        new()
        {
            Offer = this,
            StoreItem = storeItem,
            Display = display,
            IsHidden = storeItem.GetHidden(null, context.Evaluator),
            IsAvailable = storeItem.GetAvailable(null, context.Evaluator),
            Quantity = storeItem.Quantity,
            Metadata = metadata,
        };
}
