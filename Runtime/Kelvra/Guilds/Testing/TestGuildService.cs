/*
 * Holds the login, the current guild and the service state in memory, and connects the managers
 * that guild code expects. SetTestGuild is the usual entry: it replaces the API doubles, logs the
 * local player in and passes through ResetTestGuild to SetUpGuild, which makes the guild current
 * and caches it. After Initialize, a reload of the save data clears the login and resets the
 * managers.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Kelvra.Leaderboards;
using Lattix.Saving;
using Lattix.Util.Notifications;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A guild service without servers, whose state a test sets.</summary>
public sealed class TestGuildService : IGuildService
{
    private readonly Func<GuildData, bool, Guild> guildFactory;
    private readonly NotificationCenter notificationCenter;

    public TestGuildService(
        Func<GuildData, bool, Guild> guildFactory,
        NotificationCenter notificationCenter,
        GameplayConfigurationConstantsManager constants
    )
    {
        this.guildFactory = guildFactory;
        this.notificationCenter = notificationCenter;
        // The managers receive this service while it is still being constructed. The property
        // initializers have run by then, so both API services exist, but a manager created further
        // down is still null.
        GuildInstanceManager = new TestGuildInstanceManager(this, guildFactory, new GuildWebSocketMessenger());
        GuildLoader = new GuildLoader(this);
        LeaderboardManager = new CohortisWendrelLeaderboardManager(constants, this);
    }

    /// <summary>
    /// Subscribers are accepted and dropped, so SetLoginInfo notifies nobody here. The login
    /// callbacks of TestGuildServiceInit are separate.
    /// </summary>
    public event Action? AuthenticationSuccess
    {
        add { }
        remove { }
    }

    public event Action<Exception>? AuthenticationFailure
    {
        add { }
        remove { }
    }

    public event Action? SessionMaintenanceStateChanged
    {
        add { }
        remove { }
    }

    public event Action? ServiceComponentsInitialized
    {
        add { }
        remove { }
    }

    /// <summary>
    /// Unlike the events above it keeps its subscribers, and TriggerChatServiceCreated raises it.
    /// </summary>
    public event Action<IGuildChatService>? ChatServiceCreated;

    public IGuildAPIService GuildAPIService { get; set; } = new TestGuildAPIService();

    public ILeaderboardAPIService LeaderboardAPIService { get; set; } = new TestLeaderboardAPIService();

    public LoginInfo? CurrentLoginInfo { get; set; }

    public LoggedInPlayer? LoggedInUser { get; set; }

    public GuildStatus ServiceState { get; set; }

    public bool Authenticated { get; set; }

    public bool CanAuthenticate { get; }

    public SessionMaintenanceState SessionMaintenanceState { get; set; }

    /// <summary>
    /// Throws until a test sets it, so chat setup has to be expected explicitly.
    /// </summary>
    public Action<ChatStatus> InitializeChatComponentAction { get; set; } = static _ => throw Unfaked.Call();

    public CohortisWendrelLeaderboardManager LeaderboardManager { get; }

    public GuildInstanceManager GuildInstanceManager { get; }

    public GuildLoader GuildLoader { get; }

    public ICohortisGuildServiceInit GuildServiceInit { get; } = new TestGuildServiceInit();

    public IGuildChatService GuildChatService { get; } = new TestGuildChatService();

    /// <summary>
    /// Without this call, a reload of the save data leaves the login and the caches as they are.
    /// </summary>
    public void Initialize() => notificationCenter.AddObserver(OnSaveDataReloaded, AbstractSaveManager.DataDidReloadNotification);

    public Task SetMaintenanceState(SessionMaintenanceState newState)
    {
        // Only the value changes; SessionMaintenanceStateChanged drops its subscribers, so code
        // must read the property to see the new state.
        SessionMaintenanceState = newState;
        return Task.CompletedTask;
    }

    public void InitializeChatComponent(ChatStatus chatStatus) => InitializeChatComponentAction(chatStatus);

    public void TriggerChatServiceCreated(IGuildChatService service) => ChatServiceCreated?.Invoke(service);

    public Task TryAuthenticateAsync() => Task.CompletedTask;

    public void SetLoginInfo(LoginInfo? loginInfo)
    {
        CurrentLoginInfo = loginInfo;
        Authenticated = loginInfo is not null;
        // A non-null login wraps its player in a new LoggedInPlayer. A null one leaves
        // LoggedInUser untouched, which is why ClearLoginInfo resets it as well.
        if (loginInfo is not null)
            LoggedInUser = new LoggedInPlayer(loginInfo.player, this);
    }

    public void ClearLoginInfo()
    {
        SetLoginInfo(null);
        LoggedInUser = null;
    }

    /// <summary>Logs the ready-made player in and makes their guild the current one.</summary>
    public Guild SetTestGuild(string? groupId = null)
    {
        ServiceState = GuildStatus.Cohortis;
        // Replaces the instance, so functions set on the former one no longer answer. Assign them
        // after this method; the static functions for login and player update are kept.
        GuildAPIService = new TestGuildAPIService();
        LeaderboardAPIService = new TestLeaderboardAPIService();
        LeaderboardManager.Initialize(maxLargeWindowLeaderboardSize: 10, TimeSpan.FromMinutes(5));
        SetLoginInfo(new LoginInfo { player = TestGuildData.CreateLocalPlayer() });
        // Runs after the login, so LoggedInUser is already set when the guild is built. A null
        // groupId selects test-guild.
        return ResetTestGuild(groupId ?? TestGuildData.DefaultGuildID);
    }

    public Guild ResetTestGuild(string groupId)
    {
        // The former guild is released first, so that it is no longer current while the new one is
        // built.
        GuildInstanceManager.CurrentGuild = null;
        var data = TestGuildData.CreateGuild(groupId);
        // CreateGuild supplies empty statistics; these give the guild 10 current and 60 last
        // challenge points.
        data.stats = TestGuildData.CreateStats();
        return SetUpGuild(data);
    }

    public Guild SetUpGuild(GuildData data)
    {
        // Use this method directly for a guild with custom data. It does not log anyone in.
        var guild = guildFactory(data, true);
        GuildInstanceManager.CurrentGuild = guild;
        GuildLoader.SetLoadedForTest();
        GuildInstanceManager.CacheGuild(guild);
        return guild;
    }

    private void OnSaveDataReloaded(Notification notification)
    {
        // The API services and the functions set on them survive a reload; only the login and the
        // managers' state are reset.
        ClearLoginInfo();
        LeaderboardManager.SaveGameChanged();
        GuildLoader.SaveGameChanged();
        GuildInstanceManager.ClearState();
    }
}
