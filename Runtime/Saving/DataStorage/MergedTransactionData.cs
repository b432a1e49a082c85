/*
 * Keeps a save game's transactions and works out currency, inventory and expiry times by going
 * through them, so a balance changes only when a transaction does. Initialize has to come before
 * BecomeCurrentGame and the methods that need the clock, the save game or the reward context. New
 * transactions enter through AddTransaction, which refuses a known ID, empties the expiry cache
 * and raises the event. Amounts spent or added under a transaction ID are entries inside that
 * transaction, whose date moves forward so that Merge on another device prefers the changed copy.
 */
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Notifications;
using Lattix.Util.Time;

namespace Lattix.Saving.DataStorage;

/// <summary>The ledger of a save game: its transactions, and the totals granted by services outside the game.</summary>
[NeverNull]
[SerializationInclusionStrategy(InclusionStrategyLevel.None, InclusionStrategyLevel.None)]
public sealed partial class MergedTransactionData : ReflectionSerializable, ITransactionCurrencyData
{
    /// <summary>Until when each item lasts. Any change of the transactions empties it.</summary>
    private readonly Dictionary<string, DateTime> knownExpirationDates = [];

    private ISaveGameBase saveGame = null!;
    private ITimeSource timeSource = null!;
    private RewardDataContext rewardDataContext = null!;

    /// <summary>A transaction has come or gone.</summary>
    public event Action? TransactionsUpdated;

    public IReadOnlyList<TransactionData> AllTransactions => Transactions;

    /// <summary>
    /// Unclaimed transactions are not counted here, nor in the sums below; a reward has no effect
    /// on them until ClaimTransaction moves it over.
    /// </summary>
    public int Count => Transactions.Count;

    [Serialize]
    private List<TransactionData> Transactions { get; set; } = [];

    /// <summary>The transactions that are recorded but not yet given to the player.</summary>
    [Serialize]
    private List<TransactionData> UnclaimedTransactions { get; set; } = [];

    public void Initialize(ISaveGameBase game, ITimeSource clock, RewardDataContext context)
    {
        saveGame = game;
        timeSource = clock;
        rewardDataContext = context;
    }

    public void BecomeCurrentGame()
    {
        // Expiry comes first, so that the purchase count sent below leaves out what has just
        // expired.
        CleanExpiredTransactions(timeSource.Now);
        NotificationCenter.DefaultCenter.AddObserver(TransactionVerified, AnalyticsManager.TransactionVerifiedNotification);
        SendPurchaseCountAnalytic();
    }

    public void ResignCurrentGame() => NotificationCenter.DefaultCenter.RemoveObserver(this);

    /// <summary>Claimed or not.</summary>
    public bool TransactionExists(string id) => Transactions.Concat(UnclaimedTransactions).Any(transaction => transaction.Identifier == id);

    /// <summary>Ignores one that is there already.</summary>
    public void AddTransaction(TransactionData transaction)
    {
        // When AddEntryToTransaction has changed a transaction that is already in the list, its
        // call ends here: the new entry stays and the event is not raised.
        if (TransactionExists(transaction.Identifier))
            return;

        Transactions.Add(transaction);
        knownExpirationDates.Clear();
        // This only reports. The transaction has been added by now and stays, even when none of
        // its contents exist.
        if (!transaction.HasContentsForNonPurchaser && !transaction.Contents.ContentsExist(rewardDataContext))
        {
            Log.D($"Transaction data: {transaction}", logToCrashReport: true);
            Log.E("User did not receive any contents from their purchase!", logAsSevereFailure: true);
        }

        TransactionsUpdated?.Invoke();
    }

    /// <inheritdoc cref="AddTransaction"/>
    public void AddUnclaimedTransaction(TransactionData transaction)
    {
        if (!TransactionExists(transaction.Identifier))
            UnclaimedTransactions.Add(transaction);
    }

    public IReadOnlyList<TransactionData> GetUnclaimedTransactions() => UnclaimedTransactions;

    public void ClaimTransaction(TransactionData transaction)
    {
        // Removal has to come first, because AddTransaction also looks among the unclaimed and
        // would refuse the ID. An equal copy (same ID, date and contents) matches too, and a
        // second claim finds nothing and does nothing.
        if (UnclaimedTransactions.Remove(transaction))
            AddTransaction(transaction);
    }

    public void RemoveTransaction(string id)
    {
        // The unclaimed list is searched only when no claimed transaction had the ID. Removing
        // from it leaves the cache and the event alone, since neither depends on unclaimed
        // transactions.
        if (Transactions.RemoveAll(transaction => transaction.Identifier == id) == 0)
        {
            UnclaimedTransactions.RemoveAll(transaction => transaction.Identifier == id);
            return;
        }

        knownExpirationDates.Clear();
        TransactionsUpdated?.Invoke();
    }

    /// <summary>Forgets everything, and tells the expirable items whose time changes with it.</summary>
    public void ClearTransactions(IAppConfiguration configuration, ISaveGameBase game)
    {
        // IDs that the configuration does not know drop out at OfType. The array is filled now
        // because the list it reads is emptied further down.
        var items = Transactions
            .SelectMany(static transaction => transaction.GetExpirables())
            .Distinct()
            .Select(configuration.Expirables.Get)
            .OfType<IExpirableItem>()
            .ToArray();
        // Old is the later of bought and given time, New the given time alone. With bought time to
        // day 10 and given time to day 5, the item is told of day 5; with given time to day 12,
        // both are 12 and it hears nothing. Evaluated after the clearing, Old would have lost the
        // bought time.
        var changes = items
            .Select(item =>
                (Item: item, Old: game.Expirables.GetExpirationDate(item), New: game.Expirables.Expirables.GetExpirationDate(item.ID))
            )
            .Where(static change => change.Old != change.New)
            .ToArray();
        // Items hear of the change once before the clearing and once after it, so the first call
        // still sees the old ledger and the second the new one.
        foreach (var change in changes)
            change.Item.WillUpdateExpirationDate(change.New);

        UnclaimedTransactions.Clear();
        Transactions.Clear();
        knownExpirationDates.Clear();
        foreach (var change in changes)
            change.Item.DidUpdateExpirationDate(change.New);
    }

    /// <summary>
    /// Trust funds count only with what they have paid out so far, not with their full amount.
    /// </summary>
    public int GetCurrency(CurrencyType type) => Transactions.Sum(transaction => transaction.GetCurrency(type));

    public int GetInventory(string itemID) => Transactions.Sum(transaction => transaction.GetInventory(itemID));

    /// <summary>Each purchase extends the time that the earlier ones have left.</summary>
    public DateTime GetExpirationDate(IExpirableItem item)
    {
        if (knownExpirationDates.TryGetValue(item.ID, out var known))
            return known;

        // The fold below needs the oldest purchase first. For a ten-day item bought on days 1 and
        // 5, the order 5, 1 would end on day 25 instead of 21.
        var purchases = Transactions
            .Where(transaction => transaction.HasExpirable(item.ID))
            .Select(static transaction => transaction.TransactionDate.ToUniversalTime())
            .Order();
        // Each purchase starts at its own date or at the end reached so far, whichever is later:
        // day 1 gives day 11, day 5 then gives day 21, and a purchase on day 30 would start afresh
        // and give day 40. Without purchases the result is the minimum date, which is cached as
        // well.
        return knownExpirationDates[item.ID] = purchases.Aggregate(
            DateTime.MinValue,
            (end, date) => item.CalculateExpirationDate(date > end ? date : end)
        );
    }

    // Amounts in a named transaction, which is created on first use

    public void SpendCurrencyAsTransaction(CurrencyType type, int amount, string transactionID) =>
        AddEntryToTransaction(RewardEntryCurrency.Spend(type, amount), transactionID);

    public void SpendInventoryAsTransaction(string itemID, int amount, string transactionID) =>
        AddEntryToTransaction(RewardEntryInventory.Spend(itemID, amount), transactionID);

    /// <param name="generic">The catalogue need not know the item.</param>
    public void AddInventoryAsTransaction(string itemID, int amount, string transactionID, bool generic) =>
        AddEntryToTransaction(
            generic ? new RewardEntryGenericInventory(itemID, amount) : new RewardEntryInventory(itemID, amount),
            transactionID
        );

    public int RemoveCurrencyFromTransaction(CurrencyType type, string transactionID) =>
        RemoveEntryFromTransaction(transactionID, contents => contents.GetCurrency(type));

    /// <returns>The number that was there.</returns>
    public int RemoveInventoryFromTransaction(string itemID, string transactionID) =>
        RemoveEntryFromTransaction(transactionID, contents => contents.GetInventory(itemID));

    // Trust funds

    /// <returns>False when there was nothing to pay.</returns>
    public bool WithdrawAll(DateTime now)
    {
        var withdrew = false;
        // The operator |= does not short-circuit, so each transaction pays even after one has
        // paid. The copy keeps the loop valid if crediting the currency leads to a change of the
        // list.
        foreach (var transaction in Transactions.ToArray())
            withdrew |= transaction.WithdrawFromAll(saveGame, now);
        return withdrew;
    }

    /// <inheritdoc cref="WithdrawAll"/>
    public bool WithdrawForTransaction(TransactionData transaction, DateTime now) => transaction.WithdrawFromAll(saveGame, now);

    public int GetWithdrawableCurrency(DateTime now, CurrencyType type) =>
        Transactions.Sum(transaction => transaction.GetWithdrawableCurrency(now, type));

    public int CountTransactionsWithWithdrawableCurrency(DateTime now, CurrencyType? type = null) =>
        GetTransactionsWithWithdrawableCurrency(now, type).Count;

    /// <summary>
    /// Without a type, the withdrawable amounts of all currencies in a transaction are added
    /// together.
    /// </summary>
    public List<TransactionData> GetTransactionsWithWithdrawableCurrency(DateTime now, CurrencyType? type = null) =>
        Transactions.FindAll(transaction => transaction.GetWithdrawableCurrency(now, type) > 0);

    /// <summary>
    /// Counts the whole unpaid rest, including what cannot be withdrawn today.
    /// </summary>
    public int GetTotalRemainingTrustFundBalance(CurrencyType type) =>
        Transactions.Sum(transaction => transaction.GetRemainingTrustFundCurrency(type));

    public override string ToString() =>
        $"[{nameof(MergedTransactionData)}: {string.Join('\n', Transactions)}, Offerwall: {string.Join(", ", OfferwallBalances)}, "
        + $"OfferNetwork: {string.Join(", ", OfferNetworkBalances)}, "
        + $"Brannoc: {_brannocBalances.ToDictionary(static total => total.Key.ToString(), static total => total.Value).ToJson()}, "
        + $"Unclaimed: {string.Join('\n', UnclaimedTransactions)}]";

    /// <summary>
    /// Looks among the claimed transactions only, unlike TransactionExists.
    /// </summary>
    private TransactionData? Find(string id) => Transactions.Find(transaction => transaction.Identifier == id);

    private void AddEntryToTransaction(RewardEntry entry, string transactionID)
    {
        var now = timeSource.Now;
        var transaction = Find(transactionID) ?? new TransactionData(transactionID, now);
        Touch(transaction, now);
        // Negative amounts must be allowed, or spending could not be recorded as an entry.
        transaction.Contents.Add(entry, allowNegative: true);
        AddTransaction(transaction);
    }

    private int RemoveEntryFromTransaction(string transactionID, Func<RewardData, RewardEntry?> findEntry)
    {
        if (Find(transactionID) is not { } transaction)
            return 0;

        var sum = 0;
        // Removing the found entry lets the next search reach another one, until none is left:
        // entries of 3 and 4 return 7. The transaction itself stays in the ledger, even when
        // empty.
        while (findEntry(transaction.Contents) is { } entry)
        {
            transaction.Contents.Remove(entry);
            // Inside the loop, so a transaction without a matching entry keeps its date and does
            // not win a merge for nothing.
            Touch(transaction, timeSource.Now);
            sum += entry.Amount;
        }

        return sum;
    }

    /// <summary>Updates the transaction's date, because a merge keeps the later of two copies.</summary>
    private void Touch(TransactionData transaction, DateTime now)
    {
        // The date never moves back. With a clock set to an earlier time, the copy would otherwise
        // look older than it is and lose a merge.
        if (transaction.TransactionDate >= now)
            return;

        transaction.TransactionDate = now;
        // Expiry times are computed from transaction dates, so a moved date makes the cached ones
        // stale.
        knownExpirationDates.Clear();
    }

    private void TransactionVerified(Notification note)
    {
        if (Find(note.UserInfo.Get(AnalyticsManager.TransactionIDKey, "")!) is not { } transaction)
            return;

        // A repeated notification keeps the first verification date, and the count sent next is a
        // full recount, so it does not grow twice.
        transaction.MarkVerified(note.UserInfo.Get<DateTime>(AnalyticsManager.TransactionDateKey));
        SendPurchaseCountAnalytic();
    }

    private void SendPurchaseCountAnalytic() =>
        LattixAnalyticsEvents.SetVerifiedPurchaseCount(Transactions.Count(static transaction => transaction.Verified));
}
