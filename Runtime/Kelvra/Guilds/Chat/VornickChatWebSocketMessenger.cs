/*
 * Connects the socket to the rest of the chat: JSON maps come in, typed events go out, and sends
 * are wrapped in the module's envelope. Configuration yields the status and the channels, which
 * VornickChatHandler follows; ordinary messages yield chat lists and reaction updates, which
 * VornickChatService follows. Decode turns unreadable entries into a logged null, so bad data
 * raises no event instead of throwing. The handler subscribes before it registers this object with
 * the socket.
 */
using Engine.Json;
using Lattix.Analytics;
using Lattix.Saving.Serialization;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Net.WebSocket;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Speaks the chat module's protocol: turns what arrives into events, and builds what is sent.</summary>
public sealed class VornickChatWebSocketMessenger(ILumiskWebSocketClient socket) : IWebSocketMessenger
{
    public const string ModuleID = "chat";

    public event Action<ChatStatus>? ChatStatusReceived;

    public event Action<List<ChatChannelData>>? ChannelsDataReceived;

    public event Action<ChatMessagesInfo>? ChatMessagesReceived;

    public event Action<List<ChatMessageUpdatedInfo>>? ChatMessageUpdatesReceived;

    public string MessengerID => ModuleID;

    public void ConfigReceived(JsonMap? config)
    {
        // A null configuration is read as an empty one: the missing status is logged as an error
        // and no channels are announced. Status listeners run before channel listeners.
        CheckForStatusConfig(config ?? []);
        CheckForChannelsConfig(config ?? []);
    }

    public void MessageReceived(JsonMap message)
    {
        // Messages go before updates, so that a map with both can apply reactions to messages it
        // has just delivered; in reverse order the service would not find them in its history.
        CheckForChatMessages(message);
        CheckForChatMessageUpdates(message);
    }

    public Task SendChatMessageAsync(JsonMap chatMessageJson, string channelID, string? authID)
    {
        var payload = new JsonMap { ["channelID"] = channelID, ["chatMessage"] = chatMessageJson };
        // Without an id the key is left out altogether, not sent with a null value.
        if (authID is not null)
            payload["authUserID"] = authID;
        return SendAsync("newChatMessage", payload);
    }

    /// <summary>
    /// The data sits beside the channel id in one map, so DataKey must not be "channelID".
    /// </summary>
    public Task SendCustomChatMessageAsync(CustomChatMessage message, string channelID) =>
        SendAsync(message.MessageKey, new JsonMap { ["channelID"] = channelID, [message.DataKey] = message.Data });

    public async Task SendChatReactionUpdateAsync(string channelID, long messageID, string authID, string reactionID, bool addReaction)
    {
        await SendAsync(
            "chatMessageReaction",
            new JsonMap
            {
                ["channelID"] = channelID,
                ["messageID"] = messageID,
                ["authUserID"] = authID,
                ["reactionID"] = reactionID,
                ["add"] = addReaction,
            }
        );
        // Reported only after the send completes; if the send throws, no analytics event is
        // raised.
        LattixAnalyticsEvents.ChatReactionUpdated(addReaction, channelID, reactionID);
    }

    /// <returns>Null, with an error in the log, when the entry does not fit the record.</returns>
    private static T? Decode<T>(JsonMap map, string key, string description, JsonMap logged)
        where T : class
    {
        // The class constraint makes null available as the failure result, and callers test it
        // with a pattern before they raise an event. The logged map may be narrower than the one
        // that is read, to keep the error to the relevant part.
        try
        {
            return (T?)new ReflectionDeserializer(map, allowInconsistentData: true).Deserialize(key, typeof(T));
        }
        catch (Exception failure)
        {
            SocketLog.Write($"Failed to deserialize {description}. Full json: {logged.ToJson(prettyPrint: true)}", error: true);
            Log.Ex(failure);
            return null;
        }
    }

    /// <summary>
    /// The key becomes the single top-level entry that tells kinds of message apart, as in {
    /// "newChatMessage": { "channelID": ..., "chatMessage": ... } }.
    /// </summary>
    private Task SendAsync(string key, JsonMap payload) =>
        socket.SendMessageAsync(this, new JsonMap { [key] = payload }, waitForAuthenticationIfQueueing: true);

    private void CheckForStatusConfig(JsonMap config)
    {
        var text = config.GetStringValue("status");
        // Only these exact lower-case strings are accepted. Anything else is logged and raises no
        // event, so the handler keeps the status it had.
        if (text is not ("vornick" or "disabled"))
        {
            var reason = string.IsNullOrEmpty(text) ? "No service-enabled string found: " : "Unexpected status string found: ";
            SocketLog.Write(reason + config.ToJson(prettyPrint: true), error: true);
            return;
        }

        var status = text == "vornick" ? ChatStatus.Vornick : ChatStatus.Disabled;
        SocketLog.Write($"Received chat status: {status}");
        ChatStatusReceived?.Invoke(status);
    }

    private void CheckForChannelsConfig(JsonMap config)
    {
        if (config.GetValueOrDefault("channels") is not JsonMap entries)
            return;

        var channels = new List<ChatChannelData>();
        // The channel's id is the key of its entry and is not part of the decoded record, so the
        // two are joined here.
        foreach (var id in entries.Keys)
        {
            if (Decode<ChatChannelInfo>(entries, id, "List", entries) is not { } info)
                break;
            channels.Add(new ChatChannelData(id, info.channelType, info.otherUser));
        }

        // With nothing to announce, the event is not raised and the handler keeps the guild
        // channel it knows.
        if (channels.Count == 0)
            return;

        SocketLog.Write("Received chat channel info");
        ChannelsDataReceived?.Invoke(channels);
    }

    private void CheckForChatMessages(JsonMap message)
    {
        const string key = "chatMessages";
        // An absent, empty or differently shaped entry is passed over silently, as a map may carry
        // only updates; only an entry that is there but fails to decode is logged.
        if (
            message.GetValueOrDefault(key) is JsonMap { Count: > 0 } part
            && Decode<ChatMessagesInfo>(message, key, nameof(ChatMessagesInfo), part) is { } list
        )
        {
            SocketLog.Write($"Received {list.chatMessages.Count} messages for channel ID {list.channelID}. Real time: {list.realTime}");
            ChatMessagesReceived?.Invoke(list);
        }
    }

    private void CheckForChatMessageUpdates(JsonMap message)
    {
        const string key = "chatMessagesUpdated";
        if (
            message.GetList(key) is [_, ..]
            && Decode<List<ChatMessageUpdatedInfo>>(message, key, "chatMessageUpdates", message) is { } updates
        )
        {
            SocketLog.Write($"Received {updates.Count} chat message updates.");
            ChatMessageUpdatesReceived?.Invoke(updates);
        }
    }
}
