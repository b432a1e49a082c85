/*
 * Wires real guild objects to offline test services so that guild and leaderboard tests can run
 * without a server. The constructor builds and initializes the service, sets a test guild, and
 * only then replaces the API callbacks with counting ones. Tests change Constants, Remote or the
 * callbacks and then read the counters. Test drives the pending tasks to their end and is the one
 * thing Dispose releases.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Guilds.Testing;
using Lattix.Kelvra.Leaderboards;
using Lattix.Util.Notifications;

namespace Tests.Runtime.Kelvra.Guilds;

/// <summary>The real guild objects on the offline doubles: the local player owns a guild with one more member.</summary>
internal sealed class OfflineGuilds : IDisposable, ILeaderboardIDProvider
{
    public OfflineGuilds()
    {
        // CreateGuild is passed as a delegate and reads Service when it runs, so it must not be
        // called before this assignment has finished.
        Service = new TestGuildService(CreateGuild, NotificationCenter.DefaultCenter, Constants);
        Service.Initialize();
        Service.GuildInstanceManager.Initialize();
        Service.TriggerChatServiceCreated(Service.GuildChatService);
        Guild = Service.SetTestGuild();
        Remote.stats = TestGuildData.CreateStats();
        // Remote is looked up on each call and handed out as the same object, so a test can change
        // its fields and the next refresh finds them.
        Api.GetGuildWithIDAsyncAction = () =>
        {
            Refreshes++;
            return Task.FromResult(new GuildResponseInfo { guild = Remote });
        };
        Leaderboards.GetLeaderboardAsyncAction = (_, _) =>
        {
            Reads++;
            return Task.FromResult(TestGuildData.CreateLeaderboardResult());
        };
    }

    public TestWorld Test { get; } = new();

    public GameplayConfigurationConstantsManager Constants { get; } = new();

    public TestGuildService Service { get; }

    public Guild Guild { get; }

    /// <summary>What a refresh of the guild finds.</summary>
    public GuildData Remote { get; } = TestGuildData.CreateGuild();

    public int Refreshes { get; private set; }

    /// <summary>How often a leaderboard has been requested.</summary>
    public int Reads { get; private set; }

    public GuildInstanceManager Manager => Service.GuildInstanceManager;

    public TestGuildAPIService Api => (TestGuildAPIService)Service.GuildAPIService;

    public TestLeaderboardAPIService Leaderboards => (TestLeaderboardAPIService)Service.LeaderboardAPIService;

    public string GuildChallengeLeaderboardID => "challenge";

    /// <summary>
    /// Returns a task that has already failed, so the error surfaces where the task is awaited and
    /// not where the callback is invoked.
    /// </summary>
    public static Task<T> Refuse<T>(int code) => Task.FromException<T>(new CohortisGuildAPIException("Refused", code));

    /// <summary>
    /// Asks the manager anew on each call, so whether two calls give the same board is the
    /// manager's decision.
    /// </summary>
    public CohortisWendrelLeaderboard Watch(Window window = Window.Guild, int version = 5) =>
        Test.Await(
            Service.LeaderboardManager.GetOrCreateLeaderboardAsync(GuildChallengeLeaderboardID, window, version, Guild.Data.guildID)
        );

    public void Dispose() => Test.Dispose();

    private Guild CreateGuild(GuildData data, bool loadGuildObjects) => new(data, Service, this, loadGuildObjects);
}
