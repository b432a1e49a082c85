using Engine.Json;

namespace Lattix.Util.Net.Services;

/// <summary>What the purchase service knows of a product. The names are those of its answer.</summary>
public sealed record ProductConfiguration
{
    public string? productID { get; init; }

    /// <summary>The store's own name for it, where that differs.</summary>
    public string? storeProductID { get; init; }

    public string? category { get; init; }

    public string? title { get; init; }

    public string? description { get; init; }

    public string? purchaseType { get; init; }

    /// <summary>What the service itself adds to the stored game: numbers by the names of currencies and the IDs of items.</summary>
    public Dictionary<string, int>? inventoryRewards { get; init; }

    public JsonMap? metadata { get; init; }
}
