using Lattix.Analytics;
using Lattix.Saving.DataStorage;
using Lattix.Util.Device;

namespace Lattix.Saving;

/// <summary>One currency of one save game: its balance, and the rules by which it is earned and spent.</summary>
public sealed partial class Currency(CurrencyType type, ISaveGameBase saveGame, ICurrencyData currencyData)
{
    /// <summary>Posted after every change, with the new balance.</summary>
    public const string CurrencyBalanceSetNotification = "CurrencyBalanceSet";

    public const string CurrencySpentNotification = "CurrencySpent";

    public const string CurrencyGainedNotification = "CurrencyGained";

    // The details of these notifications
    public const string AmountKey = "amount";
    public const string SourceKey = "source";
    public const string TypeKey = "type";

    private const string InitialValueSource = "New game balance";

    private readonly ITransactionCurrencyData transactionCurrency = saveGame.Transactions;
    private readonly CurrencyConfiguration config = type.GetConfiguration();

    /// <summary>What a gain of currency was given for.</summary>
    public enum CurrencySourceType
    {
        Purchased = 0,
        Withdrawn = 1,
        EarnedFromOfferwall = 2,
        EarnedFromOfferNetwork = 3,
        EarnedFromBrannoc = 4,
        EarnedFromPromoCode = 5,
        EarnedInGame = 6,
    }

    public CurrencyType CurrencyType => type;

    /// <summary>Coins of a reward that are still on their way to the counter: 0 or less.</summary>
    public int Offset { get; set; }

    /// <summary>For developers: spending succeeds and takes nothing. It is not saved.</summary>
    public bool SkipModifyBalanceOnSpend { get; set; }

    public int Balance
    {
        get
        {
            var (current, balance) = (type.GetConfiguration(), currencyData.GetBalance(type));
            if (current.Offerwall)
                balance += transactionCurrency.GetOfferwallMergedCurrency();
            if (current.OfferNetwork)
                balance += transactionCurrency.GetOfferNetworkMergedCurrency();
            if (current.Brannoc)
                balance += transactionCurrency.GetBrannocMergedCurrency(type);
            return balance;
        }
    }

    /// <summary>What the player sees and can spend.</summary>
    public int DisplayBalance => Balance + Offset;

    public int MaxBalance => config.MaxBalanceInt ?? config.MaxBalance!.GetValue<int>(saveGame.AsContext());

    public bool MaxedOut => DisplayBalance >= MaxBalance;

    public int BalanceDistanceToMax => MaxBalance is var max && max == CurrencyConfiguration.Unlimited ? max : max - DisplayBalance;

    /// <summary>Refuses everything once the maximum is reached; the award that reaches it is given whole.</summary>
    /// <param name="source">Where in the game it comes from.</param>
    /// <returns>The amount that was given.</returns>
    public int AwardInGame(int amount, string? source)
    {
        if (amount < 1)
            return 0;

        if (MaxedOut)
        {
            LogCurrencyChange(source, CurrencySourceType.EarnedInGame, amount, CurrencyChangeType.GainFail);
            return 0;
        }

        Earn(amount, source);
        return amount;
    }

    /// <summary>Gives what the player has paid for, or gets back, also when the balance is at or above its maximum.</summary>
    public void AwardInFull(int amount, string? source)
    {
        if (amount > 0)
            Earn(amount, source);
    }

    /// <param name="usingTransactionID">Books the amount in this transaction instead of the balance.</param>
    public bool Spend(int amount, string? source, string? usingTransactionID = null)
    {
        if (amount < 0 || Balance < amount || DisplayBalance < amount)
        {
            LogCurrencyChange(source, CurrencySourceType.Purchased, amount, CurrencyChangeType.SpendFail);
            return false;
        }

        if (SkipModifyBalanceOnSpend)
            return true;

        if (string.IsNullOrEmpty(usingTransactionID))
            currencyData.Spend(type, amount);
        else
            transactionCurrency.SpendCurrencyAsTransaction(type, amount, usingTransactionID);
        CurrencySpent(source, amount);
        return true;
    }

    /// <summary>Moves what a transaction holds of this currency into the balance.</summary>
    public void MigrateCurrencyToLocal(string fromTransactionID)
    {
        var amount = transactionCurrency.RemoveCurrencyFromTransaction(type, fromTransactionID);
        if (amount > 0)
            currencyData.Earn(type, amount);
        else if (amount < 0)
            currencyData.Spend(type, -amount);
    }

    public void BecomeCurrentGame()
    {
        LattixAnalyticsEvents.SetCurrency(type, Balance);
        IssueManager.LogIssue(IssueType.Purchases, $"Setting initial {type} balance.\n{GetBalanceString()}");
        Skarnel.Instance.OnPause += SendPendingCurrencyChangeEventsNow;
        if (config.InitialValue > 0 && currencyData.GetEarned(type) == 0)
            AwardInGame(config.InitialValue, InitialValueSource);
    }

    public void ResignCurrentGame()
    {
        Skarnel.Instance.OnPause -= SendPendingCurrencyChangeEventsNow;
        IssueManager.LogIssue(IssueType.Purchases, $"Final {type} balance.\n{GetBalanceString()}");
        SendPendingCurrencyChangeEventsNow();
    }

    public override string ToString() => $"Currency:(CurrencyType:{type}, Balance:{Balance}, Offset:{Offset})";

    private void Earn(int amount, string? source)
    {
        currencyData.Earn(type, amount);
        CurrencyGained(source, CurrencySourceType.EarnedInGame, amount);
    }
}
