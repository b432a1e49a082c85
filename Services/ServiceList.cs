using Lattix.GameData;
using Lattix.Support;
using Lattix.Util.Net;
using PDLX.Server.Configuration;
using PDLX.Server.ContentDelivery;
using PDLX.Server.Guilds;
using PDLX.Server.Identity;
using PDLX.Server.Links;
using PDLX.Server.Multiplayer;
using PDLX.Server.Players;
using PDLX.Server.Rewards;
using PDLX.Server.Saves;
using PDLX.Server.Store;
using PDLX.Server.Support;
using PDLX.Server.Tournaments;
using PDLX.Server.Website;

namespace PDLX.Server;

/// <summary>All online services of the game, a line each. Tables are created and socket modules configured in this order.</summary>
public static class ServiceList
{
    public static IEnumerable<ILocalService> Create(ServiceEnvironment environment)
    {
        var support = environment.ReadSettings<SupportSettings>(SupportSettings.Section);
        yield return new WebsiteService(support.Website);
        yield return new SupportService(support);
        yield return new ConnectionTestService(environment.ReadSettings<ReachabilitySettings>(ReachabilitySettings.Section));
        yield return new RemoteConfigService(environment.ReadSettings<RemoteConfigSettings>(RemoteConfigSettings.Section));

        yield return new IdentityService();
        yield return new ContentDeliveryService(Path.Combine(AppContext.BaseDirectory, "Downloads"));
        yield return new InstallationService();
        yield return new PlayerIDService();
        yield return new UpdateService();
        yield return new PushRegistrationService();
        yield return new RewardsService();
        yield return new LinkService();
        yield return new TournamentService();

        yield return new AsyncMultiplayerService();
        yield return new GuildService();
        yield return new LeaderboardService();
        yield return new ChatService();
        yield return new RivalTeams();

        yield return new SaveDataService();
        yield return new GlobalDataService();
        yield return new PurchaseService();
        yield return new StoreService();
        yield return new StorePageService();
    }
}
