/*
 * Answers whether a store item can be offered, paid for and bought now, by combining the item's
 * own formulas with the balances of the save game.
 */
using Lattix.Util.VKS;

namespace Lattix.GameData;

public static class StoreItemExtensions
{
    /// <summary>Offered and shown.</summary>
    public static bool IsAvailable(this IStoreItem item, StoreItemContext? storeItemContext, EvaluatorVariables? context) =>
        item.GetAvailable(storeItemContext, context) && !item.GetHidden(storeItemContext, context);

    /// <summary>
    /// An item without prices is affordable, since TrueForAll is true for an empty array.
    /// </summary>
    public static bool IsAffordable(this IStoreItem item, StoreItemContext storeItemContext) =>
        Array.TrueForAll(item.GetPrice(storeItemContext, null), static price => price.CanAfford());

    /// <summary>
    /// The formulas for availability are evaluated only if the price can be paid.
    /// </summary>
    public static bool CanPurchase(this IStoreItem item, StoreItemContext storeItemContext, EvaluatorVariables? context) =>
        item.IsAffordable(storeItemContext) && item.IsAvailable(storeItemContext, context);
}
