using Lattix.Util.Net.Services.Update;
using Lattix.Util.Net.WebSocket;

namespace PDLX.Server.Configuration;

/// <summary>
/// Announces a newer version to the games that connect with an older one. It is published as "update.json" in the folder
/// "Configuration": <c>{ "version": "1.2.0", "forced": false }</c>.
/// </summary>
public sealed class UpdateService : ILocalService
{
    public const string UpdateFile = "update.json";

    public string ID => UpdateWebSocketMessenger.ModuleID;

    public void Configure(ServiceBuilder service)
    {
        var path = Path.Combine(service.Environment.DataFolder, RemoteConfigService.Folder, UpdateFile);
        service.Module(ID).OnConnect(request => FindUpdate(path, request.Header(LumiskHandshake.AppVersionHeader)));
    }

    private static UpdateMessage? FindUpdate(string path, string? appVersion)
    {
        var latest = File.Exists(path) ? ServiceJson.ReadInput<UpdateMessage>(File.ReadAllBytes(path)) : null;
        return latest is not null && Version.TryParse(appVersion, out var running) && running < Version.Parse(latest.Version)
            ? latest
            : null;
    }
}
