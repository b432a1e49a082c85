using Lattix.GameData;
using Lattix.Saving.Serialization;

namespace Lattix.Saving.DataStorage;

/// <summary>
/// How many of each item, currencies included, a save game has earned and spent. A single first item is stored as an "owned" flag instead
/// of a count.
/// </summary>
[NeverNull]
public sealed class InventoryData : ReflectionSerializable
{
    // Stored under these names.
    [IgnoreNonTrivialValue]
    private Dictionary<string, int> inventoryEarned = [];
    private Dictionary<string, int> inventorySpent = [];

    [IgnoreNonTrivialValue]
    private List<string> owned = [];

    [DoNotSerialize]
    private HashSet<string> ownedSet = [];

    public InventoryData() => AddDefaultItems();

    /// <summary>The IDs of all items that the save game has ever held.</summary>
    public IEnumerable<string> TrackedIDs => inventoryEarned.Keys.Concat(inventorySpent.Keys).Concat(owned).Distinct();

    /// <summary>Without an item that is only marked as owned.</summary>
    public int GetEarned(string id) => inventoryEarned.GetValueOrDefault(id);

    public int GetTotalEarned(string id) => GetEarned(id) + (GetOwned(id) ? 1 : 0);

    public int GetSpent(string id) => inventorySpent.GetValueOrDefault(id);

    public void SetEarned(string id, int n) => SetCount(inventoryEarned, id, n);

    public void SetSpent(string id, int n) => SetCount(inventorySpent, id, n);

    /// <summary>Above the largest count, takes the rest off what was spent, so that the balance still grows.</summary>
    public void Earn(string id, int amount)
    {
        ConvertOwnedToEarned(id);
        if ((long)GetEarned(id) + amount - int.MaxValue is var excess and > 0)
            SetSpent(id, (int)Math.Max(0L, GetSpent(id) - excess));
        SetEarned(id, Add(GetEarned(id), amount));
    }

    public void Spend(string id, int amount)
    {
        ConvertOwnedToEarned(id);
        SetSpent(id, Add(GetSpent(id), amount));
    }

    public bool GetOwned(string id) => ownedSet.Contains(id);

    public void SetOwned(string id, bool own)
    {
        if (own && ownedSet.Add(id))
            owned.Add(id);
        else if (!own && ownedSet.Remove(id))
            owned.Remove(id);
    }

    /// <summary>Moves the owned mark into the earned count; the total stays the same.</summary>
    public void ConvertOwnedToEarned(string id)
    {
        if (!GetOwned(id))
            return;

        SetOwned(id, false);
        SetEarned(id, Add(GetEarned(id), 1));
    }

    public void ResetInventory(string id)
    {
        SetEarned(id, 0);
        SetSpent(id, 0);
        SetOwned(id, false);
    }

    public void ResetAllInventory()
    {
        inventoryEarned.Clear();
        inventorySpent.Clear();
        owned.Clear();
        ownedSet.Clear();
    }

    /// <summary>What every player begins with does not count.</summary>
    public override bool HasNontrivialData() => base.HasNontrivialData() || DiffersFrom(new InventoryData());

    public override bool Validate()
    {
        var isValid = base.Validate();
        AddDefaultItems();
        return isValid;
    }

    public override void Deserialize(IDeserializer deserializer)
    {
        base.Deserialize(deserializer);
        AddDefaultItems();
    }

    public override string ToString() =>
        $"[InventoryEarned: {Describe(inventoryEarned)}, InventorySpent: {Describe(inventorySpent)}, Owned: [{string.Join(", ", owned)}]]";

    private static void SetCount(Dictionary<string, int> counts, string id, int n)
    {
        if (n == 0)
            counts.Remove(id);
        else
            counts[id] = n;
    }

    private static int Add(int count, int amount) => (int)Math.Clamp((long)count + amount, int.MinValue, int.MaxValue);

    private static string Describe(Dictionary<string, int> counts) =>
        $"{{{string.Join(", ", counts.Select(static entry => $"{entry.Key}={entry.Value}"))}}}";

    /// <summary>Gives what a new game begins with, but nothing that this one has had before.</summary>
    private void AddDefaultItems()
    {
        ownedSet = [.. owned];
        foreach (var (id, quantity) in StaticConfiguration.Instance?.GetDefaultItems() ?? [])
        {
            if (GetOwned(id) || inventoryEarned.ContainsKey(id) || inventorySpent.ContainsKey(id))
                continue;

            if (quantity == 1)
                SetOwned(id, true);
            else
                SetEarned(id, quantity);
        }
    }
}
