/*
 * Adapts the inventory to ICurrencyData with the enum member's name as the item ID, so renaming a
 * member would cut it off from its stored counts.
 */
namespace Lattix.Saving.DataStorage;

/// <summary>Keeps each currency as an item of the inventory that bears the currency's name.</summary>
public sealed class InventoryBackedCurrencyData(InventoryData inventory) : ICurrencyData
{
    public int GetEarned(CurrencyType type) => inventory.GetTotalEarned(type.ToString());

    public void SetEarned(CurrencyType type, int value)
    {
        // GetEarned counts the owned mark as one; if it stayed, setting 5 would read back as 6.
        inventory.SetOwned(type.ToString(), false);
        inventory.SetEarned(type.ToString(), value);
    }

    public void Earn(CurrencyType type, int amount) => inventory.Earn(type.ToString(), amount);

    public int GetSpent(CurrencyType type) => inventory.GetSpent(type.ToString());

    public void SetSpent(CurrencyType type, int value) => inventory.SetSpent(type.ToString(), value);

    public void Spend(CurrencyType type, int amount) => inventory.Spend(type.ToString(), amount);
}
