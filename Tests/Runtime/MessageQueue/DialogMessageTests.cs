/*
 * Checks how queued messages become dialogs, using a real message queue manager and a dialog class
 * without looks. The constructor resolves the manager and then puts a dialog root into the scene,
 * which is what lets messages appear. Most tests set a dialog template, queue messages, press
 * buttons on the one open dialog and compare the log that Note and other callbacks have written.
 * Loaded templates and scene changes need frames to pass, so those tests advance the world before
 * they look.
 */
using Engine.Assets;
using Engine.Injection;
using Lattix.MessageQueue;
using Lattix.Startup;
using Lattix.Util.UI;

namespace Tests.Runtime.MessageQueue;

public sealed class DialogMessageTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly MessageQueueManager manager;
    private readonly List<string> log = [];

    public DialogMessageTests()
    {
        var services = new Container();
        new LattixInstaller().Install(services);
        manager = services.Resolve<MessageQueueManager>();
        // The root takes the manager from the field, so it can be added only after the manager has
        // been resolved.
        AddRoot(test.Scene);
    }

    /// <summary>
    /// Dismissed dialogs may still be in the scene until their destruction takes effect, so they
    /// are filtered out. Fails unless exactly one open dialog remains.
    /// </summary>
    private PaperDialog Shown => Assert.Single(test.World.Scenes.FindAll<PaperDialog>(), dialog => !dialog.Dismissed);

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_question_has_its_texts_and_only_the_wanted_buttons()
    {
        AbstractDialog.SetPrefabStyle(CreateTemplate());

        manager.GameMessages.QueueAlert("Full.", callback: () => log.Add("seen"));
        manager.GameMessages.QueueMessage("Sure?", callback: Note);
        // Passing null for cancel leaves that button out, and "Race" replaces the label of the yes
        // button while the no button keeps its own.
        manager.GameMessages.QueueYesNoCancel("Go on?", callback: Note, cancel: null, yes: "Race");

        Assert.Equal("Alert: Full. [OK]", $"{Shown}");
        Shown.Press("OK");
        Assert.Equal("Confirm: Sure? [Yes, No]", $"{Shown}");
        Shown.Press("No");
        Assert.Equal("Continue?: Go on? [Race, No]", $"{Shown}");
        // Destroying the object without a button press still ends the message, with the result
        // Destroyed, so the caller gets an answer.
        Shown.SceneObject.DestroyNow();
        Assert.Equal(["seen", "No", "Destroyed"], log);
    }

    [Fact]
    public void A_message_outlives_the_scene_it_was_shown_in()
    {
        test.World.Scenes.Register("Next", AddRoot);
        AbstractDialog.SetPrefabStyle(CreateTemplate());
        var message = new DialogMessage("Sure?");
        message.OnCreate += _ => log.Add("created");
        manager.GameMessages.QueueMessage(message, Note);
        // The dialog exists already, so a handler added now is called at once. That puts "late"
        // into the log before the scene changes.
        message.OnCreate += _ => log.Add("late");
        // A title set after the dialog was built would not reach it, so the message refuses the
        // change.
        Assert.Throws<InvalidOperationException>(() => message.Title = "Other");

        // The old dialog goes with its scene, but the message stays queued. The root in the next
        // scene builds a new dialog, and both handlers run again for it.
        test.World.Scenes.Load("Next");
        test.AdvanceFrames(1);
        Shown.Press("Yes");

        Assert.Equal(["created", "late", "created", "late", "Yes"], log);
    }

    [Fact]
    public void A_dialog_that_cannot_be_closed_by_the_player_still_obeys_the_game()
    {
        AbstractDialog.SetPrefabStyle(CreateTemplate());
        manager.GameMessages.QueueMessage("Wait", callback: Note);
        var dialog = Shown;
        dialog.IsLocked = true;

        dialog.Press("Yes");
        // The lock stops the button and the escape result alike, as both stand for the player.
        dialog.Dismiss(DialogResult.Escape);
        Assert.False(dialog.Dismissed);
        // A dismissal without a result comes from the game and ignores the lock. Repeating it
        // reports nothing more, so the log has one entry.
        dialog.Dismiss();
        dialog.Dismiss();

        Assert.Equal(["Dismissed"], log);
    }

    [Fact]
    public void Without_a_template_a_plain_dialog_asks_and_gives_way_too()
    {
        manager.GameMessages.QueueMessage("Sure?", callback: Note);
        test.AdvanceFrames(1);
        // The system queue outranks the game queue, so even an invisible message takes the plain
        // dialog off the screen.
        var system = manager.SystemMessages.QueueMessage(new InvisibleActionMessage(1f));
        test.AdvanceFrames(1);
        Assert.Empty(test.World.Scenes.FindAll<GUIDialog>());

        // Removing the system message brings the question back, and its buttons still work.
        manager.SystemMessages.Remove(system);
        test.AdvanceFrames(1);
        Assert.True(test.World.Gui.Press("No"));
        test.AdvanceFrames(1);

        Assert.Equal(["No"], log);
    }

    [Fact]
    public void A_style_loads_its_template_once_and_forgets_a_dialog_that_comes_too_late()
    {
        var loads = 0;
        test.World.Content.RegisterTemplate(
            "dialogs/paper",
            () =>
            {
                loads++;
                return CreateTemplate().SceneObject;
            }
        );
        AbstractDialog.SetPrefabStyle(new AssetReference<SceneObject>("dialogs/paper"), "Paper");

        var hasty = manager.GameMessages.QueueAlert("Hasty", style: "Paper");
        // The message is removed while its template is still loading. The frames that follow let
        // the load finish, which must not open a dialog for it.
        manager.GameMessages.Remove(hasty);
        test.AdvanceFrames(3);
        Assert.Empty(test.World.Scenes.FindAll<PaperDialog>());

        manager.GameMessages.QueueAlert("Full.", style: "Paper");
        Assert.Equal("Alert: Full. [OK]", $"{Shown}");
        // The count covers both alerts: the second uses the template that the removed one had
        // requested.
        Assert.Equal(1, loads);
    }

    [Fact]
    public void Templates_of_their_own_are_filled_and_tell_details()
    {
        test.World.Content.RegisterTemplate("crate", () => CreateTemplate().SceneObject);
        manager.GameMessages.QueueMessage(new LoadedPrefabDialogMessage(CreateTemplate().SceneObject, Fill), Note);
        manager.GameMessages.QueueMessage(new ContentDialogMessage(new AssetReference<SceneObject>("crate"), Fill), Note);

        Shown.Press("open");
        // The content template is loaded asynchronously, so its dialog appears some frames after
        // the first one has closed.
        test.AdvanceUntil(() => test.World.Scenes.FindAll<PaperDialog>().Any(dialog => !dialog.Dismissed), "the crate");
        Shown.Press("open");

        Assert.Equal(["Yes crate 7", "Yes crate 7"], log);

        static void Fill(SceneObject instance)
        {
            // Filling happens on the instance, not the template, so the button's closure refers to
            // the dialog that is shown.
            var dialog = instance.GetComponent<PaperDialog>()!;
            dialog.AddButton("open", () => dialog.YesWith("crate 7"));
        }
    }

    [Fact]
    public void A_message_that_cannot_be_shown_does_not_hold_up_the_next()
    {
        // Errors are announced beforehand because the failures below are logged by the queue and
        // not thrown at the caller.
        test.ExpectError("no/such/dialog");
        test.ExpectError("nowhere");
        test.ExpectError("empty");
        test.ExpectError("Error instantiating Content object");
        test.ExpectError("cannot be filled");
        test.ExpectError("The message paper");
        test.ExpectError("The message crate");
        test.World.Content.RegisterTemplate("crate", () => CreateTemplate().SceneObject);
        AbstractDialog.SetPrefabStyle(CreateTemplate());
        manager.GameMessages.QueueMessage(new PrefabDialogMessage("no/such/dialog"), Note);
        manager.GameMessages.QueueMessage(new PrefabMessage("no/such/dialog"), Note);
        manager.GameMessages.QueueMessage(new ContentDialogMessage(new AssetReference<SceneObject>("nowhere")), Note);
        // This template object exists but has no dialog component, unlike the ones that are
        // missing or fail while being filled.
        manager.GameMessages.QueueMessage(new LoadedPrefabDialogMessage(new SceneObject("empty")), Note);
        manager.GameMessages.QueueMessage(new LoadedPrefabDialogMessage(CreateTemplate().SceneObject, Fail), Note);
        manager.GameMessages.QueueMessage(new ContentDialogMessage(new AssetReference<SceneObject>("crate"), Fail), Note);
        var broken = new DialogMessage("Broken");
        broken.OnCreate += _ => Fail(null);
        manager.GameMessages.QueueMessage(broken, Note);
        manager.GameMessages.QueueAlert("Next");

        test.AdvanceUntil(() => test.World.Scenes.FindAll<PaperDialog>().Any(static dialog => dialog.Message == "Next"), "the alert");

        // Each of the seven failing messages reports Destroyed to its callback, so a caller
        // waiting for an answer is not left hanging.
        Assert.Equal(Enumerable.Repeat("Destroyed", 7), log);

        static void Fail(SceneObject? dialog) => throw new InvalidOperationException("cannot be filled");
    }

    private static PaperDialog CreateTemplate() => new SceneObject("paper").AddComponent<PaperDialog>();

    private void AddRoot(Scene scene) => scene.Create("Dialogs").AddComponent(new DialogRoot { MessageQueueManager = manager });

    /// <summary>
    /// Writes the result and the prize, if any, as in "Yes crate 7". Without a prize the trailing
    /// space is trimmed, which leaves "Yes".
    /// </summary>
    private void Note(Lattix.MessageQueue.MessageQueue.MessageResult result) =>
        log.Add($"{result.Result} {result.UserInfo?["prize"]}".Trim());

    /// <summary>A dialog without looks.</summary>
    private sealed class PaperDialog : AbstractDialog
    {
        /// <summary>
        /// Keeps the order in which buttons were added, which ToString shows and the tests compare.
        /// Adding a title twice throws.
        /// </summary>
        private readonly OrderedDictionary<string, Action> buttons = [];

        public bool IsLocked { get; set; }

        public override bool CanClose => !IsLocked;

        public override string Message { get; set; } = "";

        public override string TitleText { get; set; } = "";

        public override void AddButton(string title, Action action) => buttons.Add(title, action);

        public void Press(string button) => buttons[button]();

        public void YesWith(string prize)
        {
            // The details must be set before Yes is called, because that call dismisses the dialog
            // and hands them to the callback.
            DismissedInfo = new Dictionary<string, object?> { ["prize"] = prize };
            Yes();
        }

        public override string ToString() => $"{TitleText}: {Message} [{string.Join(", ", buttons.Keys)}]";

        protected override void AnimateIn() { }

        protected override void AnimateOutAndDestroy() => SceneObject.Destroy();
    }
}
