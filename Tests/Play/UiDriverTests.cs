using Engine.Input;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;


namespace Tests.Play;

/// <summary>The UI as a whole, played without a window.</summary>
public sealed class UiDriverTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly UiDriver player;
    private readonly SceneObject screen;

    public UiDriverTests()
    {
        player = new UiDriver(test);
        screen = test.Scene.CreateUi("Canvas");
        screen.AddComponent<Canvas>();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_player_presses_types_drags_and_waits()
    {
        var log = new List<string>();
        Add("Title", new Vector2(0f, 300f), new Vector2(200f, 50f)).AddComponent(new Label { Text = "Garage" });
        MakeButton("Race", new Vector2(-300f, 0f)).Clicked.Add(() => log.Add("race"));
        var input = MakeField("Name", new Vector2(0f, 0f));
        input.EditEnded.Add(text => log.Add($"name {text}"));
        Add("Card", new Vector2(-300f, -200f), new Vector2(80f, 120f)).AddComponent<Image>().SceneObject.AddComponent<Card>().Log = log;
        Add("Slot", new Vector2(300f, -200f), new Vector2(100f, 140f)).AddComponent<Image>().SceneObject.AddComponent<Slot>().Log = log;
        var door = MakeDoor();

        player.Press("Race");
        player.Type("Name", "Ember");
        player.PressKey(Key.Enter);
        player.Drag("Card", onto: "Slot");
        door.SetTrigger("Open");
        player.WaitForCall(door, nameof(Door.OnOpened));
        player.WaitFor(door, "Opened");

        Assert.Equal(["race", "name Ember", "down", "begin", "up", "drop Card", "end"], log);
        Assert.True(door.GetComponent<Door>()!.HasOpened);
    }

    private Button MakeButton(string title, Vector2 place)
    {
        var button = Add($"{title} button", place, new Vector2(160f, 50f));
        button.AddComponent<Image>();
        SceneObject.CreateUi("Text", button).AddComponent(new Label { Text = title, IsHitTarget = false }).Rect.Stretch();
        return button.AddComponent<Button>();
    }

    private TextInput MakeField(string name, Vector2 place)
    {
        var field = Add(name, place, new Vector2(200f, 40f));
        field.AddComponent<Image>();
        var label = SceneObject.CreateUi("Text", field).AddComponent(new Label { IsHitTarget = false });
        label.Rect.Stretch();
        return field.AddComponent(new TextInput { Label = label });
    }

    private Animator MakeDoor()
    {
        var open = new AnimationClip("Open", 0.5f)
        {
            Tracks = [AnimationTrack.EaseOut("", AnimatedProperty.Y, 0f, 100f, 0.5f)],
            Events = [new AnimationEvent(0.5f, nameof(Door.OnOpened))],
        };
        var door = Add("Door", new Vector2(300f, 0f), new Vector2(50f, 50f));
        door.AddComponent<Door>();
        return door.AddComponent(new Animator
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
        });
    }

    private SceneObject Add(string name, Vector2 place, Vector2 size)
    {
        var added = SceneObject.CreateUi(name, screen);
        (added.Rect.AnchoredPosition, added.Rect.SizeDelta) = (place, size);
        return added;
    }

    private sealed class Card : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public List<string> Log { get; set; } = [];

        public void OnPointerDown(PointerEvent pointer) => Log.Add("down");

        public void OnPointerUp(PointerEvent pointer) => Log.Add("up");

        public void OnPointerClick(PointerEvent pointer) => Log.Add("click");

        public void OnBeginDrag(PointerEvent pointer) => Log.Add("begin");

        public void OnDrag(PointerEvent pointer)
        {
        }

        public void OnEndDrag(PointerEvent pointer) => Log.Add("end");
    }

    private sealed class Slot : Component, IDropHandler
    {
        public List<string> Log { get; set; } = [];

        public void OnDrop(PointerEvent pointer) => Log.Add($"drop {pointer.DragHandler!.Name}");
    }

    private sealed class Door : Component
    {
        public bool HasOpened { get; private set; }

        public void OnOpened() => HasOpened = true;
    }
}
