using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace Lattix.Saving.DataStorage;

/// <summary>The lasting record of something that a player has received from outside the game's own economy.</summary>
public sealed class TransactionData : ReflectionSerializable, IEquatable<TransactionData>
{
    private const string TrustFundSource = "trust fund";

    // Stored under this name.
    private TransactionRewardData contents = [];

    public TransactionData() { }

    public TransactionData(string identifier, DateTime transactionDate)
    {
        Identifier = identifier;
        TransactionDate = PropertyList.NearestPListDateTime(transactionDate);
    }

    /// <summary>The transaction's ID, unique within a ledger.</summary>
    public string Identifier { get; private set; } = "";

    /// <summary>What granted the reward, for analytics and support.</summary>
    public string? Source { get; set; }

    /// <summary>When set, the transaction is valid although it grants nothing.</summary>
    public bool HasContentsForNonPurchaser { get; set; }

    /// <summary>When it happened or was last changed.</summary>
    public DateTime TransactionDate { get; set; }

    /// <summary>The store has confirmed the purchase.</summary>
    public bool Verified { get; private set; }

    public DateTime VerifiedDate { get; private set; }

    /// <summary>When the transaction expires; the minimum date means never.</summary>
    public DateTime ExpirationDate { get; set; }

    public double UsdPrice { get; set; }

    /// <summary>In the currency of the buyer.</summary>
    public double CurrencyPrice { get; set; }

    public string? CurrencyCode { get; set; }

    public string? ProductID { get; set; }

    /// <summary>Null while there is nothing in it.</summary>
    public JsonMap? Metadata { get; private set; }

    public RewardData Contents
    {
        get => contents;
        set => contents = new TransactionRewardData(value);
    }

    public int GetInventory(string itemID) => contents.GetInventory(itemID)?.Amount ?? 0;

    /// <summary>The amount of a currency, including what the trust funds have paid out.</summary>
    public int GetCurrency(CurrencyType type) =>
        (contents.GetCurrency(type)?.Amount ?? 0) + TrustFunds(type).Sum(static fund => fund.Withdrawn);

    public bool HasTrustFund(CurrencyType? type = null) => TrustFunds(type).Any();

    /// <summary>Those that have not paid today, also when nothing is left in them.</summary>
    public IEnumerable<RewardEntryTrustFund> GetWithdrawableTrustFundEntries(DateTime now, CurrencyType? type = null) =>
        TrustFunds(type).Where(fund => fund.LastDateWithdrawn.Date < now.Date);

    public int GetWithdrawableCurrency(DateTime now, CurrencyType? type = null) =>
        GetWithdrawableTrustFundEntries(now, type).Sum(static fund => fund.Withdrawable);

    public int GetRemainingTrustFundCurrency(CurrencyType type) => TrustFunds(type).Sum(static fund => fund.Amount - fund.Withdrawn);

    public bool HasExpirable(string itemID) => contents.GetExpirable(itemID) is not null;

    public IReadOnlyDictionary<string, int> GetInventoryEntries() =>
        contents.GetInventory().ToDictionary(static entry => entry.ItemID, static entry => entry.Amount);

    public IEnumerable<string> GetExpirables() => contents.OfType<RewardEntryExpirable>().Select(static entry => entry.ExpirableItemID);

    /// <summary>Marks the purchase as verified; later calls keep the first date.</summary>
    public void MarkVerified(DateTime date)
    {
        if (!Verified)
            (Verified, VerifiedDate) = (true, date);
    }

    /// <summary>Lets every trust fund pay for one day.</summary>
    /// <returns>False when none had anything to pay.</returns>
    public bool WithdrawFromAll(ISaveGameBase saveGame, DateTime now)
    {
        var hasPaid = false;
        foreach (var fund in GetWithdrawableTrustFundEntries(now).ToArray())
        {
            var before = fund.Withdrawn;
            hasPaid |= fund.Withdraw(now);
            saveGame
                .Currency.GetCurrency(fund.Currency)
                .CurrencyGained(Source ?? TrustFundSource, Currency.CurrencySourceType.Withdrawn, fund.Withdrawn - before);
        }

        return hasPaid;
    }

    /// <param name="value">Null removes the entry.</param>
    public void SetMetadata(string? key, object? value)
    {
        if (string.IsNullOrEmpty(key))
            return;

        if (value is null)
            RemoveMetadata(key);
        else
            (Metadata ??= [])[key] = value;
    }

    public void RemoveMetadata(string key)
    {
        Metadata?.Remove(key);
        if (Metadata is { Count: 0 })
            Metadata = null;
    }

    public T? GetMetadata<T>(string key, T? defaultValue = default) => Metadata.Get(key, defaultValue);

    /// <summary>Whether both record the same event with the same contents.</summary>
    public bool Equals(TransactionData? other) =>
        other is not null
        && Identifier == other.Identifier
        && TransactionDate == other.TransactionDate
        && contents.SequenceEqual(other.contents);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    public override string ToString() =>
        $"[TransactionData: Identifier={Identifier}, Source={Source}, TransactionDate={TransactionDate}, ExpirationDate={ExpirationDate}, Contents={Contents}]";

    private IEnumerable<RewardEntryTrustFund> TrustFunds(CurrencyType? type) =>
        contents.OfType<RewardEntryTrustFund>().Where(fund => type is null || fund.Currency == type);

    /// <summary>Keeps entries in the form for transactions, and also what was spent.</summary>
    public sealed class TransactionRewardData : RewardData
    {
        public TransactionRewardData() { }

        public TransactionRewardData(RewardData reward)
        {
            foreach (var entry in reward)
                Add(entry, allowNegative: true);
        }

        public override void Add(RewardEntry? entry, bool allowNegative) => base.Add(entry?.GetEntryForTransaction(), allowNegative);
    }
}
