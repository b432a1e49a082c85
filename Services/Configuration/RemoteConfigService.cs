using Lattix.GameData;

namespace PDLX.Server.Configuration;

/// <summary>
/// Hands out what changes the game's settings without a new build: the file "keys.json" of its folder, and for each
/// application the file of its name. They may be edited while the game runs.
/// </summary>
public sealed class RemoteConfigService(RemoteConfigSettings settings, string folder) : ILocalService
{
    public const string KeysFile = "keys.json";

    public string Host => settings.KeysAddress.Host;

    public void MapRoutes(IEndpointRouteBuilder routes)
    {
        Directory.CreateDirectory(folder);
        routes.MapGet(settings.KeysAddress.AbsolutePath, () => Answer(KeysFile));
        routes.MapGet(
            $"{settings.ApplicationsAddress.AbsolutePath}{{application}}/config",
            (string application) => Answer($"{application}.json")
        );
    }

    private IResult Answer(string file)
    {
        var path = Path.Combine(folder, file);
        return file == Path.GetFileName(file) && File.Exists(path)
            ? Results.Text(File.ReadAllText(path), "application/json")
            : Results.Text("{}", "application/json");
    }
}
