using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.RaceEvents;
using PDLX.StateMachine.Game;

namespace Tests.Play;

public class MishapTests
{
    [Fact]
    public void An_action_that_fell_due_while_the_machine_slept_runs_on_waking()
    {
        using var game = HeadlessGame.StartLicensed();
        var hasRun = false;
        var action = game.Resolve<ScheduledAction.Builder>().Build(() => hasRun = true, TimeSpan.FromHours(1));

        // The date moves on while no frame runs.
        game.Test.Clock.Advance(TimeSpan.FromHours(2));
        game.Test.AdvanceFrames(2);

        Assert.True(hasRun);
        GC.KeepAlive(action);
    }

    [Fact]
    public void An_event_that_an_override_has_emptied_is_reported_and_leads_back_home()
    {
        using var game = HeadlessGame.StartLicensed();
        var card = game.OpenRaceChoice()[0];
        foreach (var raceEvent in game.Resolve<AppConfiguration>().RaceEvents.GetItems<RaceEvent>())
            raceEvent.RaceSetup.Clear();
        game.Test.ExpectError("has no race");

        game.Player.Press(card.RaceButton);
        game.Test.Advance(5);
        Assert.True(game.Player.Shows(game.Resolve<AppConfiguration>().AsyncMultiplayerConfig!.FailedToFindOpponentText));
        game.SettleAtHome();

        Assert.IsType<MainMenuState>(game.State);
    }
}
