/*
 * Puts a column of buttons on a canvas, which queue different kinds of message, and writes the
 * reply into a label. Build makes the canvas, adds the board to it and then gives the scene its
 * dialog layer. The buttons only queue; replies come back later through callbacks that end in
 * Show. The injected queue and wait handler are read at a click, not while the board is being
 * created.
 */
using System.Collections;
using Engine.Frames;
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.MessageQueue;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Content.Scenes.Development;

/// <summary>Brings up every kind of message at the press of a button.</summary>
internal sealed class DialogBoard : Component, IInjectOnLoad
{
    private const float WaitSeconds = 3f;

    private Label answer = null!;

    [InjectedProperty]
    [NotSerialized]
    public MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    [NotSerialized]
    public IWaitMessageHandler WaitMessages { get; set; } = null!;

    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject
            .CreateUi("Backdrop", canvas)
            .AddComponent(new Image { Gradient = new Gradient(Palette.Night, Palette.Card) })
            .Rect.Stretch();
        canvas.AddComponent<DialogBoard>();
        DialogLayer.AddTo(scene);
    }

    protected override void OnCreated()
    {
        var column = SceneObject.At(Edge.TopLeft, 0.05f, 0.08f, 0.25f, 0.8f).StackDown(14f);
        answer = column.Cell(height: 30f).AddText("No answer yet", Lettering.Value);
        Add(
            "Tell",
            () =>
                Messages.GameMessages.QueueAlert(
                    "Your car needs more room than your garage has. Sell one first.",
                    "Garage full",
                    () => Show("Seen")
                )
        );
        // Show is passed as a method here, and the type of the callback picks the overload that
        // takes a MessageResult. Alerts call back without a result, so they pass a fixed text
        // instead.
        Add("Ask", () => Messages.GameMessages.QueueMessage("Discard changes?", callback: Show));
        Add(
            "Offer",
            () =>
                Messages.GameMessages.QueueMessage(
                    "Signing in keeps your cars when you change your device.",
                    "Save your progress?",
                    Show,
                    "<green>Sign In",
                    "Later"
                )
        );
        Add(
            "Ask twice",
            () =>
            {
                // One click fills both queues, the less important message first, so the order in
                // which the dialogs appear shows which queue goes ahead.
                Messages.GameMessages.QueueYesNoCancel("Race against another player?", callback: Show);
                Messages.SystemMessages.QueueAlert("This one is more important and goes first.", "Hold on", () => Show("Seen"));
            }
        );
        Add("Wait", () => StartRoutine(Wait()));

        void Add(string title, Action action) => column.Cell(height: 48f).AddButton(title).Clicked.Add(action);
    }

    private IEnumerator Wait()
    {
        var message = WaitMessages.CreateWaitMessage("Looking for an opponent…", "Please wait", cancelable: true);
        Messages.GameMessages.QueueMessage(message, Show);
        // Removal needs the same message object that was queued. Cancelling earlier does not end
        // this routine, so after three real seconds Remove is called even for a message that was
        // already answered.
        yield return new WaitRealSeconds(WaitSeconds);
        Messages.GameMessages.Remove(message);
    }

    private void Show(MessageQueue.MessageResult result) => Show($"{result.Result}");

    private void Show(string text) => answer.Text = text;
}
