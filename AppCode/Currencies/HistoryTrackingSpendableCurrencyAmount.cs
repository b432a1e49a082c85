using Lattix.GameData;
using Lattix.Saving;

namespace PDLX.Currencies;

/// <summary>A price in Zaps. Each payment makes one entry in the history, whatever its amount.</summary>
public sealed class HistoryTrackingSpendableCurrencyAmount(ZapManager zaps, Currency currency, int amount, string? source)
    : SpendableCurrencyAmount(currency, amount, source)
{
    public override bool Spend()
    {
        if (!base.Spend())
            return false;

        zaps.RecordZapSpent();
        return true;
    }
}
