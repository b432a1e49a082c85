using Engine.Json;

namespace Lattix.Util.Net.WebSocket;

// The records of the protocol. Their member names are the JSON keys.
public sealed partial class LumiskWebSocket
{
    /// <summary>An envelope. The game sends one in each frame.</summary>
    private sealed class WebSocketMessage
    {
        public string? action { get; init; }

        public JsonMap? content { get; init; }
    }

    /// <summary>A frame from the server.</summary>
    private sealed class WebSocketMessageGroup
    {
        public List<WebSocketMessage?>? messages { get; init; }
    }

    private sealed class AuthenticateMessageContent
    {
        public string? token { get; init; }

        public required JsonMap userData { get; init; }
    }

    private sealed class SendMessageContent
    {
        public required string moduleId { get; init; }

        public required JsonMap message { get; init; }
    }

    private sealed class ServiceMessageContent
    {
        public string? moduleId { get; init; }

        public JsonMap? message { get; init; }
    }

    private sealed class ConfigContent
    {
        public DateTime serverTimestamp { get; init; }

        /// <summary>A map for each module ID.</summary>
        public JsonMap? configs { get; init; }
    }

    private sealed class ErrorMessageContent
    {
        public int errorCode { get; init; }

        public string? error { get; init; }
    }

    private sealed class ReconnectContent
    {
        public required string reason { get; init; }
    }
}
