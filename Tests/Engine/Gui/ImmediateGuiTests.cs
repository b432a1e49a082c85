/*
 * Draws with ImmediateGui in a running TestWorld and checks what the controls return, where they
 * lie and which of them gets the input. Show wraps a draw delegate in a Drawing component, whose
 * OnGui runs for layout and again for input events, so a delegate can run several times and keeps
 * its values in captured locals. Input is given by title, through Press, Type and Slide, or as
 * queued touches, keys and text, with Click sending the touches. A frame is advanced before the
 * first input so that the controls have their places, and queued input waits for the next frame.
 */
using Engine.Gui;
using Engine.Input;

namespace Tests.Engine.Gui;

public class ImmediateGuiTests
{
    [Fact]
    public void Controls_are_used_by_their_titles()
    {
        using var test = new TestWorld();
        var (name, isOn, speed, gear, saves) = ("Ann", false, 0f, 0, 0);
        Show(
            test,
            gui =>
            {
                using (gui.BeginHorizontal())
                {
                    gui.Label("Name");
                    name = gui.TextField(name, maxLength: 5);
                }

                isOn = gui.Toggle(isOn, "Lights");
                gui.Label("Speed");
                speed = gui.Slider(speed, 0f, 10f);
                gear = gui.SelectionGrid(gear, ["One", "Two", "Three"], columns: 2);
                if (gui.Button("Save"))
                    saves++;
            }
        );
        test.AdvanceFrames(1);
        var screen = test.World.Gui;

        // Text fields and sliders have no title of their own and are found by the label drawn
        // before them. Only 5 of the 7 letters fit, which leaves Barba.
        Assert.True(screen.Type("Name", "Barbara"));
        Assert.True(screen.Press("Lights"));
        // 20 lies beyond the slider's end and is held at 10.
        Assert.True(screen.Slide("Speed", 20f));
        Assert.True(screen.Press("Three"));
        Assert.True(screen.Press("Save"));
        Assert.False(screen.Press("Load"));
        test.AdvanceFrames(1);

        Assert.Equal(("Barba", true, 10f, 2, 1), (name, isOn, speed, gear, saves));
        Assert.Contains(new GuiControl(GuiControlKind.TextField, "Name", "Barba"), screen.Controls);
    }

    [Fact]
    public void A_click_counts_when_it_ends_where_it_began_and_reaches_only_the_topmost_window()
    {
        using var test = new TestWorld();
        var presses = new List<string>();
        var area = default(GuiRect);
        Show(
            test,
            gui =>
            {
                // Both windows cover the same area, so a click at (60, 60) lies on both buttons;
                // the window drawn later is on top.
                Window(gui, 1, "low");
                Window(gui, 2, "high");
            }
        );
        test.AdvanceFrames(1);

        Click(test, new Vector2(60f, 60f), new Vector2(60f, 60f));
        Assert.Equal(["high"], presses);
        // Goes down on the button but up far outside the window, so the list must stay as it was.
        Click(test, new Vector2(60f, 60f), new Vector2(600f, 600f));
        Assert.Equal(["high"], presses);

        void Window(ImmediateGui gui, int id, string name) =>
            area = gui.Window(
                id,
                new GuiRect(20f, 20f, 100f, 100f),
                "",
                () =>
                {
                    if (gui.Button(name, layout: new GuiLayout(Height: 60f)))
                        presses.Add(name);
                }
            );
    }

    [Fact]
    public void A_window_grows_around_its_content_and_follows_its_strip()
    {
        using var test = new TestWorld();
        // The height of 0 is only a start: the returned area goes back in with the next call, and
        // that is how growth and dragging last.
        var area = new GuiRect(100f, 50f, 200f, 0f);
        Show(
            test,
            gui =>
                area = gui.Window(
                    1,
                    area,
                    "Title",
                    () =>
                    {
                        gui.Label("A long text that does not fit into a single line of this window.");
                        gui.Button("OK");
                        gui.DragWindow();
                    }
                )
        );
        test.AdvanceFrames(2);
        Assert.InRange(area.Height, 90f, 200f);

        // Grabs the strip 5 below the window's top edge and moves it by (30, 20), which takes the
        // corner from (100, 50) to (130, 70).
        Click(test, new Vector2(110f, 55f), new Vector2(140f, 75f));
        test.AdvanceFrames(1);

        Assert.Equal((130f, 70f), (area.X, area.Y));
    }

    [Fact]
    public void A_long_log_that_drops_its_oldest_line_lays_out_only_the_new_one()
    {
        using var test = new TestWorld();
        var lines = new Queue<string>(Enumerable.Range(0, 10_000).Select(static number => $"Line {number}"));
        Show(
            test,
            gui =>
            {
                // The queue gives its oldest line first, so dropping one moves the other 9,999 up
                // by one place. A cache that went by place would miss on them.
                foreach (var line in lines)
                    gui.Label(line);
            }
        );
        var first = MeasureFrame();

        lines.Dequeue();
        lines.Enqueue("Another line");

        // Allocated bytes serve as the measure of layout work: the second frame may take a
        // twentieth of the first at most.
        Assert.InRange(MeasureFrame(), 0, first / 20);

        long MeasureFrame()
        {
            // Counts the current thread only, so the measure depends on the frame being drawn on
            // the thread that calls it.
            var before = GC.GetAllocatedBytesForCurrentThread();
            test.AdvanceFrames(1);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void A_failure_in_the_middle_harms_neither_other_components_nor_the_next_frame()
    {
        using var test = new TestWorld();
        test.ExpectError("on purpose");
        var (fails, seen) = (true, new List<GuiEventKind>());
        Show(
            test,
            gui =>
            {
                var scroll = Vector2.Zero;
                gui.BeginHorizontal();
                gui.BeginScroll(ref scroll);
                // The throw leaves this colour set and two groups open. The other component must
                // still find a white background and its own layout.
                gui.BackgroundColor = Color.Black;
                if (fails)
                    throw new InvalidOperationException("on purpose");
                gui.EndGroup();
                gui.Button("A");
            }
        );
        Show(
            test,
            gui =>
            {
                seen.Add(gui.Event.Kind);
                Assert.Equal(Color.White, gui.BackgroundColor);
                gui.Button("B");
            }
        );

        test.AdvanceFrames(1);
        Assert.True(test.World.Gui.Press("B"));
        // A is drawn after the throw, so it cannot be found until fails is off.
        Assert.False(test.World.Gui.Press("A"));
        fails = false;
        test.AdvanceFrames(1);
        Assert.True(test.World.Gui.Press("A"));
        Assert.Equal(GuiEventKind.Layout, seen[0]);
    }

    [Fact]
    public void A_caught_failure_leaves_the_groups_around_it_as_they_were()
    {
        using var test = new TestWorld();
        var places = new List<float>();
        Show(
            test,
            gui =>
            {
                using (gui.BeginVertical())
                {
                    try
                    {
                        // Leaving the try block disposes row before the catch runs. That has to
                        // close the vertical group begun inside it too, as nothing else ends it.
                        using var row = gui.BeginHorizontal();
                        gui.BeginVertical();
                        throw new InvalidOperationException("caught");
                    }
                    catch (InvalidOperationException failure)
                    {
                        gui.Label(failure.Message);
                    }

                    var area = gui.Reserve(10f, 10f);
                    // The place is read in a pointer pass, and the click in the corner is there
                    // only to cause one.
                    if (gui.Event.Kind == GuiEventKind.PointerDown)
                        places.AddRange([area.X, area.Y]);
                }
            }
        );

        test.AdvanceFrames(1);
        Click(test, Vector2.Zero, Vector2.Zero);

        // X 0 and a Y beyond 10 put the area below the label in the outer column, not beside it in
        // a row left open.
        Assert.Equal(0f, places[0]);
        Assert.True(places[1] > 10f);
    }

    [Fact]
    public void A_press_may_change_what_is_shown()
    {
        using var test = new TestWorld();
        var titles = new List<string> { "First", "More", "Last" };
        Show(
            test,
            gui =>
            {
                for (var i = 0; i < titles.Count; i++)
                {
                    // After the swap i goes on to 2 while Count is 1, so the loop ends and Last is
                    // not drawn in this pass, although it had a place.
                    if (gui.Button(titles[i]) && titles[i] == "More")
                        titles = ["New"];
                }
            }
        );
        test.AdvanceFrames(1);

        Assert.True(test.World.Gui.Press("More"));
        // No frame is advanced between the two presses, so the first must already have led to a
        // new drawing.
        Assert.True(test.World.Gui.Press("New"));
    }

    [Fact]
    public void Typing_goes_where_the_last_click_went()
    {
        using var test = new TestWorld();
        var (first, second) = ("", "speed");
        Show(
            test,
            gui =>
            {
                first = gui.TextField(first, layout: new GuiLayout(Height: 30f));
                second = gui.TextArea(second, layout: new GuiLayout(Height: 30f));
            }
        );
        test.AdvanceFrames(1);

        // Fields 30 high with a gap of 5 put the second one at 35 to 65, so y 50 hits it.
        Click(test, new Vector2(20f, 50f), new Vector2(20f, 50f));
        // End moves the caret behind speed, wherever the click put it. Then ch makes speedch, and
        // Backspace leaves speedc.
        test.World.Input.Enqueue(new KeyPress(Key.End));
        test.AdvanceFrames(1);
        test.World.Input.Enqueue(new TypedText("ch"));
        test.World.Input.Enqueue(new KeyPress(Key.Backspace));
        test.AdvanceFrames(1);

        Assert.Equal(("", "speedc"), (first, second));
    }

    [Fact]
    public void A_field_in_the_place_of_an_old_label_forgets_its_text()
    {
        using var test = new TestWorld();
        var (isEditing, name) = (false, "ab");
        Show(
            test,
            gui =>
            {
                if (isEditing)
                    name = gui.TextField(name);
                else
                    gui.Label("A label that is longer than the name");
            }
        );
        test.AdvanceFrames(1);
        isEditing = true;
        test.AdvanceFrames(1);

        // Lies far to the right of ab, so the caret has to land behind its 2 letters. A place
        // measured in the label's longer text would not fit this one.
        Click(test, new Vector2(200f, 10f), new Vector2(200f, 10f));
        test.World.Input.Enqueue(new TypedText("c"));
        test.AdvanceFrames(1);

        Assert.Equal("abc", name);
    }

    [Fact]
    public void A_scroll_view_stays_within_its_content_and_hides_the_rest_from_the_pointer()
    {
        using var test = new TestWorld();
        var (position, presses) = (Vector2.Zero, new List<int>());
        Show(
            test,
            gui =>
            {
                using var scroll = gui.BeginScroll(ref position, new GuiLayout(Height: 100f));
                for (var i = 0; i < 20; i++)
                {
                    if (gui.Button($"{i}", layout: new GuiLayout(Height: 50f)))
                        presses.Add(i);
                }
            }
        );
        test.AdvanceFrames(1);

        // Button 2 spans 110 to 160 in the content, but the view ends at 100, so a click at 130
        // must miss it.
        Click(test, new Vector2(60f, 130f), new Vector2(60f, 130f));
        Assert.Empty(presses);

        // A touch that is not pressed only puts the pointer over the view, 80 below the top, so
        // that the wheel turns this view.
        test.World.Input.Enqueue(new Touch(0, new Vector2(60f, 720f - 80f), IsPressed: false));
        test.World.Input.Enqueue(new WheelTurn(new Vector2(0f, -1000f)));
        test.AdvanceFrames(2);
        // The buttons take 1000 and the gaps 95; less the 100 in view, the end is at 995, and the
        // wheel must not go past it.
        Assert.Equal((20 * 50f) + (19 * 5f) - 100f, position.Y);

        // 995 + 80 = 1075 falls in button 19, which spans 1045 to 1095.
        Click(test, new Vector2(60f, 80f), new Vector2(60f, 80f));
        Assert.Equal([19], presses);
    }

    [Fact]
    public void The_columns_of_a_grid_stand_below_each_other()
    {
        using var test = new TestWorld();
        var chosen = 0;
        Show(
            test,
            gui =>
                gui.Window(
                    1,
                    new GuiRect(0f, 0f, 428f, 200f),
                    "",
                    () => chosen = gui.SelectionGrid(chosen, ["A", "Longer", "B", "C", "D"], columns: 4)
                )
        );
        test.AdvanceFrames(1);

        // The second row holds only D, in the first column. This click is in the second column and
        // must meet an empty cell, so D may not spread over the whole row.
        Click(test, new Vector2(160f, 90f), new Vector2(160f, 90f));

        Assert.Equal(0, chosen);
        Click(test, new Vector2(160f, 55f), new Vector2(160f, 55f));
        Assert.Equal(1, chosen);
        Click(test, new Vector2(60f, 90f), new Vector2(60f, 90f));
        Assert.Equal(4, chosen);
    }

    [Fact]
    public void A_slider_without_a_number_is_left_alone()
    {
        using var test = new TestWorld();
        var value = float.NaN;
        // With NaN as its end the range gives no number to work out, so even a drag has to return
        // the value as it was.
        Show(test, gui => value = gui.Slider(value, 0f, float.NaN));

        test.AdvanceFrames(1);
        Click(test, new Vector2(60f, 10f), new Vector2(90f, 10f));

        Assert.True(float.IsNaN(value));
    }

    [Theory]
    [InlineData("-2.05", -2.05)]
    [InlineData("0.007", 0.007)]
    [InlineData("1x2", 12.0)]
    public void A_field_that_shows_a_number_takes_signs_and_fractions_key_by_key(string keys, double expected)
    {
        using var test = new TestWorld();
        var value = 5.0;
        // Text that does not parse, such as a lone minus, keeps the old value, and the next call
        // passes that value's text. The field has to hold on to what is half typed, or 0.00 would
        // shrink to 0.
        Show(test, gui => value = double.TryParse(gui.TextField($"{value}"), out var typed) ? typed : value);
        test.AdvanceFrames(1);
        Click(test, new Vector2(200f, 15f), new Vector2(200f, 15f));

        // Pressed and released within one slow frame.
        foreach (var key in (Key[])[Key.LeftControl, Key.A])
            test.World.Input.Enqueue(new KeyPress(key));
        foreach (var key in (Key[])[Key.A, Key.LeftControl])
            test.World.Input.Enqueue(new KeyRelease(key));
        // Both keys are up again when this frame ends, so selecting everything works only if the
        // keys are handled in their queued order. The first typed key then replaces the 5.
        test.AdvanceFrames(1);
        // For 1x2 the value becomes 1, stays 1 because 1x does not parse, and becomes 12 when the
        // 2 lands behind the 1.
        foreach (var key in keys)
        {
            test.World.Input.Enqueue(new TypedText($"{key}"));
            test.AdvanceFrames(1);
        }

        Assert.Equal(expected, value);
    }

    [Fact]
    public void A_press_on_a_button_takes_the_keyboard_from_the_field_below_it()
    {
        using var test = new TestWorld();
        var name = "";
        Show(
            test,
            gui =>
            {
                gui.Button("Save");
                name = gui.TextField(name);
            }
        );
        test.AdvanceFrames(1);

        // The field is clicked first and takes its letter. After the click on the button the
        // second letter must go nowhere, or name would be aa.
        foreach (var y in (float[])[55f, 15f])
        {
            Click(test, new Vector2(200f, y), new Vector2(200f, y));
            test.World.Input.Enqueue(new TypedText("a"));
            test.AdvanceFrames(1);
        }

        Assert.Equal("a", name);
    }

    private static void Show(TestWorld test, Action<ImmediateGui> draw) =>
        test.Scene.Create("windows").AddComponent(new Drawing { Draw = draw });

    /// <summary>Measured from the upper left corner, as the windows are.</summary>
    private static void Click(TestWorld test, Vector2 from, Vector2 to)
    {
        // Down, moved while down, and up take a frame each, so a drag is seen as a movement and
        // not as a jump.
        Touch(from, isPressed: true);
        Touch(to, isPressed: true);
        Touch(to, isPressed: false);

        void Touch(Vector2 place, bool isPressed)
        {
            // Touches count y from the bottom edge: 50 from the top of a screen 720 high is sent
            // as 670.
            test.World.Input.Enqueue(new Touch(0, new Vector2(place.X, test.World.Gui.ScreenSize.Y - place.Y), isPressed));
            test.AdvanceFrames(1);
        }
    }

    private sealed class Drawing : Component
    {
        public required Action<ImmediateGui> Draw { get; init; }

        protected override void OnGui(ImmediateGui gui) => Draw(gui);
    }
}
