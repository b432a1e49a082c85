/*
 * Overrides Prices with one sequence, built anew on each read: all currency prices first, then the
 * inventory prices.
 */
namespace Lattix.GameData;

/// <summary>Costs amounts of several currencies and items.</summary>
public class MultiCostStoreItem : StoreItem
{
    public StoreItemCurrencyPrice[] CurrencyPrices { get; set; } = [new()];

    public StoreItemInventoryPrice[] InventoryPrices { get; set; } = [];

    protected override IEnumerable<StoreItemParseablePrice> Prices => [.. CurrencyPrices, .. InventoryPrices];
}
