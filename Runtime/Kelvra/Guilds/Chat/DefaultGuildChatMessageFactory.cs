/*
 * Translates between the JSON content of chat messages and the game's message objects. Received
 * content is read by the same keys that PrepareChatMessage writes, so changing a key affects both
 * directions. The type then selects a notice or plain text, while the sender's name and the text
 * are both cut to the maximum message length.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Text;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Knows texts and the service's notices. A message of any other type is shown as text.</summary>
public sealed class DefaultGuildChatMessageFactory : IGuildChatMessageFactory
{
    public const string MessageTypeKey = "messageType";
    public const string UserNameKey = "userName";
    public const string TextKey = "text";
    public const string MessageTypeText = "text";

    public IGuildChatMessage CreateReceivedGuildChatMessage(ChatMessageInfo info) =>
        new DefaultGuildChatMessage(
            info,
            CreateContent(info.content.GetStringValue(MessageTypeKey), GetText(info, TextKey)),
            GetText(info, UserNameKey)
        );

    public JsonMap PrepareChatMessage(string userName, string message) =>
        new()
        {
            [MessageTypeKey] = MessageTypeText,
            [UserNameKey] = userName,
            [TextKey] = message,
        };

    /// <summary>Cut to a length that can be shown, whatever the service sends.</summary>
    private static string? GetText(ChatMessageInfo info, string key) =>
        info.content.GetStringValue(key).MaxSubstring(IGuildChatService.MaxMessageLength);

    private static GuildChatMessageContent CreateContent(string? type, string? text)
    {
        // Notices are tested first, because their types also differ from the text type and would
        // otherwise be logged as unknown.
        if (GuildModifyingChatMessageContent.IsNoticeType(type))
            return new GuildModifyingChatMessageContent(type, text);

        // A null type also ends up here: it is logged, and the message still appears as text.
        if (type != MessageTypeText)
            Log.E($"Unknown message type: {type}. Creating a text message anyway.");
        return new GuildChatMessageContent(text);
    }
}
