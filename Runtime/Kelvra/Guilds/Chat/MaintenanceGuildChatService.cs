/*
 * Fulfils the chat contract without doing any work: subscribing, refreshing, shutting down and
 * reaction updates have no effect, while the send methods throw a ChatException that carries the
 * maintenance code.
 */
namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Serves while the chat is off or has not told its status: it holds no messages and refuses every send.</summary>
public sealed class MaintenanceGuildChatService : IGuildChatService
{
    public const string MaintenanceModeMessage = "Tried to use chat while while in maintenance mode";

    public event Action<bool, IGuildChatMessage[]>? MessagesReceived
    {
        add { }
        remove { }
    }

    public bool IsShutDown => false;

    /// <summary>
    /// Empty rather than null, so readers see a history that has arrived and holds nothing.
    /// </summary>
    public List<IGuildChatMessage> MessageHistory { get; } = [];

    public void Refresh() { }

    public void SetChatMessageFactory(IGuildChatMessageFactory chatMessageFactory) { }

    /// <summary>
    /// The method is not async, so the exception leaves the call itself and no task is returned.
    /// </summary>
    public Task SendMessageAsync(string? message) => throw Refusal();

    public Task SendCustomChatMessageAsync(CustomChatMessage message) => throw Refusal();

    public Task SendChatReactionUpdateAsync(long messageID, string? reactionID, bool addReaction) => throw Refusal();

    public void Shutdown() { }

    public void ReceiveChatMessageReactionUpdates(List<ChatMessageUpdatedInfo> updateInfos) { }

    private static ChatException Refusal() => new(MaintenanceModeMessage, ChatException.MaintenanceMode);
}
