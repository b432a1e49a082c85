using Lattix.Purchases;
using Lattix.Util.Net.Services;

namespace Lattix.GameData;

public enum InAppPurchaseValidity
{
    Valid = 0,

    /// <summary>The store has not told of the product yet.</summary>
    Invalid = 1,
}

/// <summary>A product that is bought with money.</summary>
public interface IInAppPurchase : IItem
{
    InAppPurchaseValidity Validity { get; }

    string? ProductID { get; }

    /// <summary>As the platform's store knows it.</summary>
    StoreProduct? Product { get; }

    /// <summary>It can be bought again and again.</summary>
    bool Consumable { get; }

    /// <summary>The store's name for what the player has paid and not received yet.</summary>
    string? UnconsumedTransactionID { get; }

    /// <summary>As the purchase service knows it.</summary>
    ProductConfiguration? ProductConfiguration { get; }

    double GetUSDPrice();

    void LoadProduct(StoreProduct? product);

    void ApplyProductConfiguration(ProductConfiguration? configuration);

    /// <summary>Lets the player buy it in the platform's store, or takes what they have paid earlier and not received.</summary>
    /// <returns>Null when a purchase of it is going on already.</returns>
    Task<IAPCompletionEventArgs?> PurchaseAsync();

    /// <summary>Hears of the end of every purchase, and minds its own.</summary>
    void ProductPurchaseComplete(IAPCompletionEventArgs e);

    /// <summary>The player has received it.</summary>
    void ConsumePurchase();
}

public interface IInAppPurchaseDatabase : IItemDatabase<IInAppPurchase>;
