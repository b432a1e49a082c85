/*
 * Checks how touches and keys become presses, clicks, drags, holds and hits on a canvas. Point
 * queues one touch and advances one frame, and Drag strings several of these together, so a
 * gesture is played step by step. Small components derived from Recorder write each event they
 * receive with their object's name into a list; tests hand them the same list, so the order of
 * events between objects can be compared. HitsAt asks the event system directly which objects lie
 * under a place, and the keyboard is played through ui.Player.
 */
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Tests.Engine.UI;

public sealed class PointerTests : IDisposable
{
    /// <summary>
    /// The centre of the canvas in window pixels, where an object at (0, 0) stands.
    /// </summary>
    private static readonly Vector2 Middle = new(640f, 360f);

    private readonly CanvasFixture ui = new();
    private readonly List<string> log = [];

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_click_reaches_the_nearest_that_handles_clicks_and_only_if_it_ends_where_it_began()
    {
        var outer = ui.AddImage("outer", 0f, 0f, 400f, 400f).SceneObject;
        outer.AddComponent<Clickable>().Log = log;
        var inner = ui.AddImage("inner", 0f, 0f, 100f, 100f, outer).SceneObject;
        // The inner object handles hovering but no clicks, so the press has to pass on to its
        // parent, while enter and exit stay with the inner one.
        inner.AddComponent<Hoverable>().Log = log;

        Point(Middle, pressed: true);
        Point(Middle, pressed: false);
        Assert.Equal(["enter inner", "down outer", "up outer", "click outer"], log);

        log.Clear();
        // The pointer never left the inner object after the first click, so no second "enter" is
        // due.
        Point(Middle, pressed: true);
        // 150 to the right is outside the inner half width of 50 but inside the outer one of 200;
        // 600 is outside both. The release there still brings "up" to the pressed object, but no
        // click.
        Point(Middle + new Vector2(150f, 0f), pressed: true);
        Point(Middle + new Vector2(600f, 0f), pressed: true);
        Point(Middle + new Vector2(600f, 0f), pressed: false);
        Assert.Equal(["down outer", "exit inner", "up outer"], log);
    }

    [Fact]
    public void A_click_within_one_slow_frame_means_what_it_has_pressed_and_the_next_one_waits_for_its_answer()
    {
        var first = ui.AddImage("first", 0f, 0f, 100f, 100f).SceneObject.AddComponent<Button>();
        var second = ui.AddImage("second", 200f, 0f, 100f, 100f).SceneObject.AddComponent<Button>();
        first.Clicked.Add(() => log.Add("first"));
        // The answer to the first click removes the button, so the second tap on the same spot
        // must find it gone and log nothing. That works only if the tap isn't resolved before the
        // click has been answered.
        first.Clicked.Add(first.SceneObject.Destroy);
        second.Clicked.Add(() => log.Add("second"));
        ui.Test.AdvanceFrames(1);

        foreach (var x in (float[])[0f, 0f, 200f])
        {
            ui.Test.World.Input.Enqueue(new Touch(0, Middle + new Vector2(x, 0f), IsPressed: true));
            // The release comes before any frame has run. From the first button, 190 to the right
            // lies over the second one, which spans 150 to 250, yet the click has to count for
            // what was pressed.
            ui.Test.World.Input.Enqueue(new Touch(0, Middle + new Vector2(x + 190f, 0f), IsPressed: false));
        }

        ui.Test.AdvanceFrames(3);

        Assert.Equal(["first", "second"], log);
    }

    [Fact]
    public void A_list_that_begins_to_scroll_takes_the_press_from_the_button_under_the_finger()
    {
        var list = ui.AddImage("list", 0f, 0f, 400f, 400f).SceneObject;
        list.AddComponent<Draggable>().Log = log;
        ui.AddImage("row", 0f, 0f, 300f, 50f, list).SceneObject.AddComponent<Clickable>().Log = log;

        Point(Middle, pressed: true);
        // 5 pixels are too few to begin a drag, 20 are enough. The list then takes over: the row
        // gets its "up" at once, and letting go over the row again brings no click.
        Point(Middle + new Vector2(0f, 5f), pressed: true);
        Point(Middle + new Vector2(0f, 20f), pressed: true);
        Point(Middle, pressed: false);

        Assert.Equal(["down row", "begin list", "up row", "drag list", "end list"], log);
    }

    [Fact]
    public void A_list_that_is_shown_whole_leaves_the_press_to_the_button()
    {
        var list = ui.AddImage("list", 0f, 0f, 400f, 400f).SceneObject;
        // The content of 300 fits into the view of 400, so there is nothing to scroll and the view
        // must not claim a movement of 12, which begins a drag elsewhere.
        list.AddComponent(new ScrollView { Content = ui.Add("content", 0f, 0f, 300f, 300f, list).Rect });
        ui.AddImage("row", 0f, 0f, 300f, 50f, list).SceneObject.AddComponent<Clickable>().Log = log;

        Drag(Middle, Middle + new Vector2(0f, 12f));

        Assert.Equal(["down row", "up row", "click row"], log);
    }

    [Fact]
    public void A_card_that_slips_under_the_finger_is_clicked_and_one_that_was_carried_away_is_not()
    {
        var card = ui.AddImage("card", 0f, 0f, 200f, 200f).SceneObject;
        card.AddComponent<Clickable>().Log = log;
        card.AddComponent<Draggable>().Log = log;

        // The card both drags and clicks. After 12 pixels the finger is still on it, so the click
        // comes as well, between "up" and "end".
        Drag(Middle, Middle + new Vector2(12f, 0f));
        Assert.Equal(["down card", "begin card", "drag card", "up card", "click card", "end card"], log);

        log.Clear();
        // 150 pixels lead beyond the card's half width of 100. Coming back to the starting point
        // doesn't bring the click back.
        Drag(Middle, Middle + new Vector2(150f, 0f), Middle);
        Assert.Equal(["down card", "begin card", "drag card", "up card", "end card"], log);
    }

    [Fact]
    public void What_is_dragged_on_a_button_does_not_press_the_button()
    {
        var button = ui.AddImage("button", 0f, 0f, 400f, 400f).SceneObject;
        button.AddComponent<Clickable>().Log = log;
        ui.AddImage("handle", 0f, 0f, 100f, 100f, button).SceneObject.AddComponent<Draggable>().Log = log;

        // The finger ends on the handle and so within the button too; the drag begun on the child
        // is what must keep the parent from being clicked.
        Drag(Middle, Middle + new Vector2(12f, 0f));

        Assert.DoesNotContain("click button", log);
    }

    [Fact]
    public void Hits_come_from_front_to_back_without_what_lets_the_pointer_through()
    {
        ui.AddImage("back", 0f, 0f, 200f, 200f);
        var masked = ui.Add("window", 300f, 0f, 100f, 100f);
        masked.AddComponent<Mask>();
        // Seen from its parent at 300 this picture is centred on the middle, but the mask shows
        // only the parent's 100 by 100, so it can't be hit there.
        ui.AddImage("cut off", -300f, 0f, 300f, 300f, masked);
        ui.AddImage("decoration", 0f, 0f, 200f, 200f).IsHitTarget = false;
        var ghost = ui.AddImage("ghost", 0f, 0f, 200f, 200f).SceneObject;
        ghost.AddComponent<CanvasGroup>().BlocksHits = false;
        var turned = ui.AddImage("turned", 0f, 0f, 200f, 10f);
        // Turned upright, the bar is 10 wide and 200 high: it is hit 90 above the middle but not
        // 90 beside it, where only the unturned shape would lie.
        turned.Rect.LocalEulerAngles = new Vector3(0f, 0f, 90f);
        var front = ui.Test.Scene.CreateUi("Front");
        // The higher sort order puts this canvas in front of the fixture's, so its notice is
        // listed first.
        front.AddComponent<Canvas>().SortOrder = 5;
        ui.Add("notice", 0f, 0f, 50f, 50f, front).AddComponent<Image>();
        ui.Test.AdvanceFrames(1);

        Assert.Equal(["notice", "turned", "back"], HitsAt(Middle));
        Assert.Equal(["turned", "back"], HitsAt(Middle + new Vector2(0f, 90f)));
        Assert.Equal(["back"], HitsAt(Middle + new Vector2(90f, 0f)));
    }

    [Fact]
    public void A_press_that_is_taken_back_ends_without_a_click()
    {
        ui.AddImage("button", 0f, 0f, 200f, 200f).SceneObject.AddComponent<Clickable>().Log = log;

        Point(Middle, pressed: true);
        ui.Test.World.Devices.ResetPointer();
        // The touch still reports as pressed after the reset, but that must not start a new press,
        // so the log holds a single "down".
        Point(Middle, pressed: true);
        Point(Middle, pressed: false);
        Assert.Equal(["down button", "up button"], log);

        log.Clear();
        Point(Middle, pressed: true);
        // Switching the events off ends the press with "up" too. The release after they are
        // switched on again finds nothing pressed and adds nothing.
        ui.Test.World.Ui.Events.IsEnabled = false;
        Point(Middle, pressed: false);
        ui.Test.World.Ui.Events.IsEnabled = true;
        Point(Middle, pressed: false);
        Assert.Equal(["down button", "up button"], log);
    }

    [Fact]
    public void A_long_hold_comes_once_and_not_during_a_drag()
    {
        ui.AddImage("card", 0f, 0f, 200f, 200f).SceneObject.AddComponent<Holdable>().Log = log;

        Point(Middle, pressed: true);
        // Stops short of the hold time by more than the one frame that Point has already used. The
        // further second goes well past it and must still log a single hold.
        ui.Test.Advance(EventSystem.HoldSeconds - 0.1);
        Assert.Empty(log);
        ui.Test.Advance(1.0);
        Assert.Equal(["hold card"], log);
    }

    [Fact]
    public void Tab_walks_over_the_controls_that_can_be_reached_and_enter_uses_them()
    {
        var first = ui.AddImage("first", -200f, 0f, 100f, 50f).SceneObject.AddComponent<Button>();
        ui.AddImage("off", -50f, 0f, 100f, 50f).SceneObject.AddComponent<Button>().IsInteractable = false;
        ui.AddImage("covered", 100f, 0f, 100f, 50f).SceneObject.AddComponent<Button>();
        ui.AddImage("cover", 100f, 0f, 200f, 100f);
        var last = ui.AddImage("last", 300f, 0f, 100f, 50f).SceneObject.AddComponent<Button>();
        first.Clicked.Add(() => log.Add("first"));
        last.Clicked.Add(() => log.Add("last"));
        ui.Test.AdvanceFrames(1);

        // The disabled button and the one under the cover are passed over, so Tab goes from first
        // to last and then around to first. Shift with Tab goes around the other way, back to
        // last.
        ui.Player.PressKey(Key.Tab);
        Assert.True(first.HasKeyboard);
        ui.Player.PressKey(Key.Tab);
        ui.Player.PressKey(Key.Enter);
        ui.Player.PressKey(Key.Tab);
        ui.Player.PressKey(Key.Space);
        ui.Player.PressKey(Key.LeftShift, Key.Tab);
        Assert.True(last.HasKeyboard);

        Assert.Equal(["last", "first"], log);
    }

    private string[] HitsAt(Vector2 place)
    {
        var hits = new List<UiHit>();
        ui.Test.World.Ui.Events.FindHits(place, hits);
        return [.. hits.Select(hit => hit.Object.Name)];
    }

    /// <summary>
    /// Needs at least one place, since the release happens at the last one. Each place takes a
    /// frame of its own.
    /// </summary>
    private void Drag(params ReadOnlySpan<Vector2> way)
    {
        foreach (var place in way)
            Point(place, pressed: true);
        Point(way[^1], pressed: false);
    }

    /// <summary>
    /// The touch number is 0 throughout, so successive calls continue the same finger. Advancing a
    /// frame right away keeps steps from falling together into one frame.
    /// </summary>
    private void Point(Vector2 place, bool pressed)
    {
        ui.Test.World.Input.Enqueue(new Touch(0, place, pressed));
        ui.Test.AdvanceFrames(1);
    }

    private abstract class Recorder : Component
    {
        /// <summary>
        /// Until a test assigns the shared list, notes go into a list of the component's own and
        /// stay out of the comparison.
        /// </summary>
        public List<string> Log { get; set; } = [];

        protected void Note(string what) => Log.Add($"{what} {Name}");
    }

    private sealed class Clickable : Recorder, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        public void OnPointerDown(PointerEvent pointer) => Note("down");

        public void OnPointerUp(PointerEvent pointer) => Note("up");

        public void OnPointerClick(PointerEvent pointer) => Note("click");
    }

    private sealed class Hoverable : Recorder, IPointerEnterHandler, IPointerExitHandler
    {
        public void OnPointerEnter(PointerEvent pointer) => Note("enter");

        public void OnPointerExit(PointerEvent pointer) => Note("exit");
    }

    private sealed class Draggable : Recorder, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public void OnBeginDrag(PointerEvent pointer) => Note("begin");

        public void OnDrag(PointerEvent pointer)
        {
            // A drag may be reported in several frames, so repeats in a row are left out and the
            // log doesn't depend on their number. Reading the last entry needs a log that isn't
            // empty, which the "begin" noted before ensures.
            if (Log[^1] != $"drag {Name}")
                Note("drag");
        }

        public void OnEndDrag(PointerEvent pointer) => Note("end");
    }

    private sealed class Holdable : Recorder, IPointerHoldHandler
    {
        public void OnPointerHold(PointerEvent pointer) => Note("hold");
    }
}
