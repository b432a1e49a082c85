using Engine.Json;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Reads and writes the content of chat messages.</summary>
public interface IGuildChatMessageFactory
{
    IGuildChatMessage CreateReceivedGuildChatMessage(ChatMessageInfo info);

    JsonMap PrepareChatMessage(string userName, string message);
}

/// <summary>Goes with the chat service that handles no messages.</summary>
public sealed class UnknownGuildChatMessageFactory : IGuildChatMessageFactory
{
    public IGuildChatMessage CreateReceivedGuildChatMessage(ChatMessageInfo info) => throw new NotSupportedException("The chat is off.");

    public JsonMap PrepareChatMessage(string userName, string message) => throw new NotSupportedException("The chat is off.");
}
