namespace Lattix.GameData;

/// <summary>A product that is bought with money, as the platform's store knows it.</summary>
public class InAppPurchase : Item, IInAppPurchase
{
    public string? ProductID { get; set; }

    public bool Consumable { get; set; } = true;
}

public sealed class InAppPurchaseDatabase : ItemDatabase<IInAppPurchase, InAppPurchase>, IInAppPurchaseDatabase;
