using Engine.Injection;
using Lattix.Util.Notifications;

namespace Lattix.MessageQueue;

/// <summary>
/// Shows one message at a time: the first of the queue with the highest priority. A shown message gives way to one of a higher
/// priority and comes back afterwards.
/// </summary>
public class MessageQueueManager
{
    public const int LowGameMessagePriority = -1;
    public const int GameMessagePriority = 0;

    /// <summary>Queues up to here lose their messages when another state of the game is loaded.</summary>
    public const int HighestClearableMessagePriority = 50;
    public const int SystemMessagePriority = 100;
    public const int PlatformMessagePriority = 200;

    // Posted by the save system.
    private const string DataWillReloadNotification = "SaveManagerDataWillReload";
    private const string ConflictSceneWillDisplayNotification = "SaveManagerConflictSceneWillDisplay";

    private readonly Func<int, Container, MessageQueue> createQueue;
    private readonly IThreadingUtil threadingUtil;
    private readonly Container rootContainer;

    /// <summary>Those with messages, the highest priority first. One that has run empty leaves when the next message is chosen.</summary>
    private readonly List<MessageQueue> activeQueues = [];

    private Container queueContainer;
    private MessageQueue? gameMessages;
    private MessageQueue? lowPriorityGameMessages;
    private SceneObject? dialogRoot;
    private bool updating;
    private bool needsAnotherUpdate;

    /// <param name="container">Gives messages their services until a save game brings its own.</param>
    public MessageQueueManager(
        Func<int, Container, MessageQueue> createQueue,
        IThreadingUtil threadingUtil,
        NotificationCenter notificationCenter,
        Container container
    )
    {
        this.createQueue = createQueue;
        this.threadingUtil = threadingUtil;
        rootContainer = queueContainer = container;
        notificationCenter.AddObserver(ClearGameMessages, DataWillReloadNotification);
        notificationCenter.AddObserver(ClearGameMessages, ConflictSceneWillDisplayNotification);
    }

    /// <summary>The messages of the current save game. Those of a queue that is replaced end as destroyed.</summary>
    [AllowNull]
    public virtual MessageQueue GameMessages
    {
        get => gameMessages ??= CreateMessageQueue(GameMessagePriority);
        set => Replace(ref gameMessages, value);
    }

    /// <summary>Game messages that can wait for all others.</summary>
    [AllowNull]
    public MessageQueue LowPriorityGameMessages
    {
        get => lowPriorityGameMessages ??= CreateMessageQueue(LowGameMessagePriority);
        set => Replace(ref lowPriorityGameMessages, value);
    }

    /// <summary>Messages that belong to no save game and go before those that do.</summary>
    public MessageQueue SystemMessages => field ??= createQueue(SystemMessagePriority, rootContainer);

    /// <summary>What a phone would draw above the game itself, such as the store's dialogs, the consent form and ads.</summary>
    public MessageQueue PlatformMessages => field ??= createQueue(PlatformMessagePriority, rootContainer);

    /// <summary>The message on the screen, or the one that will be as soon as there is a dialog root.</summary>
    public MessageQueue.QueuedMessage? CurrentMessage { get; private set; }

    public MessageQueue? ActiveQueue => CurrentMessage?.Message.Queue as MessageQueue;

    /// <summary>Messages appear below it. Without one they wait.</summary>
    public SceneObject? DialogRoot
    {
        get => dialogRoot;
        set
        {
            if (dialogRoot == value)
                return;

            var hadRoot = dialogRoot is not null;
            if (hadRoot)
                CurrentMessage?.Message.Hide();
            dialogRoot = value;
            if (dialogRoot is not null && !ShowCurrentMessage())
                return;

            if (dialogRoot is null)
                ActiveQueue?.Notify(MessageQueue.SuspendedNotification);
            else if (!hadRoot)
                ActiveQueue?.Notify(MessageQueue.StartedNotification);
        }
    }

    /// <summary>A queue of its own priority beside the common ones. The caller keeps it.</summary>
    public MessageQueue CreateMessageQueue(int priority) => createQueue(priority, queueContainer);

    /// <param name="container">Serves the queues created from now on; null for the one of the application.</param>
    public void SetMessageQueueContainer(Container? container) => queueContainer = container ?? rootContainer;

    /// <summary>Ends the messages that belong to the state of the game which is going away.</summary>
    public void ClearGameMessages(Notification notification)
    {
        // A callback may bring in or empty queues.
        foreach (var queue in activeQueues.ToArray())
        {
            if (queue.ClearOnGameReload)
                queue.Clear();
        }

        UpdateDisplayedMessage();
    }

    public void WipeGameMessages()
    {
        Wipe(GameMessages);
        Wipe(LowPriorityGameMessages);
    }

    /// <summary>Takes in a queue that has just got its first message.</summary>
    internal void QueueMessageQueue(MessageQueue queue)
    {
        var place = activeQueues.FindIndex(other => other.Priority < queue.Priority);
        activeQueues.Insert(place < 0 ? activeQueues.Count : place, queue);
        UpdateDisplayedMessage();
    }

    /// <summary>Shows the message that is now first in line. Re-entrant.</summary>
    internal void UpdateDisplayedMessage()
    {
        needsAnotherUpdate = true;
        if (updating)
            return;

        updating = true;
        try
        {
            while (needsAnotherUpdate)
            {
                needsAnotherUpdate = false;
                ChangeMessage();
            }
        }
        finally
        {
            updating = false;
        }
    }

    private static Dictionary<string, object?> Details(IQueueableMessage message) => new() { [MessageQueue.MessageKey] = message };

    private void ChangeMessage()
    {
        var next = GetNextMessage();
        if (next == CurrentMessage)
            return;

        var oldQueue = ActiveQueue;
        if (CurrentMessage?.Message is { } old)
        {
            old.Hide();
            oldQueue?.Notify(MessageQueue.DidDismissMessageNotification, Details(old));
        }

        next = Announce(next);
        CurrentMessage = next;
        if (oldQueue != ActiveQueue && dialogRoot is not null)
        {
            oldQueue?.Notify(MessageQueue.SuspendedNotification);
            ActiveQueue?.Notify(MessageQueue.StartedNotification);
        }

        if (dialogRoot is not null)
            ShowCurrentMessage();
    }

    /// <summary>Announces the next message, again if a listener changes which one that is.</summary>
    private MessageQueue.QueuedMessage? Announce(MessageQueue.QueuedMessage? next)
    {
        while (true)
        {
            if (next?.Message is { Queue: MessageQueue queue } message)
                queue.Notify(MessageQueue.WillDisplayMessageNotification, Details(message));
            var chosen = GetNextMessage();
            if (chosen == next)
                return next;

            next = chosen;
        }
    }

    /// <returns>False when the message could not be shown, or has already given way to another one.</returns>
    private bool ShowCurrentMessage()
    {
        if (CurrentMessage is not { } shown)
            return true;

        var queue = ActiveQueue;
        try
        {
            shown.Message.Show();
        }
        catch (Exception failure)
        {
            // The player cannot answer it, so it would keep the others waiting for ever.
            Log.Ex(failure);
            queue?.Remove(shown.Message, DialogResult.Destroyed);
            return false;
        }

        if (shown != CurrentMessage)
            return false;

        queue?.Notify(MessageQueue.DidDisplayMessageNotification, Details(shown.Message));
        return true;
    }

    private MessageQueue.QueuedMessage? GetNextMessage()
    {
        for (var i = 0; i < activeQueues.Count; )
        {
            var queue = activeQueues[i];
            if (!queue.HasQueuedMessages)
            {
                activeQueues.RemoveAt(i);
                queue.DequeueSelf();
                threadingUtil.RunLater(() => ReportEmpty(queue));
            }
            else if (!queue.Disabled)
            {
                return queue.GetMessageAt(0);
            }
            else
            {
                i++;
            }
        }

        return null;
    }

    private static void ReportEmpty(MessageQueue queue)
    {
        if (!queue.HasQueuedMessages)
            queue.Notify(MessageQueue.HasQueuedMessagesChangedNotification);
    }

    private void Replace(ref MessageQueue? place, MessageQueue? queue)
    {
        if (place is not null)
            Wipe(place);
        place = queue;
    }

    private void Wipe(MessageQueue queue)
    {
        if (!queue.HasQueuedMessages)
            return;

        queue.Clear();
        UpdateDisplayedMessage();
    }
}
