/*
 * Lists the sources of each currency's balance, then offers one editable balance per currency.
 * OnPush copies the current balances into newBalances, the text fields edit those copies, and
 * nothing reaches a currency until SetBalances turns each copy into a spend or an award.
 * ResetBalances spends what is there and refills the copies.
 */
using Engine.Injection;
using Engine.Json;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util.Notifications;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Shows how each balance comes about, and sets the balances by spending or awarding the difference.</summary>
public sealed class DesignConsoleBrowseCurrencyDataScreen() : SaveGameScreen("Currency Data")
{
    private const string Source = "Design Console";

    /// <summary>
    /// Holds the typed values. OnPush must fill an entry for each currency before SetBalances looks
    /// it up.
    /// </summary>
    private readonly Dictionary<CurrencyType, int> newBalances = [];

    [InjectedProperty]
    private MergedTransactionData Transactions { get; set; } = null!;

    [InjectedProperty]
    private ICurrencyData CurrencyData { get; set; } = null!;

    [InjectedProperty]
    private CurrencyManager CurrencyManager { get; set; } = null!;

    /// <summary>
    /// Evaluated anew by each loop, so the currencies are fetched from the manager each time.
    /// </summary>
    private IEnumerable<Currency> Currencies => Enum.GetValues<CurrencyType>().Select(CurrencyManager.GetCurrency);

    public override void OnPush()
    {
        foreach (var currency in Currencies)
            AddSources(currency);

        AddText("<b>Balance</b>");
        foreach (var currency in Currencies)
        {
            var type = currency.CurrencyType;
            newBalances[type] = currency.DisplayBalance;
            AddIntTextField($"{type} Balance", () => newBalances[type], balance => newBalances[type] = balance, 0, int.MaxValue);
        }

        AddButton("Set Balances", SetBalances);
        AddButton("Reset Earned/Spent", ResetBalances);
    }

    /// <summary>
    /// Tells observers about a balance that was set here. It must be called after the change,
    /// because the payload reads Balance at that moment.
    /// </summary>
    private static void NotifyChanged(Currency currency) =>
        NotificationCenter.DefaultCenter.PostNotification(
            Currency.CurrencyBalanceSetNotification,
            currency,
            new JsonMap { [Currency.AmountKey] = currency.Balance, [Currency.TypeKey] = currency.CurrencyType }
        );

    private void AddSources(Currency currency)
    {
        var type = currency.CurrencyType;
        var config = type.GetConfiguration();
        AddText($"<b>{type}</b>");
        AddText("Earned", () => $"{CurrencyData.GetEarned(type)}");
        AddText("Purchased", () => $"{Transactions.GetCurrency(type)}");
        // The optional sources get a line only where the configuration of this currency type
        // enables them.
        if (config.Brannoc)
            AddText("Brannoc", () => $"{Transactions.GetBrannocMergedCurrency(type)}");
        if (config.Offerwall)
            AddText("Offerwall", () => $"{Transactions.GetOfferwallMergedCurrency()}");
        if (config.OfferNetwork)
            AddText("Offer Network", () => $"{Transactions.GetOfferNetworkMergedCurrency()}");
        AddText("Spent", () => $"{CurrencyData.GetSpent(type)}");
        AddText("Max Balance", $"{currency.MaxBalance:N0}");
        AddToggle(
            "Skip Balance Modification On Spend",
            currency.SkipModifyBalanceOnSpend,
            isOn => currency.SkipModifyBalanceOnSpend = isOn
        );
    }

    private void SetBalances()
    {
        foreach (var currency in Currencies)
        {
            // Typing 120 over a displayed 80 awards 40, and typing 50 spends 30. Subtracting as
            // long avoids wraparound: 2147483647 typed over -5 gives 2147483652, which saturates
            // to 2147483647. A typed value of 0 or more also keeps the change above int.MinValue,
            // so it can be negated below.
            var change = int.CreateSaturating((long)newBalances[currency.CurrencyType] - currency.DisplayBalance);
            if (change == 0)
                continue;

            if (change < 0)
                currency.Spend(-change, Source);
            else
                currency.AwardInGame(change, Source);
            NotifyChanged(currency);
        }
    }

    private void ResetBalances()
    {
        foreach (var currency in Currencies)
        {
            currency.Spend(currency.Balance, Source);
            // The text fields read newBalances and not the currency, so the copy has to follow the
            // spend.
            newBalances[currency.CurrencyType] = currency.DisplayBalance;
        }
    }
}
