/*
 * Listens to the socket for GuildService, which registers it and subscribes to its events. A
 * config is translated into a GuildStatus and reported, and a message about a modified guild
 * raises its own event. Input that fits neither form is logged and raises nothing, so the service
 * keeps the status it has.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Kelvra.Guilds;

/// <summary>Turns the guild module's traffic into events. It sends nothing.</summary>
public sealed class GuildWebSocketMessenger : IWebSocketMessenger
{
    public const string ModuleID = "guild";

    public event Action<GuildStatus>? GuildStatusReceived;

    public event Action? GuildModifiedMessageReceived;

    public string MessengerID => ModuleID;

    public void MessageReceived(JsonMap message)
    {
        // A value of false ends here as well, just like a missing key.
        if (!message.Get<bool>("guildModified"))
        {
            SocketLog.Write($"No 'guildModified' key found: {message.ToJson()}", error: true);
            return;
        }

        SocketLog.Write("Received 'guildModified' message");
        GuildModifiedMessageReceived?.Invoke();
    }

    public void ConfigReceived(JsonMap? config)
    {
        var status = config.GetChildDictionary("status");
        // A missing key gets a case of its own, so that the log can tell it from an unexpected
        // word. The word 'guild' becomes GuildStatus.Cohortis.
        switch (status.TryGetValue("serviceEnabled", out var mode) ? mode : "")
        {
            case "guild":
                Report(GuildStatus.Cohortis);
                break;
            case "maintenance":
                Report(GuildStatus.Maintenance);
                break;
            case "":
                Reject(status.Count == 0 ? "No status dict found: " : "No service-enabled string found: ");
                break;
            default:
                Reject("Unexpected status string found: ");
                break;
        }

        // A null config is logged as an empty map.
        void Reject(string reason) => SocketLog.Write(reason + (config ?? []).ToJson(), error: true);
    }

    private void Report(GuildStatus status)
    {
        SocketLog.Write($"Received config with guild status: {status}");
        GuildStatusReceived?.Invoke(status);
    }
}
