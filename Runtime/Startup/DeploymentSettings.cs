using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lattix.Startup;

/// <summary>Addresses and keys of the services. They ship as "settings.json" beside the file that names the environment.</summary>
public static class DeploymentSettings
{
    public const string FileName = "settings.json";

    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web);

    /// <param name="section">The member of the file that holds these settings.</param>
    public static T Read<T>(string section) => Read<T>(World.Current.Platform.ShippedAssetsPath, section);

    public static T Read<T>(string folder, string section)
    {
        var path = Path.Combine(folder, FileName);
        return JsonNode.Parse(File.ReadAllText(path))![section] is { } found
            ? found.Deserialize<T>(Options)!
            : throw new InvalidDataException($"{path} has no settings for '{section}'.");
    }
}
