/*
 * Connects the game's socket client to the real server and checks ids, reconnecting, token
 * renewal, rewards and forced updates over time. A typical test signs in, calls Connect and
 * advances the simulated clock until the server's push has arrived. Interrupted connections,
 * failed refreshes and pauses are produced through device.Services and the test world.
 */
using Engine.Json;
using Lattix.IDs;
using Lattix.Saving;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.Services.Rewards;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Notifications;
using Lattix.Util.Threading;
using Lattix.Util.Time;
using PDLX.Server.Configuration;
using PDLX.Server.Rewards;

namespace Tests.Runtime.Util.Net;

/// <summary>The socket, its client and its messengers against the real server.</summary>
public sealed class RealTimeTests : IDisposable
{
    private readonly OnlineDevice device = new();

    private TestWorld Test => device.Test;

    public void Dispose() => device.Dispose();

    [Fact]
    public void The_time_and_the_ids_arrive_before_any_sign_in_and_the_user_key_after_it()
    {
        device.Connect();
        Test.AdvanceUntil(() => VornickIDs.VornickDeviceID != "", "the ids");
        var deviceID = VornickIDs.VornickDeviceID;
        Assert.Equal(Test.Clock.GetUtcNow().UtcDateTime, TimeUtil.BestGuessCurrentDateTime, TimeSpan.FromSeconds(1));
        Assert.Empty(VornickIDs.UserKey);

        device.SignIn();
        Test.AdvanceUntil(() => VornickIDs.UserKey != "", "the user key");
        var firstKey = VornickIDs.UserKey;

        // The key belongs to the user and is emptied within a frame, while the device id must stay
        // the same for the next user.
        device.Auth.WipeData();
        Test.AdvanceFrames(1);
        Assert.Empty(VornickIDs.UserKey);
        device.SignIn();
        // The key of the next user is awaited only after this notification, which announces that
        // save data was loaded again.
        NotificationCenter.DefaultCenter.PostNotification(AbstractSaveManager.DataDidReloadNotification, null);
        Test.AdvanceUntil(() => VornickIDs.UserKey != "", "the next user's key");
        Assert.NotEqual(firstKey, VornickIDs.UserKey);
        Assert.Equal(deviceID, VornickIDs.VornickDeviceID);
    }

    [Fact]
    public void A_game_that_started_offline_connects_and_gets_its_token_by_itself()
    {
        var user = device.SignIn();
        device.Relaunch();
        device.Services.Connection.IsOnline = false;
        // After the relaunch there is no token, and this failure leaves it so. The client has to
        // get one without another SignIn.
        Assert.ThrowsAny<BackendAuthException>(() => device.SignIn());
        device.Connect();
        Test.Advance(seconds: 12);

        device.Services.Connection.IsOnline = true;
        // Attempts continue while offline. The next one falls between 19 and 21 seconds after
        // Connect, hence the checks on both sides of it.
        Test.Advance(seconds: 7);
        Assert.False(IsConnected(user));
        Test.Advance(seconds: 2);

        Assert.True(IsConnected(user));
        Assert.NotNull(device.Auth.Token);
    }

    [Fact]
    public void A_pause_closes_the_socket_and_a_token_that_expired_meanwhile_is_renewed()
    {
        var user = device.SignIn();
        var errors = new List<int>();
        device.Connect().ErrorReceived += errors.Add;
        Test.AdvanceUntil(() => IsConnected(user), "the socket");

        Test.World.SetPaused(true);
        // Lets background work finish, so that the server has noticed the closed socket before it
        // is asked.
        Workers.WaitUntilIdle();
        Assert.False(IsConnected(user));
        // Three hours outlast the token. The server refuses it once on resuming, which is the only
        // error expected, and the client then renews it and connects.
        Test.Clock.Advance(TimeSpan.FromHours(3));
        Test.World.SetPaused(false);
        Test.Advance(seconds: 1);

        Assert.True(IsConnected(user));
        Assert.Equal([LumiskErrorCodes.AuthenticationFailed], errors);
    }

    [Fact]
    public void A_token_that_cannot_be_refreshed_is_asked_for_only_every_five_seconds()
    {
        device.SignIn();
        Test.Skip(TimeSpan.FromHours(3));
        var attempts = 0;
        // Fails only the refresh; null passes every other request on, so the socket itself can
        // still connect.
        device.Services.Connection.Intercept = request =>
        {
            if (!request.RequestUri!.AbsolutePath.EndsWith(IdentityProtocol.Refresh, StringComparison.Ordinal))
                return null;

            attempts++;
            throw new HttpRequestException("The sign-in service is down.");
        };

        device.Connect();
        Test.Advance(seconds: 12);

        // At five-second intervals, twelve seconds have room for attempts at about 0, 5 and 10
        // seconds.
        Assert.Equal(3, attempts);
    }

    [Fact]
    public void Rewards_are_applied_once_whether_they_waited_or_are_pushed_and_a_failing_messenger_stops_no_other()
    {
        Test.ExpectError("broken messenger");
        var user = device.SignIn();
        var wallet = new Wallet();
        // Granted before the connection exists, so this reward has to be delivered on connecting;
        // the Gold below is pushed over the open socket.
        device.Services.Run(context => RewardsService.Grant(context, user, "Cash", 500));
        var client = device.Get<ILumiskWebSocketClient>();
        // Registered ahead of the rewards messenger, so its exception would cost the player the
        // rewards if it weren't contained.
        client.RegisterMessenger(new BrokenMessenger(VornickIDsWebSocketMessenger.ModuleID));
        client.RegisterMessenger(new UserRewardsWebSocketMessenger(client, wallet, ThreadingUtil.Instance));
        device.Connect();
        Test.AdvanceUntil(() => wallet.Applied.Count == 1, "the waiting reward");

        device.Services.Run(context => RewardsService.Grant(context, user, "Gold", 3));
        Test.Advance(seconds: 1);

        Assert.Equal(["500 Cash", "3 Gold"], wallet.Applied);
        // Reads without consuming. An empty object means that the acknowledgements have already
        // cleared both rewards on the server.
        Assert.Equal("{}", Test.Await(device.Get<AppRewardsAPIClient>().GetAppRewards(user, consume: false)));
    }

    [Fact]
    public void A_forced_update_is_remembered_for_offline_launches_until_the_service_withdraws_it()
    {
        var announcement = Path.Combine(device.Services.Folder, RemoteConfigService.Folder, UpdateService.UpdateFile);
        File.WriteAllText(announcement, """{ "version": "99.0.0", "forced": true }""");
        var source = CreateUpdateSource();
        var heard = new List<UpdateMessage>();
        source.NewUpdateReceived += heard.Add;
        var client = device.Connect();
        Test.Advance(seconds: 1);
        // The new connection delivers the same announcement again, but the event must not be
        // raised a second time.
        client.Reconnect("again");
        Test.Advance(seconds: 1);

        Assert.Equal([new UpdateMessage("99.0.0", Forced: true)], heard);
        Assert.Equal(
            (true, false),
            (source.CanShowUpdatePrompt(atPreferredLocationInApp: true, out _), source.CanShowUpdatePrompt(false, out _))
        );
        // The new source knows of the update right after Initialize, with no time for a message to
        // arrive, so it must have read stored state.
        Assert.True(CreateUpdateSource().IsForcedUpdate);

        // Without the file, the next connection announces nothing, and that has to erase the
        // stored update too.
        File.Delete(announcement);
        client.Reconnect("again");
        Test.Advance(seconds: 1);
        Assert.Null(CreateUpdateSource().VersionToUpdateTo);
    }

    /// <summary>
    /// Asks the server, so a socket that only the client believes to be open doesn't count.
    /// </summary>
    private bool IsConnected(string user) => device.Services.Run(context => context.IsConnected(user));

    private LumiskUpdateManagerSource CreateUpdateSource()
    {
        // Registered per request so that each Get builds a new source, as a new launch would, and
        // not the one that already heard the update.
        device.App.AddPerRequest<LumiskUpdateManagerSource>();
        var source = device.Get<LumiskUpdateManagerSource>();
        source.Initialize();
        return source;
    }

    private sealed class BrokenMessenger(string id) : IWebSocketMessenger
    {
        public string MessengerID => id;

        public void MessageReceived(JsonMap message) { }

        /// <summary>
        /// The test passes in the id of a module that the server configures, so this is called and
        /// throws.
        /// </summary>
        public void ConfigReceived(JsonMap? config) => throw new InvalidOperationException("broken messenger");
    }
}
