/*
 * Feeds hand-written frames straight into the socket and records the events it raises. Each frame
 * holds a bad envelope followed by a good one, so a test passes only if the error is logged and
 * the rest of the frame is still handled.
 */
using Lattix.Util.Net.WebSocket;

namespace Tests.Runtime.Util.Net;

/// <summary>What the socket makes of frames that the real server never sends.</summary>
public class SocketFrameTests
{
    /// <summary>
    /// The good envelope; its module "chat" must be the last event in each case.
    /// </summary>
    private const string Next = """{"action":"serviceMessage","content":{"moduleId":"chat","message":{"text":"Hi"}}}""";

    /// <summary>
    /// The last column lists events raised in spite of the error, with a trailing space because
    /// "chat" is appended. A null config for "ids" is logged, yet both "ids" and "update" are
    /// announced.
    /// </summary>
    [Theory]
    [InlineData("""{"action":"dance"}""", "Unknown action: dance.", "")]
    [InlineData("null", "Content is null.", "")]
    [InlineData("""{"action":"serviceMessage","content":{"message":{"a":1}}}""", "No module ID", "")]
    [InlineData("""{"action":"serviceMessage","content":{"moduleId":"ids","message":5}}""", "does not fit", "")]
    [InlineData("""{"action":"error","content":{"errorCode":[]}}""", "does not fit", "")]
    [InlineData("""{"action":"config","content":{"configs":{"ids":null,"update":{}}}}""", "No contents for config (ids).", "ids update ")]
    [InlineData("""{"action":"reconnect","content":{}}""", "No serialized value for reason", "Unknown ")]
    public void An_invalid_envelope_is_logged_and_the_next_one_still_arrives(string envelope, string error, string eventsBefore)
    {
        using var device = new OnlineDevice();
        var socket = (LumiskWebSocket)device.Get<IWebSocket>();
        var events = new List<string>();
        socket.MessageReceived += (module, _) => events.Add(module);
        socket.ConfigReceived += (module, _) => events.Add(module);
        socket.ErrorReceived += code => events.Add($"{code}");
        // Only the first word of the reason is kept, which is enough to recognise "Unknown".
        socket.ReconnectPrompted += reason => events.Add(reason.Split(' ')[0]);
        device.Test.ExpectError(error);

        socket.ReceiveContent($$"""{"messages":[{{envelope}},{{Next}}]}""");

        Assert.Equal($"{eventsBefore}chat", string.Join(' ', events));
    }
}
