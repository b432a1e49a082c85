using Lattix.Purchases;
using Lattix.Util.Net.Services;

namespace Lattix.GameData;

public enum InAppPurchaseValidity
{
    Valid = 0,

    /// <summary>The store has not reported the product yet.</summary>
    Invalid = 1,
}

/// <summary>A product that is bought with money.</summary>
public interface IInAppPurchase : IItem
{
    InAppPurchaseValidity Validity { get; }

    string? ProductID { get; }

    /// <summary>The product as the platform's store describes it.</summary>
    StoreProduct? Product { get; }

    /// <summary>It can be bought again and again.</summary>
    bool Consumable { get; }

    /// <summary>The store's ID of a purchase that is paid but not yet delivered.</summary>
    string? UnconsumedTransactionID { get; }

    /// <summary>The product as the purchase service describes it.</summary>
    ProductConfiguration? ProductConfiguration { get; }

    double GetUSDPrice();

    void LoadProduct(StoreProduct? product);

    void ApplyProductConfiguration(ProductConfiguration? configuration);

    /// <summary>Starts a purchase in the platform's store, or resumes one that is paid but not yet delivered.</summary>
    /// <returns>Null when a purchase of it is going on already.</returns>
    Task<IAPCompletionEventArgs?> PurchaseAsync();

    /// <summary>Called for every completed purchase; those of other products are ignored.</summary>
    void ProductPurchaseComplete(IAPCompletionEventArgs e);

    /// <summary>Confirms to the store that the purchase has been delivered.</summary>
    void ConsumePurchase();
}

public interface IInAppPurchaseDatabase : IItemDatabase<IInAppPurchase>;
