namespace Lattix.GameData;

/// <summary>Costs an amount of one currency.</summary>
public class CurrencyCostStoreItem : StoreItem
{
    public StoreItemCurrencyPrice? Price { get; set; }
}
