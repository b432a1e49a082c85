using Lattix.Util.Net.WebSocket;

namespace PDLX.Server.Sockets;

/// <summary>One message of the real-time protocol, from the server to the game.</summary>
internal sealed record Envelope(string Action, object Content)
{
    public static Envelope AuthenticationSuccessful { get; } = new(LumiskWebSocket.AuthenticationSuccessfulAction, new object());

    public static Envelope ServiceMessage(string moduleId, object message) =>
        new(LumiskWebSocket.ServiceMessageAction, new { moduleId, message });

    public static Envelope Config(DateTime serverTimestamp, IReadOnlyDictionary<string, object> configs) =>
        new(LumiskWebSocket.ConfigAction, new { serverTimestamp, configs });

    public static Envelope Error(int errorCode, string error) => new(LumiskWebSocket.ErrorAction, new { errorCode, error });

    public static Envelope Reconnect(string reason) => new(LumiskWebSocket.ReconnectAction, new { reason });

    public static string ToFrame(params Envelope[] messages) => ServiceJson.Write(new { messages });
}
