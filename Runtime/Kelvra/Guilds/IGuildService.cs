using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds;

/// <summary>The entry point to guilds, their leaderboards and their chat. The services it hands out change with its status: read them at each use.</summary>
public interface IGuildService
{
    event Action? AuthenticationSuccess;

    event Action<Exception>? AuthenticationFailure;

    event Action? SessionMaintenanceStateChanged;

    event Action<IGuildChatService>? ChatServiceCreated;

    event Action? ServiceComponentsInitialized;

    IGuildAPIService GuildAPIService { get; }

    ILeaderboardAPIService LeaderboardAPIService { get; }

    CohortisWendrelLeaderboardManager LeaderboardManager { get; }

    /// <summary>Null until a login succeeds.</summary>
    LoginInfo? CurrentLoginInfo { get; }

    /// <summary>Null until a login succeeds; every login makes a new one.</summary>
    LoggedInPlayer? LoggedInUser { get; }

    ICohortisGuildServiceInit GuildServiceInit { get; }

    GuildInstanceManager GuildInstanceManager { get; }

    GuildLoader GuildLoader { get; }

    IGuildChatService GuildChatService { get; }

    GuildStatus ServiceState { get; }

    bool Authenticated { get; }

    SessionMaintenanceState SessionMaintenanceState { get; }

    /// <summary>Call it once: after the chat handler's, and before the socket connects.</summary>
    void Initialize();

    Task SetMaintenanceState(SessionMaintenanceState newState);

    /// <summary>Shuts the chat service down and installs the one for the status.</summary>
    void InitializeChatComponent(ChatStatus chatStatus);

    /// <summary>Logs in, or joins the attempt that is running. A refusal raises <see cref="AuthenticationFailure"/> and does not fail the task.</summary>
    Task TryAuthenticateAsync();

    /// <param name="loginInfo">Null leaves <see cref="LoggedInUser"/> as it is.</param>
    void SetLoginInfo(LoginInfo? loginInfo);

    void ClearLoginInfo();
}
