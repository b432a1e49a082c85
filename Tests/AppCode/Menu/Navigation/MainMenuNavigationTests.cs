/*
 * Walks through the main menu of a headless game by tabs, pointer and Escape, and compares the
 * state machine with what the player sees. Launch starts a player without a license, who finds
 * pages locked, and LaunchLicensed one who can enter them. The helpers Press and Escape wait after
 * the input until the page has settled.
 */
using Engine.Input;
using Engine.UI.Controls;
using PDLX.StateMachine;
using PDLX.StateMachine.GaragePage;
using PDLX.StateMachine.MainMenu;
using Tests.Play;

namespace Tests.AppCode.Menu.Navigation;

public sealed class MainMenuNavigationTests : IDisposable
{
    private readonly HeadlessGame game = new();

    private IState? Page => game.Resolve<MainMenuStateMachine>().CurrentState;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Locked_pages_say_why_and_leave_the_home_page_active()
    {
        game.Launch();
        game.SettleAtHome();
        foreach (
            var (tab, reason) in (ReadOnlySpan<(string, string)>)
                [("Shop", "Earn your license"), ("Teams", "Teams are currently"), ("Tournaments", "Tournaments are currently")]
        )
        {
            Press(tab);
            Assert.True(game.Player.Shows(reason), tab);
            Press("OK");
            Assert.IsType<HomePageState>(Page);
            // The tab was pressed, so its toggle could have stayed on although the page did not
            // change.
            Assert.True(game.Player.Find<Toggle>("Home").IsOn, tab);
        }
    }

    [Fact]
    public void A_pointer_against_the_lower_edge_of_the_screen_hits_the_tab_above_it()
    {
        game.LaunchLicensed();
        // One unit above the lower edge, at the horizontal position of the garage tab.
        game.Player.PressAt(new Vector2(264f, 1f));
        game.Test.AdvanceUntil(() => Page is GaragePageState, "the garage");
    }

    [Fact]
    public void Escape_leads_back_one_level_at_a_time_and_asks_before_it_quits()
    {
        game.LaunchLicensed();
        Press("Garage");
        var views = game.Resolve<GaragePageStateMachine>();
        // Enters the view by its transition instead of a click. Dialogs are settled before the
        // first Escape, which would otherwise close one of them rather than the view.
        views.TransitionTo<MainGarageState.TransitionToEditCarState>();
        game.Test.AdvanceUntil(() => views.CurrentState is EditCarState, "the edit-car view");
        game.SettleDialogs();

        Escape();
        Assert.IsType<MainGarageState>(views.CurrentState);
        Escape();
        Assert.IsType<HomePageState>(Page);
        Escape();
        Press("No");
        Assert.False(game.Test.World.IsQuitRequested);
        // Answering No only closed the question, so the next Escape has to ask it again.
        Escape();
        Press("Yes");
        Assert.True(game.Test.World.IsQuitRequested);
    }

    [Fact]
    public void Clicks_and_escape_during_a_page_change_are_ignored_and_no_race_can_start()
    {
        game.LaunchLicensed();

        // Calls the player directly, since the helper would wait until the page change is over.
        game.Player.Press("Garage");
        Assert.False(game.Resolve<HomePageState>().CanStartRace);
        // Queued without a wait, so that it is handled together with the click on Shop while the
        // garage is still opening.
        game.Test.World.Input.Enqueue(new KeyPress(Key.Escape));
        Press("Shop");

        Assert.IsType<GaragePageState>(Page);
        Assert.True(game.Player.Find<Toggle>("Garage").IsOn);
    }

    [Fact]
    public void A_small_device_is_warned_once()
    {
        // 2048 MB is shown as 2 GB, below the required 3.
        game.Device.Hardware = game.Device.Hardware with { MemoryMegabytes = 2048 };
        game.Launch();
        Assert.True(game.Player.Shows("reports 2 GB of RAM. It needs at least 3 GB"));
        Press("OK");

        game.Restart();

        // That the warning was seen outlasts the restart, although the memory is as small as
        // before.
        Assert.False(game.Player.Shows("GB of RAM"));
    }

    private void Press(string title)
    {
        game.Player.Press(title);
        game.Test.Advance(0.6);
    }

    private void Escape()
    {
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(0.6);
    }
}
