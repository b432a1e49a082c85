using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using PDLX.Gameplay.Cars;

namespace PDLX.Content.Data;

/// <summary>
/// How the cars of each performance group drive: a file in <c>CarClasses</c> for what is their own, and one for what they share.
/// Whatever neither names keeps its default.
/// </summary>
public static class CarClassLibrary
{
    private const string Shared = "All";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new JsonStringEnumConverter() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <exception cref="FormatException">A file has a mistake.</exception>
    public static VehicleConfigurationData Create(PerformanceGroup group)
    {
        var values = Read(Shared);
        foreach (var (name, value) in Read(group.ToString()))
            values[name] = value?.DeepClone();

        try
        {
            var settings = values.Deserialize<VehicleConfigurationData>(Format)!;
            settings.AssetName = group.ToString();
            settings.FinishLoading();
            return settings;
        }
        catch (JsonException failure)
        {
            throw new FormatException($"The car class '{group}' cannot be read: {failure.Message}", failure);
        }
    }

    private static JsonObject Read(string name)
    {
        using var file = typeof(CarClassLibrary).Assembly.GetManifestResourceStream($"carclasses/{name}")
            ?? throw new FormatException($"The car class '{name}' has no file.");
        return JsonNode.Parse(file)!.AsObject();
    }
}
