using Engine.Json;
using Lattix.Util.Collections;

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
            CreateContent(info.content.GetStringValue(MessageTypeKey), info.content.GetStringValue(TextKey)),
            info.content.GetStringValue(UserNameKey)
        );

    public JsonMap PrepareChatMessage(string userName, string message) =>
        new()
        {
            [MessageTypeKey] = MessageTypeText,
            [UserNameKey] = userName,
            [TextKey] = message,
        };

    private static GuildChatMessageContent CreateContent(string? type, string? text)
    {
        if (GuildModifyingChatMessageContent.IsNoticeType(type))
            return new GuildModifyingChatMessageContent(type, text);

        if (type != MessageTypeText)
            Log.E($"Unknown message type: {type}. Creating a text message anyway.");
        return new GuildChatMessageContent(text);
    }
}
