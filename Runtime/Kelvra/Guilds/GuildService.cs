/*
 * Holds the current API, leaderboard, init and chat implementations and swaps them by status.
 * Initialize connects the socket's messenger, the save notifications and the sign-in changes to
 * their handlers. A reported status goes through SetGuildStatusAsync, and if none comes in time, a
 * timer takes its place; both lead to InitializeServiceComponentsAsync, which installs first and
 * then logs in. ServiceState decides what is installed there, so it has to be set beforehand. A
 * change of save game or user passes through ForgetPlayer before the next login.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Leaderboards;
using Lattix.Saving;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Notifications;

namespace Lattix.Kelvra.Guilds;

/// <summary>Installs the working or the maintenance implementations, as the socket reports the service's status.</summary>
public sealed partial class GuildService : IGuildService
{
    /// <summary>How long the service waits for a status before it settles for the maintenance implementations.</summary>
    public static readonly TimeSpan GuildStatusWaitTime = TimeSpan.FromSeconds(20);

    private readonly IGuildServiceElementsFactory elements;
    private readonly NotificationCenter notificationCenter;
    private readonly ILumiskWebSocketClient socket;
    private readonly IAuthService auth;
    private readonly GuildWebSocketMessenger messenger = new();
    /// <summary>
    /// Set once services are installed and the login attempt has ended; it tells the waiting timer
    /// that it has nothing left to do.
    /// </summary>
    private bool isInitialized;
    /// <summary>
    /// Separate from isInitialized, because an install by the timer must not keep the first real
    /// status from being applied: with a wait of 20 seconds, a status that arrives after 25 still
    /// installs its services.
    /// </summary>
    private bool hasStatus;

    public GuildService(
        IGuildServiceElementsFactory elements,
        NotificationCenter notificationCenter,
        Func<GuildData, bool, Guild> guildFactory,
        GameplayConfigurationConstantsManager constantsManager,
        ILumiskWebSocketClient socket,
        IAuthService auth
    )
    {
        this.elements = elements;
        this.notificationCenter = notificationCenter;
        this.socket = socket;
        this.auth = auth;
        // These managers receive the service while it is still being constructed. The property
        // initialisers have run by then, so its API, init and chat properties already hold
        // maintenance implementations and not null.
        GuildInstanceManager = new GuildInstanceManager(this, guildFactory, messenger);
        GuildLoader = new GuildLoader(this);
        LeaderboardManager = new CohortisWendrelLeaderboardManager(constantsManager, this);
    }

    public event Action? SessionMaintenanceStateChanged;

    public event Action<IGuildChatService>? ChatServiceCreated;

    public event Action? ServiceComponentsInitialized;

    public IGuildAPIService GuildAPIService { get; private set; } = new MaintenanceGuildAPIService();

    public ILeaderboardAPIService LeaderboardAPIService { get; private set; } = new MaintenanceLeaderboardAPIService();

    public ICohortisGuildServiceInit GuildServiceInit { get; private set; } = new MaintenanceGuildServiceInit();

    public IGuildChatService GuildChatService { get; private set; } = new MaintenanceGuildChatService();

    public CohortisWendrelLeaderboardManager LeaderboardManager { get; }

    public GuildInstanceManager GuildInstanceManager { get; }

    public GuildLoader GuildLoader { get; }

    public GuildStatus ServiceState { get; private set; }

    public SessionMaintenanceState SessionMaintenanceState { get; private set; }

    public void Initialize()
    {
        GuildInstanceManager.Initialize();
        socket.RegisterMessenger(messenger);
        messenger.GuildStatusReceived += status => AsyncUtil.FireAndForget(SetGuildStatusAsync(status));
        // ServiceState stays Unknown here: these implementations just bridge the time until a
        // status or the timer decides.
        Install(GuildStatus.Maintenance);
        InstallChat(ChatStatus.Unknown);
        notificationCenter.AddObserver(_ => ForgetPlayer(), AbstractSaveManager.DataWillReloadNotification);
        notificationCenter.AddObserver(OnSaveDataReloaded, AbstractSaveManager.DataDidReloadNotification);
        auth.IdentityProvidersChanged += OnIdentityProvidersChanged;
        AsyncUtil.FireAndForget(InitializeWithoutStatusAsync());
    }

    public async Task SetMaintenanceState(SessionMaintenanceState newState)
    {
        SessionMaintenanceState = newState;
        SessionMaintenanceStateChanged?.Invoke();
        // Leaving maintenance is recorded and announced, but swaps no services.
        if (newState == SessionMaintenanceState.NotInMaintenance)
            return;

        // This holds for ReadyForRestart too, so ServiceState goes back to Maintenance even though
        // SetGuildStatusAsync has just set it to Cohortis.
        ServiceState = GuildStatus.Maintenance;
        GuildChatService.TryShutdown();
        GuildInstanceManager.ClearState();
        await InitializeServiceComponentsAsync();
    }

    public void InitializeChatComponent(ChatStatus chatStatus)
    {
        // The property must still refer to the old service here, since InstallChat replaces the
        // reference.
        GuildChatService.Shutdown();
        InstallChat(chatStatus);
    }

    private async Task InitializeWithoutStatusAsync()
    {
        await Task.Delay(GuildStatusWaitTime, World.Time);
        if (!isInitialized)
            await InitializeServiceComponentsAsync();
    }

    private async Task SetGuildStatusAsync(GuildStatus newStatus)
    {
        // Read before the next line overwrites it, since the step depends on both values. Unknown
        // followed by Cohortis installs the working services; Maintenance followed by Cohortis
        // gives ReadyForRestart and keeps the maintenance ones.
        var oldStatus = ServiceState;
        ServiceState = newStatus;
        if (newStatus == GuildStatus.Maintenance)
            await SetMaintenanceState(SessionMaintenanceState.InMaintenance);
        else if (newStatus == GuildStatus.Cohortis && oldStatus == GuildStatus.Maintenance)
            await SetMaintenanceState(SessionMaintenanceState.ReadyForRestart);
        else if (!hasStatus)
            await InitializeServiceComponentsAsync();

        hasStatus = true;
    }

    private async Task InitializeServiceComponentsAsync()
    {
        Install(ServiceState);
        // Raised before the login, so handlers find the new services but cannot count on a
        // logged-in player.
        ServiceComponentsInitialized?.Invoke();
        await TryAuthenticateAsync();
        isInitialized = true;
    }

    /// <summary>
    /// Swaps these three together, so that they belong to one status. Chat has a status of its own
    /// and goes through InstallChat.
    /// </summary>
    private void Install(GuildStatus status)
    {
        GuildServiceInit = elements.GetGuildServiceInit(status);
        GuildAPIService = elements.GetGuildAPIService(status);
        LeaderboardAPIService = elements.GetLeaderboardAPIService(status);
    }

    private void InstallChat(ChatStatus status)
    {
        Log.D($"Initializing chat component for status: {status}");
        GuildChatService = elements.GetGuildChatService(status);
        // The property is set and the service refreshed before the event, so a handler gets the
        // same service from its argument and from the property.
        GuildChatService.Refresh();
        ChatServiceCreated?.Invoke(GuildChatService);
    }

    /// <summary>The services of the next save game start before its data has reloaded, and must not take its player for this one.</summary>
    private void ForgetPlayer()
    {
        // ClearLoginInfo does not touch the flag, so it is reset separately; otherwise
        // Authenticated could stay true without a player.
        ClearLoginInfo();
        isAuthenticationComplete = false;
        GuildLoader.SaveGameChanged();
    }

    /// <summary>The server can replace a sign-in that it has lost by another user's, while the same save game goes on.</summary>
    private void OnIdentityProvidersChanged(object? sender, EventArgs e)
    {
        // With nobody logged in there is nothing to forget, and a login is simply tried. With the
        // same user ID as before, the running login remains valid and is kept.
        if (LoggedInUser is { } user)
        {
            if (user.AuthUserId == auth.UserId)
                return;

            ForgetPlayer();
            GuildInstanceManager.ClearState();
        }

        AsyncUtil.FireAndForget(AuthenticateNewUserAsync());
    }

    private async Task AuthenticateNewUserAsync()
    {
        // The saving code, which waits for the same sign-in, first settles whether the save game is this user's.
        await Task.Yield();
        await TryAuthenticateAsync();
    }

    private void OnSaveDataReloaded(Notification notification)
    {
        // Repeated although the coming reload has already triggered it, because a login may have
        // begun or ended in between. It must precede TryAuthenticateAsync, which would otherwise
        // join that older attempt.
        ForgetPlayer();
        LeaderboardManager.SaveGameChanged();
        GuildInstanceManager.ClearState();
        AsyncUtil.FireAndForget(TryAuthenticateAsync());
        GuildChatService.Shutdown();
    }
}
