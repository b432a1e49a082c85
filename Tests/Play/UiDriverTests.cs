/*
 * Plays one small canvas through the simulated player: a caption, a button, a text field, a card
 * to drag onto a slot, and a door with an animation. The test's own handlers all write to a single
 * list, so the order of entries across different controls can be checked at the end. The door
 * stays out of that list and remembers its animation event in a flag.
 */
using Engine.Input;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Tests.Engine.UI;

namespace Tests.Play;

/// <summary>The UI as a whole, played without a window.</summary>
public sealed class UiDriverTests : IDisposable
{
    private readonly CanvasFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_player_presses_types_drags_and_waits()
    {
        var log = new List<string>();
        ui.Add("Title", 0f, 300f, 200f, 50f).AddComponent(new Label { Text = "Garage" });
        MakeButton("Race", -300f).Clicked.Add(() => log.Add("race"));
        var input = MakeField("Name");
        input.EditEnded.Add(text => log.Add($"name {text}"));
        ui.AddImage("Card", -300f, -200f, 80f, 120f).SceneObject.AddComponent<Card>().Log = log;
        ui.AddImage("Slot", 300f, -200f, 100f, 140f).SceneObject.AddComponent<Slot>().Log = log;
        var door = MakeDoor();

        Assert.True(ui.Player.Shows("Garage"));
        ui.Player.Press("Race");
        ui.Player.Type("Name", "Ember");
        // Typing alone writes nothing to the log; Enter ends the edit, and that raises the event
        // carrying "Ember".
        ui.Player.PressKey(Key.Enter);
        ui.Player.Drag("Card", onto: "Slot");
        door.SetTrigger("Open");
        // The clip's event comes before the state "Opened" is reached, so the two waits follow
        // that order.
        ui.Player.WaitForCall(door, nameof(Door.OnOpened));
        ui.Player.WaitFor(door, "Opened");

        // "up" comes before the drop and "end" after it. A "click" is missing because a press that
        // turned into a drag is not a click.
        Assert.Equal(["race", "name Ember", "down", "begin", "up", "drop Card", "end"], log);
        Assert.True(door.GetComponent<Door>()!.HasOpened);
    }

    private Button MakeButton(string title, float x)
    {
        var button = ui.AddImage($"{title} button", x, 0f, 160f, 50f).SceneObject;
        // The caption covers the whole button, so it must not be a hit target, or it would take
        // the pointer in place of the button beneath.
        SceneObject.CreateUi("Text", button).AddComponent(new Label { Text = title, IsHitTarget = false }).Rect.Stretch();
        return button.AddComponent<Button>();
    }

    private TextInput MakeField(string name)
    {
        var field = ui.AddImage(name, 0f, 0f, 200f, 40f).SceneObject;
        var label = SceneObject.CreateUi("Text", field).AddComponent(new Label { IsHitTarget = false });
        label.Rect.Stretch();
        return field.AddComponent(new TextInput { Label = label });
    }

    private Animator MakeDoor()
    {
        // The event sits at 0.5, exactly on the end of the clip, so it has to fire even though the
        // state is left at that moment. It names its method by string, and nameof keeps the two in
        // step.
        var open = new AnimationClip("Open", 0.5f)
        {
            Tracks = [AnimationTrack.EaseOut("", AnimatedProperty.Y, 0f, 100f, 0.5f)],
            Events = [new AnimationEvent(0.5f, nameof(Door.OnOpened))],
        };
        var door = ui.Add("Door", 300f, 0f, 50f, 50f);
        door.AddComponent<Door>();
        // "Closed" waits for the trigger, while "Opening" has no condition and passes on to
        // "Opened" by itself. The animator shares its object with the Door component, whose method
        // the event calls.
        return door.AddComponent(
            new Animator
            {
                Controller = new AnimationController
                {
                    States = [new AnimationState("Closed"), new AnimationState("Opening", open), new AnimationState("Opened")],
                    Transitions =
                    [
                        new AnimationTransition("Closed", "Opening", AnimationCondition.Trigger("Open")),
                        new AnimationTransition("Opening", "Opened"),
                    ],
                },
            }
        );
    }

    private sealed class Card
        : Component,
            IPointerDownHandler,
            IPointerUpHandler,
            IPointerClickHandler,
            IBeginDragHandler,
            IDragHandler,
            IEndDragHandler
    {
        public List<string> Log { get; set; } = [];

        public void OnPointerDown(PointerEvent pointer) => Log.Add("down");

        public void OnPointerUp(PointerEvent pointer) => Log.Add("up");

        public void OnPointerClick(PointerEvent pointer) => Log.Add("click");

        public void OnBeginDrag(PointerEvent pointer) => Log.Add("begin");

        /// <summary>
        /// Stays silent so that the expected log does not depend on how many moves a drag is split
        /// into.
        /// </summary>
        public void OnDrag(PointerEvent pointer) { }

        public void OnEndDrag(PointerEvent pointer) => Log.Add("end");
    }

    private sealed class Slot : Component, IDropHandler
    {
        public List<string> Log { get; set; } = [];

        /// <summary>
        /// The name is that of the dragged object, which gives "drop Card". A drop without a
        /// dragged handler would throw here.
        /// </summary>
        public void OnDrop(PointerEvent pointer) => Log.Add($"drop {pointer.DragHandler!.Name}");
    }

    private sealed class Door : Component
    {
        public bool HasOpened { get; private set; }

        public void OnOpened() => HasOpened = true;
    }
}
