using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.Device;

namespace Lattix.Saving.DataStorage;

/// <summary>Merging two ledgers, and expiring transactions.</summary>
public sealed partial class MergedTransactionData
{
    /// <summary>What expired up to then is gone, and does not come back from another device.</summary>
    [Serialize]
    private DateTime LastExpirationDateApplied { get; set; }

    [Serialize]
    private Dictionary<string, OfferwallData> OfferwallBalances { get; set; } = [];

    [Serialize]
    private Dictionary<string, OfferNetworkData> OfferNetworkBalances { get; set; } = [];

    // Stored under this name.
    [Serialize]
    private Dictionary<CurrencyType, int> _brannocBalances { get; set; } = [];

    /// <summary>Takes the later copy of each transaction that both know, and the higher totals. What only the other has stays there.</summary>
    public void Merge(MergedTransactionData other)
    {
        CleanExpiredTransactions(other.LastExpirationDateApplied);
        foreach (var theirs in other.Transactions.Where(theirs => !HasExpired(theirs, LastExpirationDateApplied)))
        {
            var place = Transactions.FindIndex(mine => mine.Identifier == theirs.Identifier);
            if (place >= 0 && theirs.TransactionDate > Transactions[place].TransactionDate)
                Transactions[place] = theirs;
        }

        MergeTotals(OfferwallBalances, other.OfferwallBalances);
        MergeTotals(OfferNetworkBalances, other.OfferNetworkBalances);
        foreach (var (type, total) in other._brannocBalances)
            _brannocBalances[type] = _brannocBalances.TryGetValue(type, out var own) ? Math.Max(own, total) : total;
        knownExpirationDates.Clear();
    }

    /// <summary>Removes expired transactions. The build date is the earliest date used, whatever the clock says.</summary>
    public void CleanExpiredTransactions(DateTime now)
    {
        var horizon = new[] { now, BuildInfo.BuildDate, LastExpirationDateApplied }.Max();
        var expired = Transactions.FindAll(transaction => HasExpired(transaction, horizon));
        if (expired.Count == 0)
            return;

        Log.D($"Removing transactions expired before {horizon}");
        foreach (var transaction in expired)
        {
            Log.D($"Removing transaction: {transaction.Identifier} with expiration date {transaction.ExpirationDate}");
            Transactions.Remove(transaction);
        }

        LastExpirationDateApplied = horizon;
        knownExpirationDates.Clear();
    }

    /// <summary>Sets when a transaction expires. A past date is moved to the earliest allowed one.</summary>
    public void SetTransactionExpirationDate(string id, DateTime date)
    {
        if (Find(id) is not { } transaction)
            return;

        if (date < LastExpirationDateApplied)
        {
            var raised = LastExpirationDateApplied.AddTicks(1);
            Log.W($"Updating expiration date for {transaction} from {date} to {raised}");
            date = raised;
        }

        transaction.ExpirationDate = date;
    }

    public int SetOfferwallTotal(int newTotal) => SetTotal(OfferwallBalances, newTotal);

    public int SetOfferNetworkTotal(int newTotal) => SetTotal(OfferNetworkBalances, newTotal);

    public int GetOfferwallMergedCurrency() => OfferwallBalances.Values.Sum(static balance => balance.Earned);

    public int GetOfferNetworkMergedCurrency() => OfferNetworkBalances.Values.Sum(static balance => balance.Earned);

    public int SetBrannocTotal(CurrencyType type, int newTotal)
    {
        var change = newTotal - GetBrannocMergedCurrency(type);
        _brannocBalances[type] = newTotal;
        return change;
    }

    public int GetBrannocMergedCurrency(CurrencyType type) => _brannocBalances.GetValueOrDefault(type);

    private static bool HasExpired(TransactionData transaction, DateTime horizon) =>
        transaction.ExpirationDate != default && transaction.ExpirationDate <= horizon;

    private static void MergeTotals<T>(Dictionary<string, T> own, Dictionary<string, T> others)
        where T : ServiceTotal
    {
        foreach (var (device, theirs) in others)
        {
            if (own.TryGetValue(device, out var mine))
                (mine.ZeroValue, mine.Earned) = (Math.Max(mine.ZeroValue, theirs.ZeroValue), Math.Max(mine.Earned, theirs.Earned));
            else
                own[device] = theirs;
        }
    }

    /// <summary>Records a service's running total. The first report on a device only sets the baseline.</summary>
    private static int SetTotal<T>(Dictionary<string, T> balances, int newTotal)
        where T : ServiceTotal, new()
    {
        var device = DeviceUID.GetStandardDeviceID() ?? "";
        if (!balances.TryGetValue(device, out var balance))
            balances[device] = balance = new T { ZeroValue = newTotal };

        var increase = Math.Max(0, newTotal - balance.ZeroValue);
        balance.ZeroValue += increase;
        balance.Earned += increase;
        return increase;
    }

    /// <summary>What a service outside the game has given on one device.</summary>
    public abstract class ServiceTotal : ReflectionSerializable
    {
        /// <summary>The running total of the service when it reported last.</summary>
        public int ZeroValue { get; set; }

        /// <summary>The amount granted since the first report.</summary>
        public int Earned { get; set; }

        public override bool Equals(object? obj) =>
            obj is ServiceTotal other && other.GetType() == GetType() && other.ZeroValue == ZeroValue && other.Earned == Earned;

        public override int GetHashCode() => ZeroValue ^ Earned;

        public override string ToString() => $"[{GetType().Name}: ZeroValue={ZeroValue}, Earned={Earned}]";
    }

    public sealed class OfferwallData : ServiceTotal;

    public sealed class OfferNetworkData : ServiceTotal;
}
