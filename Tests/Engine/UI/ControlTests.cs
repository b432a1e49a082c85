/*
 * Checks the controls of the user interface as a player would use them: buttons, toggles, sliders,
 * scroll views, text fields and dropdowns. The canvas fixture builds the objects and offers a
 * player that presses, drags, scrolls and types on objects by name. Listeners write to one log,
 * and its entries show not just what was announced but in which order and how often. The Make
 * helpers at the end put together a working toggle, field or list from images, labels and layout
 * components.
 */
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Tests.Engine.UI;

public sealed class ControlTests : IDisposable
{
    private readonly CanvasFixture ui = new();
    /// <summary>
    /// xUnit makes a new instance per test, so each test starts with an empty log.
    /// </summary>
    private readonly List<string> log = [];

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_copied_control_keeps_what_its_layout_bound_and_drops_listeners_of_running_code()
    {
        var panel = ui.Add("panel", 0f, 0f, 100f, 100f);
        panel.AddComponent<Panel>().Log = log;
        var button = ui.AddImage("button", 0f, 0f, 50f, 50f, panel).SceneObject.AddComponent<Button>();
        button.SceneObject.AddComponent(new Label { Text = "Press", FontSize = 30f });
        // Bind ties the event to a component's method as part of the layout, and a copy carries it
        // over to its own panel. Add is for running code and is left behind.
        button.Clicked.Bind(panel.GetComponent<Panel>()!.Press);
        button.Clicked.Bind(panel.GetComponent<Panel>()!.Choose, 7);
        button.Clicked.Add(() => log.Add("listener"));

        var copy = panel.Copy(ui.Root);
        copy.Name = "copy";
        // Gives the copy the same log, so that the calls of both panels show in one order.
        copy.GetComponent<Panel>()!.Log = log;
        Assert.Equal(("Press", 30f), (copy.GetComponentInChildren<Label>()!.Text, copy.GetComponentInChildren<Label>()!.FontSize));
        copy.GetComponentInChildren<Button>()!.Click();
        // Clear removes the added listener but not the bound calls, which is why the original
        // still reports two entries without "listener".
        button.Clicked.Clear();
        button.Click();

        Assert.Equal(["pressed copy", "chosen 7 copy", "pressed panel", "chosen 7 panel"], log);
    }

    [Fact]
    public void Listeners_may_come_and_go_while_an_event_is_told()
    {
        var happened = new UiEvent();
        Action second = () => log.Add("second");
        happened.Add(() =>
        {
            log.Add("first");
            happened.Remove(second);
            happened.Add(() => log.Add("late"));
        });
        happened.Add(second);

        // The round covers the listeners present when it begins: the second is still called though
        // removed, and the one added on the way is not.
        happened.Invoke();

        Assert.Equal(["first", "second"], log);
    }

    [Fact]
    public void A_button_asks_whether_it_may_be_used_when_the_click_arrives()
    {
        var group = ui.Add("group", 0f, 0f, 100f, 100f).AddComponent<CanvasGroup>();
        var button = ui.AddImage("button", 0f, 0f, 50f, 50f, group.SceneObject).SceneObject.AddComponent<Button>();
        button.Look = new ControlLook
        {
            Disabled = new StateLook { Tint = Color.Black },
            ChangeSeconds = 0f,
        };
        button.Clicked.Add(() => log.Add("clicked"));

        ui.Player.Press("button");
        group.IsInteractable = false;
        // No frame has run since the group was switched off, so the button must ask at the click
        // and not rely on its last shown state.
        button.Click();
        ui.Test.AdvanceFrames(1);

        Assert.Equal(["clicked"], log);
        Assert.Equal(ControlState.Disabled, button.State);
        Assert.Equal(Color.Black, button.GetComponent<Image>()!.Renderer.Tint);
    }

    [Fact]
    public void In_a_group_the_chosen_toggle_is_on_before_the_others_hear_that_they_are_off()
    {
        var group = ui.Root.AddComponent<ToggleGroup>();
        var (a, b) = (MakeToggle("a", -100f, group), MakeToggle("b", 100f, group));
        a.IsOn = true;
        // Reads b while a is being told, which proves that the whole group has changed before the
        // first listener hears of it.
        a.Changed.Add(isOn => log.Add($"a {isOn}, b reads {b.IsOn}"));
        b.Changed.Add(isOn => log.Add($"b {isOn}"));

        ui.Player.Press("b");
        // Pressing the chosen toggle again changes nothing and announces nothing as long as the
        // group requires one.
        ui.Player.Press("b");
        Assert.Equal(["a False, b reads True", "b True"], log);

        group.AllowsNone = true;
        ui.Player.Press("b");
        Assert.Empty(group.ActiveToggles);
        // A silent change leaves the log as it was, so its last entry is still that of b.
        a.SetSilently(true);
        Assert.Equal("b False", log[^1]);
    }

    [Fact]
    public void A_slider_follows_its_handle_in_whole_steps()
    {
        var track = ui.AddImage("volume", 0f, 0f, 400f, 20f).SceneObject;
        var handle = ui.AddImage("handle", 0f, 0f, 20f, 20f, track);
        var slider = track.AddComponent(
            new Slider
            {
                Handle = handle.Rect,
                MaxValue = 10f,
                WholeNumbers = true,
            }
        );
        slider.Changed.Add(value => log.Add($"{value}"));
        // Marks the goal of the drag at 120, which is 320 of 400 along the track: 0.8 * 10 = 8. It
        // lies below the track, but the height does not count.
        ui.AddImage("end", 120f, -100f, 10f, 10f);
        // Puts the handle in the middle of the track without an entry in the log.
        slider.SetSilently(5f);

        ui.Player.Drag("handle", onto: "end");

        Assert.Equal(8f, slider.Value);
        // Each whole value is announced once on the way, although the pointer passes many places
        // in between.
        Assert.Equal(["6", "7", "8"], log);
        Assert.Equal(0.8f, handle.Rect.AnchorMin.X);
    }

    [Fact]
    public void A_scroll_view_knows_its_place_runs_on_and_springs_back()
    {
        var view = MakeList(out var content);
        // The layout has to run first, since the height of the content comes from its rows.
        ui.Test.AdvanceFrames(1);
        Assert.Equal(1f, view.NormalizedPosition.Y);

        view.NormalizedPosition = new Vector2(0f, 0f);
        // The content is 1000 high and the view 400, which leaves 600 to scroll. A normalized 1 is
        // the top and 0 the bottom, so 0.5 stands at 300.
        Assert.Equal(600f, content.AnchoredPosition.Y);
        view.NormalizedPosition = new Vector2(0f, 0.5f);
        Assert.Equal(300f, content.AnchoredPosition.Y);

        ui.Player.Scroll("view", -1f);
        ui.Test.Advance(0.5);
        Assert.Equal(300f + view.ScrollSensitivity, content.AnchoredPosition.Y, 0.01);

        // The hand moves down and pulls the content along, so its position falls, and it must go
        // on falling after the release.
        ui.Player.Drag("upper", onto: "lower");
        var released = content.AnchoredPosition.Y;
        ui.Test.Advance(0.2);
        Assert.True(content.AnchoredPosition.Y < released, "The list runs on in the direction of the hand.");

        // Beyond the top edge, where the list must return to 0 by itself.
        content.AnchoredPosition = new Vector2(0f, -100f);
        ui.Test.Advance(2);
        Assert.Equal(0f, content.AnchoredPosition.Y, 0.5);
    }

    [Fact]
    public void A_field_takes_what_may_be_typed_and_ends_its_edit_once()
    {
        var input = MakeField("name");
        input.CharacterLimit = 8;
        // A zero character drops what was typed; anything else takes its place.
        input.Filter = (_, _, typed) => typed == '!' ? '\0' : char.ToUpperInvariant(typed);
        input.Submitted.Add(text => log.Add($"submitted {text}"));
        input.EditEnded.Add(text => log.Add($"ended {text}"));

        // "ABCD" arrives, as the mark is dropped. Left and Backspace take the "C" and leave the
        // caret at 2 in "ABD".
        ui.Player.Type("name", "ab!cd");
        ui.Player.PressKey(Key.Left);
        ui.Player.PressKey(Key.Backspace);
        // Pasted text passes the filter and the limit as well: 8 - 3 leaves room for "XYZ A", and
        // the caret moves to 2 + 5 = 7.
        ui.Test.World.Platform.Clipboard = "xyz and much more";
        ui.Player.PressKey(Key.LeftControl, Key.V);
        Assert.Equal("ABXYZ AD", input.Text);
        Assert.Equal(7, input.CaretPosition);

        ui.Player.PressKey(Key.Enter);
        Assert.Equal(["ended ABXYZ AD", "submitted ABXYZ AD"], log);

        ui.Player.Type("name", "q");
        // Escape gives up the edit and brings back the text from before it.
        ui.Player.PressKey(Key.Escape);
        Assert.Equal("ABXYZ AD", input.Text);
        Assert.False(input.IsFocused);

        log.Clear();
        input.Activate();
        // Losing its object ends the edit as well, and must tell so exactly once.
        input.SceneObject.IsActive = false;
        Assert.Equal((false, "ended ABXYZ AD"), (input.IsFocused, Assert.Single(log)));
    }

    [Fact]
    public void What_is_typed_within_one_slow_frame_counts_in_its_order()
    {
        var (name, motto) = (MakeField("name"), MakeField("motto", y: 100f));
        ui.Player.Type("name", "Racing");

        // Text and keys wait in one queue. If they were handled kind by kind, Backspace would take
        // the "2" or the "Go" would land in the first field.
        foreach (var typed in (InputEvent[])[new TypedText("1"), new KeyPress(Key.Backspace), new TypedText("2"), new KeyPress(Key.Tab)])
            ui.Test.World.Input.Enqueue(typed);
        ui.Test.World.Input.Enqueue(new TypedText("Go"));
        ui.Test.AdvanceFrames(1);

        Assert.Equal(("Racing2", "Go"), (name.Text, motto.Text));
    }

    [Fact]
    public void An_emoji_that_only_half_fits_into_a_field_stays_out()
    {
        var input = MakeField("name");
        input.CharacterLimit = 4;

        // After the first emoji and the "a" one of four units is left. The second emoji needs two
        // and is left out whole, whereas "b" still fits.
        ui.Player.Type("name", "👍a👍b");

        Assert.Equal("👍ab", input.Text);
    }

    [Fact]
    public void A_field_of_several_lines_keeps_the_caret_in_sight()
    {
        var input = MakeField("message", height: 60f);
        input.IsMultiLine = true;
        // Twelve lines do not fit into a height of 60, so the label has to scroll to keep the
        // caret visible.
        ui.Player.Type("message", string.Join('\n', Enumerable.Range(1, 12)));
        Expect("12", "after typing");

        PressKeys(Key.Up, 11);
        Expect("1", "after going up");
        PressKeys(Key.Down, 5);
        Expect("6", "after going down");
        ui.Player.PressKey(Key.LeftControl, Key.A);
        // Leaves the selection at its end, so that the following keys delete from the back.
        ui.Player.PressKey(Key.Right);
        // Nine characters are "12", "11" and "10" with the line break before each, which leaves 9
        // as the last line.
        PressKeys(Key.Backspace, 9);
        Expect("9", "after deleting");
        // Once the text is shorter the scrolling must follow, so that it ends at the lower edge
        // with no gap beneath it.
        Assert.Equal(input.Label!.Layout.Size.Y - 60f, -input.Label.Margins.Top, 0.01f);

        input.Deactivate();
        ui.Player.Press("message");
        Expect("8", "after a click into the middle of what was seen");

        // The caret does not move here; the smaller area alone must cause the scrolling.
        input.Label.Rect.SizeDelta = new Vector2(280f, 20f);
        ui.Test.AdvanceFrames(2);
        Expect("8", "after the field has shrunk");

        input.Deactivate();
        input.Text = "new";
        // A text set from outside is shown from its beginning.
        Assert.Equal(0f, input.Label.Margins.Top);

        void PressKeys(Key key, int times)
        {
            for (; times > 0; times--)
                ui.Player.PressKey(key);
        }

        // Checks the line the caret is in and that the line lies within the visible area. Line
        // positions are negative downwards, and the negative top margin is the distance scrolled.
        void Expect(string caretLine, string when)
        {
            var (label, layout) = (input.Label!, input.Label!.Layout);
            var line = layout.Lines[layout.LineOf(input.CaretPosition)];
            Assert.Equal((when, caretLine), (when, input.Text[line.TextStart..line.TextEnd]));
            Assert.InRange(-line.Top, -label.Margins.Top - 0.01f, -label.Margins.Top + label.Area.Height);
            Assert.InRange(-line.Bottom, -label.Margins.Top, -label.Margins.Top + label.Area.Height + 0.01f);
        }
    }

    /// <summary>
    /// The pasted piece has 10 characters, 3,000 times over. A name loses the @ each time, 27,000
    /// remaining. An address loses the spaces and keeps one @: 7 * 3,000 + 1 = 21,001.
    /// </summary>
    [Theory]
    [InlineData(ContentType.Standard, 30_000)]
    [InlineData(ContentType.Name, 27_000)]
    [InlineData(ContentType.EmailAddress, 21_001)]
    public void A_long_text_is_pasted_at_once(ContentType content, int expectedLength)
    {
        var input = MakeField("message");
        input.ContentType = content;
        input.Changed.Add(text => log.Add($"{text.Length}"));
        input.Activate();
        var before = GC.GetAllocatedBytesForCurrentThread();

        ui.Test.World.Platform.Clipboard = string.Concat(Enumerable.Repeat("Lane one @", 3_000));
        ui.Player.PressKey(Key.LeftControl, Key.V);

        Assert.Equal([$"{expectedLength}"], log);
        // Building a new string per character would copy 30,000 times 15,000 characters on
        // average, about 900 MB at two bytes each. The limit of 100 MB tells the two ways apart.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000_000);
    }

    [Fact]
    public void A_password_is_neither_shown_nor_copied()
    {
        var input = MakeField("secret");
        input.ContentType = ContentType.Password;
        ui.Test.World.Platform.Clipboard = "before";

        // The tag counts as four plain characters with the "x", hence four dots.
        ui.Player.Type("secret", "<b>x");
        ui.Player.PressKey(Key.LeftControl, Key.A);
        ui.Player.PressKey(Key.LeftControl, Key.C);

        // The clipboard still holds "before", so copying a password leaves it alone instead of
        // emptying it.
        Assert.Equal(("<b>x", "••••", "before"), (input.Text, input.Label!.Text, ui.Test.World.Platform.Clipboard));
    }

    [Fact]
    public void Keys_typed_into_a_field_trigger_no_actions_and_escape_leaves_the_field_first()
    {
        var back = ui.Test.World.Devices.AddAction("Back", InputBinding.Key(Key.Escape));
        back.Performed += () => log.Add("back");
        back.Enable();
        MakeField("name");

        ui.Player.Type("name", "x");
        ui.Player.PressKey(Key.Escape);
        // The first Escape belongs to the field, and the action stays silent. Once the field has
        // been left, the second one reaches it.
        Assert.Empty(log);
        ui.Player.PressKey(Key.Escape);
        Assert.Equal(["back"], log);
    }

    [Fact]
    public void A_dropdown_opens_over_everything_and_collects_several_choices()
    {
        var root = ui.AddImage("tags", 0f, 0f, 200f, 40f).SceneObject;
        var caption = ui.Add("caption", 0f, 0f, 200f, 40f, root).AddComponent(new Label { IsHitTarget = false });
        var list = ui.AddImage("list", 0f, -120f, 200f, 200f, root).SceneObject;
        list.AddComponent(new VerticalGroup { ExpandsWidth = true });
        var item = ui.AddImage("item", 0f, 0f, 200f, 30f, list).SceneObject;
        item.AddComponent(new LayoutElement { PreferredHeight = 30f });
        item.AddComponent<Toggle>();
        ui.Add("text", 0f, 0f, 180f, 30f, item).AddComponent(new Label { IsHitTarget = false });
        // The list is a template with a single item and must not be seen itself.
        list.IsActive = false;
        var dropdown = root.AddComponent(
            new Dropdown
            {
                Caption = caption,
                Template = list,
                IsMultiSelect = true,
            }
        );
        dropdown.AddOptions("Friendly", "Night owls", "Beginners");
        dropdown.Changed.Add(value => log.Add($"{value}"));
        // Added after the dropdown and lying over its list, so the options can be pressed only if
        // the open list comes in front of it.
        ui.AddImage("in front of it", 0f, -120f, 300f, 200f);

        ui.Player.Press("tags");
        ui.Player.Press("Friendly");
        ui.Player.Press("Beginners");
        // With several choices the value is a set of bits by option index: Friendly is 1 and
        // Beginners 4, together 5.
        Assert.Equal(("Friendly, Beginners", 5), (caption.Text, dropdown.Value));

        // Pressing a chosen option again takes its bit away, 5 - 1 = 4, and the list stays open
        // until Escape.
        ui.Player.Press("Friendly");
        ui.Player.PressKey(Key.Escape);
        Assert.True(!dropdown.IsOpen && dropdown.HasKeyboard, "Escape should lead back to the dropdown.");
        Assert.Equal(["1", "5", "4"], log);
    }

    private Toggle MakeToggle(string name, float x, ToggleGroup group) =>
        ui.AddImage(name, x, 0f, 50f, 50f).SceneObject.AddComponent(new Toggle { Group = group });

    private TextInput MakeField(string name, float y = 0f, float height = 40f)
    {
        var field = ui.AddImage(name, 0f, y, 300f, height).SceneObject;
        // The label lets the pointer through, so that clicks reach the field beneath it.
        var label = ui.Add("text", 0f, 0f, 280f, height, field).AddComponent(new Label { IsHitTarget = false });
        return field.AddComponent(new TextInput { Label = label });
    }

    /// <summary>Ten rows of 100 units in a view of 400.</summary>
    private ScrollView MakeList(out RectTransform content)
    {
        var view = ui.AddImage("view", 0f, 0f, 300f, 400f).SceneObject;
        var list = ui.Add("content", 0f, 0f, 300f, 0f, view);
        // Hangs the list from the upper edge of the view, so that position 0 is the top and
        // scrolling down makes Y grow.
        list.Rect.AnchorMin = list.Rect.AnchorMax = list.Rect.Pivot = new Vector2(0.5f, 1f);
        list.AddComponent(new VerticalGroup { ExpandsWidth = true });
        // Takes the height from the rows, 10 * 100 = 1000, in place of the 0 given above.
        list.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        for (var i = 0; i < 10; i++)
            ui.Add($"row {i}", 0f, 0f, 300f, 100f, list).AddComponent(new LayoutElement { PreferredHeight = 100f });
        // Two points to drag between. They belong to the view and not to the list, so they stay
        // put while it scrolls.
        ui.AddImage("upper", 0f, 100f, 10f, 10f, view);
        ui.AddImage("lower", 0f, -100f, 10f, 10f, view);
        content = list.Rect;
        return view.AddComponent(new ScrollView { Content = list.Rect, Horizontal = false });
    }

    /// <summary>
    /// Reports its calls with its own name, which tells the panel and its copy apart in a shared
    /// log.
    /// </summary>
    private sealed class Panel : Component
    {
        public List<string> Log { get; set; } = [];

        public void Press() => Log.Add($"pressed {Name}");

        public void Choose(int number) => Log.Add($"chosen {number} {Name}");
    }
}
