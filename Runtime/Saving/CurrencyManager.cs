/*
 * Builds one Currency for each currency type and serves lookups, spendables and transaction
 * migration from that fixed set. While its game is current, it observes the default notification
 * center and turns the spent and gained notifications of its own currencies into the Spent and
 * Earned events. BecomeCurrentGame starts this and ResignCurrentGame ends it, so the two belong in
 * pairs. Initialize needs no instance: it registers formula variables that find the save game
 * through their context.
 */
using Lattix.GameData;
using Lattix.Saving.DataStorage;
using Lattix.Util.Notifications;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>The currencies of a save game.</summary>
public class CurrencyManager(ISaveGameBase saveGame, ICurrencyData currencyData)
{
    private readonly Dictionary<CurrencyType, Currency> currencies = Enum.GetValues<CurrencyType>()
        .ToDictionary(static type => type, type => new Currency(type, saveGame, currencyData));

    /// <summary>Raised only for the current game, and only for changes that name their source; so is <see cref="Earned"/>.</summary>
    public event Action<CurrencyType, int>? Spent;

    public event Action<CurrencyType, int>? Earned;

    public IEnumerable<Currency> Currencies => currencies.Values;

    /// <summary>Lets formulas read the balances that the player sees.</summary>
    public static void Initialize()
    {
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            // The lambda runs at each evaluation, so the value follows the save game of the
            // context and is 0.0 when there is none.
            EvaluatorVariables.Instance.SetVariable(
                $"Currency.{type}",
                (ref EvaluatorVariables? context) => context.GetSaveGame()?.Currency.GetCurrency(type).DisplayBalance ?? 0.0
            );
        }
    }

    public Currency GetCurrency(CurrencyType type) => currencies[type];

    /// <param name="source">Where in the game it will be spent.</param>
    public virtual ISpendable GetSpendable(Currency currency, int amount, string? source) =>
        new SpendableCurrencyAmount(currency, amount, source);

    /// <summary>
    /// Like the overload below, this ends in the virtual one, so a single override changes what all
    /// three return.
    /// </summary>
    public ISpendable GetSpendable(CurrencyType type, int amount, string? source) => GetSpendable(GetCurrency(type), amount, source);

    public ISpendable GetSpendable(CurrencyAmount currencyAmount, string? source) =>
        GetSpendable(currencyAmount.Currency, currencyAmount.Amount, source);

    public void MigrateTransactionToLocal(string transactionID)
    {
        foreach (var currency in Currencies)
            currency.MigrateCurrencyToLocal(transactionID);
    }

    public virtual void BecomeCurrentGame()
    {
        // The observers are added before the currencies are told, so a change posted while they
        // become current can already be reported.
        NotificationCenter.DefaultCenter.AddObserver(OnCurrencySpent, Currency.CurrencySpentNotification);
        NotificationCenter.DefaultCenter.AddObserver(OnCurrencyGained, Currency.CurrencyGainedNotification);
        foreach (var currency in Currencies)
            currency.BecomeCurrentGame();
    }

    public virtual void ResignCurrentGame()
    {
        NotificationCenter.DefaultCenter.RemoveObserver(this);
        foreach (var currency in Currencies)
            currency.ResignCurrentGame();
    }

    private void OnCurrencySpent(Notification notification) => Report(Spent, notification);

    private void OnCurrencyGained(Notification notification) => Report(Earned, notification);

    private void Report(Action<CurrencyType, int>? handlers, Notification notification)
    {
        // Currencies of another save game post under the same names, so the sender must match the
        // one held here for its type. Without an amount no event is raised; an amount that is not
        // an int is reported as 0.
        if (
            notification.Sender is Currency currency
            && currencies.GetValueOrDefault(currency.CurrencyType) == currency
            && notification.UserInfo?.TryGetValue(Currency.AmountKey, out var amount) == true
        )
        {
            handlers?.Invoke(currency.CurrencyType, amount as int? ?? 0);
        }
    }
}
