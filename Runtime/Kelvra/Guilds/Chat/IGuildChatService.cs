using Engine.Json;

namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>The chat of the local player's guild. A send that it refuses fails with <see cref="ChatException"/>.</summary>
public interface IGuildChatService
{
    /// <summary>In UTF-16 code units.</summary>
    const int MaxMessageLength = 200;

    /// <summary>The service and the game keep this many of the latest messages.</summary>
    const int KeptMessages = 100;

    /// <summary>With true for new messages to append, and with false for a complete list that replaces the history.</summary>
    event Action<bool, IGuildChatMessage[]>? MessagesReceived;

    /// <summary>While shut down, the history is kept current, but no event is raised and no message is sent.</summary>
    bool IsShutDown { get; }

    /// <summary>Oldest first; null until the first list has arrived.</summary>
    List<IGuildChatMessage>? MessageHistory { get; }

    /// <summary>Undoes <see cref="Shutdown"/>.</summary>
    void Refresh();

    void SetChatMessageFactory(IGuildChatMessageFactory chatMessageFactory);

    /// <summary>The message enters the history when the service echoes it.</summary>
    Task SendMessageAsync(string? message);

    Task SendCustomChatMessageAsync(CustomChatMessage message);

    Task SendChatReactionUpdateAsync(long messageID, string? reactionID, bool addReaction);

    /// <summary>Also empties the history.</summary>
    void Shutdown();

    void ReceiveChatMessageReactionUpdates(List<ChatMessageUpdatedInfo> updateInfos);
}

/// <summary>A message of the caller's own shape.</summary>
/// <param name="MessageKey">The top-level key of the payload.</param>
/// <param name="DataKey">The key of <paramref name="Data"/>, beside the channel's id.</param>
public sealed record CustomChatMessage(string MessageKey, string DataKey, JsonMap Data);

internal static class GuildChatServiceExtensions
{
    /// <summary>For callers that have to go on even if the shutdown fails.</summary>
    public static void TryShutdown(this IGuildChatService chat)
    {
        try
        {
            chat.Shutdown();
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
        }
    }
}
