/*
 * Checks the order in which message queues show, hide and end their messages. Test messages and
 * callbacks write to a shared log, so a whole sequence can be compared at once. Queue adds a
 * message with a logging callback, and End dismisses it through the queue that the message was
 * given. The dialog root in the scene decides whether anything can be shown, and the notification
 * center announces changes and triggers the clearing on a reload.
 */
using Engine.Injection;
using Lattix.MessageQueue;
using Lattix.Startup;
using Lattix.Util.Notifications;

namespace Tests.Runtime.MessageQueue;

using MessageQueue = Lattix.MessageQueue.MessageQueue;

public sealed class MessageQueueTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Container services = new();
    private readonly MessageQueueManager manager;
    private readonly SceneObject root;

    /// <summary>What happened to messages, in its order.</summary>
    private readonly List<string> log = [];

    public MessageQueueTests()
    {
        new LattixInstaller().Install(services);
        manager = services.Resolve<MessageQueueManager>();
        root = test.Scene.Create("Dialogs");
        root.AddComponent(new DialogRoot { MessageQueueManager = manager });
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_message_gives_way_to_a_more_important_one_and_comes_back()
    {
        var game = Queue(manager.GameMessages, "game");
        Queue(manager.LowPriorityGameMessages, "low");
        var system = Queue(manager.SystemMessages, "system");
        // Place 0 puts the message ahead of the one on display in the same queue, which is
        // therefore hidden and waits its turn.
        var first = Queue(manager.SystemMessages, "system first", 0);

        // Each ending uncovers the next in line: first the hidden system message, then the game
        // message, and the low one last. The callback runs before the message is hidden, so "end"
        // precedes "hide".
        End(first);
        End(system, DialogResult.No);
        End(game, DialogResult.Yes);

        Assert.Equal(
            [
                "show game",
                "hide game",
                "show system",
                "hide system",
                "show system first",
                "end system first Dismissed",
                "hide system first",
                "show system",
                "end system No",
                "hide system",
                "show game",
                "end game Yes",
                "hide game",
                "show low",
            ],
            log
        );
    }

    [Fact]
    public void Queues_of_one_priority_take_turns_by_their_first_message_and_a_disabled_one_waits()
    {
        var (early, late) = (manager.CreateMessageQueue(7), manager.CreateMessageQueue(7));
        // Among equal priorities the queue whose first message is older goes first, not the one
        // created first. So "a" shows although its queue was made second.
        var a = Queue(late, "a");
        Queue(early, "b");
        // Disabling hides "a" but keeps it queued with its age, so enabling the queue again pushes
        // "b" aside at once.
        late.Disabled = true;
        late.Disabled = false;
        End(a);

        Assert.Equal(["show a", "hide a", "show b", "hide b", "show a", "end a Dismissed", "hide a", "show b"], log);
        Assert.True(early.ShowingMessage);
    }

    [Fact]
    public void Without_a_dialog_root_a_message_is_announced_and_waits()
    {
        var observer = new QueueObserver(log);
        // With the root inactive nothing can be shown, so the message waits. Switching it off
        // later hides the message without ending it.
        root.IsActive = false;
        var message = Queue(manager.GameMessages, "a");
        root.IsActive = true;
        root.IsActive = false;
        root.IsActive = true;
        End(message);
        test.AdvanceFrames(1);

        // "WillDisplayMessage" appears once though the message is shown twice, while
        // "DidDisplayMessage" and "Started" come with each showing.
        Assert.Equal(
            [
                "HasMessagesChanged",
                "WillDisplayMessage a",
                "show a",
                "DidDisplayMessage a",
                "Started",
                "hide a",
                "Suspended",
                "show a",
                "DidDisplayMessage a",
                "Started",
                "end a Dismissed",
                "hide a",
                "DidDismissMessage a",
                "Suspended",
                "HasMessagesChanged",
            ],
            log
        );
        // Keeps the observer reachable until the log has been compared, so the garbage collector
        // cannot take it earlier.
        GC.KeepAlive(observer);
    }

    [Fact]
    public void Another_state_of_the_game_ends_the_messages_of_the_old_one()
    {
        test.ExpectError("Messages added while clearing the queue");
        test.ExpectError("on purpose");
        Queue(manager.SystemMessages, "system");
        // The three callbacks each disturb the clearing in another way: one throws, one adds to
        // the queue being cleared and one creates a further queue. The low message behind them
        // must still be ended.
        manager.GameMessages.QueueMessage(new TestMessage("rude", log), _ => throw new InvalidOperationException("on purpose"));
        manager.GameMessages.QueueMessage(new TestMessage("asks again", log), _ => Queue(manager.GameMessages, "new"));
        manager.GameMessages.QueueMessage(new TestMessage("opens another", log), _ => Queue(manager.CreateMessageQueue(60), "other"));
        Queue(manager.LowPriorityGameMessages, "low");

        NotificationCenter.DefaultCenter.PostNotification("SaveManagerDataWillReload", this);

        // The system message stays on screen because its queue belongs to no particular save game.
        // Neither "new" nor "other" was ever shown.
        Assert.Equal(["show system", "end low Destroyed"], log);
        Assert.False(manager.GameMessages.HasQueuedMessages);
        Assert.True(manager.SystemMessages.ShowingMessage);
    }

    [Fact]
    public void Replacing_the_games_queue_ends_its_messages_and_shows_the_next()
    {
        Queue(manager.GameMessages, "old");
        Queue(manager.LowPriorityGameMessages, "low");

        // Assigning null also ends what the old queue held, so its callers still get a result.
        manager.GameMessages = null;

        Assert.Equal(["show old", "end old Destroyed", "hide old", "show low"], log);
    }

    [Fact]
    public void Any_thread_can_ask_and_wait_for_the_answer()
    {
        var message = new TestMessage("question", log);
        // The message is queued from a worker thread, but showing it needs the game loop, which
        // the test keeps running until the message is current.
        var answer = Task.Run(() => manager.GameMessages.QueueMessageAsync(message));
        test.AdvanceUntil(() => manager.CurrentMessage is not null, "the question");

        // The answer comes from a worker thread too, and its details travel with the result to the
        // awaiting caller.
        Task.Run(() => message.Queue!.MessageDismissed(message, DialogResult.No, new Dictionary<string, object?> { ["why"] = "tired" }));
        var result = test.Await(answer);

        Assert.Equal((message, DialogResult.No, "tired"), (result.Message, result.Result, result.UserInfo!["why"]));
    }

    [Fact]
    public void A_failing_callback_does_not_hold_up_the_next_message()
    {
        var rude = manager.GameMessages.QueueMessage(new TestMessage("rude", log), _ => throw new InvalidOperationException("on purpose"));
        Queue(manager.GameMessages, "next");

        // The exception reaches whoever dismissed the message, yet the queue has moved on to the
        // next one by then.
        Assert.Throws<InvalidOperationException>(() => End(rude));

        Assert.Equal("show next", log[^1]);
    }

    [Fact]
    public void An_invisible_message_keeps_the_others_waiting_and_starts_anew_when_pushed_aside()
    {
        manager.GameMessages.QueueMessage(new InvisibleActionMessage());
        manager.GameMessages.QueueMessage(new InvisibleActionMessage(1f), result => log.Add($"over {result.Result}"));
        Queue(manager.GameMessages, "a");
        test.Advance(0.6);
        // The system message interrupts the one-second message after 0.6 seconds, which resets its
        // time.
        End(Queue(manager.SystemMessages, "system"));
        test.Advance(0.6);
        log.Clear();
        // After 1.2 seconds in total the message was still running, as just 0.6 had passed since
        // the restart. This step brings it to 1.2 since then and ends it.
        test.Advance(0.6);

        Assert.Equal(["over Dismissed", "show a"], log);
    }

    private static void End(IQueueableMessage message, DialogResult result = DialogResult.Dismissed) =>
        message.Queue!.MessageDismissed(message, result);

    /// <summary>
    /// Without a place the message goes to the end of the queue. The callback logs the result in
    /// the form "end game Yes".
    /// </summary>
    private IQueueableMessage Queue(MessageQueue queue, string id, int? place = null) =>
        queue.InsertMessage(
            place ?? queue.NumberOfMessages(),
            new TestMessage(id, log),
            result => log.Add($"end {result.Message.ID} {result.Result}")
        );

    private sealed class TestMessage(string id, List<string> log) : IQueueableMessage
    {
        public string ID => id;

        public IQueueableMessageDisplayer? Queue { get; set; }

        public void Show() => log.Add($"show {id}");

        public void Hide() => log.Add($"hide {id}");
    }

    private sealed class QueueObserver
    {
        private readonly List<string> log;

        public QueueObserver(List<string> log)
        {
            // Must be set before the observer is registered, since Write uses it.
            this.log = log;
            NotificationCenter.DefaultCenter.AddObserver(Write, null);
        }

        private void Write(Notification notification)
        {
            // Notifications without a message leave this null, and the log line is then just the
            // trimmed name.
            var message = notification.UserInfo?[MessageQueue.MessageKey] as IQueueableMessage;
            // Cuts the common prefix by its length, so "MessageQueueStarted" is logged as
            // "Started".
            log.Add($"{notification.Name["MessageQueue".Length..]} {message?.ID}".Trim());
        }
    }
}
