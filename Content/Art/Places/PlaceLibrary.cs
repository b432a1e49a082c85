using System.Text.Json;
using System.Text.Json.Serialization;

namespace PDLX.Content.Art.Places;

/// <summary>The land around every strip. To add one, put a file into <c>Data/Places</c>; its name is the place's ID.</summary>
public static class PlaceLibrary
{
    private const string Folder = "places/";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new ColorConverter() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static IReadOnlyList<string> Ids { get; } =
    [
        .. typeof(PlaceLibrary)
            .Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(Folder, StringComparison.Ordinal))
            .Select(name => name[Folder.Length..]),
    ];

    /// <param name="downloaded">The place's file from the content-delivery service; null reads the one that is built in.</param>
    public static PlaceData Read(string id, Stream? downloaded = null)
    {
        using var file =
            downloaded
            ?? typeof(PlaceLibrary).Assembly.GetManifestResourceStream(Folder + id)
            ?? throw new KeyNotFoundException($"There is no place '{id}'.");
        try
        {
            return JsonSerializer.Deserialize<PlaceData>(file, Format)! with { Id = id };
        }
        catch (JsonException failure)
        {
            throw new FormatException($"The place '{id}' cannot be read: {failure.Message}", failure);
        }
    }
}
