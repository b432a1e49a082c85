/*
 * Ties an amount to a currency so that a price can be checked, paid and written as text. Nothing
 * is reserved: the balances are read from the currency at each call, and Spend passes the amount
 * and source on to it.
 */
using System.Globalization;
using Lattix.Saving;

namespace Lattix.GameData;

/// <param name="source">Where in the game it will be spent.</param>
public class SpendableCurrencyAmount(Currency currency, int amount, string? source) : ISpendable
{
    public Currency Currency => currency;

    public int Balance => currency.Balance;

    public int Amount => amount;

    public string? Source => source;

    public string SpendableName => currency.CurrencyType.GetConfiguration().DisplayName;

    /// <summary>Coins that are still flying to the counter cannot be spent.</summary>
    public bool CanAfford() => currency.DisplayBalance >= amount;

    public virtual bool Spend() => currency.Spend(amount, source);

    /// <summary>
    /// SpendingService adds up costs by the "I" text. Number formats need a capital N: "N0" turns
    /// 1234 into "1,234", while "n0" throws.
    /// </summary>
    public string ToString(string? format) =>
        format switch
        {
            null or "" or "G" or "g" => currency.CurrencyType.ToString(amount, shortStr: false),
            "S" or "s" => currency.CurrencyType.ToString(amount, shortStr: true),
            "A" or "a" => SpendableName,
            "I" or "i" => currency.CurrencyType.ToString(),
            ['N', ..] => amount.ToString(format, CultureInfo.InvariantCulture),
            _ => throw new FormatException($"The {format} format string is not supported."),
        };

    public override string ToString() => ToString(null);
}
