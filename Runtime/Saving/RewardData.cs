using System.Collections;
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>A set of things to give to the player, or to charge. Entries for the same thing are summed.</summary>
public class RewardData : ReflectionSerializable, ICollection<RewardEntry>
{
    private readonly List<RewardEntry> entries = [];

    public RewardData() { }

    public RewardData(IEnumerable<RewardEntry> entries) => AddRange(entries);

    public int Count => entries.Count;

    public bool IsReadOnly => false;

    /// <summary>Null removes the entry.</summary>
    [AllowNull]
    public RewardEntry this[int index]
    {
        get => entries[index];
        set
        {
            if (value is not null && !entries.Where((_, place) => place != index).Any(other => other.CanCombine(value)))
            {
                entries[index] = value;
                return;
            }

            entries.RemoveAt(index);
            Add(value);
        }
    }

    public void Add(RewardEntry? item) => Add(item, allowNegative: false);

    /// <summary>Adds an entry. A zero amount is dropped, and so is a negative one unless it is allowed.</summary>
    public virtual void Add(RewardEntry? entry, bool allowNegative)
    {
        if (entry is null || (entry.Amount < 1 && !allowNegative))
            return;

        var place = entries.FindIndex(other => other.CanCombine(entry));
        if (place < 0)
            entries.Add(entry);
        else if (entries[place].Combine(entry) is { } sum)
            entries[place] = sum;
        else
            entries.RemoveAt(place);
    }

    public RewardData AddRange(IEnumerable<RewardEntry>? others)
    {
        foreach (var entry in others ?? [])
            Add(entry);
        return this;
    }

    public RewardData AddCurrency(CurrencyType type, int amount)
    {
        if (amount > 0)
            Add(type.ToRewardEntry(amount));
        return this;
    }

    /// <param name="isGeneric">The catalogue need not know the item.</param>
    public RewardData AddInventory(string? itemID, int amount, bool isGeneric = false)
    {
        if (itemID is not null && amount > 0)
            Add(isGeneric ? new RewardEntryGenericInventory(itemID, amount) : new RewardEntryInventory(itemID, amount));
        return this;
    }

    public RewardData AddExpirable(string? itemID)
    {
        if (itemID is not null)
            Add(new RewardEntryExpirable(itemID));
        return this;
    }

    public RewardData AddRealItem(string? id, string? name, string verificationCode)
    {
        if (!string.IsNullOrEmpty(id) && !string.IsNullOrEmpty(name))
            Add(new RewardEntryRealItem(id, name, verificationCode));
        return this;
    }

    public RewardData AddTrustFund(CurrencyType currency, int amount, int paidPerDay)
    {
        if (amount < 1)
            throw new ArgumentException("Trust fund must have a positive total", nameof(amount));
        if (paidPerDay < 1)
            throw new ArgumentException("Trust fund must have a positive per day withdrawal limit", nameof(paidPerDay));

        Add(new RewardEntryTrustFund(currency, amount, paidPerDay));
        return this;
    }

    // Each of these gives null when there is no such entry.

    public RewardEntryCurrency? GetCurrency(CurrencyType type) => GetCurrencies().FirstOrDefault(entry => entry.Type == type);

    public IEnumerable<RewardEntryCurrency> GetCurrencies() => entries.OfType<RewardEntryCurrency>();

    public RewardEntryInventory? GetInventory(string id) => GetInventory().FirstOrDefault(entry => entry.ItemID == id);

    public IEnumerable<RewardEntryInventory> GetInventory() => entries.OfType<RewardEntryInventory>();

    public RewardEntryExpirable? GetExpirable(string id) =>
        entries.OfType<RewardEntryExpirable>().FirstOrDefault(entry => entry.ExpirableItemID == id);

    public RewardEntryTrustFund? GetTrustFund(CurrencyType type) =>
        entries.OfType<RewardEntryTrustFund>().FirstOrDefault(entry => entry.Currency == type);

    public RewardEntryRealItem? GetRealItem() => entries.OfType<RewardEntryRealItem>().FirstOrDefault();

    /// <summary>Compares keys, and no amounts.</summary>
    public bool Contains(RewardEntry? item) => FindKey(item) >= 0;

    /// <inheritdoc cref="Contains"/>
    public bool Remove(RewardEntry? item)
    {
        var place = FindKey(item);
        if (place >= 0)
            entries.RemoveAt(place);
        return place >= 0;
    }

    public void Clear() => entries.Clear();

    public void CopyTo(RewardEntry[] array, int arrayIndex) => entries.CopyTo(array, arrayIndex);

    public IEnumerator<RewardEntry> GetEnumerator() => entries.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Whether at least one entry can be given now, and none is invalid.</summary>
    public bool IsValid(RewardDataContext context)
    {
        var judged = entries.ConvertAll(entry => entry.GetValidity(context));
        return judged.Count == 0 || (judged.Contains(RewardEntry.Validity.Valid) && !judged.Contains(RewardEntry.Validity.AlwaysInvalid));
    }

    /// <summary>The first currency that would be refused now because it is at its maximum; null when there is room for everything.</summary>
    public RewardEntryCurrency? FindRefused(RewardDataContext context) =>
        GetCurrencies().FirstOrDefault(entry => entry.GetValidity(context) != RewardEntry.Validity.Valid);

    /// <summary>Gives everything, or nothing when the reward is not valid. An entry that fails is logged and costs the player no other.</summary>
    /// <param name="source">Where in the game it comes from.</param>
    public bool Apply(RewardDataContext context, string? source)
    {
        if (!IsValid(context))
            return false;

        GiveEach(entry => entry.Apply(context, source));
        return true;
    }

    /// <summary>Gives everything to a player who has paid for it, whatever the save game's limits say.</summary>
    /// <inheritdoc cref="Apply"/>
    public void ApplyInFull(RewardDataContext context, string? source) => GiveEach(entry => entry.ApplyInFull(context, source));

    /// <summary>Whether there is anything in it, and nothing that the catalogue lacks.</summary>
    public bool ContentsExist(RewardDataContext context)
    {
        var judged = entries.ConvertAll(entry => entry.GetContentStatus(context));
        return judged.Contains(RewardEntry.ContentStatus.ContainsContents) && !judged.Contains(RewardEntry.ContentStatus.DoesNotExist);
    }

    /// <summary>Lets formulas ask for the amounts.</summary>
    public void AddToContext(EvaluatorVariables variables) => entries.ForEach(entry => entry.AddToContext(variables));

    /// <summary>The form in which configuration, servers and saves hold rewards.</summary>
    public JsonMap ToDictionary()
    {
        var dictionary = new JsonMap();
        entries.ForEach(entry => entry.AddToDictionary(dictionary));
        return dictionary;
    }

    public override string ToString() => ToDictionary().ToJson();

    public override bool HasNontrivialData() => Count > 0;

    /// <summary>Compares the entries, whatever their order.</summary>
    public override bool DiffersFrom(ReflectionSerializable? other) =>
        other is not RewardData reward || !Sort(this).SequenceEqual(Sort(reward));

    public override void CollectDifferences(
        ReflectionSerializable original,
        List<Difference> differences,
        string? prefix,
        CollectDifferencesContext context
    ) => Difference.CollectDictionaryDifferences(differences, prefix ?? "", DescribeAmounts((RewardData)original), DescribeAmounts(this));

    private static IEnumerable<RewardEntry> Sort(RewardData reward) =>
        reward.OrderBy(static entry => entry.Key, StringComparer.Ordinal).ThenBy(static entry => entry.Amount);

    private static Dictionary<string, string?> DescribeAmounts(RewardData reward) =>
        reward
            .GroupBy(static entry => entry.Key)
            .ToDictionary(static same => same.Key, static same => (string?)$"{same.Sum(static entry => entry.Amount)}");

    private void GiveEach(Action<RewardEntry> give)
    {
        foreach (var entry in entries.ToArray())
        {
            try
            {
                give(entry);
            }
            catch (Exception failure)
            {
                // An exception would keep the caller from noting that the reward was given, and all of it could be collected again.
                Log.Ex(failure);
            }
        }
    }

    private int FindKey(RewardEntry? wanted) => wanted is null ? -1 : entries.FindIndex(entry => entry.Key == wanted.Key);
}
