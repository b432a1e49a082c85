using System.Reflection;
using Engine.Json;

namespace PDLX.Server.Store;

/// <summary>What the store sells for money, as the file "Products.json" says.</summary>
internal static class StoreProducts
{
    public static IReadOnlyList<JsonMap> All { get; } = Read();

    public static JsonMap? Find(string? productID) => All.FirstOrDefault(product => (string?)product["productID"] == productID);

    private static JsonMap[] Read()
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream("products")!;
        using var text = new StreamReader(file);
        return [.. ((List<object?>)JsonText.Parse(text.ReadToEnd())!).Cast<JsonMap>()];
    }
}
