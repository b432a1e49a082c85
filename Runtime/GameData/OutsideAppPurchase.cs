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
}

public sealed class OutsideAppPurchaseDatabase : ItemDatabase<IOutsideAppPurchase, OutsideAppPurchase>, IOutsideAppPurchaseDatabase;
