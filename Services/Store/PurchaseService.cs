using Engine.Json;
using Lattix.Util.Net.Services;

namespace PDLX.Server.Store;

/// <summary>Tells the game how the store calls its products. It grants nothing by itself: the game gives the player all that was bought.</summary>
public sealed class PurchaseService(PlayerGate gate) : ILocalService
{
    public string Host { get; } = gate.GetHost(PirrowPurchaseAPIService.ServiceID);

    public void MapRoutes(IEndpointRouteBuilder routes) =>
        routes.MapGet($"/{{app}}/{PirrowPurchaseAPIService.ProductConfigurationsEndpoint}", gate.Open(ListProducts));

    private static PlayerAnswer ListProducts(string player, JsonMap request) =>
        new(new JsonMap { ["productConfigurations"] = StoreProducts.All.Select(Describe).ToList() });

    private static JsonMap Describe(JsonMap product) =>
        new()
        {
            ["productID"] = product["productID"],
            ["storeProductID"] = product["productID"],
            ["title"] = product["title"],
            ["description"] = product["description"],
            ["purchaseType"] = product["consumable"] is true ? "consumable" : "nonConsumable",
            ["inventoryRewards"] = new JsonMap(),
        };
}
