/*
 * Plays the kit's widgets on a test canvas with simulated touches and frames, and checks what they
 * show or report. Most interactive tests let callbacks write words into the shared log and compare
 * its whole order, so a missing, repeated or misplaced event fails them. Nothing moves until
 * frames are advanced, which is why input is followed by a frame or a stretch of game time.
 * AddPages and AddDraggable build the widgets that need injected services.
 */
using Engine.Injection;
using Engine.Input;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Dragging;
using PDLX.Kit.Motion;
using Tests.Engine.UI;

namespace Tests.Kit.Controls;

public sealed class WidgetTests : IDisposable
{
    private readonly CanvasFixture ui = new();
    private readonly Container services = new();
    /// <summary>
    /// xUnit creates a new instance for each test case, so the log starts empty every time.
    /// </summary>
    private readonly List<string> log = [];

    public WidgetTests() => services.AddShared<IInstantiator, InstantiationInjector>();

    public void Dispose()
    {
        services.Dispose();
        ui.Dispose();
    }

    /// <summary>
    /// The current page counts from 0 and the labels from 1: page 10 of 20 is shown as 11 between
    /// its neighbours. A page beyond the end, such as 99, counts as the last, six pages fit without
    /// gaps, and a single page shows no bar at all.
    /// </summary>
    [Theory]
    [InlineData(20, 10, "1 ... 10 11 12 ... 20")]
    [InlineData(20, 0, "1 2 3 4 ... 20")]
    [InlineData(20, 99, "1 ... 17 18 19 20")]
    [InlineData(6, 2, "1 2 3 4 5 6")]
    [InlineData(1, 0, "")]
    public void Long_lists_show_the_ends_and_the_pages_around_the_current_one(int pages, int current, string shown)
    {
        AddPages().Show(pages, current, _ => { });
        ui.Test.AdvanceFrames(1);

        Assert.Equal(shown, string.Join(' ', ui.Player.ShownTexts));
    }

    [Fact]
    public void Page_buttons_follow_the_current_page_and_the_arrows_wrap_round()
    {
        var bar = AddPages();
        Turn(0);
        ui.Test.AdvanceFrames(1);

        // Back from page 0 wraps to 19. There the button 17 leads to index 16, whose neighbour 16
        // leads to 15; 20 leads to 19 again, and next wraps to 0.
        foreach (var button in (string[])["back", "17", "16", "20", "next"])
            ui.Player.Press(button);

        Assert.Equal(["0", "19", "16", "15", "19", "0"], log);

        // Passes itself on as the callback, so each press logs the new page and redraws the bar
        // around it, which brings up the buttons that the next press needs.
        void Turn(int page)
        {
            log.Add($"{page}");
            bar.Show(20, page, Turn);
        }
    }

    /// <summary>
    /// The two times lie on either side of the hold limit. The second, ordinary press shows that
    /// the click after a long press is not swallowed as well.
    /// </summary>
    [Theory]
    [InlineData(0.4, "click click")]
    [InlineData(0.6, "long click")]
    public void A_long_press_swallows_its_own_click_only(double seconds, string expected)
    {
        var button = ui.Root.Inside(Edge.Center, 200f, 60f).AddButton("Hold");
        button.Clicked.Add(() => log.Add("click"));
        button.SceneObject.AddComponent<LongPressButton>().OnLongPress.Add(() => log.Add("long"));

        ui.Player.PressLong("Hold", seconds);
        ui.Player.Press("Hold");

        Assert.Equal(expected, string.Join(' ', log));
    }

    /// <summary>
    /// The value changes by the way divided by the width of 200: 1 - 50 / 200 = 0.75, and 0.5 + 400
    /// / 200 is held at 1. An offset of 12 at either end touches the knob beyond the slider's own
    /// edge.
    /// </summary>
    [Theory]
    [InlineData(1f, 9f, 0f, -50f, 0.75f)]
    [InlineData(1f, 12f, 12f, -50f, 0.75f)]
    [InlineData(1f, -9f, 0f, -50f, 0.75f)]
    [InlineData(0f, -9f, 0f, 50f, 0.25f)]
    [InlineData(0f, -12f, -12f, 50f, 0.25f)]
    [InlineData(0.5f, 12f, 12f, 400f, 1f)]
    public void A_slider_is_taken_hold_of_anywhere_on_its_knob(float value, float x, float y, float way, float expected)
    {
        var slider = ui.Root.Inside(Edge.Center, 200f, 36f).AddSlider(value);
        // The slider's left edge is at 540 and its middle at 360, so this is the knob's centre
        // plus the offset.
        var place = new Vector2(540f + (200f * value) + x, 360f + y);

        Touch(place);
        // Taking hold must not make the knob jump to the finger; only the movement that follows
        // counts.
        Assert.Equal(value, slider.Value);
        Touch(place with { X = place.X + way });

        Assert.Equal(expected, slider.Value, 0.001f);

        void Touch(Vector2 at)
        {
            ui.Test.World.Input.Enqueue(new Touch(0, at, true));
            ui.Test.AdvanceFrames(1);
        }
    }

    /// <summary>
    /// The slot consumes the image inside its drop handler, so "consumed" comes before "ended". The
    /// floor has no handler, so the drag ends first and the image is consumed afterwards.
    /// </summary>
    [Theory]
    [InlineData("Slot", "started dropped:part consumed ended")]
    [InlineData("Floor", "started ended consumed")]
    public void A_drag_ends_once_and_leaves_no_copy_behind(string target, string expected)
    {
        AddDraggable();
        ui.AddImage("Slot", 300f, 0f, 100f, 100f).SceneObject.AddComponent(new Slot { Log = log });
        ui.AddImage("Floor", 300f, -200f, 100f, 100f);

        ui.Player.Drag("Part", onto: target);
        // Gives the copy time to disappear before it is looked for.
        ui.Test.Advance(0.3);

        Assert.Equal(expected, string.Join(' ', log));
        Assert.Null(ui.Root.FindChild("Part (Drag)"));
    }

    [Fact]
    public void A_drag_whose_pointer_is_reset_is_abandoned()
    {
        AddDraggable();
        // The touch starts on the part's centre and is never released, so only the reset can end
        // the drag.
        foreach (var x in (float[])[340f, 380f, 420f])
        {
            ui.Test.World.Input.Enqueue(new Touch(0, new Vector2(x, 360f), true));
            ui.Test.AdvanceFrames(1);
        }

        Assert.NotNull(ui.Root.FindChild("Part (Drag)"));
        ui.Test.World.Devices.ResetPointer();
        ui.Test.Advance(0.3);

        Assert.Null(ui.Root.FindChild("Part (Drag)"));
        // Counts just the entries equal to "ended"; "started" is in the log too.
        Assert.Single(log, "ended");
    }

    [Fact]
    public void A_slow_drag_is_no_long_press()
    {
        AddDraggable();
        ui.Root.FindChild("Part")!.AddComponent<LongPressButton>().OnLongPress.Add(() => log.Add("long"));

        // Fifty frames of one unit each take about 0.83 seconds, longer than the 0.6 that counts
        // as a long press elsewhere, and the finger stays over the part, which reaches from 290 to
        // 390.
        for (var x = 320f; x < 370f; x++)
        {
            ui.Test.World.Input.Enqueue(new Touch(0, new Vector2(x, 360f), true));
            ui.Test.AdvanceFrames(1);
        }

        Assert.Equal(["started"], log);
    }

    [Fact]
    public void A_shake_stays_within_its_reach_and_comes_to_rest()
    {
        var shaker = ui.Add("Crate", 10f, 20f, 50f, 50f).AddComponent(new ObjectShaker { TranslationMax = 100f });
        ui.Test.AdvanceFrames(1);
        var rest = shaker.Transform.LocalPosition;

        shaker.AddTrauma(2f);
        ui.Test.AdvanceFrames(3);
        // The lower bound proves that the crate has moved at all.
        Assert.InRange(Vector3.Distance(rest, shaker.Transform.LocalPosition), 0.001f, 71f);

        ui.Test.Advance(1.1);
        Assert.Equal(rest, shaker.Transform.LocalPosition);
    }

    [Fact]
    public void A_light_crosses_a_button_that_is_shown_already()
    {
        var sheen = Sheen.AddTo(ui.Add("Button", 0f, 0f, 200f, 60f)).GetComponent<Sheen>()!;

        ui.Test.Advance(Sheen.LoopSeconds - 0.3);

        Assert.InRange(sheen.Place, 0.1f, 0.9f);
    }

    [Fact]
    public void Neighbours_shine_one_after_another()
    {
        var row = ui.Add("Row", 0f, 0f, 400f, 60f);
        ui.Test.Advance(1.0);
        // ToArray creates both buttons now, in the same frame; without a delay their animations
        // would run in step.
        var animators = Enumerable.Range(0, 2).Select(_ => AddShiningButton()).ToArray();
        ui.Test.Advance(0.5);

        // The first button is 0.2 seconds ahead, expressed as a share of the loop.
        Assert.Equal(0.2 / Sheen.LoopSeconds, animators[0].NormalizedTime - animators[1].NormalizedTime, precision: 3);

        Animator AddShiningButton()
        {
            var button = row.Fill();
            var animator = Sheen.AddTo(button).GetComponent<Animator>()!;
            button.AddComponent(new SheenDelayAnimator { Animators = [animator] });
            return animator;
        }
    }

    [Fact]
    public void Leaving_the_view_is_reported_only_when_it_lasts()
    {
        var window = ui.Add("Window", 0f, 0f, 100f, 100f);
        window.AddComponent<Mask>();
        var row = ui.AddImage("Row", 0f, 0f, 50f, 50f, window);
        var observer = row.SceneObject.AddComponent<UIVisibilityObserver>();
        observer.BecameVisible.Add(() => log.Add("visible"));
        observer.BecameHidden.Add(() => log.Add("hidden"));

        // At 500 the row is far outside the window of height 100. Two frames there go unreported,
        // ten are reported, and the return in between adds no second "visible".
        foreach (var (y, frames) in ((float, int)[])[(0f, 10), (500f, 2), (0f, 10), (500f, 10)])
        {
            row.Rect.AnchoredPosition = new Vector2(0f, y);
            for (var frame = 0; frame < frames; frame++)
                ui.Draw();
        }

        Assert.Equal(["visible", "hidden"], log);
    }

    private PaginationBar AddPages()
    {
        var bar = ui.Root.Inside(Edge.Center, 500f, 44f).AddPagination();
        services.Inject(bar);
        return bar;
    }

    private void AddDraggable()
    {
        var part = ui.AddImage("Part", -300f, 0f, 100f, 100f).SceneObject;
        part.AddComponent<Part>();
        // Injects the services through the callback of AddComponent, since the image is created
        // here by hand and not by the container.
        var image = part.AddComponent(new DraggableImage(), added => services.Inject(added));
        image.DragStarted += () => log.Add("started");
        image.DragEnded += () => log.Add("ended");
        image.Consumed += () => log.Add("consumed");
    }

    private sealed class Part : UiComponent, IDraggable
    {
        public RectTransform DragSourceRect => Rect;

        public bool CanBeginDrag() => true;

        public object GetDragPayloadForDrop() => "part";
    }

    private sealed class Slot : Component, IDropHandler
    {
        /// <summary>
        /// The test's own log, so that the drop and the image's events stand in one order.
        /// </summary>
        public required List<string> Log { get; init; }

        public void OnDrop(PointerEvent pointer)
        {
            var image = pointer.DragHandler!.GetComponent<DraggableImage>()!;
            Log.Add($"dropped:{image.Payload}");
            // Raises "consumed" while the drop is still being handled.
            image.ConsumeDroppedImage();
        }
    }
}
