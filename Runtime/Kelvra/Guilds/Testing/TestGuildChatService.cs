/*
 * Replaces the guild chat with lists and callbacks that a test can inspect or set. Custom messages
 * are stored in the order they are sent, incoming batches are raised by MockMessagesReceived, and
 * reactions and shutdown go to assignable functions.
 */
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A chat without a server: it records custom messages, and delivers the batches that a test hands it.</summary>
public sealed class TestGuildChatService : IGuildChatService
{
    public event Action<bool, IGuildChatMessage[]>? MessagesReceived;

    public bool IsShutDown => false;

    public List<IGuildChatMessage> MessageHistory { get; } = [];

    public List<CustomChatMessage> PostedCustomMessages { get; } = [];

    /// <summary>
    /// Throws until a test replaces it, so an unexpected reaction does not pass unnoticed.
    /// </summary>
    public Action<long, string?, bool> SendChatReactionUpdateAction { get; set; } = static (_, _, _) => throw Unfaked.Call();

    public Action? ShutdownAction { get; set; }

    /// <summary>
    /// Only raises the event; MessageHistory is left alone, so a test fills that list itself.
    /// </summary>
    public void MockMessagesReceived(bool realTime, IGuildChatMessage[] messages) => MessagesReceived?.Invoke(realTime, messages);

    public void Refresh() { }

    /// <summary>
    /// IsShutDown stays false afterwards, and with no function set nothing happens.
    /// </summary>
    public void Shutdown() => ShutdownAction?.Invoke();

    public Task SendCustomChatMessageAsync(CustomChatMessage message)
    {
        PostedCustomMessages.Add(message);
        return Task.CompletedTask;
    }

    public Task SendChatReactionUpdateAsync(long messageID, string? reactionID, bool addReaction)
    {
        // Runs before the method returns, so its exception reaches the caller directly instead of
        // through the task.
        SendChatReactionUpdateAction(messageID, reactionID, addReaction);
        return Task.CompletedTask;
    }

    public void SetChatMessageFactory(IGuildChatMessageFactory chatMessageFactory) => throw Unfaked.Call();

    public Task SendMessageAsync(string? message) => throw Unfaked.Call();

    public void ReceiveChatMessageReactionUpdates(List<ChatMessageUpdatedInfo> updateInfos) => throw Unfaked.Call();
}
