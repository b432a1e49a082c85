/*
 * Tests the change to another save game and the scene loads it can interrupt. Signing out resets
 * the game, which leads through a reload to a new home page, and the old objects must end and
 * become free. The tests with a waiting load use BeginWaitingLoad to stop at the point where the
 * scene is ready but not yet shown, and then cancel it.
 */
using System.Runtime.CompilerServices;
using PDLX.Ladder;
using PDLX.Menu.Home;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.MainMenu;
using Tests.Play;

namespace Tests.AppCode.StateMachine;

/// <summary>Another save game takes the place of the running one, as after a sign-out or a newer cloud save.</summary>
public class ReloadTests
{
    [Theory]
    [InlineData(typeof(MainMenuState))]
    [InlineData(typeof(LoadRaceState))]
    [InlineData(typeof(RaceState))]
    public void Wherever_the_player_is_the_new_game_starts_once_on_its_own_home_page(Type where)
    {
        using var game = HeadlessGame.StartLicensed();
        // The machine is fetched before the reset, because afterwards the game resolves the new
        // one.
        var (oldMachine, reloads) = (game.Resolve<GameStateMachine>(), 0);
        game.Resolve<AppStateMachine>().StateChanged += (_, now) => reloads += now is ReloadToBeginningState ? 1 : 0;
        // A licensed start already leads to the main menu; the other two states are reached by
        // starting a race.
        if (where != typeof(MainMenuState))
        {
            game.Resolve<RaceResultsManager>().SetNextLicenseEvent(game.Resolve<LicenseManager>().AllEvents[0]);
            game.Resolve<HomePageState>().StartingRace();
        }

        game.Test.AdvanceUntil(() => game.State?.GetType() == where, where.Name);
        game.Resolve<PDLXSaveManager>().SignOutAndResetGame();
        // Waits for the reload first, as the old home page could otherwise pass for the new one.
        game.Test.AdvanceUntil(() => reloads > 0, "the reload");
        game.SettleAtHome();

        // One reload took place, and the old machine was left without a state, so it cannot go on
        // beside the new one.
        Assert.Equal((1, null), (reloads, oldMachine.CurrentState));
        // The licensed game had completed events, so 0 shows that the new save is in use.
        Assert.Equal(0, game.Resolve<LicenseManager>().CompletedEventCount);
        Assert.Single(game.Test.World.Scenes.FindAll<HomePage>());
    }

    [Fact]
    public void The_old_game_leaves_the_memory()
    {
        using var game = HeadlessGame.StartLicensed();

        var old = Replace();
        GC.Collect();

        Assert.False(old.IsAlive);

        // In a frame of its own, whose temporaries are gone when the memory is searched.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Replace()
        {
            var replaced = new WeakReference(game.Resolve<SaveGame>());
            game.Resolve<PDLXSaveManager>().SignOutAndResetGame();
            // The target is a strong reference while it lasts, so it is compared inside this frame
            // and not kept in a local of the test.
            game.Test.AdvanceUntil(() => game.Resolve<SaveGame>() != replaced.Target, "the new game");
            game.SettleAtHome();
            game.Test.Advance(1.0);
            return replaced;
        }
    }

    [Fact]
    public void A_cancelled_scene_load_goes_nowhere_and_can_be_left_without_an_error()
    {
        using var game = HeadlessGame.StartLicensed();
        var (machine, load) = BeginWaitingLoad(game);

        game.Test.Await(load.CancelCurrentSceneLoadAsync());

        // The cancelled load does not move on to the menu; the machine stays where it is.
        Assert.Same(load, machine.CurrentState);
        // With nothing left to cancel, a second call is complete at once.
        Assert.True(load.CancelCurrentSceneLoadAsync().IsCompleted);
        machine.Cleanup();
    }

    [Fact]
    public void A_scene_load_that_is_cancelled_too_late_to_stop_goes_nowhere_either()
    {
        using var game = HeadlessGame.StartLicensed();
        var (machine, load) = BeginWaitingLoad(game);
        Task? end = null;
        // Cancels in the moment the load asks whether it may show the scene, and then answers yes,
        // since the returned task is not null. The scene can therefore still arrive, but the
        // machine must not move on.
        load.CanActivate = () => (end = load.CancelCurrentSceneLoadAsync()) is not null;

        game.Test.AdvanceUntil(() => end is { IsCompleted: true }, "the end of the load");

        Assert.Same(load, machine.CurrentState);
        machine.Cleanup();
    }

    [Fact]
    public void A_race_started_before_the_menus_background_has_arrived_does_not_get_it()
    {
        // Opened step by step and not with StartLicensed, so that the race can start as soon as
        // the home page allows it, while the menu's background may still be loading.
        using var game = new HeadlessGame();
        game.Open();
        game.WaitForSaveGame();
        game.Test.AdvanceUntil(() => game.Resolve<HomePageState>().CanStartRace, "the home page");

        game.Resolve<RaceResultsManager>().SetNextLicenseEvent(game.Resolve<LicenseManager>().AllEvents[0]);
        game.Resolve<HomePageState>().StartingRace();
        game.WaitFor<RaceState>();

        // A background that arrived late would be a second loaded scene or would have replaced the
        // track.
        Assert.StartsWith("Tracks/", Assert.Single(game.Test.World.Scenes.Loaded).Name);
    }

    /// <summary>Starts a load whose finished scene waits to be shown.</summary>
    private static (GameStateMachine Machine, LoadMainMenuState Load) BeginWaitingLoad(HeadlessGame game)
    {
        var machine = game.Resolve<GameStateMachine>();
        var load = machine.GetState<LoadMainMenuState>()!;
        load.NeedsFreshScene = true;
        // Set before the transition, so that the load finds its condition when it starts. A test
        // may replace it later to let the scene through.
        load.CanActivate = () => false;
        machine.TransitionTo(load);
        game.Test.AdvanceFrames(3);
        return (machine, load);
    }
}
