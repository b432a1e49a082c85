/*
 * Routes a price in Zaps to a spendable that reports each successful payment to ZapManager; a
 * price in another currency comes from the base manager and leaves no history entry.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;

namespace PDLX.Currencies;

/// <summary>The game's currencies. Spending Zaps is recorded.</summary>
public sealed class PDLXCurrencyManager(ISaveGameBase saveGame, ZapManager zaps, ICurrencyData currencyData)
    : CurrencyManager(saveGame, currencyData)
{
    public override ISpendable GetSpendable(Currency currency, int amount, string? source) =>
        currency.CurrencyType == CurrencyType.Zaps
            ? new HistoryTrackingSpendableCurrencyAmount(zaps, currency, amount, source)
            : base.GetSpendable(currency, amount, source);
}
