/*
 * Makes the refresh asynchronous: it fetches the configurations, applies them to the products, and
 * then asks the store under the names they give. When the fetch fails or is skipped,
 * FinishRefreshProducts falls back to each product's own ProductID, so both ways end in
 * RequestProductData.
 */
using Lattix.Util.Device;
using Lattix.Util.Net.Services;

namespace Lattix.Purchases;

/// <summary>Asks the purchase service first, which knows the store's own names of the products.</summary>
public sealed class ProductConfigurationInAppPurchaseDatabaseHandler(
    IIAPService iapService,
    Skarnel skarnel,
    IPurchaseAPIService purchaseAPIService
) : InAppPurchaseDatabaseHandler(iapService, skarnel)
{
    public override void RefreshProducts()
    {
        IssueManager.LogIssue(IssueType.IAP, "RefreshProducts");
        AsyncUtil.FireAndForget(RefreshProductsAsync());
    }

    private async Task RefreshProductsAsync()
    {
        IReadOnlyList<ProductConfiguration>? configurations = null;
        try
        {
            if (Products.Any())
                configurations = await purchaseAPIService.GetProductConfigurationsAsync(storeID: null);
        }
        catch (Exception failure)
        {
            // Logged and not rethrown: configurations stays null, which selects the fallback.
            Log.Ex(failure);
        }

        FinishRefreshProducts(configurations);
    }

    private void FinishRefreshProducts(IReadOnlyList<ProductConfiguration>? configurations)
    {
        if (configurations is null)
        {
            IssueManager.LogIssue(
                IssueType.IAP,
                "GetProductConfigurationsAsync returned null; requesting product data only for IAPs without server configuration assets."
            );
            RequestProductData(static product => product.ProductID!);
            return;
        }

        var configurationsById = new Dictionary<string, ProductConfiguration>(StringComparer.Ordinal);
        foreach (var configuration in configurations)
        {
            // Entries without an ID are skipped, and the first of several with the same ID wins,
            // since TryAdd ignores the later ones.
            if (!string.IsNullOrEmpty(configuration.productID))
                configurationsById.TryAdd(configuration.productID, configuration);
        }

        // Must come before the request, whose selector reads ProductConfiguration. A product that
        // the service did not name is given null.
        foreach (var product in Products)
            product.ApplyProductConfiguration(configurationsById.GetValueOrDefault(product.ProductID!));
        RequestProductData(static product =>
            product.ProductConfiguration?.storeProductID is { Length: > 0 } storeProductID ? storeProductID : product.ProductID!
        );
    }
}
