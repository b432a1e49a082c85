using Lattix.Saving;

namespace Lattix.GameData;

public sealed class StoreItemCurrencyPrice
{
    /// <summary>A formula that gives the amount.</summary>
    public string? PriceString { get; set; }

    public CurrencyType Currency { get; set; }
}
