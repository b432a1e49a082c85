/*
 * Tests when the guild service logs a player in: after a status arrives, around maintenance, for
 * unknown players and when a save game is reloaded. Report pushes a status through the socket, and
 * the service then asks this class, which is also its element factory, for implementations that
 * fit. Login results come from replaceable static actions, and the events list records each
 * success or failure in order, so its length is the number of finished logins.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Guilds.Testing;
using Lattix.Kelvra.Leaderboards;
using Lattix.Saving;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Notifications;
using Tests.Runtime.Util.Net;

namespace Tests.Runtime.Kelvra.Guilds;

/// <summary>The real guild service on a socket that the test speaks for, with the offline doubles as its working implementations.</summary>
public sealed class GuildLoginTests : IDisposable, IGuildServiceElementsFactory
{
    private readonly OnlineDevice device = new();
    private readonly TestWebSocket socket = new();
    private readonly TestGuildServiceInit init = new();
    private readonly IGuildService guilds;
    private readonly List<string> events = [];

    public GuildLoginTests()
    {
        device.App.AddInstance<IWebSocket>(socket);
        // Has to precede the request for IGuildService below, which is built with this factory.
        device.App.AddInstance<IGuildServiceElementsFactory>(this);
        guilds = device.Get<IGuildService>();
        guilds.Initialize();
        device.Get<ILumiskWebSocketClient>().Initialize();
        guilds.AuthenticationSuccess += () => events.Add("success");
        guilds.AuthenticationFailure += _ => events.Add("failure");
        // These are static and outlive a test, so each constructor run sets them back to a login
        // that works.
        TestGuildServiceInit.CanAuthenticateTestFlag = true;
        TestGuildAPIService.LoginAsyncAction = static () => Task.FromResult(CreateLogin());
    }

    /// <summary>
    /// Only the Cohortis state gets the working double; any other state gets the maintenance one.
    /// </summary>
    public ICohortisGuildServiceInit GetGuildServiceInit(GuildStatus state) =>
        state == GuildStatus.Cohortis ? init : new MaintenanceGuildServiceInit();

    public IGuildAPIService GetGuildAPIService(GuildStatus state) =>
        state == GuildStatus.Cohortis ? new TestGuildAPIService() : new MaintenanceGuildAPIService();

    public ILeaderboardAPIService GetLeaderboardAPIService(GuildStatus state) => new TestLeaderboardAPIService();

    public IGuildChatService GetGuildChatService(ChatStatus serviceState) => new TestGuildChatService();

    public void Dispose() => device.Dispose();

    /// <summary>
    /// Repeating "guild" does not log in twice. Once maintenance has been seen, a return to "guild"
    /// only makes the session ready for a restart, so "maintenance guild guild" ends with no login
    /// at all.
    /// </summary>
    [Theory]
    [InlineData("guild guild", SessionMaintenanceState.NotInMaintenance, 1)]
    [InlineData("guild maintenance", SessionMaintenanceState.InMaintenance, 1)]
    [InlineData("guild maintenance guild", SessionMaintenanceState.ReadyForRestart, 1)]
    [InlineData("maintenance guild guild", SessionMaintenanceState.ReadyForRestart, 0)]
    public void After_maintenance_only_a_restart_logs_in_again(string statuses, SessionMaintenanceState expected, int logins)
    {
        Array.ForEach(statuses.Split(' '), Report);

        Assert.Equal((expected, logins), (guilds.SessionMaintenanceState, events.Count));
        // A session that was logged in before maintenance is no longer authenticated afterwards,
        // even when the service is back.
        Assert.Equal(expected == SessionMaintenanceState.NotInMaintenance, guilds is { Authenticated: true, LoggedInUser: not null });
    }

    [Fact]
    public void A_status_that_comes_after_the_wait_still_logs_in()
    {
        // Twice the wait time passes without a status, so the service has given up waiting by the
        // time Report sends one.
        device.Test.Skip(GuildService.GuildStatusWaitTime * 2);
        device.Test.AdvanceFrames(2);
        Assert.False(guilds.Authenticated);

        Report("guild");

        Assert.Equal((true, "Test Owner"), (guilds.GuildLoader.Loaded, init.PlayerName));
    }

    [Theory]
    [InlineData(true, false, "success")]
    [InlineData(true, true, "failure")]
    [InlineData(false, false, "")]
    public void An_unknown_player_gets_a_profile_if_the_game_allows_it(bool mayCreate, bool isRefused, string expected)
    {
        // Creating a profile goes through UpdatePlayerAsync. If it is allowed and works, the login
        // succeeds; if it is refused, one failure is raised; if the game forbids it, neither event
        // comes and the player stays logged out.
        TestGuildServiceInit.CanCreateProfileTestFlag = mayCreate;
        TestGuildAPIService.LoginAsyncAction = static () => OfflineGuilds.Refuse<LoginInfo>(CohortisReasonCodes.PlayerNotFound);
        TestGuildAPIService.UpdatePlayerAsyncAction = _ =>
            isRefused
                ? OfflineGuilds.Refuse<(LoginInfo, PlayerNameChangeResult)>(CohortisReasonCodes.MaintenanceMode)
                : Task.FromResult((CreateLogin(), PlayerNameChangeResult.Success));

        Report("guild");

        Assert.Equal((expected, expected == "success"), (string.Join(' ', events), guilds.Authenticated));
    }

    [Fact]
    public void Callers_share_a_running_attempt()
    {
        // Keeps the login open until SetResult, so that the attempt started by Report is still
        // running when TryAuthenticateAsync is called.
        var answer = new TaskCompletionSource<LoginInfo>();
        TestGuildAPIService.LoginAsyncAction = () => answer.Task;
        Report("guild");

        var attempt = guilds.TryAuthenticateAsync();
        answer.SetResult(CreateLogin());
        device.Test.Await(attempt);

        // A second login of its own would have added a second "success".
        Assert.Equal(["success"], events);
    }

    [Fact]
    public void The_answer_to_a_login_for_an_earlier_save_game_is_ignored()
    {
        var (old, current) = (new TaskCompletionSource<LoginInfo>(), CreateLogin());
        TestGuildAPIService.LoginAsyncAction = () => old.Task;
        Report("guild");
        // Set after the first login has started, so only the login caused by the reload below gets
        // this answer.
        TestGuildAPIService.LoginAsyncAction = () => Task.FromResult(current);

        NotificationCenter.DefaultCenter.PostNotification(AbstractSaveManager.DataDidReloadNotification, notificationSender: null);
        // The outdated answer arrives last. It must neither replace the current login nor raise a
        // second success.
        old.SetResult(CreateLogin());
        device.Test.AdvanceFrames(1);

        Assert.Same(current, guilds.CurrentLoginInfo);
        Assert.Equal(["success"], events);
    }

    private static LoginInfo CreateLogin() => new() { player = TestGuildData.CreateLocalPlayer() };

    private void Report(string status)
    {
        socket.TriggerConfigReceived(
            GuildWebSocketMessenger.ModuleID,
            new JsonMap { ["status"] = new JsonMap { ["serviceEnabled"] = status } }
        );
        // Gives the service a frame to act on the status before the caller asserts.
        device.Test.AdvanceFrames(1);
    }
}
