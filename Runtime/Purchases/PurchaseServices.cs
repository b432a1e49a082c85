/*
 * Registers the purchase types with the container. PlatformStore is shared and IStoreModule is
 * forwarded to it, which matters because it keeps its products and unconfirmed payments in fields;
 * IIAPService is forwarded to the shared IAPService in the same way.
 */
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.Purchases;

internal static class PurchaseServices
{
    public static void Add(Container container)
    {
        container.AddShared<LostIAPConsumer>();
        container.AddShared<IEngineGamingServicesHandler, EngineGamingServicesHandler>();
        container.AddPerRequest<StoreItemHandler, HarvanePirrowStoreItemHandler>();
        container.AddParameterFactory<IStoreItem, StoreItemHandler>();
        container.AddShared<IAPService>();
        container.AddForward<IIAPService, IAPService>();
        container.AddShared<IInAppPurchaseDatabaseHandler, ProductConfigurationInAppPurchaseDatabaseHandler>();
        container.AddShared<IEnginePurchasingInitializer, DefaultEnginePurchasingInitializerImpl>();
        container.AddShared<StoreAccount>();
        container.AddShared<PlatformStore>();
        container.AddForward<IStoreModule, PlatformStore>();
    }
}
