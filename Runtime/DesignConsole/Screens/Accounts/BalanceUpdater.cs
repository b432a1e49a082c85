using Lattix.Saving.DataStorage;

namespace Lattix.DesignConsole.Screens.Accounts;

/// <summary>
/// Brings a balance to a typed value by earning or spending. Every edit starts from the counts before the first one, so that the
/// values passed while typing leave no trace.
/// </summary>
/// <param name="id">Of an item; a currency is the item that bears its name.</param>
internal sealed class BalanceUpdater(InventoryData inventory, string id, Func<int> getBalance)
{
    private (int Earned, int Spent)? first;

    public void SetBalance(int balance)
    {
        inventory.ConvertOwnedToEarned(id);
        var (earned, spent) = first ??= (inventory.GetEarned(id), inventory.GetSpent(id));
        inventory.SetEarned(id, earned);
        inventory.SetSpent(id, spent);

        var change = (long)balance - getBalance();
        if (change < 0)
            inventory.Spend(id, int.CreateSaturating(-change));
        else
            inventory.Earn(id, int.CreateSaturating(change));
    }
}
