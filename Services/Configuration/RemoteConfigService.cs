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

    public string ID => "config";

    public void Configure(ServiceBuilder service)
    {
        var folder = Directory.CreateDirectory(Path.Combine(service.Environment.DataFolder, Folder)).FullName;
        SeedKeys(Path.Combine(folder, KeysFile));
        service.Host = settings.KeysAddress.Host;
        service.Get(settings.KeysAddress.AbsolutePath).AllowAnonymous().Handle(_ => Read(folder, KeysFile));
        service
            .Get($"{settings.ApplicationsAddress.AbsolutePath}{{application}}/config")
            .AllowAnonymous()
            .Handle(request => Read(folder, $"{request.Route("application")}.json"));
    }

    /// <summary>A new installation starts with a few news.</summary>
    private static void SeedKeys(string path)
    {
        if (File.Exists(path))
            return;

        using var seed = typeof(RemoteConfigService).Assembly.GetManifestResourceStream("default-keys")!;
        using var file = File.Create(path);
        seed.CopyTo(file);
    }

    private static IResult Read(string folder, string file)
    {
        var path = Path.Combine(folder, file);
        return Results.Text(file == Path.GetFileName(file) && File.Exists(path) ? File.ReadAllText(path) : "{}", "application/json");
    }
}
