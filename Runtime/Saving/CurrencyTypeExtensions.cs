/*
 * Finds the rules of a currency and writes amounts by them. The configuration cache and the reward
 * factory live in a State object that is fetched from World on each access, not in static fields
 * here. ToString turns the amount into full or shortened text, then puts it into a format string
 * from GetConfiguration. OverrideConfiguration writes to the same cache that GetConfiguration
 * reads first, so an override wins over loading.
 */
using System.Globalization;

namespace Lattix.Saving;

/// <summary>What holds for a currency in all save games.</summary>
public static class CurrencyTypeExtensions
{
    private const double Thousand = 1e3;
    private const double Million = 1e6;
    private const double Billion = 1e9;

    /// <summary>Smaller amounts are never shortened.</summary>
    private const double ShortenFrom = 1e4;

    /// <summary>Makes the reward of an amount; a game may have kinds of its own.</summary>
    public static Func<CurrencyType, int, RewardEntryCurrency> RewardEntryFactory
    {
        get => World.State<State>().RewardEntryFactory;
        set => World.State<State>().RewardEntryFactory = value;
    }

    private static Dictionary<CurrencyType, CurrencyConfiguration> Configurations => World.State<State>().Configurations;

    public static RewardEntryCurrency ToRewardEntry(this CurrencyType type, int amount) => RewardEntryFactory(type, amount);

    public static CurrencyConfiguration GetConfiguration(this CurrencyType type)
    {
        if (Configurations.TryGetValue(type, out var known))
            return known;

        var loaded = CurrencyConfiguration.LoadCurrencyConfiguration(type, out var isFinal);
        // Until the static configuration exists, the result is a plain default. Caching it would
        // hide the real settings once they arrive, so it is built anew on each call.
        if (isFinal)
            Configurations[type] = loaded;
        return loaded;
    }

    /// <param name="configuration">Null for the one that ships with the game.</param>
    public static void OverrideConfiguration(this CurrencyType type, CurrencyConfiguration? configuration)
    {
        // With the entry gone, the next GetConfiguration loads the shipped rules again.
        if (configuration is null)
            Configurations.Remove(type);
        else
            Configurations[type] = configuration;
    }

    /// <summary>An amount as players read it.</summary>
    /// <param name="shortStr">Writes 1.5M for 1,500,000.</param>
    public static string ToString(this CurrencyType type, double amount, bool shortStr)
    {
        if (double.IsNaN(amount))
            amount = 0.0;

        var (number, text) =
            shortStr && Math.Abs(amount) >= ShortenFrom ? Shorten(amount) : (amount, amount.ToString("N0", CultureInfo.InvariantCulture));
        // The format is looked up by the scaled number without its fraction: 1,500,000 uses the
        // entry for 1 when shortened, otherwise the entry for 1,500,000.
        return string.Format(CultureInfo.InvariantCulture, type.GetConfiguration().FormatStrings.GetValue((long)number)!, text);
    }

    private static (double Number, string Text) Shorten(double amount)
    {
        var (unit, suffix) = Math.Abs(amount) switch
        {
            < Million => (Thousand, "K"),
            < Billion => (Million, "M"),
            _ => (Billion, "B"),
        };
        var number = amount / unit;
        // Millions and billions below 10 units get two decimals, the rest one: 1,250,000 gives
        // 1.25M and 12,345 gives 12.3K.
        var text = number.ToString(unit == Thousand || Math.Abs(number) >= 10.0 ? "N1" : "N2", CultureInfo.InvariantCulture);
        // Zeros are trimmed before the point, so 20.0 becomes 20 and keeps its own zero.
        return (number, (text.Contains('.') ? text.TrimEnd('0').TrimEnd('.') : text) + suffix);
    }

    private sealed class State
    {
        public Dictionary<CurrencyType, CurrencyConfiguration> Configurations { get; } = [];

        public Func<CurrencyType, int, RewardEntryCurrency> RewardEntryFactory { get; set; } =
            static (type, amount) => new RewardEntryCurrency(type, amount);
    }
}
