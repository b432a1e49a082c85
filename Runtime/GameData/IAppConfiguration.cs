namespace Lattix.GameData;

/// <summary>The catalogue of the game as the framework sees it.</summary>
public interface IAppConfiguration : IConfigOverrideHandler
{
    IExpirableItemDatabase Expirables { get; }

    IInventoryItemDatabase Inventory { get; }

    bool DoesInventoryItemExist(string? id);

    IPromoCodeDatabase UniversalCodes { get; }

    IStoreItemDatabase Store { get; }

    IInAppPurchaseDatabase InAppPurchases { get; }
}
