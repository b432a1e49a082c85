/*
 * A price in one currency. It hands back the amount from the last call when that still fits, which
 * spares a new object when a price is asked for repeatedly.
 */
using Lattix.Saving;

namespace Lattix.GameData;

public sealed class StoreItemCurrencyPrice : StoreItemParseablePrice
{
    public CurrencyType Currency { get; set; }

    protected override ISpendable CreateSpendable(int amount, StoreItemContext storeItemContext, string? source, ISpendable? current)
    {
        var currency = storeItemContext.CurrencyManager.GetCurrency(Currency);
        // A null source fits any earlier one: after a price of 100 for "shop", asking with null
        // returns the same object, while "map" gets a new one.
        return
            current is SpendableCurrencyAmount same
            && same.Currency == currency
            && same.Amount == amount
            && (source is null || source == same.Source)
            ? current
            : storeItemContext.CurrencyManager.GetSpendable(currency, amount, source);
    }
}
