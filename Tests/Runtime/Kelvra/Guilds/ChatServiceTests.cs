/*
 * Drives the guild chat from configuration to message history, reactions and sending, without a
 * server. Configure and Push feed JSON into the TestWebSocket as if it had arrived from outside,
 * and Receive builds the chat message form of it. The constructor must register the socket, start
 * the handler and client, log a player in and enable the chat, in that order, before a test pushes
 * messages.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Guilds.Testing;
using Lattix.Util.Net.WebSocket;
using Tests.Runtime.Util.Net;

namespace Tests.Runtime.Kelvra.Guilds;

/// <summary>The real chat on a socket that the test speaks for.</summary>
public sealed class ChatServiceTests : IDisposable
{
    private const string Module = VornickChatWebSocketMessenger.ModuleID;

    private readonly OnlineDevice device = new();
    private readonly TestWebSocket socket = new() { IsConnected = true };
    private readonly IGuildService guilds;
    private int batches;

    public ChatServiceTests()
    {
        // Registered before the services are resolved, so that they are given this socket.
        device.App.AddInstance<IWebSocket>(socket);
        guilds = device.Get<IGuildService>();
        device.Get<VornickChatHandler>().Initialize();
        device.Get<ILumiskWebSocketClient>().Initialize();
        guilds.SetLoginInfo(new LoginInfo { player = TestGuildData.CreateLocalPlayer() });
        // A channel type may come as a number or as a name; "team" is the guild channel whose
        // messages the tests expect in the history.
        Configure("""{"status":"vornick","channels":{"all":{"channelType":1},"team":{"channelType":"guild"}}}""");
        // The handler is tied to the service that exists after the configuration above, while the
        // Chat property looks the current one up on each use.
        Chat.MessagesReceived += (_, _) => batches++;
    }

    private IGuildChatService Chat => guilds.GuildChatService;

    private IEnumerable<long> History => Chat.MessageHistory!.Select(static message => message.MessageID);

    public void Dispose() => device.Dispose();

    [Fact]
    public void A_complete_list_replaces_the_history_unless_it_is_the_same()
    {
        // A repeated positive ID is kept once, but -1 doesn't identify a message, so both of those
        // stay.
        Receive("team", realTime: false, 1, 2, 2, -1, -1);
        Assert.Equal([1, 2, -1, -1], History);

        Receive("team", realTime: false, 2);
        Receive("team", realTime: true, 3);
        Receive("all", realTime: true, 9);
        // Equal to the history by now (2 from the full list, 3 in real time), so it raises no
        // event. The three batches are the first list, the second list and message 3; the "all"
        // channel adds nothing.
        Receive("team", realTime: false, 2, 3);

        Assert.Equal([2, 3], History);
        Assert.Equal(3, batches);
    }

    [Fact]
    public void Only_the_latest_messages_are_kept()
    {
        Receive("team", realTime: false, 1, 2);
        for (var id = 3; id <= 250; id++)
            Receive("team", realTime: true, id);

        // The history holds 100 messages: after 250 arrive, 1 to 150 are gone and 151 to 250
        // remain in order.
        Assert.Equal(Enumerable.Range(151, 100).Select(static id => (long)id), History);
    }

    [Fact]
    public void A_chat_that_is_shut_down_keeps_its_history_current_without_events()
    {
        Receive("team", realTime: false, 1);

        Chat.Shutdown();
        Receive("team", realTime: true, 2);

        // Message 1 is gone because shutting down empties the history. Message 2 is still
        // recorded, yet the batch count stays at the 1 from before.
        Assert.Equal([2], History);
        Assert.Equal(1, batches);
    }

    /// <summary>
    /// Each update is a complete replacement of the two starting reactions. Repeating them raises
    /// nothing, while an added reactor, a changed order or an empty list raises one event, however
    /// many reactions differ. A reaction without a "reactors" entry counts zero.
    /// </summary>
    [Theory]
    [InlineData("""[{"reactionID":"a","reactors":["x"]},{"reactionID":"b","reactors":["y"]}]""", 0, "a1 b1")]
    [InlineData("""[{"reactionID":"a","reactors":["x","y"]},{"reactionID":"b","reactors":["y"]}]""", 1, "a2 b1")]
    [InlineData("""[{"reactionID":"b","reactors":["y"]},{"reactionID":"a"}]""", 1, "b1 a0")]
    [InlineData("[]", 1, "")]
    public void Reactions_raise_their_event_only_when_they_change(string update, int expectedEvents, string expected)
    {
        Receive("team", realTime: false, 1);
        React("""[{"reactionID":"a","reactors":["x"]},{"reactionID":"b","reactors":["y"]}]""");
        var (message, events) = (Chat.MessageHistory![0], 0);
        // Subscribed after the starting reactions are set, so only the update under test is
        // counted.
        message.ReactionsUpdated += (_, _) => events++;

        React(update);

        Assert.Equal(expectedEvents, events);
        Assert.Equal(
            expected,
            string.Join(' ', message.Reactions.Select(static reaction => $"{reaction.ReactionID}{reaction.ReactorAuthIDs.Count}"))
        );

        void React(string reactions) =>
            Push($$"""{"chatMessagesUpdated":[{"channelID":"team","messageID":1,"reactions":{{reactions}}}]}""");
    }

    [Theory]
    [InlineData('x', 200, true)]
    [InlineData('x', 201, false)]
    [InlineData(' ', 3, false)]
    public void Only_texts_of_a_valid_length_are_sent(char letter, int length, bool isValid)
    {
        var sent = 0;
        socket.SendMessageAction = (module, _) => Task.FromResult(sent += module == Module ? 1 : 0);

        // The limit is 200 characters inclusive, and a text of spaces alone is refused at any
        // length tried here. Refusal comes before the socket is used, so sent stays 0.
        var failure = Record.Exception(() => device.Test.Await(Chat.SendMessageAsync(new string(letter, length))));

        Assert.Equal(isValid ? (1, null) : (0, "Invalid message"), (sent, (failure as ChatException)?.Error));
    }

    [Fact]
    public void An_unknown_status_changes_nothing_and_a_disabled_chat_refuses()
    {
        device.Test.ExpectError("Unexpected status string found");
        // Status names are case-sensitive: "Disabled" is unknown, logs an error and leaves the
        // running service in place, whereas "disabled" below switches it.
        Configure("""{"status":"Disabled"}""");
        Assert.IsType<VornickChatService>(Chat);

        Configure("""{"status":"disabled"}""");

        Assert.Equal(
            ChatException.MaintenanceMode,
            Assert.Throws<ChatException>(() => device.Test.Await(Chat.SendMessageAsync("hello"))).Code
        );
    }

    private void Configure(string config) => socket.TriggerConfigReceived(Module, JsonText.TryParseMap(config));

    private void Push(string message) => socket.TriggerMessageReceived(Module, JsonText.TryParseMap(message)!);

    private void Receive(string channel, bool realTime, params long[] ids)
    {
        var messages = string.Join(
            ',',
            ids.Select(static id => $$"""{"content":{"messageType":"text","text":"hello"},"messageID":{{id}}}""")
        );
        // Three dollar signs make three braces the mark of an inserted value, so the pair of
        // closing braces at the end stays plain JSON.
        Push(
            $$$"""{"chatMessages":{"channelID":"{{{channel}}}","realTime":{{{(realTime ? "true" : "false")}}},"chatMessages":[{{{messages}}}]}}"""
        );
    }
}
