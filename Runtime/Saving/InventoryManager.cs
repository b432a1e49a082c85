using Lattix.GameData;
using Lattix.Saving.DataStorage;
using Lattix.Util.VKS;

namespace Lattix.Saving;

/// <summary>Gives and takes the items of a save game.</summary>
public sealed class InventoryManager(InventoryData inventory, MergedTransactionData transactions)
{
    private const string CountFunction = "@Inventory";

    /// <summary>With the item's ID and the amount, here and in <see cref="Earned"/>.</summary>
    public event Action<string, int>? Spent;

    public event Action<string, int>? Earned;

    public InventoryData Inventory => inventory;

    /// <summary>How many there are now, without those in transactions.</summary>
    public int this[string id] => GetTotalEarned(id) - GetTotalSpent(id);

    /// <summary>Lets formulas ask for numbers of items.</summary>
    public static void Initialize()
    {
        if (EvaluatorFunctions.HasFunction(CountFunction))
            return;

        Add(CountFunction, static (items, id) => items[id]);
        Add("@InventorySpent", static (items, id) => items.GetTotalSpent(id));
        Add("@InventoryEarned", static (items, id) => items.Inventory.GetEarned(id));

        static void Add(string name, Func<InventoryManager, string, int> count) =>
            EvaluatorFunctions.AddFunction(
                name,
                (EvaluatorVariables? context, string id) => context.GetSaveGame() is { } game ? (double)count(game.Inventory, id) : 0.0,
                constant: false
            );
    }

    public int GetTotalEarned(string id) => inventory.GetTotalEarned(id);

    public int GetTotalSpent(string id) => inventory.GetSpent(id);

    public bool OwnAny(string id) => inventory.GetOwned(id) || inventory.GetSpent(id) < inventory.GetEarned(id);

    public void AwardInGame(string id, int amount)
    {
        if (amount == 1 && GetTotalEarned(id) == 0)
            inventory.SetOwned(id, true);
        else
            inventory.Earn(id, amount);
        Earned?.Invoke(id, amount);
    }

    /// <summary>Notes the items in a transaction instead of the inventory.</summary>
    /// <param name="generic">The catalogue need not know the item.</param>
    public void AwardInTransaction(string id, int amount, string transactionID, bool generic) =>
        transactions.AddInventoryAsTransaction(id, amount, transactionID, generic);

    /// <returns>False when there are too few; then none is taken.</returns>
    public bool Spend(string id, int amount)
    {
        ConvertOwnedToEarned(id);
        if (this[id] < amount)
            return false;

        inventory.Spend(id, amount);
        Spent?.Invoke(id, amount);
        return true;
    }

    public void ConvertOwnedToEarned(string id) => inventory.ConvertOwnedToEarned(id);

    public void ResetToValue(string id, int amount)
    {
        inventory.ResetInventory(id);
        if (amount == 1)
            inventory.SetOwned(id, true);
        else if (amount > 1)
            inventory.SetEarned(id, amount);
    }

    public void ResetAllInventory() => inventory.ResetAllInventory();

    public void ResetInventoryItems(IEnumerable<string> ids)
    {
        foreach (var id in ids)
            inventory.ResetInventory(id);
    }

    public ISpendable GetSpendable(IInventoryItem item, int amount) => new SpendableInventoryAmount(this, item, amount);
}
