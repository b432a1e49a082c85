/*
 * Checks the console window itself: who may open it, how it takes input away from the game, how it
 * moves and scrolls, and how its stack of screens behaves. ConsoleDriver opens the window and
 * presses its buttons, while raw touches are queued on the input and handled one frame at a time.
 * Tests that need only the window run in a bare TestWorld, and the others start a headless game.
 * Recorder writes down the calls that a screen receives, so that their order can be compared.
 */
using Engine.Gui;
using Engine.Injection;
using Engine.Input;
using Lattix.DesignConsole;
using PDLX.DesignConsole;

namespace Tests.Play.DesignConsole;

public sealed class ConsoleWindowTests
{
    [Theory]
    [InlineData("test", true)]
    [InlineData("production", false)]
    public void Shift_click_opens_the_console_only_in_a_test_environment(string environment, bool opens)
    {
        using var game = HeadlessGame.Create(game =>
        {
            // The environment comes from the shipped assets, so the path must be set before the
            // game is opened.
            game.Device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", environment);
            game.Open();
            game.WaitForSaveGame();
        });

        // The driver is used directly because in the production case the window is expected to
        // stay shut.
        var console = new ConsoleDriver(game.Test).Open();

        Assert.Equal(opens, console.IsOpen);
        Assert.Equal(opens, DesignConsoleDisplayer.CurrentScreen is AppMainScreen);
    }

    [Fact]
    public void Screens_get_their_hooks_in_order_and_the_stack_outlives_the_window()
    {
        using var game = HeadlessGame.Start();
        var calls = new List<string>();
        var lower = new Recorder("lower", calls);

        // Dismiss closes the window but leaves both screens on the stack, so Open returns to the
        // upper one. Back then pops it, and Escape pops the lower one.
        var console = game.OpenConsole().Push(lower).Push(new Recorder("upper", calls)).Press("Dismiss");
        Assert.False(console.IsOpen);
        console.Open().Press("Back");
        game.Player.PressKey(Key.Escape);

        // A covered screen gets disappear before the new one gets push, and appear once the new
        // one is popped. Hide and show go only to the screen on top when the window closes and
        // opens.
        Assert.Equal(
            ["lower push", "lower disappear", "upper push", "upper hide", "upper show", "upper pop", "lower appear", "lower pop"],
            calls
        );
        // The test creates the screen with new, so a filled property shows that the console
        // injects screens it did not build.
        Assert.Same(game.Data, lower.Data);
        Assert.DoesNotContain("Back", console.Buttons);
    }

    [Fact]
    public void The_game_gets_no_input_while_the_console_is_open()
    {
        using var game = HeadlessGame.StartLicensed();
        var presses = 0;
        var console = game.OpenConsole();
        game.Resolve<PDLX.Services.InputService>().Touch += () => presses++;
        // Counted with the console already open, so a game screen opened by a leaked press would
        // change the number.
        var before = game.Player.ShownTexts.Count();

        game.Player.Press("Race");
        game.Test.Advance(1);
        Assert.Equal(0, presses);
        Assert.Equal(before, game.Player.ShownTexts.Count());

        game.Player.PressKey(Key.Escape);
        // Escape closes the console without also reaching the game, whose texts stay as they were.
        // Opening the race choice then shows that input has been given back.
        Assert.False(console.IsOpen);
        Assert.Equal(before, game.Player.ShownTexts.Count());
        game.OpenRaceChoice();
    }

    [Fact]
    public void Neither_the_opening_click_nor_a_scrolling_drag_presses_a_button()
    {
        using var game = HeadlessGame.Start();
        var pressed = new List<int>();
        var screen = new DesignConsoleScreen();
        foreach (var row in Enumerable.Range(0, 30))
            screen.AddButton($"{row}", () => pressed.Add(row)).LayoutOptions = new GuiLayout(Height: 400f);
        // Closing and reopening puts the opening click over a list of buttons, where it could
        // press a row by mistake.
        game.OpenConsole().Push(screen).Press("Dismiss").Open();

        // One finger goes down at 300, moves up to 600 and lifts there. Each step gets its own
        // frame, so the window sees a drag and not a single jump.
        foreach (var (y, isPressed) in new[] { (300f, true), (450f, true), (600f, true), (600f, false) })
        {
            game.Test.World.Input.Enqueue(new Touch(0, new Vector2(640f, y), isPressed));
            game.Test.AdvanceFrames(1);
        }

        Assert.Empty(pressed);
        // The drag moved the 400-high rows, so a press where it began lands on row 1. This also
        // shows that an ordinary press still works after scrolling.
        game.Player.PressAt(new Vector2(640f, 300f));
        Assert.Equal([1], pressed);
    }

    [Fact]
    public void A_broken_screen_is_logged_once_and_can_be_left()
    {
        using var game = HeadlessGame.Start();
        game.Test.ExpectError("No gearbox");
        var screen = new DesignConsoleScreen();
        // The text is computed each time the screen is drawn, so the exception recurs in each of
        // the five frames below while only one log line is allowed.
        screen.AddText("Gear", () => throw new InvalidOperationException("No gearbox."));

        var console = game.OpenConsole().Push(screen);
        game.Test.AdvanceFrames(5);

        Assert.True(console.Shows("<color=red>No gearbox.</color>"));
        Assert.Single(game.Test.LogLines, static line => line.Text.Contains("No gearbox", StringComparison.Ordinal));
        Assert.IsType<AppMainScreen>(console.Press("Back").Screen);
    }

    [Fact]
    public void The_failure_of_a_click_stays_on_show_until_the_next_press()
    {
        using var game = HeadlessGame.Start();
        game.Test.ExpectError("Throwing a fake exception");

        var console = game.OpenConsole("Backend", "CrashReport", "Throw uncaught exception");
        // A click fails once, unlike a broken text, so its message has to be kept over the
        // following frames.
        game.Test.AdvanceFrames(5);

        Assert.True(console.Shows("<color=red>Throw uncaught exception: Throwing a fake exception</color>"));
        Assert.False(console.Press("Log to CrashReport").Shows("<color=red>"));
    }

    [Fact]
    public void The_window_is_dragged_by_its_title_and_stays_on_the_screen()
    {
        using var test = new TestWorld();
        var window = ConsoleDriver.Show(test, new DesignConsoleScreen()).Window;
        Assert.Equal(new GuiRect(370f, 30f, 540f, 660f), window.WindowRect);

        // Touches count y from the bottom and the window from the top, so 670 falls on the title
        // bar. Dragging by -100 and -270 asks for a position of 270, 300, but y stops at 60, where
        // the lower edge is at 720.
        foreach (var (x, y, isPressed) in new[] { (640f, 670f, true), (540f, 400f, true), (540f, 400f, false) })
        {
            test.World.Input.Enqueue(new Touch(0, new Vector2(x, y), isPressed));
            test.AdvanceFrames(1);
        }

        Assert.Equal(new GuiRect(270f, 60f, 540f, 660f), window.WindowRect);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_double_tap_opens_the_console_only_with_two_fingers(int fingers, bool opens)
    {
        using var test = new TestWorld();
        var console = ConsoleDriver.Show(test, new DesignConsoleScreen());
        console.Close();
        test.World.Devices.HasTouchScreen = true;

        // Press, release and press again make the double tap. The second press is enough to open
        // the window, with no second release.
        foreach (var isPressed in (bool[])[true, false, true])
        {
            for (var finger = 0; finger < fingers; finger++)
                test.World.Input.Enqueue(new Touch(finger, new Vector2(100f + (200f * finger), 100f), isPressed));
            test.AdvanceFrames(1);
        }

        Assert.Equal(opens, console.IsOpen);
    }

    private sealed class Recorder(string name, List<string> calls) : DesignConsoleScreen
    {
        [InjectedProperty]
        public PDLX.SaveData.GameData? Data { get; set; }

        public override void OnPush() => calls.Add($"{name} push");

        public override void OnPop() => calls.Add($"{name} pop");

        public override void OnDisappear() => calls.Add($"{name} disappear");

        public override void OnAppear() => calls.Add($"{name} appear");

        public override void OnHide() => calls.Add($"{name} hide");

        public override void OnShow() => calls.Add($"{name} show");
    }
}
