/*
 * Follows race results from the finish of a race to cash, loss streak, ladder points and car wear,
 * in a TestGame whose save can be closed and loaded again. Listen writes what the results manager
 * announces into one list, as "1/3" for a race run or as the name of the losing result, so tests
 * can compare order and number of announcements. A result is settled by ApplyLastRaceResult. After
 * a restart, Listen has to run again before that call, because handlers attached earlier no longer
 * hear the new manager.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Gameplay.Timing;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;
using static PDLX.RaceEvents.RaceEventPoolSaveData.RaceResult;

namespace Tests.AppCode.RaceEvents;

public sealed class RaceResultsManagerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> announced = [];

    public RaceResultsManagerTests()
    {
        // Starting from zero lets the tests read the cash balance as the payout itself.
        game.SetBalance(CurrencyType.Cash, 0);
        Listen();
    }

    /// <summary>
    /// Looked up on each use and not kept in a field, so that after a restart it gives the manager
    /// of the running game.
    /// </summary>
    private RaceResultsManager Results => game.Get<RaceResultsManager>();

    private int Durability => game.Get<GarageController>().GetSelectedVehicleSnapshot().Durability;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The announced number counts races run, not wins, so a lost middle race still gives "2/3". A
    /// series won after two races jumps on to "3/3", and one that can no longer be won ends at once
    /// as PlayerLost. Results that come after the end of an event change nothing. The streak counts
    /// lost races and not lost events, hence 2 for a series with two losses.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { PlayerWon }, "1/1", 100, 0)]
    [InlineData(1, new[] { PlayerDisqualified }, "PlayerDisqualified", 0, 1)]
    [InlineData(1, new[] { PlayerQuit }, "PlayerQuit", 0, 1)]
    [InlineData(1, new[] { PlayerWon, PlayerQuit }, "1/1", 100, 0)]
    [InlineData(3, new[] { PlayerWon, PlayerLost, PlayerWon }, "1/3 2/3 3/3", 100, 0)]
    [InlineData(3, new[] { PlayerWon, PlayerLost, PlayerLost }, "1/3 2/3 PlayerLost", 0, 2)]
    [InlineData(3, new[] { PlayerLost, PlayerLost }, "1/3 PlayerLost", 0, 2)]
    [InlineData(3, new[] { PlayerWon, PlayerWon }, "1/3 2/3 3/3", 100, 0)]
    [InlineData(3, new[] { PlayerWon, PlayerWon, PlayerQuit }, "1/3 2/3 3/3", 100, 0)]
    [InlineData(3, new[] { PlayerWon, PlayerQuit }, "1/3 PlayerQuit", 0, 1)]
    public void An_event_is_settled_once(int races, RaceResult[] results, string events, int cash, int lossStreak)
    {
        // The requirement is a majority: (1 + 1) / 2 gives 1 of 1, and (3 + 1) / 2 gives 2 of 3.
        game.Race(game.PlainEvent(races, winsRequired: (races + 1) / 2), results);
        Results.ApplyLastRaceResult();
        // The second call must find nothing left to settle. Otherwise the cash, the streak and the
        // announcements would be doubled.
        Results.ApplyLastRaceResult();

        Assert.Equal((events, cash, lossStreak), (string.Join(' ', announced), game.Balance(CurrencyType.Cash), Results.CurrentLossStreak));
        // After settling, no result, event or series progress may remain, and a whole series
        // counts as one race in the total.
        Assert.Equal(
            (false, null, null, 1),
            (Results.HasLastRaceResult, Results.LastRaceEvent, Results.CurrentMultiRaceProgress, Results.TotalRacesForPlayer())
        );
        // Ladder points are checked for the rows that pay cash; for the others the first half
        // makes this pass.
        Assert.True(cash == 0 || game.Get<LadderService>().CurrentPoints > 0f);
    }

    [Fact]
    public void A_series_is_paid_as_soon_as_it_is_won()
    {
        // ApplyLastRaceResult is deliberately not called: the second win alone has to bring the
        // money, before any settling.
        game.Race(game.PlainEvent(races: 3, winsRequired: 2), PlayerWon, PlayerWon);

        Assert.Equal((100, 1), (game.Balance(CurrencyType.Cash), Results.GetLastRaceResultRewards()!.Count));
    }

    [Fact]
    public void A_series_that_was_won_early_survives_closing_the_game()
    {
        var series = game.Catalogue.RaceEvents.GetItems<RaceEvent>().First(static raceEvent => raceEvent.RaceSetup.Count == 3);
        game.Race(series, PlayerWon, PlayerWon);

        game.Restart();
        Listen();
        Results.ApplyLastRaceResult();

        // The list is not cleared at the restart, so it holds the announcements from both sides of
        // it, and a repeated one would show up here.
        Assert.Equal(["1/3", "2/3", "3/3"], announced);
        Assert.True(game.Data.Ladder.Points > 0f);
    }

    [Fact]
    public void Closing_the_game_in_a_race_loses_it_and_wears_the_car_once()
    {
        game.Data.License.CompletedEventCount = game.Get<LicenseManager>().LicenseEventCount;
        // Each wear takes exactly the current heat off the durability. With heat 7 a single wear
        // costs 7 and a double one 14, which the last assertion can tell apart.
        game.Catalogue.VehiclePartsConfig.DegradeDurabilityFunction = "durability - CurrentHeat";
        (game.Data.Ladder.Points, game.Data.Player.Heat) = (100f, 7);
        var intact = Durability;
        game.Race(game.PlainEvent());
        game.Announce(nameof(RaceControlService.CountdownStarted));

        game.Restart();
        // Read between two restarts: the first must wear the car for the abandoned race, the
        // second must not do so again.
        var worn = Durability;
        game.Restart();
        Listen();
        Assert.Equal(PlayerQuit, Results.LastRaceResult);
        Results.ApplyLastRaceResult();

        Assert.Equal(["PlayerQuit"], announced);
        Assert.Equal((1, 1), (Results.CurrentLossStreak, game.Data.RaceResults.RacesPerVehicle.Values.Single().Closed));
        // The points lost are not a fixed number, so a range is checked. One loss takes 13 to 20
        // of the 100 points, and a second one would leave 74 at most.
        Assert.InRange(game.Data.Ladder.Points, 80f, 87f);
        Assert.Equal((intact - 7, intact - 7), (worn, Durability));
    }

    [Theory]
    [InlineData(PlayerWon)]
    [InlineData(PlayerLost)]
    public void Closing_the_game_in_a_series_costs_as_much_as_quitting_it(RaceResult first)
    {
        // Raising each minimum to its maximum makes the ladder points of a win or a loss a fixed
        // number, so that the two runs can be compared exactly.
        var ladder = game.Catalogue.Ladder;
        (ladder.WinPointsMin, ladder.LossPointsMin) = (ladder.WinPointsMax, ladder.LossPointsMax);
        // Both runs start from the same points and streak, which Interrupt sets first, so the run
        // that quits does not influence the one that closes the game.
        var quit = Interrupt(() => game.Announce(nameof(RaceControlService.PlayerQuit)));
        var closed = Interrupt(() => game.Restart());

        Assert.Equal(quit, closed);

        (string, float, int) Interrupt(Action interrupt)
        {
            (game.Data.Ladder.Points, game.Data.RaceResults.CurrentLossStreak) = (100f, 0);
            game.Race(game.PlainEvent(races: 3, winsRequired: 2), first);
            // Drops what the first race announced, so that the first entry afterwards belongs to
            // the interruption.
            announced.Clear();
            interrupt();
            // When the game was not restarted, the earlier handlers are still attached and each
            // announcement arrives twice. That is why only the first entry is returned.
            Listen();
            Assert.Equal(PlayerQuit, Results.LastRaceResult);
            Results.ApplyLastRaceResult();
            return (announced[0], game.Data.Ladder.Points, Results.CurrentLossStreak);
        }
    }

    [Fact]
    public void A_late_launch_and_every_shift_that_is_not_perfect_are_reported()
    {
        (bool, int)? reported = null;
        // The figures come with the event raised at the end of the race, so the handler has to be
        // attached before Finish.
        game.Get<RacePerformanceTracker>().RaceEndedWithPerformance += race => reported = (race.LateLaunch, race.LateShiftCount);
        var window = game.Get<GarageController>().VehicleSelection.VehicleBody!.VehicleConfiguration!.BuildLaunchRpmWindow(default);

        game.Announce(nameof(RaceControlService.CountdownStarted));
        // The launch lies 1 above the end of the car's own perfect window, which makes it late
        // whatever car is selected.
        game.Announce(
            nameof(RaceControlService.PlayerLaunched),
            new LaunchData(QTEResult.Good, window, window.PerfectWindowEnd + 1f, QTEResult.Perfect, 1f, 0f, 0f)
        );
        // Good counts as a missed shift as well as Late, so these three shifts give 2.
        foreach (var quality in (QTEResult[])[QTEResult.Perfect, QTEResult.Good, QTEResult.Late])
            game.Announce(nameof(RaceControlService.PlayerShifted), new ShiftData { Quality = quality });
        game.Finish(PlayerLost);

        Assert.Equal((true, 2), reported);
    }

    [Fact]
    public void A_race_that_cannot_be_set_up_gives_its_fee_back_once()
    {
        var raceEvent = game.PlainEvent();
        raceEvent.EntryFee = new CurrencyAmount(CurrencyType.Tickets, 2);
        // Of 3 tickets the fee takes 2, and the first cancellation brings the balance back to 3. A
        // second refund would make it 5.
        game.SetBalance(CurrencyType.Tickets, 3);
        Assert.True(game.Test.Await(game.Get<GarageController>().EnterRaceEventAsync(raceEvent)));
        game.Race(raceEvent);

        Results.CancelRace();
        Results.CancelRace();
        // A cancelled race leaves no result behind, so settling must neither announce anything nor
        // lengthen the loss streak.
        Results.ApplyLastRaceResult();

        Assert.Equal((3, 0), (game.Balance(CurrencyType.Tickets), Results.CurrentLossStreak));
        Assert.Empty(announced);
    }

    /// <summary>
    /// Covers a call-off before any race is finished and one between the races of a series.
    /// </summary>
    [Theory]
    [InlineData(1, new RaceResult[0])]
    [InlineData(3, new RaceResult[0])]
    [InlineData(3, new[] { PlayerWon })]
    public void An_event_that_the_game_interrupts_is_no_loss_when_its_save_is_loaded_again(int races, RaceResult[] results)
    {
        game.Race(game.PlainEvent(races, winsRequired: (races + 1) / 2), results);
        announced.Clear();

        // Unlike simply closing the game, which is loaded again as PlayerQuit, calling the race
        // off first must leave nothing in the save to be settled.
        Results.CallOffRace();
        game.Restart();
        Listen();
        Results.ApplyLastRaceResult();

        Assert.Empty(announced);
        Assert.Equal((0, null), (Results.CurrentLossStreak, Results.CurrentMultiRaceProgress));
    }

    [Fact]
    public void Only_a_won_licence_race_counts_and_the_next_opens_after_its_animation()
    {
        var license = game.Get<LicenseManager>();
        // The disqualification comes first: the check at the top of the second pass then shows
        // that the licence event is still active and can be tried again.
        foreach (var result in (RaceResult[])[PlayerDisqualified, PlayerWon])
        {
            Assert.Equal(LicenseEventState.Active, license.GetEventState(0));
            Results.SetNextLicenseEvent(license.CurrentEvent!);
            game.Finish(result, seconds: 5f);
        }

        // Winning completes event 0 but leaves event 1 locked; MarkAnimationPlayed is what opens
        // it.
        Assert.Equal((LicenseEventState.Completed, LicenseEventState.Locked), (license.GetEventState(0), license.GetEventState(1)));
        license.MarkAnimationPlayed();
        Assert.Equal(
            (LicenseEventState.Active, false, 0),
            (license.GetEventState(1), Results.IsRacingLicenseEvent, Results.CurrentLossStreak)
        );
    }

    [Fact]
    public void Abilities_add_whole_bonus_payouts_and_an_unknown_one_spoils_no_other()
    {
        game.Test.ExpectError("Unknown currency type Currency.Buttons");
        game.Test.ExpectError("Unknown award type Luck");
        var rewards = new RewardData();

        // Amounts are cut to whole numbers, so 2.9 gives 2 gold, and the currency name is matched
        // in any case. Infinite and negative amounts add nothing, and an unknown name costs an
        // error but not the other payouts.
        BonusPayouts.AddTo(
            rewards,
            new EvaluatorVariables
            {
                ["PlayModeBonusPayout.Currency.Buttons"] = 1,
                ["PlayModeBonusPayout.Luck"] = 1,
                ["PlayModeBonusPayout.Currency.gold"] = 2.9,
                ["PlayModeBonusPayout.Currency.Cash"] = double.PositiveInfinity,
                ["PlayModeBonusPayout.Currency.Dice"] = -1,
                ["PlayModeBonusPayout.Inventory.BronzeCrate"] = 1,
            }
        );

        // Compares the whole reward, so a stray entry for cash or dice would fail as surely as a
        // missing one.
        Assert.False(rewards.DiffersFrom(new RewardData().AddCurrency(CurrencyType.Gold, 2).AddInventory("BronzeCrate", 1)));
    }

    /// <summary>
    /// Must run once per started game; a second call on the same manager doubles every
    /// announcement.
    /// </summary>
    private void Listen()
    {
        Results.PlayerWonRace += (run, total) => announced.Add($"{run}/{total}");
        Results.PlayerLostRace += result => announced.Add($"{result}");
    }
}
