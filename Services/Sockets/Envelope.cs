namespace PDLX.Server.Sockets;

/// <summary>One message of the real-time protocol, from the server to the game.</summary>
internal sealed record Envelope(string Action, object Content)
{
    public static Envelope AuthenticationSuccessful { get; } = new("authenticationSuccessful", new object());

    public static Envelope ServiceMessage(string moduleId, object message) => new("serviceMessage", new { moduleId, message });

    public static Envelope Config(DateTime serverTimestamp, IReadOnlyDictionary<string, object> configs) =>
        new("config", new { serverTimestamp, configs });

    public static Envelope Error(int errorCode, string error) => new("error", new { errorCode, error });

    public static string ToFrame(params Envelope[] messages) => ServiceJson.Write(new { messages });
}
