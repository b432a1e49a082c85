namespace Lattix.GameData;

/// <summary>Costs an amount of one currency.</summary>
public class CurrencyCostStoreItem : StoreItem
{
    public StoreItemCurrencyPrice? Price { get; set; }

    protected override IEnumerable<StoreItemParseablePrice> Prices => Price is null ? [] : [Price];
}
