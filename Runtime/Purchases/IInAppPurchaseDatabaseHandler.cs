using Lattix.GameData;

namespace Lattix.Purchases;

/// <summary>Keeps the products of the catalogue in step with the platform's store.</summary>
public interface IInAppPurchaseDatabaseHandler
{
    /// <summary>The products have been asked for at least once.</summary>
    bool Initialized { get; }

    Task InitializeAsync(InAppPurchaseDatabase owner);

    void Unload();

    void RefreshProducts();
}
