using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Platform;
using Lattix.GameData;

namespace PDLX.Server.Configuration;

/// <summary>
/// Serves the overrides that change the game's settings without a new build: "keys.json" in the folder "Configuration", and for each
/// application the file of its name. They may be edited while the game runs.
/// </summary>
public sealed class RemoteConfigService(RemoteConfigSettings settings) : ILocalService
{
    public const string Folder = "Configuration";
    public const string KeysFile = "keys.json";

    private static readonly JsonSerializerOptions Readable = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public string ID => "config";

    public void Configure(ServiceBuilder service)
    {
        var folder = Directory.CreateDirectory(Path.Combine(service.Environment.DataFolder, Folder)).FullName;
        service.Host = settings.KeysAddress.Host;
        service
            .Get(settings.KeysAddress.AbsolutePath)
            .AllowAnonymous()
            .Handle(request =>
            {
                SeedKeys(Path.Combine(folder, KeysFile), request.Now);
                return Read(folder, KeysFile);
            });
        service
            .Get($"{settings.ApplicationsAddress.AbsolutePath}{{application}}/config")
            .AllowAnonymous()
            .Handle(request => Read(folder, $"{request.Route("application")}.json"));
    }

    /// <summary>
    /// A new installation starts with a few news. If its clock was ahead, they are dated anew once that is right, unless the file was edited.
    /// </summary>
    private static void SeedKeys(string path, DateTime now)
    {
        var (keys, seeded) = (File.Exists(path) ? File.ReadAllText(path) : "", File.GetLastWriteTimeUtc(path));
        var fresh = CreateKeys(now);
        if (!IsCutShort(keys, fresh) && (seeded <= now || keys != CreateKeys(seeded)))
            return;

        AtomicFile.WriteText(path, fresh);
        File.SetLastWriteTimeUtc(path, now);
    }

    /// <summary>Whether the file is missing, or a full disk has left only the beginning of the news, whatever their dates are.</summary>
    private static bool IsCutShort(string keys, string whole) =>
        keys.Length < whole.Length
        && keys.Zip(whole)
            .All(static pair => pair.First == pair.Second || (char.IsAsciiDigit(pair.First) && char.IsAsciiDigit(pair.Second)));

    /// <summary>The news are dated just before the given time, and listed from the newest to the oldest.</summary>
    private static string CreateKeys(DateTime now)
    {
        using var seed = typeof(RemoteConfigService).Assembly.GetManifestResourceStream("default-keys")!;
        var keys = JsonNode.Parse(seed)!;
        foreach (var (index, news) in keys["NewsPopups"]!.AsArray().Index())
            news!["StartTime"] = now.AddHours(-1 - index).ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);
        return keys.ToJsonString(Readable);
    }

    private static IResult Read(string folder, string file)
    {
        var path = Path.Combine(folder, file);
        return Results.Text(file == Path.GetFileName(file) && File.Exists(path) ? File.ReadAllText(path) : "{}", "application/json");
    }
}
