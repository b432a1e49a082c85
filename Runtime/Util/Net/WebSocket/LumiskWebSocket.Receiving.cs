using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Time;

namespace Lattix.Util.Net.WebSocket;

// Turns the envelopes of a received frame into events.
public sealed partial class LumiskWebSocket
{
    public const string ServiceMessageAction = "serviceMessage";
    public const string ConfigAction = "config";
    public const string ErrorAction = "error";
    public const string ReconnectAction = "reconnect";
    public const string AuthenticationSuccessfulAction = "authenticationSuccessful";

    /// <summary>The name under which the time manager knows the server time that came over the socket.</summary>
    public const string TimestampSource = "LumiskWebSocket";

    public event IWebSocket.MessageReceivedAction<JsonMap>? MessageReceived;

    public event IWebSocket.MessageReceivedAction<JsonMap?>? ConfigReceived;

    public event Action<string>? ReconnectPrompted;

    public event Action? AuthenticationSuccessful;

    public event Action<int>? ErrorReceived;

    /// <summary>Neither an invalid envelope nor a failing handler keeps the rest of the frame from being handled.</summary>
    private static void Guard(string frame, string? action, Action handle)
    {
        try
        {
            handle();
        }
        catch (Exception failure)
        {
            SocketLog.Write($"Invalid message received ({action}): {frame}");
            Log.Ex(failure, logToCrashReport: true);
        }
    }

    private void ReceiveContent(string frame)
    {
        if (JsonText.TryParseMap(frame) is not { } group)
        {
            SocketLog.Write($"Failed to deserialize message from Lumisk: {frame}");
            Log.Ex(new LumiskException("Received invalid message from Lumisk! Failed to deserialize."), logToCrashReport: true);
            return;
        }

        foreach (var envelope in group.GetList("messages") ?? [])
        {
            var action = (envelope as JsonMap).GetStringValue("action");
            var content = (envelope as JsonMap)?.GetValueOrDefault("content") as JsonMap;
            Guard(frame, action, () => ReceiveEnvelope(action, content, frame));
        }
    }

    private void ReceiveEnvelope(string? action, JsonMap? content, string frame)
    {
        switch (action)
        {
            case ServiceMessageAction:
                ReceiveServiceMessage(content ?? []);
                break;
            case ConfigAction:
                ReceiveConfig(content ?? [], frame);
                break;
            case ErrorAction:
                ReceiveError(content.Get<int>("errorCode"), content.GetStringValue("error"));
                break;
            case ReconnectAction:
                ReconnectPrompted?.Invoke(
                    content.GetStringValue("reason") ?? $"Unknown reason since the content dict was malformed. Full string: {frame}"
                );
                break;
            case AuthenticationSuccessfulAction:
                AuthenticationSuccessful?.Invoke();
                break;
            case null:
                throw new LumiskException("Received invalid message from Lumisk! Content is null.");
            default:
                throw new LumiskException($"Received invalid message from Lumisk! Unknown action: {action}.");
        }
    }

    private void ReceiveServiceMessage(JsonMap content)
    {
        if (content.GetStringValue("moduleId") is not { Length: > 0 } moduleID)
            throw new LumiskException("Received invalid service-message from Lumisk! No module ID");
        if (content.GetValueOrDefault("message") is not JsonMap { Count: > 0 } message)
            throw new LumiskException("Received invalid service-message from Lumisk! No message contents");

        MessageReceived?.Invoke(moduleID, message);
    }

    private void ReceiveConfig(JsonMap content, string frame)
    {
        if (content.GetValueOrDefault("configs") is not JsonMap configs)
            throw new LumiskException("Received invalid config from Lumisk! No config");
        if (configs.Count == 0)
            throw new LumiskException("Received invalid config from Lumisk! No config contents");

        var serverTime = content.GetDateTime("serverTimestamp", valueIfNone: default, valueIfInvalid: default);
        if (serverTime != default && !TimeManager.Instance.HasServerTime())
        {
            var milliseconds = new DateTimeOffset(serverTime).ToUnixTimeMilliseconds();
            TimeManager.Instance.SetReceivedTimestampFromServer(milliseconds, TimeManager.GetElapsedRealtime(), TimestampSource);
        }

        foreach (var (moduleID, config) in configs)
            Guard(frame, ConfigAction, () => ConfigReceived?.Invoke(moduleID, config as JsonMap));

        var notice = string.Concat(
            configs.Where(static entry => entry.Value is not JsonMap).Select(static entry => $"No contents for config ({entry.Key}). ")
        );
        if (notice.Length > 0)
            throw new LumiskException($"Received invalid config from Lumisk! {notice}");
    }

    private void ReceiveError(int errorCode, string? error)
    {
        ErrorReceived?.Invoke(errorCode);
        var kind = errorCode switch
        {
            LumiskErrorCodes.AuthIDNotFound => "auth-id-not-found error",
            LumiskErrorCodes.NeedToReconnect => "need-to-reconnect error",
            LumiskErrorCodes.AuthenticationFailed => "authentication error",
            _ => "error",
        };
        var failure = new LumiskException($"Received {kind} from Lumisk: {errorCode} - {error}");
        SocketLog.Write(failure.Message);
        SocketLog.Warn(failure);
    }
}
