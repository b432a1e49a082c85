/*
 * Works the design console's cheats for progress and account: quick start, level, ladder,
 * missions, heat, news, tips, ratings, support and the save game. A test usually presses buttons
 * by title, then compares the text on the screen with the saved data or the service behind it.
 * Many titles contain the current value, so finding the next button is already a check of the last
 * press. Where a result must outlive the session, the game is restarted and its services are
 * resolved again.
 */
using Lattix.DesignConsole.Controls;
using Lattix.Saving;
using PDLX.DesignConsole;
using PDLX.DesignConsole.Account;
using PDLX.DesignConsole.Career;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Missions;
using PDLX.Ratings;
using PDLX.SaveData;
using PDLX.StateMachine.Game;
using PDLX.Tips.Dialog;
using Tests.Play.Saving;

namespace Tests.Play.DesignConsole.Cheats;

public sealed class CareerCheatTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private AppConfiguration Catalogue => game.Resolve<AppConfiguration>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Quick_start_equips_a_new_player_and_it_lasts()
    {
        // The started game already holds a licence, so it is reset first to give the quick start
        // something to complete.
        game.OpenConsole("Race Events", "Reset License Progress").Window.PopScreen();
        Assert.False(game.Resolve<LicenseManager>().IsLicenseComplete);
        var cash = game.Cash;

        new ConsoleDriver(game.Test).Push(new DesignConsoleQuickStartScreen()).Press("Everything", "Crew");
        game.Restart();

        // Resolved only after the restart, so the checks read what was saved and loaded again.
        var inventory = game.Resolve<InventoryManager>();
        Assert.Equal(cash + 1_000_000, game.Cash);
        Assert.True(game.Resolve<LicenseManager>() is { IsLicenseComplete: true, NeedsAnimation: false });
        // "Everything" and "Crew" both hand out the crew, yet each member must be owned exactly
        // once.
        Assert.All(Catalogue.Inventory.GetItems<CrewMember>(), member => Assert.Equal(1, inventory[member.ID]));
        Assert.All(
            Catalogue.Inventory.GetItems<VehiclePart>().Where(static part => part is not VehicleBody),
            part => Assert.True(inventory.OwnAny(part.ID))
        );
        Assert.Empty(game.Resolve<GameDataManager>().GetUnseenParts());
    }

    [Fact]
    public void Any_typed_level_ends_within_the_range_and_locks_or_unlocks_events()
    {
        var console = game.OpenConsole("Player Level");
        var eventsAtStart = game.Data.RaceEventPool.RaceEventPool.Count;

        // Two billion still fits an int, so the number is accepted and then brought down to the
        // highest level.
        console.Type("Current Level", "2000000000");
        Assert.Equal(DesignConsolePlayerManagerScreen.MaxLevel, game.Data.Player.Level);
        Assert.True(game.Data.RaceEventPool.RaceEventPool.Count > eventsAtStart);

        // The level is written past the console to start from the largest int. Typing -7 must then
        // give level 1 and close the events that the high level had opened.
        game.Data.Player.Level = int.MaxValue;
        console.Type("Current Level", "-7");
        Assert.Equal((1, eventsAtStart), (game.Data.Player.Level, game.Data.RaceEventPool.RaceEventPool.Count));
    }

    [Fact]
    public void Ladder_points_fly_in_roll_over_and_never_fall_below_zero()
    {
        var ladder = game.Resolve<LadderService>();
        var console = game.OpenConsole("Ladder", "Snap to rank 30 (min points)");
        Assert.Equal("True", console.Read("Pending garage bar: "));
        // The points are set at once, but the garage bar shows them only after the trophies have
        // flown in.
        game.Test.AdvanceUntil(() => !ladder.HasPendingGarageBarPresentation(), "the trophies");
        Assert.True(game.Player.Shows("Rank 30"));

        console.Press("Mark that rank claimed (no reward)");
        Assert.Equal("5", console.Read("Claimed milestones: "));
        console.Press("Perform rollover");
        // The new rank is reckoned from the configured drop; a drop of 10 would lead from rank 30
        // to 20.
        Assert.Equal(30 - ladder.Config.MonthlyRankDrop, ladder.GetCurrentRank());
        Assert.Equal("(none)", console.Read("Claimed milestones: "));

        // The button's title repeats the typed number, so typing has to come first. Adding the
        // largest int to points already held tests the upper end.
        console.Type("Points To Adjust", "2147483647").Press("+2147483647 points");
        game.Test.AdvanceUntil(() => !ladder.HasPendingGarageBarPresentation(), "the trophies");
        // The smallest int has no positive counterpart, so it is added as a negative number, and
        // the subtraction then uses the largest int. Both must stop at zero.
        console
            .Type("Points To Adjust", "-2147483648")
            .Press("+-2147483648 points")
            .Type("Points To Adjust", "2147483647")
            .Press("-2147483647 points");
        Assert.Equal(0f, ladder.CurrentPoints);
        Assert.True(game.Player.Shows("Rank 1"));
    }

    [Fact]
    public void A_daily_mission_is_dealt_and_stepped_to_its_end()
    {
        // The easy mission with the least required progress keeps the number of presses low.
        var mission = Catalogue
            .Missions.Where(static mission => mission.MissionType == MissionType.Easy)
            .MinBy(static mission => mission.RequiredProgress)!;
        var console = game.OpenConsole("Daily Missions", "Clear Active Missions");
        // The active missions were cleared, so the one chosen here takes the first slot and leaves
        // the second empty.
        console.Press(console.Buttons.First(title => title.Contains($". {mission.Text} (Easy)", StringComparison.Ordinal)));

        // Each title holds the progress so far, so a press that counted twice or not at all would
        // leave the next button missing. For 2 steps the titles are 0/2 and 1/2.
        for (var progress = 0; progress < mission.RequiredProgress; progress++)
            console.Press($"\t1. {mission.Text} - {progress}/{mission.RequiredProgress}");
        // One press beyond the end must not raise the progress any further.
        console.Press($"\t1. {mission.Text} - COMPLETED");

        Assert.Equal(mission.RequiredProgress, game.Data.Missions.ActiveDailyMissions[0]!.Progress);
        Assert.True(console.Shows("\t2. [Empty Slot]"));
    }

    [Fact]
    public void A_seasonal_mission_is_stepped_and_the_season_starts_anew()
    {
        // "4.5" is not a whole number and is ignored, so the progress stays at 40.
        var console = game.OpenConsole("Seasonal Missions").Type("Season Progress:", "40").Type("Season Progress:", "4.5");
        var first = game.Data.Missions.ActiveSeasonalMissions[0];
        var progress = first.Progress;

        console.Press($"\t1. {first.Mission.Text} - {progress}/{first.Mission.RequiredProgress}");
        Assert.Equal((progress + 1, 40), (first.Progress, game.Resolve<MissionsModel>().SeasonProgress));

        console.Press("Reinitialize Season");
        Assert.Equal("0", console.Read("Season Progress:"));
        Assert.DoesNotContain(first, game.Data.Missions.ActiveSeasonalMissions);
    }

    [Fact]
    public void Heat_is_won_kept_and_lost_as_in_races()
    {
        var console = game.OpenConsole("Heat", "Refresh Heat Expiration (Enter Race)");

        console.Press("Increment Heat by 1 (Win Race)", "Increment Heat by 1 (Win Race)");
        Assert.Equal("2", console.Read("Current Heat: "));
        // The remaining time runs while the test does, hence the tolerance of one second.
        Assert.Equal(Catalogue.HeatDecayStartDelay, TimeSpan.Parse(console.Read("Heat Expiration: "), null).TotalSeconds, 1.0);

        Assert.Equal("0", console.Press("Reset Heat (Lose Race)").Read("Current Heat: "));
    }

    [Fact]
    public void Seen_news_are_forgotten_one_by_one_or_all_at_once()
    {
        var seen = game.Data.NewsSeenPopups.SeenPopupIds;
        seen.Clear();
        // "rain" is listed twice to show that forgetting it removes only the first entry, which
        // leaves "fair" and "rain".
        seen.AddRange(["rain", "fair", "rain"]);

        var console = game.OpenConsole("News popup seen", "Forget \"rain\"");
        Assert.Equal(["fair", "rain"], seen);

        Assert.True(console.Press("Forget all").Shows("(none)"));
    }

    [Fact]
    public void A_claimed_milestone_makes_way_for_the_next_at_once()
    {
        var console = game.OpenConsole("Career Milestones", "Reset Career Milestones");
        // Progress is added until the reward can be claimed, so the test need not know how much
        // the first milestone asks for.
        while (!console.Shows("Claim Reward"))
            console.Press("Add Progress");

        console.Press("Claim Reward");

        // The same screen is read without opening it again, so it must have moved on to the second
        // milestone by itself.
        Assert.True(console.Shows($"\t2. {Catalogue.Missions.CareerMilestones[1].Text} - CURRENT"));
    }

    [Fact]
    public void A_seen_tip_shows_again_once_its_mark_is_cleared()
    {
        var tip = Catalogue.Tips!.FirstTimeTips[0];
        // "Seen" takes the mark away; with it in place the tip would not be shown again.
        var console = game.OpenConsole("Tips", $"[0] {tip.ID}", "Seen", "Show Tip Dialog");

        Assert.False(console.IsOpen);
        game.Test.AdvanceUntil(() => game.Test.World.Scenes.Find<TipsPopupDialog>() is not null, "the tip");
    }

    [Fact]
    public void A_screen_whose_save_has_been_replaced_offers_nothing_until_it_is_opened_again()
    {
        // The old save is kept for comparison, because merely having a save does not tell whether
        // it is the new one. The leftover preference shows that the reset empties the preferences
        // too.
        var oldSave = game.Saves.CurrentSaveGame;
        game.Preferences.Set("Leftover", 1);
        var console = game.OpenConsole("Scene Picker").Push(new DesignConsoleSaveGameScreen()).Press("Sign Out and Reset");
        Assert.Equal((false, 0), (console.IsOpen, game.Preferences.GetInt("Leftover", 0)));

        game.LaunchesIntoFirstRace(false);
        game.Test.AdvanceUntil(() => game.Saves.HasCurrentSaveGame && game.Saves.CurrentSaveGame != oldSave, "the new save game");
        game.WaitFor<MainMenuState>();
        Assert.False(game.Resolve<LicenseManager>().IsLicenseComplete);

        // "Back" uncovers the Scene Picker that was opened under the old save. It must show the
        // notice and none of its buttons.
        console.Open().Press("Back");
        Assert.True(console.Shows(SaveGameCheatScreen.ReplacedNotice));
        Assert.DoesNotContain("Main Menu", console.Buttons);
        console.Window.PopScreen();
        game.Test.AdvanceFrames(1);
        // Cash is read from the new save, so the gift is measured there and not against the old
        // one.
        var cash = game.Cash;
        console.Press("Quick Start", "Money");
        Assert.Equal(cash + 1_000_000, game.Cash);
    }

    [Fact]
    public void The_rating_rules_follow_the_condition_that_was_set_last()
    {
        var rules = game.Resolve<AppRatingsPromptDelegate>();
        // 1000 is not accepted, so the days stay at 999, as checked below.
        var console = game.OpenConsole("Ratings Prompt").Type("Unique Launch Days", "999").Type("Unique Launch Days", "1000");
        rules.SetGameEndedParameters(wonChallenge: true, 0, 1f, 0);

        // Setting this condition must clear the won challenge reported just before, since only the
        // latest one counts.
        console.Type("Number of consecutive victorious versus games", "3").Press("Negative");

        Assert.Equal((false, 3, 999), (rules.WonChallenge, rules.RecentConsecutiveVersusWins, game.Data.DateData.TotalUniqueLaunchDays));
        Assert.True(console.Shows("Pre-rating prompt response was Negative"));
    }

    [Fact]
    public void A_support_ticket_needs_a_message_and_reports_its_arrival()
    {
        var console = game.OpenConsole("Send Support Ticket", "Send");
        Assert.True(console.Shows("Empty message"));

        // Popping the notice uncovers the ticket screen, whose first control is the message. Its
        // text is set directly, and a frame passes before sending.
        console.Window.PopScreen();
        ((DesignConsoleTextAreaControl)console.Screen.GetControls()[0]).Text = "The tree stays dark.";
        game.Test.AdvanceFrames(1);
        console.Press("Send");

        game.Test.AdvanceUntil(() => console.Shows("Thank you for your feedback"), "the support's answer");
    }
}
