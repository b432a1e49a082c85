/*
 * Follows a player through whole headless games: earning the licence, racing, and being
 * interrupted by a closed window, a lost server or a changed clock. Most tests take the same path:
 * start a game, set up the save, race, call Restart, then compare balances, points or counts with
 * those noted before it. Each Restart brings a new world, so services are resolved again after it
 * instead of being kept. The helpers at the end start a race, drive it and bring the game back
 * home with its balances counted up.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.Gameplay.Race;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Home;
using PDLX.Menu.License;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.MainMenu;
using PDLX.TestLab;

namespace Tests.Play;

/// <summary>The game from an empty data folder to the first races after the licence, and what can interrupt it on the way.</summary>
public class MainRoadTests
{
    /// <summary>
    /// Loses by a late reaction, a short pull and by never shifting. Each read makes a new driver,
    /// so nothing carries over from one race to another.
    /// </summary>
    private static HeadlessDriver Loser =>
        new()
        {
            Reaction = 0.8,
            Pull = 0.2f,
            Shifts = static _ => false,
        };

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_player_earns_the_licence_on_either_road_and_the_menu_opens_up(bool launchesIntoRace)
    {
        using var game = new HeadlessGame();
        game.LaunchesIntoFirstRace(launchesIntoRace);
        game.Launch();
        Assert.Equal(launchesIntoRace, game.State is RaceState);
        var (license, cash) = (game.Resolve<LicenseManager>(), Cash(game));
        // On the other road the launch has already led into the race, so there is no menu to start
        // it from.
        if (!launchesIntoRace)
            StartLicenseRace(game);
        FinishRace(game);
        // The cash must have grown and also stand on the screen in the N0 format, such as 1,250
        // for 1250 in an English culture. The message lists the texts that were shown instead.
        Assert.True(
            Cash(game) > cash && game.Player.Shows($"{Cash(game):N0}"),
            $"{Cash(game)} Cash should be shown: {string.Join(" | ", game.Player.ShownTexts)}"
        );

        game.Player.Press("Shop");
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("Earn your license to gain access to the shop."));
        while (!license.IsLicenseComplete)
        {
            // The index is noted before the race, because a win moves it on; winning card 1 must
            // leave a count of 2. With three events the last index is 2.
            var (card, isLast) = (license.CurrentEventIndex, license.CurrentEventIndex == license.LicenseEventCount - 1);
            // The last card is lost once before it is won. The loss must leave it active, and
            // since FinishRace ends at home, the same card can be started again below.
            if (isLast)
            {
                StartLicenseRace(game);
                FinishRace(game, Loser);
                Assert.Equal(LicenseEventState.Active, license.GetEventState(card));
            }

            Assert.False(game.Player.Shows("Rank "), "The ladder opens with the licence.");
            StartLicenseRace(game);
            FinishRace(game);
            Assert.Equal(card + 1, license.CompletedEventCount);
        }

        Assert.True(game.Player.Shows("Rank "));
        // The press that only brought up the hint about the licence before must now open the store
        // page.
        game.Player.Press("Shop");
        game.Test.Advance(0.5);
        Assert.IsType<StorePageState>(game.Resolve<MainMenuStateMachine>().CurrentState);
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(0.5);
        Assert.Equal(3, game.OpenRaceChoice().Length);

        // Read again, since the licence races may have paid since the first reading; the restart
        // is compared with this value.
        cash = Cash(game);
        game.Restart();
        Assert.IsType<MainMenuState>(game.State);
        Assert.Equal((true, cash), (game.Resolve<LicenseManager>().IsLicenseComplete, Cash(game)));
    }

    [Fact]
    public void Closing_the_window_in_a_race_is_a_loss_and_leaves_everything_else_as_it_was()
    {
        using var game = HeadlessGame.StartLicensed(static game => game.Data.Ladder.Points = 50f);
        StartOfferedRace(game);
        // The driver is used directly instead of through Drive, which would run on to the results.
        // This way the test stops as soon as the car is racing.
        var driver = new GameDriver(game.Test.World);
        game.Test.AdvanceUntil(
            () =>
            {
                driver.Act();
                return driver.Race is { CurrentRaceState: RacingGameManager.RaceState.Racing };
            },
            "the launch"
        );
        // Noted in mid-race, so whatever the start of the race changed is already included, and
        // the restart may neither take more nor give anything back.
        var (balances, car) = (Balances(game), game.Resolve<GarageController>().VehicleSelection.VehicleBody!.ID);

        game.Restart();
        game.SettleAtHome();
        var points = game.Data.Ladder.Points;
        Assert.True(ClosedRaces(game) == 1 && points < 50f, $"The race counts as lost; {points} points are left.");
        Assert.True(game.Player.Shows($"Rank {game.Resolve<LadderService>().GetCurrentRank()}"));
        Assert.Equal(balances, Balances(game));
        Assert.Equal(car, game.Resolve<GarageController>().VehicleSelection.VehicleBody!.ID);

        // The second restart shows that the loss is booked once: the count stays at 1 and the
        // points stay where the first restart left them.
        game.Restart();
        game.SettleAtHome();
        Assert.Equal((1, points), (ClosedRaces(game), game.Data.Ladder.Points));
    }

    [Fact]
    public void Pressing_race_at_once_after_a_launch_does_not_escape_the_loss_of_an_interrupted_race()
    {
        using var game = HeadlessGame.StartLicensed();
        StartOfferedRace(game);
        game.WaitFor<RaceState>();
        game.Close();
        // Open returns before the first frame, unlike Launch, so the test can act as soon as the
        // home page exists and before the menu has settled.
        game.Open();
        game.Test.AdvanceUntil(() => game.Test.World.Scenes.Find<HomePage>() is not null, "the home page");

        // Calls the page itself rather than pressing its button, which is the earliest moment at
        // which a race could be asked for.
        game.Test.World.Scenes.Find<HomePage>()!.ShowRaceSelector();
        game.Test.AdvanceUntil(() => game.Player.Shows("Choose a race"), "the race choice");

        Assert.Equal(1, ClosedRaces(game));
    }

    [Fact]
    public void Closing_the_window_on_the_results_pays_the_win_exactly_once()
    {
        using var game = HeadlessGame.Start();
        StartLicenseRace(game);
        game.Drive();
        game.WaitForResults();
        var paid = Balances(game);

        // Two launches, because a payment could be made up for at the first and repeated at the
        // second; both must show the same balances.
        for (var launches = 0; launches < 2; launches++)
        {
            game.Restart();
            SettleAndCount(game);
            Assert.Equal(paid, Balances(game));
            Assert.True(game.Player.Shows($"{Cash(game):N0}"));
        }
    }

    [Fact]
    public void Escape_and_clicks_through_every_transition_neither_pay_twice_nor_get_stuck()
    {
        using var game = HeadlessGame.Start();
        StartLicenseRace(game);
        Hammer(game, new Vector2(1100f, 80f), until: () => game.State is RaceState);
        game.Drive();
        game.WaitForResults();
        var paid = Balances(game);

        // The centre of the button is worked out once, while the button still exists. The clicks
        // then go on at that spot after its scene has gone.
        var next = game.Player.Find<Button>("Continue").SceneObject.Rect;
        var place = next.TransformPoint(new Vector3(next.Rect.Center, 0f));
        Hammer(game, new Vector2(place.X, place.Y), until: () => game.State is MainMenuState);
        game.SettleAtHome();

        Assert.Equal(paid, Balances(game));
        Assert.Equal(1, game.Resolve<LicenseManager>().CompletedEventCount);
    }

    [Fact]
    public void A_server_lost_in_mid_race_costs_nothing_and_the_win_is_there_at_the_next_launch()
    {
        using var game = HeadlessGame.StartLicensed();
        StartOfferedRace(game);
        game.WaitFor<RaceState>();
        game.Test.Advance(2.0);
        // The connection goes while the race is on and returns only after the game is back at
        // home, so the finish, the results and the way to the menu all pass without a server.
        game.Connection.IsOnline = false;
        game.Test.ExpectError("");

        FinishRace(game);
        var (balances, races) = (Balances(game), game.Resolve<RaceResultsManager>().TotalRacesForPlayer());
        game.Connection.IsOnline = true;
        game.Restart();
        game.SettleAtHome();

        Assert.Equal(balances, Balances(game));
        // The first number was read before the restart and the second after it: one race, neither
        // lost nor counted twice.
        Assert.Equal((1, 1), (races, game.Resolve<RaceResultsManager>().TotalRacesForPlayer()));
    }

    [Fact]
    public void A_scenario_of_a_test_harness_leaves_the_players_save_alone()
    {
        using var game = HeadlessGame.StartLicensed();
        game.Close();

        // The arguments are set between Close and Launch, so that the new launch finds them.
        game.Device.LaunchArguments = [TestLabManager.ScenarioArgument, "2"];
        game.Launch();
        // The player's save has the full licence, so a count of 0 shows that the scenario runs on
        // other data.
        Assert.Equal(0, game.Data.License.CompletedEventCount);

        // Without the arguments the restart opens the player's own save again, whose licence must
        // still be complete.
        game.Device.LaunchArguments = [];
        game.Restart();
        Assert.True(game.Resolve<LicenseManager>().IsLicenseComplete);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_month_later_the_ladder_has_turned_and_the_car_is_repaired(bool wasSwitchedOff)
    {
        using var game = HeadlessGame.StartLicensed(static game => game.Data.Ladder.Points = 2000f);
        StartOfferedRace(game);
        FinishRace(game);
        // Noted after the race, when the car is worn and the points include its result; the month
        // has to raise the first and lower the second.
        var (worn, points) = (game.Resolve<GarageController>().GetSelectedVehicleSnapshot().Durability, game.Data.Ladder.Points);

        game.Restart(closedFor: TimeSpan.FromDays(31), reboots: wasSwitchedOff);
        game.SettleAtHome();

        Assert.True(game.Data.Ladder.Points < points, $"{game.Data.Ladder.Points} of {points} points are left.");
        Assert.True(game.Resolve<GarageController>().GetSelectedVehicleSnapshot().Durability > worn);
    }

    [Fact]
    public void A_night_with_the_computer_switched_off_counts_like_any_other()
    {
        using var game = HeadlessGame.StartLicensed();
        // With the day's missions cleared, those found after the restart can only have been filled
        // in by the new day.
        game.Resolve<MissionsModel>().ClearActiveDailyMissions();
        var days = game.Data.DateData.TotalUniqueLaunchDays;

        game.Restart(closedFor: TimeSpan.FromDays(1), reboots: true);

        Assert.DoesNotContain(null, game.Data.Missions.ActiveDailyMissions);
        // One night adds one launch day to the total and makes a streak of two: the day before and
        // this one.
        Assert.Equal((days + 1, 2), (game.Data.DateData.TotalUniqueLaunchDays, game.Data.DateData.ConsecutiveLaunchDays));
    }

    [Fact]
    public void A_clock_that_begins_years_ago_costs_neither_ranks_nor_season_points()
    {
        using var game = HeadlessGame.StartLicensed(static game => game.Data.Ladder.Points = 2000f);
        game.Data.Missions.BeginnerSeasonComplete = true;
        game.Resolve<MissionsModel>().ReinitializeSeason();
        // Set after the season is set up anew, so that 40 is the progress in the save when the
        // game closes.
        game.Resolve<MissionsModel>().SeasonProgress = 40;
        // The time must be read before Close, since Resolve throws once no world is running.
        var (clock, lastSeen) = (game.OwnNetwork!.Clock, game.Resolve<ITimeSource>().Now);
        game.Close();

        // AdjustTime can set the fake clock back, whereas Advance accepts no negative step.
        clock.AdjustTime(new DateTimeOffset(2009, 1, 1, 0, 0, 0, TimeSpan.Zero));
        game.Restart(reboots: true);
        game.SettleAtHome();

        Assert.Equal((2000f, 40), (game.Data.Ladder.Points, game.Data.Missions.SeasonProgress));
        // The game's time must go on from where it was last seen instead of following the clock
        // back to 2009.
        Assert.InRange(game.Resolve<ITimeSource>().Now, lastSeen, lastSeen.AddHours(1));
    }

    /// <summary>
    /// The two seconds let the stamp play and the next card light. Single then demands exactly one
    /// active card and throws if there is none or more than one.
    /// </summary>
    private static void StartLicenseRace(HeadlessGame game)
    {
        game.SettleAtHome();
        game.Player.Press("Race");
        game.Test.Advance(2.0);
        game.Player.Press(game.Test.World.Scenes.FindAll<LicenseEventCard>().Single(static card => card.State == LicenseEventState.Active));
    }

    /// <summary>
    /// Takes the first offer that has exactly one race, against a replay, and whose entry fee the
    /// player can pay. First throws if no card fits, so a missing offer fails the test here.
    /// </summary>
    private static void StartOfferedRace(HeadlessGame game)
    {
        var garage = game.Resolve<GarageController>();
        game.Player.Press(
            game.OpenRaceChoice()
                .First(card =>
                    card.RaceEvent is { RaceSetup: [{ OpponentModifier.Type: RaceEventOpponentModifier.OpponentType.Replay }] } offer
                    && garage.CanAffordEntryFee(offer)
                )
                .RaceButton.Button
        );
    }

    /// <summary>
    /// Returns at home with the balances counted up, so that callers can compare cash and shown
    /// texts at once.
    /// </summary>
    private static void FinishRace(HeadlessGame game, IHeadlessDriver? driver = null)
    {
        game.Drive(driver);
        game.LeaveResults();
        SettleAndCount(game);
    }

    /// <summary>Also lets the balances count up to their new values.</summary>
    private static void SettleAndCount(HeadlessGame game)
    {
        game.SettleAtHome();
        game.Test.Advance(0.5);
    }

    /// <summary>
    /// Each round clicks first and presses Escape only if the click has not ended the transition;
    /// otherwise Escape would already act on the state that was waited for. The condition is read
    /// again afterwards, since Escape may have ended it too.
    /// </summary>
    private static void Hammer(HeadlessGame game, Vector2 place, Func<bool> until) =>
        game.Test.AdvanceUntil(
            () =>
            {
                game.Player.PressAt(place);
                if (!until())
                    game.Player.PressKey(Key.Escape);
                return until();
            },
            "the transition to end"
        );

    /// <summary>
    /// Sums over all vehicles, so the result does not depend on which car was raced.
    /// </summary>
    private static int ClosedRaces(HeadlessGame game) => game.Data.RaceResults.RacesPerVehicle.Values.Sum(static counts => counts.Closed);

    private static int Cash(HeadlessGame game) => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash).Balance;

    /// <summary>
    /// A snapshot of plain numbers in a fixed order, so two of them can be compared element by
    /// element and later payments do not change an earlier one.
    /// </summary>
    private static int[] Balances(HeadlessGame game) =>
        [
            .. new[] { CurrencyType.Cash, CurrencyType.Gold, CurrencyType.Tickets, CurrencyType.Dice, CurrencyType.Wrenches }.Select(type =>
                game.Resolve<CurrencyManager>().GetCurrency(type).Balance
            ),
        ];
}
