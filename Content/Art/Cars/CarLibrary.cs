using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace PDLX.Content.Art.Cars;

/// <summary>
/// All cars of the game. To add one, put a file into the folder of its performance group in <c>Data/Cars</c>; its name is the car's ID.
/// It names a kind, colours and the layers of its livery. The car also needs an entry in <c>Data/Catalogue/Cars.json</c>.
/// </summary>
public static class CarLibrary
{
    private const string Folder = "cars/";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new JsonStringEnumConverter(), new ColorConverter() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>The resource of each car, by its ID.</summary>
    private static readonly Dictionary<string, string> Resources = typeof(CarLibrary)
        .Assembly.GetManifestResourceNames()
        .Where(name => name.StartsWith(Folder, StringComparison.Ordinal))
        .ToDictionary(name => PartsOf(name)[^1]);

    private static readonly ConcurrentDictionary<string, CarData> Cars = [];

    public static IReadOnlyCollection<string> Ids => Resources.Keys;

    public static CarData Find(string id) => Cars.GetOrAdd(id, Read);

    private static CarData Read(string id)
    {
        if (!Resources.TryGetValue(id, out var resource))
            throw new KeyNotFoundException($"There is no car '{id}'.");

        try
        {
            using var file = typeof(CarLibrary).Assembly.GetManifestResourceStream(resource)!;
            return JsonSerializer.Deserialize<CarData>(file, Format)! with { Group = PartsOf(resource)[0], Id = id };
        }
        catch (JsonException failure)
        {
            throw new FormatException($"The car '{id}' cannot be read: {failure.Message}", failure);
        }
    }

    /// <summary>The performance group and the ID.</summary>
    private static string[] PartsOf(string resource) => resource[Folder.Length..].Split('/', '\\');
}
