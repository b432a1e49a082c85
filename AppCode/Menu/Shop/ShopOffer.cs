using Lattix.GameData;
using Lattix.Util.VKS;

namespace PDLX.Menu.Shop;

/// <summary>Something that the shop may put on today's page.</summary>
public abstract class ShopOffer : Item
{
    /// <summary>How often it is chosen in comparison to others; without one it never is.</summary>
    public SerializableExpression? SelectionWeight { get; set; }

    /// <summary>Always without one.</summary>
    public SerializableExpression? Available { get; set; }

    public virtual string SoldOutMessage => "Come back tomorrow for more.";

    public float GetWeight(EvaluatorVariables variables) => SelectionWeight?.GetValue<float>(variables) ?? 0f;

    public virtual bool CanSelect(EvaluatorVariables variables) =>
        GetWeight(variables) > 0f && (Available is null or { IsEmpty: true } || Available.GetValue<bool>(variables));

    /// <summary>Null when there is nothing to offer this player.</summary>
    public abstract (ShopItem Item, ShopItemSaveEntry Entry)? PickItem(ShopOfferContext context);

    /// <summary>Makes a chosen item again; null when it is no longer possible.</summary>
    public abstract ShopItem? ResolveItem(ShopOfferContext context, ShopItemSaveEntry entry);

    public virtual void Purchased(ShopItemSaveEntry entry, ShopOfferContext context) { }

    /// <summary>Lets the formulas of store items know the item.</summary>
    public virtual void PopulatePurchaseVariables(EvaluatorVariables variables, ShopItemSaveEntry? entry) { }

    /// <param name="purchase">Called once, now or after asking the player, with the item to buy; null buys nothing.</param>
    public virtual void WillPurchase(StoreItem storeItem, ShopOfferContext context, Action<StoreItem?> purchase) => purchase(storeItem);

    /// <summary>A store item as it is now.</summary>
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
