/*
 * Describes purchases made elsewhere as catalogue items, found by ID in their database, and
 * converts the configured items and currencies of each into a RewardData on request.
 */
using Lattix.Saving;

namespace Lattix.GameData;

public interface IOutsideAppPurchase : IItem
{
    string? Name { get; }
}

public interface IOutsideAppPurchaseDatabase : IItemDatabase<IOutsideAppPurchase>;

/// <summary>Something that was bought outside the game, such as on the web.</summary>
public class OutsideAppPurchase : Item, IOutsideAppPurchase
{
    public string? Name { get; set; }

    public InventoryItem[] Inventory { get; set; } = [];

    public CurrencyAmount[] Currencies { get; set; } = [];

    /// <summary>Everything in a new reward.</summary>
    public RewardData Contents
    {
        get
        {
            // Built on each read, so changing the returned reward does not alter this item.
            var contents = new RewardData();
            // Entries carry no amount: each one adds a single unit.
            foreach (var item in Inventory)
                contents.AddInventory(item.ID, 1);
            foreach (var (currency, amount) in Currencies)
                contents.AddCurrency(currency, amount);
            return contents;
        }
    }
}

public sealed class OutsideAppPurchaseDatabase : ItemDatabase<IOutsideAppPurchase, OutsideAppPurchase>, IOutsideAppPurchaseDatabase;
