using Lattix.GameData;
using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Net;
using Lattix.Util.Net.Services;
using PDLX.Server.Configuration;
using PDLX.Server.Store;
using PDLX.Server.Support;
using PDLX.Server.Website;

namespace PDLX.Server;

/// <summary>All online services of the game, a line each.</summary>
public static class ServiceList
{
    /// <param name="settings">The folder with the environment's settings, which game and services share.</param>
    /// <param name="data">Where the services keep their state.</param>
    public static IEnumerable<ILocalService> Create(string settings, string data)
    {
        var support = DeploymentSettings.Read<SupportSettings>(settings, SupportSettings.Section);
        var players = new PlayerGate(
            DeploymentSettings.Read<WebServiceSettings>(settings, WebServiceSettings.Section),
            TestEnvironment.FetchEnvironmentString(settings)
        );
        return
        [
            new WebsiteService(support.Website),
            new SupportService(support, new SupportStore(Path.Combine(data, "Support"))),
            new ConnectionTestService(DeploymentSettings.Read<ReachabilitySettings>(settings, ReachabilitySettings.Section)),
            new RemoteConfigService(
                DeploymentSettings.Read<RemoteConfigSettings>(settings, RemoteConfigSettings.Section),
                Path.Combine(data, "Configuration")
            ),
            new PurchaseService(players),
            new StoreService(players, new StoreLedger(Path.Combine(data, "Store"))),
            new StorePageService(players, Path.Combine(data, "Store")),
        ];
    }
}
