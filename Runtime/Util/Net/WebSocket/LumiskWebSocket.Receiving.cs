/*
 * Takes the text of one frame, reads it as a group of envelopes and raises the event that belongs
 * to each envelope's action. ReceiveContent is hooked to the connection's FrameReceived event, so
 * it runs inside UpdateWebSocket when the connection dispatches. Each envelope goes through Guard
 * into ProcessReceivedContentEntry, which chooses the record for the content and either raises the
 * event itself or leaves that to a Receive method. Data that does not fit its record comes back
 * from Read as null, while content that breaks a rule is thrown as a LumiskException and caught by
 * Guard.
 */
using Engine.Json;
using Lattix.Saving.Serialization;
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

    /// <summary>Raises the events of one frame from the server. Whatever is invalid in it is logged and skipped.</summary>
    public void ReceiveContent(string frame)
    {
        // Null ends the frame here: either Read has logged a FormatException or
        // InvalidDataException, or the deserializer itself returned null. Other exceptions pass to
        // the caller, because Guard only begins with the envelopes below.
        if (Read(() => ReflectionDeserializer.DeserializeFromJSON<WebSocketMessageGroup>(frame), "message", frame) is not { } group)
            return;

        // A null envelope goes on with a null action and empty content, so it ends in the null
        // case of the switch and is logged like other invalid ones. A missing list counts as an
        // empty one.
        foreach (var envelope in group.messages ?? [])
            Guard(frame, envelope?.action, () => ProcessReceivedContentEntry(envelope?.action, envelope?.content ?? [], frame));
    }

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

    /// <returns>Null when the data does not fit the record, which is logged.</returns>
    private static T? Read<T>(Func<T?> deserialize, string what, string frame)
        where T : class
    {
        try
        {
            return deserialize();
        }
        catch (Exception failure) when (failure is FormatException or InvalidDataException)
        {
            SocketLog.Write($"Failed to deserialize {what} from Lumisk: {frame}");
            Log.Ex(failure, logToCrashReport: true);
            return null;
        }
    }

    private static T? ReadContent<T>(JsonMap content, string what, string frame)
        where T : class => Read(() => ReflectionDeserializer.DeserializeFromDict<T>(content), what, frame);

    private void ProcessReceivedContentEntry(string? action, JsonMap content, string frame)
    {
        switch (action)
        {
            case ServiceMessageAction:
                if (ReadContent<ServiceMessageContent>(content, "service message", frame) is { } message)
                    ReceiveServiceMessage(message);
                break;
            case ConfigAction:
                if (ReadContent<ConfigContent>(content, "config", frame) is { } config)
                    ReceiveConfig(config, frame);
                break;
            case ErrorAction:
                if (ReadContent<ErrorMessageContent>(content, "error", frame) is { } error)
                    ReceiveError(error.errorCode, error.error);
                break;
            case ReconnectAction:
                // A reconnect prompt counts even when its content cannot be read: a null record or
                // a null reason is replaced by a text that quotes the frame.
                var reason = ReadContent<ReconnectContent>(content, "reconnect", frame)?.reason;
                ReconnectPrompted?.Invoke(reason ?? $"Unknown reason since the content dict was malformed. Full string: {frame}");
                break;
            case AuthenticationSuccessfulAction:
                AuthenticationSuccessful?.Invoke();
                break;
            case null:
                throw new LumiskException("Received invalid message from Lumisk! Content is null.");
            default:
                // The exception goes no further than Guard, so an unknown action costs only its
                // own envelope.
                throw new LumiskException($"Received invalid message from Lumisk! Unknown action: {action}.");
        }
    }

    private void ReceiveServiceMessage(ServiceMessageContent content)
    {
        // The pattern rejects null and empty in one test, so subscribers get a non-empty module ID
        // and, after the next check, a message with at least one entry.
        if (content.moduleId is not { Length: > 0 } moduleID)
            throw new LumiskException("Received invalid service-message from Lumisk! No module ID");
        if (content.message is not { Count: > 0 } message)
            throw new LumiskException("Received invalid service-message from Lumisk! No message contents");

        MessageReceived?.Invoke(moduleID, message);
    }

    private void ReceiveConfig(ConfigContent content, string frame)
    {
        if (content.configs is not { } configs)
            throw new LumiskException("Received invalid config from Lumisk! No config");
        if (configs.Count == 0)
            throw new LumiskException("Received invalid config from Lumisk! No config contents");

        // A default timestamp is passed over, and a server time that the time manager already has
        // is left alone. This comes before the loop below, so that the config handlers run after
        // the time was learned.
        if (content.serverTimestamp != default && !TimeManager.Instance.HasServerTime())
        {
            // The DateTimeOffset constructor reads a DateTime of kind Local or Unspecified as
            // local time, so the kind of the timestamp affects the result.
            var milliseconds = new DateTimeOffset(content.serverTimestamp).ToUnixTimeMilliseconds();
            TimeManager.Instance.LearnServerTime(milliseconds, TimeManager.GetElapsedRealtime(), TimestampSource);
        }

        // The inner Guard keeps a failing handler of one module from costing the other modules
        // their config. A value that is not a JsonMap is still announced, as null.
        foreach (var (moduleID, config) in configs)
            Guard(frame, ConfigAction, () => ConfigReceived?.Invoke(moduleID, config as JsonMap));

        // Complaints are gathered only after the delivery, since throwing earlier would withhold
        // valid entries. With configs a = {…} and b = 5, both modules are notified, b with null,
        // and then the notice "No contents for config (b). " is thrown.
        var notice = string.Concat(
            configs.Where(static entry => entry.Value is not JsonMap).Select(static entry => $"No contents for config ({entry.Key}). ")
        );
        if (notice.Length > 0)
            throw new LumiskException($"Received invalid config from Lumisk! {notice}");
    }

    private void ReceiveError(int errorCode, string? error)
    {
        // Raised before the logging: if a subscriber throws, the lines below are skipped and Guard
        // logs that failure instead.
        ErrorReceived?.Invoke(errorCode);
        var kind = errorCode switch
        {
            LumiskErrorCodes.AuthIDNotFound => "auth-id-not-found error",
            LumiskErrorCodes.NeedToReconnect => "need-to-reconnect error",
            LumiskErrorCodes.AuthenticationFailed => "authentication error",
            _ => "error",
        };
        // Created but not thrown, as it only carries the text to the log and to Warn. Throwing it
        // would make Guard report a well-formed envelope as invalid.
        var failure = new LumiskException($"Received {kind} from Lumisk: {errorCode} - {error}");
        SocketLog.Write(failure.Message);
        SocketLog.Warn(failure);
    }
}
