namespace Lattix.MessageQueue;

/// <summary>Makes the messages that ask the player to wait. The game decides how they look.</summary>
public interface IWaitMessageHandler
{
    /// <summary>The caller queues it, and removes it when the work is done.</summary>
    IQueueableMessage CreateWaitMessage(string message, string title, bool cancelable);

    /// <summary>Takes the message away at once, without any animation; it ends as destroyed.</summary>
    void HideWaitMessageWithExtremePrejudice(IQueueableMessage message);
}
