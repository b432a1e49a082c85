/*
 * Plays races in a headless game and checks what the console's racing, camera, opponent, event,
 * history and sky settings do to them. xUnit builds a new instance of the class for each test and
 * disposes it afterwards, so no test sees the game of another. The usual path is to set cheats
 * through the console or on Constants, call StartRace, let game.Drive run the race, and then read
 * save data, scene objects or console text. StartRace goes through the scene picker and returns
 * once the race is in its countdown, so settings that shape a race come before it.
 */
using Engine.Gui;
using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.DesignConsole.Career;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.Shared;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.Race;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Play.DesignConsole.Cheats;

public sealed class RaceCheatTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private AppConfiguration Catalogue => game.Resolve<AppConfiguration>();

    /// <summary>
    /// Resolved on each access instead of being kept in a field, so that assertions made after
    /// game.Restart() read the constants of the restarted game.
    /// </summary>
    private GameplayConfigurationConstants Constants =>
        (GameplayConfigurationConstants)game.Resolve<GameplayConfigurationConstantsManager>().Constants;

    private World World => game.Test.World;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Each result is tried against a bot told to take 5 seconds and one told to take 14, so the
    /// forced gap has to hold whichever target the bot is given.
    /// </summary>
    [Theory]
    [InlineData("Win by .01 Seconds", "5", 0.01f)]
    [InlineData("Win by .01 Seconds", "14", 0.01f)]
    [InlineData("Lose by .01 Seconds", "5", -0.01f)]
    [InlineData("Lose by .01 Seconds", "14", -0.01f)]
    public void A_forced_result_and_its_times_hold_whatever_the_timed_bot_does(string cheat, string botSeconds, float lead)
    {
        game.OpenConsole("Racing", "Timed Bot Forced", cheat).Type("Timed Bot Target Time", botSeconds).Close();
        StartRace();

        game.Drive();

        Assert.Equal(lead > 0f ? RaceResult.PlayerWon : RaceResult.PlayerLost, game.Data.RaceResults.LastRaceResult);
        var race = World.Scenes.Find<RacingGameManager>()!;
        // The gap is the opponent's time minus the player's, so a positive lead means that the
        // player finished first. The tolerance of 0.001 is a tenth of the lead, which makes a dead
        // heat or a swapped sign fail.
        Assert.Equal(lead, race.PlayerAIFinishTime - race.PlayerHumanFinishTime, 0.001f);
    }

    /// <summary>
    /// 3e38 still fits in a float, whose largest value is about 3.4e38, but doubling it gives
    /// infinity. The race therefore has to cope with overflow as well as with negative, large and
    /// zero settings.
    /// </summary>
    [Theory]
    [InlineData("3e38")]
    [InlineData("-3e38")]
    [InlineData("100")]
    [InlineData("0")]
    public void A_race_runs_to_its_results_with_an_absurd_number_in_every_field(string number)
    {
        foreach (var screen in (string[])["Racing", "Camera", "Async Multiplayer"])
        {
            var console = game.OpenConsole(screen);
            // Fields are found by their kind and not by title, so a text field added to one of
            // these screens is covered without a change here.
            foreach (var field in console.Controls.Where(static control => control.Kind == GuiControlKind.TextField))
                console.Type(field.Title, number);
            console.Close();
        }

        // The loop above types into text fields and presses no button, so the timed bot has to be
        // switched on separately for its number to matter.
        Constants.TimedBot.Forced = true;
        StartRace();
        game.Drive();
        game.WaitForResults();
        game.Test.Advance(3);

        // A NaN or an infinity in one coordinate carries over into the length, so a single check
        // covers the whole position.
        Assert.True(float.IsFinite(World.Rendering.MainCamera!.Transform.Position.Length()));
    }

    [Fact]
    public void The_wait_before_the_start_keeps_its_minimum_below_its_maximum()
    {
        // A minimum of 4 takes the maximum to 4 as well, so the pair never describes an empty
        // range.
        var console = game.OpenConsole("Racing").Type("Min Time Before Start", "4");
        Assert.Equal(4f, Constants.MaxTimeBeforeStart);

        // Lowering the maximum to 0.2 pulls the minimum down from 4 to 0.2. The 6 typed next is
        // not taken, unlike the earlier 4, and Infinity leaves the race difference without an
        // override.
        console.Type("Max Time Before Start", "0.2").Type("Min Time Before Start", "6").Type("Race Seconds Difference", "Infinity");

        Assert.Equal(0.2f, Constants.MinTimeBeforeStart);
        Assert.Null(RacingGameManager.CheatOverrideRaceSecondsDifference);
    }

    [Fact]
    public void A_listed_game_can_be_read_and_raced_against()
    {
        var console = game.OpenConsole("Async Multiplayer", "Remote Backing", "next game meta datas");
        // The list arrives some frames after the press, so the game is advanced until the first
        // candidate is drawn. The fetched game below needs the same wait, and its opening brace is
        // the sign that it is there.
        game.Test.AdvanceUntil(() => console.Shows("0: (id:"), "the candidates");
        console.Press(console.Buttons.First(static title => title.StartsWith("0: ", StringComparison.Ordinal)), "fetch");
        game.Test.AdvanceUntil(() => console.Shows("{"), "the game");
        var id = console.Read("game id");

        // The id must be in place before StartRace, because the opponent is settled while the race
        // is being set up.
        console.Press("Back", "Back").Type("override replay id", id).Close();
        StartRace();

        // Finding the id in the history ties the opponent of the race just started to the override
        // typed above.
        Assert.True(game.OpenConsole("Async Multiplayer", "Remote Backing", "opponent history").Shows(id));
    }

    [Fact]
    public void A_race_recorded_on_the_device_can_be_read_chosen_and_deleted()
    {
        game.OpenConsole("Async Multiplayer", "Try To Race Against Async Replays", "Local").Close();
        StartRace();
        game.Drive();
        var folder = LocalAsyncMultiplayerAPIServiceBacking.GetGameDir();
        // The recording may reach the disk after the drive has ended. The folder is tested first
        // because Directory.GetFiles throws when it does not exist.
        game.Test.AdvanceUntil(() => Directory.Exists(folder) && Directory.GetFiles(folder, "*.json").Length > 0, "the recording");
        var path = Assert.Single(Directory.GetFiles(folder));
        var name = Path.GetFileName(path);

        // The file name is pressed twice with different effects: in the selection list it marks
        // the recording as an opponent, and after Back it opens the recording itself, whose text
        // is then copied.
        var console = game.OpenConsole(
            "Async Multiplayer",
            "Local Backing",
            "Select Games To Play Against",
            name,
            "Back",
            name,
            "Copy To Clipboard"
        );
        // The selection is kept as the full path, not as the file name shown on the button.
        Assert.Equal([path], Constants.ValidLocalAsyncReplays);
        Assert.Contains("\n  \"GameInfo\": {", game.Device.Clipboard, StringComparison.Ordinal);

        Assert.True(console.Press("Delete", "Delete", "Back", "Refresh").Shows("no local files found"));
    }

    [Fact]
    public void A_forced_event_takes_the_place_of_the_oldest_offer()
    {
        // Unlocking by the highest level fills the pool with more events than are on offer, which
        // leaves some that can be forced.
        game.Resolve<RaceEventPoolSaveDataManager>().UnlockEventsByLevel(DesignConsolePlayerManagerScreen.MaxLevel);
        // Copied to an array because forcing an event changes the selection that the copy is later
        // compared with.
        var offers = game.Resolve<RaceEventPoolSaveDataManager>().GetSelectedEvents().ToArray();
        var console = game.OpenConsole("Race Events");
        // Picks a title indented by exactly one tab whose id is not among the current offers,
        // since forcing an event already on offer would not show a replacement.
        var title = console.Buttons.First(title =>
            title is ['\t', not '\t', ..] && !offers.Any(offer => title.Contains($":{offer.ID} ", StringComparison.Ordinal))
        );

        // Searching in upper case shows that the filter ignores case. The tab is trimmed from the
        // search text but kept in the title, which must match the button exactly.
        console.Type("Search:", title.Trim().ToUpperInvariant()).Press(title, title);

        var selected = Assert.Single(game.Data.RaceEventPool.SelectedRaceEvents).Value;
        // With offers A, B and C, forcing D has to leave B, C and D: the oldest goes, the others
        // keep their order and the new one comes last.
        Assert.Equal(offers[1..], selected[..2]);
        Assert.Contains($":{selected[2].ID} ", title, StringComparison.Ordinal);
        Assert.Single(console.Buttons, static title => title is ['\t', .., ')']);
    }

    [Fact]
    public void An_invalid_event_is_explained_rule_by_rule()
    {
        var raceEvent = game.Data.RaceEventPool.RaceEventPool[0];
        raceEvent.UnlockLevel = 99;
        // The condition is arithmetic that comes to 0, and 0 counts as not met. The screen is
        // expected to show both the expression and its value.
        raceEvent.OfferConditions = "2 - 2";
        raceEvent.VehicleRequirements =
        [
            new RaceVehicleRequirement { Type = RaceVehicleRequirementType.MinVehicleLevel, IntValue = 1 },
            new RaceVehicleRequirement { Type = RaceVehicleRequirementType.Tag, Value = "Hovercraft" },
        ];
        var console = game.OpenConsole("Race Events");

        console.Press(
            console.Buttons.First(title => title.StartsWith($"\t\t1. {raceEvent.Name}:{raceEvent.ID} (", StringComparison.Ordinal))
        );

        // INVALID contains VALID, so one filter collects the passed and the failed rules. The
        // order is checked too, with the vehicle requirements indented under the event's own
        // rules.
        Assert.Equal(
            [
                "INVALID  -  Unlock Level: 99 (Player Level: 1)",
                "INVALID  -  Offer Conditions: \"2 - 2\" = 0",
                "\tVALID  -  Min Vehicle Level: 1",
                "\tINVALID  -  Tag contains \"Hovercraft\"",
            ],
            console.Texts.Where(static text => text.Contains("VALID", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Forced_grades_reach_the_history_of_the_car_until_it_is_cleared()
    {
        var car = Assert.Single(game.Data.OwnedVehicles);
        Constants.CheatOverrideLaunchQTEResult = QTEResult.Good;
        Constants.CheatOverrideShiftQTEResult = QTEResult.Late;
        StartRace();
        game.Drive();

        // A forced launch needs no release, so the driver's finger is still down.
        game.Player.PressAt(Vector2.Zero);
        var console = game.OpenConsole("Vehicle History", car.Vehicle.Name!);
        Assert.Equal("1", console.Read("Total Races Finished"));
        Assert.Equal(("  Good", "  Late"), (console.Read("Launch RPMs"), console.Read("Shifts")));

        // The car's screen is left and opened again after clearing, so the zero and the dashes
        // come from a fresh visit.
        console.Press("Clear History", "Back", car.Vehicle.Name!);
        Assert.Equal(("0", "—", "—"), (console.Read("Total Races Finished"), console.Read("Acquired"), console.Read("Best ET")));
    }

    [Fact]
    public void Tuned_constants_outlive_a_restart_in_a_slot_but_a_forced_result_does_not()
    {
        // The slot is put to use before anything is changed. The two Backs then return to the main
        // screen, from which the chain visits Remote Assets, Camera and Racing in turn.
        game.OpenConsole("Save: Not Saving Changes", "Slot 1...", "Use slot", "Back", "Back")
            .Press("Remote Assets", "Skip Load Remote Assets", "Back", "Camera", "SideCarView", "Back")
            .Press("Racing", "Perfect", "Perfect Tie", "Timed Bot Forced", "FastStartSlowEnd")
            .Type("Timed Bot Target Time", "7.5")
            .Close();

        game.Restart();

        Assert.True(Constants is { SkipLoadRemoteAssets: true, CheatOverrideLaunchQTEResult: QTEResult.Perfect });
        Assert.True(Constants.TimedBot is { Forced: true, TargetTime: 7.5f, TimeWarping: TimeWarping.FastStartSlowEnd });
        // SideCarView fills only the second position with its camera index 1, and the positions
        // without a choice stay at -1.
        Assert.Equal([-1, 1, -1, -1, -1], Constants.ForcedPostPlayReplayCameraIndexes);
        Assert.Null(Constants.ValidLocalAsyncReplays);
        // The override is a static member, so it would survive a restart within the test process
        // unless it were reset.
        Assert.Null(RacingGameManager.CheatOverrideRaceSecondsDifference);
    }

    [Fact]
    public void A_restored_event_takes_back_its_followers_even_in_a_circular_chain()
    {
        var pool = game.Data.RaceEventPool;
        // The two events now name each other as the next one. Following NextEvent until it is null
        // would never end, and removing every event met on the way would also take out the one
        // being restored.
        var (first, second) = (pool.RaceEventPool[0], pool.RaceEventPool[1]);
        (first.NextEvent, second.NextEvent) = (second, first);
        game.Resolve<RaceEventPoolSaveDataManager>().CompleteEvent(first);

        var console = game.OpenConsole("Race Events");
        console.Press(console.Buttons.Last(title => title.Contains($":{first.ID} ", StringComparison.Ordinal)));

        Assert.Contains(first, pool.RaceEventPool);
        Assert.DoesNotContain(second, pool.RaceEventPool);
        Assert.Empty(pool.CompletedEvents);
    }

    [Fact]
    public void The_scene_picker_leaves_a_paused_race_and_ignores_presses_during_a_load()
    {
        StartRace();
        var console = game.OpenConsole("Scene Picker");
        // StartRace takes the first track that has a button and this takes the last, so the
        // assertion on the track can tell the two races apart when the picker lists several.
        var track = Catalogue.RaceTracks.Last(track => console.Buttons.Contains(track.DisplayName));
        game.Resolve<RaceControlService>().SetPaused(true);

        // Main Menu is pressed while the track is still loading, and reaching the start line shows
        // that the press was ignored. The time scale of 1 shows that the pause did not carry over.
        console.Press(track.DisplayName, "Main Menu");
        WaitForStartLine();
        Assert.Equal(1.0, World.Clock.TimeScale);
        Assert.Equal(track, game.Resolve<RaceSetupService>().RaceSetup!.Track);

        console.Press("Main Menu");
        game.WaitFor<MainMenuState>();
        console.Press("Main Menu").Close();
        game.SettleAtHome();
        Assert.NotEmpty(game.OpenRaceChoice());
    }

    [Fact]
    public void The_scene_picker_starts_a_race_from_the_results_of_another()
    {
        StartRace();
        game.Drive();
        game.WaitForResults();

        StartRace();
        // Two more seconds give anything left over from the first race's results time to pull the
        // game out of the new race.
        game.Test.Advance(2);

        Assert.IsType<RaceState>(game.State);
    }

    [Fact]
    public void The_sky_and_the_scene_change_only_when_a_control_is_used()
    {
        StartRace();
        var sun = World.Scenes.Find<FastSkySunColor>()!.Transform;
        // The intensity is set to 0 as a marker before the screen opens, so that a screen which
        // writes its own slider values on opening would be caught.
        var (sky, rotation) = (World.Rendering.Look.Sky!.Set("_SunIntensity", 0f), sun.LocalRotation);

        var console = game.OpenConsole("Skybox");
        Assert.Equal((0f, rotation), (sky.GetFloat("_SunIntensity"), sun.LocalRotation));

        console.Type("Cloud Density", "0.25").Type("_CloudCover (float):", "0.7");
        // The intensity slider's 2 reaches the material as 100, so the slider does not use the
        // material's units. The time of day is moved twice, and its last value, 90, ends as a
        // pitch of 89 degrees.
        console.Slide("Sun Intensity", 2f).Slide("Time of day", -40f).Slide("Time of day", 90f).Type("Cloud Speed (Sideways)", "3");
        Assert.Equal(100f, sky.GetFloat("_SunIntensity"), 0.01f);
        Assert.Equal((0.25f, 0.7f), (sky.GetFloat("_CloudDensity"), sky.GetFloat("_CloudCover")));
        Assert.Equal(89f, sun.LocalEulerAngles.X, 0.1f);
        Assert.Equal(3f, sky.GetVector("_CloudLateralSpeedMultiplier").Y);

        console.Press("Back", "Game Scene Optimizations", "Terrain", "Boost", "Exhaust", "Motion Blur/Lens Distortion");
        Assert.All(World.Scenes.FindAll<AbstractCarController>(), static car => Assert.False(car.EnableBoostEffect));
        Assert.Empty(World.Scenes.FindAll<Terrain>());
        Assert.False(World.Scenes.Find<RacingGameComponents>()!.PostProcessingVolume.IsEnabled);
    }

    [Fact]
    public void The_replay_runs_with_a_forced_camera_and_a_schedule_that_is_too_short()
    {
        game.OpenConsole("Camera", "FrontOpponentSide").Type("Post Play Camera Schedule", "-1").Close();
        Assert.Equal([2, -1, -1, -1, -1], Constants.ForcedPostPlayReplayCameraIndexes);

        StartRace();
        game.Drive();
        game.WaitForResults();
        // Nothing is asserted afterwards: the test passes when the replay runs for five seconds
        // without failing on the one-entry schedule.
        game.Test.Advance(5);
    }

    /// <summary>Starts a race against a recorded opponent, by way of the console.</summary>
    private void StartRace()
    {
        var console = game.OpenConsole("Scene Picker");
        var track = Catalogue.RaceTracks.First(track => console.Buttons.Contains(track.DisplayName));
        // Every race setup in the catalogue is switched to a replay opponent before the track is
        // pressed, so it does not matter which event the picker uses.
        foreach (var race in Catalogue.RaceEvents.SelectMany(static raceEvent => raceEvent.RaceSetup))
            race.OpponentModifier.Type = RaceEventOpponentModifier.OpponentType.Replay;
        console.Press(track.DisplayName).Close();
        WaitForStartLine();
    }

    private void WaitForStartLine()
    {
        game.WaitFor<RaceState>();
        // RaceState is awaited before the race's own state machine is asked for. The machine is
        // resolved again on each check, so the wait does not hold on to one from an earlier race.
        game.Test.AdvanceUntil(() => game.Resolve<RaceStateMachine>().CurrentState is RacingCountdownState, "the start line");
    }
}
