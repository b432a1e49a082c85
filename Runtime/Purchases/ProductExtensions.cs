/*
 * Formats a store product as one line of log text; as an extension method it can be called on a
 * null product.
 */
namespace Lattix.Purchases;

public static class ProductExtensions
{
    /// <summary>For logs; empty when there is no product.</summary>
    public static string ToDebugString(this StoreProduct? product) =>
        product is null
            ? ""
            : $"[Product localizedTitle={product.Metadata.LocalizedTitle} id={product.Definition.Id} storeSpecificId={product.Definition.StoreSpecificId} transactionID={product.TransactionID} ]";
}
