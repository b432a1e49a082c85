/*
 * Turns an update announcement, which arrives as the module's configuration, into an
 * UpdateReceived event. ConfigReceived checks the fields in turn and ends in either Accept, which
 * logs and raises the event, or Refuse, which only logs, so listeners hear nothing of a malformed
 * announcement. Ordinary messages of the module are logged and have no other effect.
 */
using System.Text.RegularExpressions;
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Util.Net.Services.Update;

/// <summary>Receives the announcement of a newer version.</summary>
public sealed partial class UpdateWebSocketMessenger : IWebSocketMessenger
{
    public const string ModuleID = "update";

    private const string VersionKey = "version";
    private const string ForcedKey = "forced";
    private const string OtherMessagesStoppedKey = "otherMessagesStopped";

    public event Action<UpdateMessage>? UpdateReceived;

    public string MessengerID => ModuleID;

    /// <summary>
    /// Three groups of digits joined by dots: "1.20.3" passes, "1.20" and "1.20.3-beta" do not.
    /// </summary>
    [GeneratedRegex(@"^\d+\.\d+\.\d+$")]
    private static partial Regex VersionFormat { get; }

    public void MessageReceived(JsonMap message) => SocketLog.WriteMessage(message);

    public void ConfigReceived(JsonMap? config)
    {
        // A null configuration goes on as an empty map and is refused for its lack of a forced
        // field.
        config ??= [];
        var version = config.GetStringValue(VersionKey) ?? "";
        // A missing otherMessagesStopped counts as false, but a value of another type in either
        // flag leads to the last refusal.
        if (!config.TryGetValue(ForcedKey, out var forced))
            Refuse("Received an update message without a forced field", config);
        else if (!VersionFormat.IsMatch(version))
            Refuse("Received an update message with a missing or improperly formatted version field", config);
        else if (forced is bool isForced && (config.GetValueOrDefault(OtherMessagesStoppedKey) ?? false) is bool areStopped)
            Accept(new UpdateMessage(version, isForced, areStopped));
        else
            Refuse("Failed to deserialize update message", config);
    }

    private static void Refuse(string reason, JsonMap config) =>
        SocketLog.Write($"{reason}: {config.ToJson(prettyPrint: true)}", error: true);

    private void Accept(UpdateMessage update)
    {
        SocketLog.Write(
            $"Received update message with version: {update.Version}, forced: {update.Forced}, other messages stopped: {update.OtherMessagesStopped}"
        );
        UpdateReceived?.Invoke(update);
    }
}
