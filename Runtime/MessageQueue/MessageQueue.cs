using Engine.Injection;
using Lattix.Util.Notifications;

namespace Lattix.MessageQueue;

/// <summary>
/// Messages of one priority that wait for their turn on the screen; the first is shown first. Messages may be added and
/// removed from any thread, everything else belongs to the main thread.
/// </summary>
public class MessageQueue(MessageQueueManager manager, Container container, IThreadingUtil threadingUtil, int priority)
    : IQueueableMessageDisplayer
{
    // Notifications, with the queue as their sender. Those about a message carry it under MessageKey.
    public const string HasQueuedMessagesChangedNotification = "MessageQueueHasMessagesChanged";
    public const string StartedNotification = "MessageQueueStarted";
    public const string WillDisplayMessageNotification = "MessageQueueWillDisplayMessage";
    public const string DidDisplayMessageNotification = "MessageQueueDidDisplayMessage";
    public const string DidDismissMessageNotification = "MessageQueueDidDismissMessage";
    public const string SuspendedNotification = "MessageQueueSuspended";
    public const string MessageKey = "message";

    private readonly List<QueuedMessage> messages = [];
    private bool queued;

    public delegate void MessageCallback(MessageResult result);

    public MessageQueueManager Manager { get; } = manager;

    /// <summary>A change counts from the next time that the queue gets its first message.</summary>
    public int Priority { get; set; } = priority;

    /// <summary>Whether the messages end when another state of the game is loaded.</summary>
    public bool ClearOnGameReload { get; set; } = priority <= MessageQueueManager.HighestClearableMessagePriority;

    /// <summary>A disabled queue keeps its messages and shows none.</summary>
    public bool Disabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Manager.UpdateDisplayedMessage();
        }
    }

    public bool HasQueuedMessages => messages.Count > 0;

    /// <summary>Whether the message on the screen is one of this queue.</summary>
    public bool ShowingMessage => Manager.DialogRoot.IsAlive() && Manager.ActiveQueue == this;

    public int NumberOfMessages() => messages.Count;

    public QueuedMessage? GetMessageAt(int index) => index < messages.Count ? messages[index] : null;

    /// <param name="callback">Called once, with how the message ended.</param>
    public virtual IQueueableMessage QueueMessage(IQueueableMessage message, MessageCallback? callback = null)
    {
        if (ThreadingUtil.IsMainThread)
            return InsertMessage(messages.Count, message, callback);

        threadingUtil.RunOnEngineMainThread(() => QueueMessage(message, callback));
        return message;
    }

    /// <summary>Ends with the message; it never fails.</summary>
    public Task<MessageResult> QueueMessageAsync(IQueueableMessage message)
    {
        var end = new TaskCompletionSource<MessageResult>();
        QueueMessage(message, Finish);
        return end.Task;

        void Finish(MessageResult result)
        {
            // A queue that is being cleared loses whatever is added, so the caller of a destroyed message goes on in the next frame.
            if (result.Result == DialogResult.Destroyed)
                threadingUtil.RunLater(() => end.SetResult(result));
            else
                end.SetResult(result);
        }
    }

    /// <param name="index">0 shows the message before all others of this queue.</param>
    /// <param name="callback">Called once, with how the message ended.</param>
    public IQueueableMessage InsertMessage(int index, IQueueableMessage message, MessageCallback? callback = null)
    {
        if (!ThreadingUtil.IsMainThread)
        {
            threadingUtil.RunOnEngineMainThread(() => InsertMessage(index, message, callback));
            return message;
        }

        message.Queue = this;
        container.Inject(message);
        messages.Insert(index, new QueuedMessage(message, callback));
        if (!queued)
        {
            EnqueueSelf();
            Notify(HasQueuedMessagesChangedNotification);
            Manager.QueueMessageQueue(this);
        }

        Manager.UpdateDisplayedMessage();
        return message;
    }

    /// <summary>Ends a message, shown or not. One that is not here is ignored.</summary>
    public void Remove(
        IQueueableMessage message,
        DialogResult result = DialogResult.Dismissed,
        IDictionary<string, object?>? userInfo = null
    )
    {
        if (!ThreadingUtil.IsMainThread)
        {
            threadingUtil.RunOnEngineMainThread(() => Remove(message, result, userInfo));
            return;
        }

        var place = messages.FindIndex(queuedMessage => queuedMessage.Message.ID == message.ID);
        if (place < 0)
            return;

        var ended = messages[place];
        messages.RemoveAt(place);
        try
        {
            ended.Deliver(result, userInfo);
        }
        finally
        {
            Manager.UpdateDisplayedMessage();
        }
    }

    public virtual void MessageDismissed(
        IQueueableMessage closedMessage,
        DialogResult result,
        IDictionary<string, object?>? userInfo = null
    ) => Remove(closedMessage, result, userInfo);

    /// <summary>Ends all messages as destroyed. The caller updates the screen.</summary>
    public virtual void Clear()
    {
        if (messages.Count == 0)
            return;

        var ended = messages.ToArray();
        messages.Clear();
        foreach (var message in ended)
            DeliverDestroyed(message);

        if (messages.Count == 0)
            return;

        Log.E("Messages added while clearing the queue. These messages will not receive callbacks.");
        messages.Clear();
    }

    public void EnqueueSelf() => queued = true;

    public void DequeueSelf() => queued = false;

    public void Notify(string notificationName, IDictionary<string, object?>? userInfo = null) =>
        NotificationCenter.DefaultCenter.PostNotification(notificationName, this, userInfo);

    /// <summary>A callback that fails must not leave the others waiting for ever.</summary>
    private static void DeliverDestroyed(QueuedMessage message)
    {
        try
        {
            message.Deliver(DialogResult.Destroyed, null);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
        }
    }

    /// <summary>How a message ended, and with which details.</summary>
    public readonly record struct MessageResult(IQueueableMessage Message, DialogResult Result, IDictionary<string, object?>? UserInfo);

    /// <summary>A queued message with its completion callback.</summary>
    public sealed class QueuedMessage(IQueueableMessage message, MessageCallback? callback)
    {
        public IQueueableMessage Message { get; } = message;

        public MessageCallback? Callback { get; } = callback;

        public bool CallbackDelivered { get; private set; }

        internal void Deliver(DialogResult result, IDictionary<string, object?>? userInfo)
        {
            if (CallbackDelivered)
                return;

            CallbackDelivered = true;
            Callback?.Invoke(new MessageResult(Message, result, userInfo));
        }
    }
}
