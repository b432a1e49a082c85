using System.Globalization;
using Engine.Json;
using Lattix.Purchases;

namespace Lattix.Analytics;

/// <summary>Formats that the back ends and the event catalogues share.</summary>
internal static class AnalyticsFormat
{
    public const string VerifiedPurchaseEvent = "Verified_In_App_Purchase";

    public static string? Text(object? value) => value is null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);

    public static string? Date(DateTime? date) => date?.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    public static string SnakeCase(string name) => name.ToLowerInvariant().Replace(' ', '_');

    /// <summary>The event's parameters, with configuration items replaced by their IDs.</summary>
    public static JsonMap WithItemIDs(EventParameters parameters) =>
        parameters.GetFormattedParameters(static item => item.ID, nullAsString: false) ?? [];

    /// <summary>The parameters of a verified purchase. Each service has its own names for the quantity and the transaction.</summary>
    public static JsonMap VerifiedPurchase(
        StoreProduct product,
        StorePurchase? receipt,
        JsonMap? extraParameters,
        string quantityKey,
        string transactionKey,
        bool isSandbox
    )
    {
        var parameters = new JsonMap
        {
            ["productType"] = product.Definition.Type,
            ["productID"] = product.Definition.StoreSpecificId,
            ["price"] = product.Metadata.LocalizedPrice,
            [quantityKey] = 1,
            ["currency"] = product.Metadata.IsoCurrencyCode,
            [transactionKey] = receipt?.TransactionID,
            ["purchaseDate"] = Date(receipt?.Date),
            ["sandbox"] = isSandbox,
        };
        foreach (var (name, value) in extraParameters ?? [])
            parameters[name] = value;
        return parameters;
    }
}
