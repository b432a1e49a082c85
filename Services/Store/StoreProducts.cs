/*
 * Reads the offers from a JSON resource embedded in the assembly. This happens once, when the
 * class is initialized, and all callers share the resulting list for as long as the process runs.
 */
using System.Reflection;
using System.Text.Json;

namespace PDLX.Server.Store;

internal sealed record StoreOffer(string ProductID, string Title, string Description, decimal UsdPrice, bool Consumable);

/// <summary>What the store sells for money, as the file "Products.json" says.</summary>
internal static class StoreProducts
{
    public static IReadOnlyList<StoreOffer> All { get; } = Read();

    private static StoreOffer[] Read()
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream("products")!;
        return JsonSerializer.Deserialize<StoreOffer[]>(file, JsonSerializerOptions.Web)!;
    }
}
