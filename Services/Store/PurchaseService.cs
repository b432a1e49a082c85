using Lattix.Util.Net.Services;

namespace PDLX.Server.Store;

/// <summary>Tells the game what the store calls its products. It grants nothing: the game delivers everything that was bought.</summary>
public sealed class PurchaseService : ILocalService
{
    public string ID => PirrowPurchaseAPIService.ServiceID;

    public void Configure(ServiceBuilder service) =>
        service
            .Get(PirrowPurchaseAPIService.ProductConfigurationsEndpoint)
            .Handle(static _ => new { ProductConfigurations = StoreProducts.All.Select(Describe) });

    private static ProductConfiguration Describe(StoreOffer product) =>
        new()
        {
            productID = product.ProductID,
            storeProductID = product.ProductID,
            title = product.Title,
            description = product.Description,
            purchaseType = product.Consumable ? "consumable" : "nonConsumable",
            inventoryRewards = [],
        };
}
