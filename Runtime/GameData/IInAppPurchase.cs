namespace Lattix.GameData;

/// <summary>A product that is bought with money.</summary>
public interface IInAppPurchase : IItem
{
    string? ProductID { get; }

    /// <summary>It can be bought again and again.</summary>
    bool Consumable { get; }
}

public interface IInAppPurchaseDatabase : IItemDatabase<IInAppPurchase>;
