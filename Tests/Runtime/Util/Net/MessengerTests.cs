/*
 * Tests the socket client and its messengers without a server: TestWebSocket raises the events a
 * connection would, and messages that the client sends end up in the list sent. The constructor
 * wires one container per test case, registers the rewards messenger and initializes the client,
 * but leaves the socket unconnected. Tests therefore trigger the connection themselves, then push
 * messages and compare what was sent or applied. The update and tournament messengers are fed
 * directly, with no socket.
 */
using Engine.Injection;
using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Net.Services;
using Lattix.Util.Net.Services.Rewards;
using Lattix.Util.Net.Services.Tournaments;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Threading;
using Tests.Play.Network;

namespace Tests.Runtime.Util.Net;

/// <summary>The socket client and the messengers, with a socket that the test plays.</summary>
public sealed class MessengerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly TestWebSocket socket = new();
    private readonly Wallet wallet = new();
    private readonly List<string> sent = [];
    private readonly ILumiskWebSocketClient client;
    private readonly UserRewardsWebSocketMessenger rewards;

    public MessengerTests()
    {
        test.Device.ShippedAssetsPath = TestNetwork.SettingsFolder;
        var app = new Container();
        new LattixInstaller().Install(app);
        // Registered after the installer and before the client is resolved, so that the client is
        // built with the test's socket and account.
        app.AddInstance<IWebSocket>(socket);
        app.AddInstance<IAuthService>(new TestAccount("ann", static () => "token"));
        socket.SendMessageAction = (_, message) =>
        {
            sent.Add($"{message}");
            return Task.CompletedTask;
        };
        client = app.Resolve<ILumiskWebSocketClient>();
        client.RegisterMessenger(rewards = new UserRewardsWebSocketMessenger(client, wallet, ThreadingUtil.Instance));
        client.Initialize();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Messages_wait_for_the_connection_or_the_authentication_and_outlive_a_pause_and_a_failed_send()
    {
        // Queued first but held until the authentication, so "early" must overtake it. Both calls
        // finish before there is a connection, which means that the task covers the queuing and
        // not the delivery.
        Send("late", waitForAuthentication: true);
        Send("early", waitForAuthentication: false);
        var working = socket.SendMessageAction;
        // The first connection tries to send "early" and fails. With clearQueue false the message
        // survives both the failure and the pause, and goes out on the second connection.
        socket.SendMessageAction = static (_, _) => Task.FromException(new IOException("The line is broken."));
        socket.TriggerConnected();
        test.Await(client.DisconnectAsync(pausing: true, clearQueue: false, "pausing"));
        socket.SendMessageAction = working;

        socket.TriggerConnected();
        Assert.Equal(["""{"early":1}"""], sent);
        socket.TriggerAuthenticationSuccessful();
        // Raised twice on purpose: "late" must have left the queue after the first time.
        socket.TriggerAuthenticationSuccessful();
        Assert.Equal(["""{"early":1}""", """{"late":1}"""], sent);
    }

    [Fact]
    public void The_token_goes_out_once_on_each_connection()
    {
        var tokens = 0;
        // Counts the call and reports success, as the incremented number is above zero.
        socket.AuthenticateAction = (_, _) => Task.FromResult(++tokens > 0);
        // Lets the client's own reconnect succeed at once. The prompt below thus leads to a second
        // connection and a second token, while the extra frames would reveal a repeated one.
        socket.ConnectAction = socket.TriggerConnected;
        socket.TriggerConnected();
        test.AdvanceFrames(3);

        socket.TriggerReconnectPrompted("maintenance");
        test.AdvanceFrames(3);

        Assert.Equal(2, tokens);
    }

    /// <summary>
    /// Each reward is pushed twice: it is applied once, yet acknowledged both times. An amount of 0
    /// is readable, so it is acknowledged without being applied, whereas a missing field prevents
    /// both. In a list, only the faulty item is dropped and the others are applied together.
    /// </summary>
    [Theory]
    [InlineData("""{"id":4,"type":"Cash","amount":5}""", "5 Cash", true, null)]
    [InlineData("""{"id":4,"type":"Cash","amount":0}""", "", true, "non-positive amount")]
    [InlineData("""{"id":4,"type":"Cash"}""", "", false, "missing 'amount'")]
    [InlineData("""{"type":"Cash","amount":5}""", "", false, "missing 'id'")]
    [InlineData(
        """{"id":4,"rewards":[{"type":"Cash","amount":5},{"amount":1},{"type":"Gold","amount":2}]}""",
        "5 Cash, 2 Gold",
        true,
        "missing 'type'"
    )]
    public void A_reward_is_applied_once_and_acknowledged_unless_it_cannot_be_read(
        string reward,
        string applied,
        bool isAcknowledged,
        string? error
    )
    {
        if (error is not null)
            test.ExpectError(error);
        socket.TriggerConnected();

        Push(reward, times: 2);

        Assert.Equal(applied, string.Join("; ", wallet.Applied));
        Assert.Equal(Enumerable.Repeat("""{"rewardReceived":{"id":4}}""", isAcknowledged ? 2 : 0), sent);
    }

    [Fact]
    public void A_reward_is_acknowledged_ten_times_at_most_on_one_connection()
    {
        const string Reward = """{"id":1,"type":"Cash","amount":5}""";
        test.ExpectError("already sent 10");
        // Twelve pushes give ten acknowledgements. The next connection starts the count afresh, so
        // one more push brings the total to eleven.
        socket.TriggerConnected();
        Push(Reward, times: 12);
        Assert.Equal(10, sent.Count);

        socket.TriggerConnected();
        Push(Reward, times: 1);
        Assert.Equal(11, sent.Count);
    }

    [Theory]
    [InlineData("""{"version":"1.2.3"}""", "without a forced field")]
    [InlineData("""{"version":"1.2","forced":true}""", "improperly formatted")]
    [InlineData("""{"version":"1.2.3","forced":[]}""", "Failed to deserialize")]
    public void A_malformed_update_is_refused(string config, string error)
    {
        test.ExpectError(error);
        var messenger = new UpdateWebSocketMessenger();
        // Turns any accepted update into a failure; the reason for the refusal is then looked up
        // in the log.
        messenger.UpdateReceived += static update => Assert.Fail($"{update} was accepted.");

        messenger.ConfigReceived(JsonText.TryParseMap(config));

        Assert.Contains(test.LogLines, line => line.Text.Contains(error));
    }

    [Fact]
    public void One_tournament_message_raises_all_its_events_and_a_faulty_entry_costs_only_itself()
    {
        // Two faults are expected: the entry "a" is a number instead of an object, and the list
        // then holds only "b", as Keys.Single() demands.
        test.ExpectError("LeaderboardUpdateEntry");
        test.ExpectError("no JSON object");
        var heard = new List<string>();
        var messenger = new TournamentWebSocketMessenger<TournamentInfo, long>();
        messenger.TournamentUpdateReceived += (update, fields) =>
            heard.Add($"{(int)update.status} {update.config!.canPlay} {string.Join(',', fields)}");
        messenger.TournamentRegistrationMessageReceived += registration => heard.Add(registration.guildID!);
        messenger.ScoresSubmittedMessageReceived += entries => heard.Add($"{entries.Keys.Single()} {entries["b"].scores!["ann"].score}");

        messenger.MessageReceived(
            JsonText.TryParseMap(
                """
                {
                  "scoresSubmitted": { "a": 5, "b": { "scores": { "ann": { "score": 7 } } } },
                  "tournamentRegistration": { "guildID": "g1" },
                  "tournamentUpdate": { "status": "done", "config": { "canPlay": false } }
                }
                """
            )!
        );

        // The order of events is fixed by the messenger, not by the message, which lists the same
        // parts the other way round. The status "done" arrives as 4.
        Assert.Equal(["4 False canPlay", "g1", "b 7"], heard);
    }

    private void Send(string key, bool waitForAuthentication) =>
        test.Await(client.SendMessageAsync(rewards, new JsonMap { [key] = 1 }, waitForAuthentication));

    private void Push(string reward, int times)
    {
        // Repeats the same reward with the same id, so every push after the first is a duplicate.
        for (; times > 0; times--)
            socket.TriggerMessageReceived(rewards.MessengerID, new JsonMap { ["reward"] = JsonText.Parse(reward) });
        // Gives work that was handed to a later frame time to run before the caller looks at the
        // results.
        test.AdvanceFrames(2);
    }
}
