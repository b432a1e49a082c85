/*
 * Asks the purchase service for the product configurations of one store and hands back the list as
 * it arrived.
 */
namespace Lattix.Util.Net.Services;

public sealed class PirrowPurchaseAPIService(IVornickWebServiceClientFactory clientFactory) : IPurchaseAPIService
{
    public const string ServiceID = "purchase";
    public const string ProductConfigurationsEndpoint = "productConfigurations";
    public const string StoreIDParameter = "storeID";

    private const string DefaultStoreID = "googlePlay";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    public async Task<IReadOnlyList<ProductConfiguration>?> GetProductConfigurationsAsync(string? storeID)
    {
        // A null store ID falls back to the default store, while an empty one is sent as it is.
        // The error half of the answer is dropped here, so a caller sees only null when the answer
        // carries no list.
        var (response, _) = await client.Get<GetProductConfigurationsResponse>(
            ProductConfigurationsEndpoint,
            request => request.AddParameter(StoreIDParameter, storeID ?? DefaultStoreID),
            treatErrorCodeAsNormalResponse: true
        );
        return response.productConfigurations;
    }

    private sealed class GetProductConfigurationsResponse : DefaultErrorResponse
    {
        public List<ProductConfiguration>? productConfigurations { get; init; }
    }
}
