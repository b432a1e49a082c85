namespace Lattix.MessageQueue;

/// <summary>Anything that a queue can show to the player.</summary>
public interface IQueueableMessage
{
    /// <summary>Finds the message in its queue.</summary>
    string ID { get; }

    /// <summary>The queue that holds the message, and is notified when it ends.</summary>
    IQueueableMessageDisplayer? Queue { get; set; }

    /// <summary>Appears under the dialog root of the <see cref="MessageQueueManager"/>.</summary>
    void Show();

    /// <summary>Leaves the screen without ending; it may be shown again.</summary>
    void Hide();
}

/// <summary>Is notified when a message that it shows has ended.</summary>
public interface IQueueableMessageDisplayer
{
    /// <param name="userInfo">Details of the answer, by their names.</param>
    void MessageDismissed(IQueueableMessage closedMessage, DialogResult result, IDictionary<string, object?>? userInfo = null);
}
