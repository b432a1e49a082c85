/*
 * Puts a whole headless game into awkward moments and checks that it still gets on: a press during
 * a transition, a message in mid-race, a sleep, and broken events, tracks or listeners. The tests
 * first bring about the mishap, by waiting for a precise moment or by changing the game's data in
 * place. Expected errors are announced before the press that causes them, and the end is a scene
 * or state that must be reached in time.
 */
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Gameplay.PostPlayUI;
using PDLX.RaceEvents;
using PDLX.StateMachine;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.Race;

namespace Tests.Play;

public class MishapTests
{
    [Fact]
    public void Continue_works_while_the_replay_is_starting_over()
    {
        using var game = HeadlessGame.StartLicensed();
        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.Drive();
        game.WaitForResults();
        // The wipe serves twice: turning active, it marks the end of the replay, and its
        // destruction later shows that Continue has really left the scene.
        var wipe = game.Test.World.Scenes.Find<PostPlayUIView>()!.Wipe;
        game.Test.AdvanceUntil(() => wipe.SceneObject.IsActive, "the end of the replay");
        game.Test.Advance(0.4);

        game.Player.Press("Continue");

        game.Test.AdvanceUntil(() => wipe.IsDestroyed, "the next scene");
    }

    [Fact]
    public void A_message_of_the_system_waits_until_the_race_is_decided()
    {
        using var game = HeadlessGame.StartLicensed();
        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.WaitFor<RaceState>();
        // Waits until the countdown is over, so that the alert is queued while the race is
        // undecided.
        game.Test.AdvanceUntil(() => game.Resolve<RaceStateMachine>().CurrentState is RunningRaceState, "the countdown");

        game.Resolve<MessageQueueManager>().SystemMessages.QueueAlert("Please update.");
        game.Test.Advance(1);
        Assert.False(game.Player.Shows("Please update."));
        game.Drive();

        game.Test.AdvanceUntil(() => game.Player.Shows("Please update."), "the message");
    }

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
        // Keeps the action reachable up to here, so that a garbage collection cannot take it
        // before the frames have run.
        GC.KeepAlive(action);
    }

    [Fact]
    public void An_event_that_an_override_has_emptied_is_reported_and_leads_back_home()
    {
        using var game = HeadlessGame.StartLicensed();
        // The card is fetched while its event still has a race; emptying the events first could
        // change which cards are offered.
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

    [Fact]
    public void A_race_whose_scene_cannot_be_loaded_leads_to_the_error_scene()
    {
        using var game = HeadlessGame.StartLicensed();
        var card = game.OpenRaceChoice()[0];
        // Every track is changed, so it does not matter which one the card leads to.
        foreach (var track in game.Resolve<AppConfiguration>().RaceTracks.GetItems<RaceTrack>())
            track.Scene = "Tracks/Nowhere";
        game.Test.ExpectError("Failed to load Tracks/Nowhere");
        game.Test.ExpectError("There is no scene 'Tracks/Nowhere'");

        game.Player.Press(card.RaceButton);

        game.Test.AdvanceUntil(() => game.State is ErrorSceneState, "the error scene");
    }

    [Fact]
    public void A_fault_at_the_start_of_the_countdown_leads_to_the_error_scene()
    {
        using var game = HeadlessGame.StartLicensed();
        var race = game.Resolve<RaceStateMachine>();
        // The listener throws as the countdown state is entered, which puts the fault inside the
        // change of state. It is attached before the race is chosen, so it cannot miss that
        // change.
        race.StateChanged += static (_, now) =>
        {
            if (now is RacingCountdownState)
                throw new InvalidOperationException("no lights");
        };
        game.Test.ExpectError("exception while setting up race.");
        game.Test.ExpectError("no lights");

        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);

        game.Test.AdvanceUntil(() => race.CurrentState is ErrorSceneState, "the error scene");
    }
}
