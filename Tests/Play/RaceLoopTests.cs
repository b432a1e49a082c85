/*
 * Plays the game from the home page through races and back by pressing buttons and letting drivers
 * drive, then compares balances, ladder points and screens. A test starts a HeadlessGame, or two
 * devices on a TestNetwork, and prepares it in the callback given at launch. OfferOnly narrows the
 * event pool to one event with known fee, reward and rival, so that Enter can take the first card
 * and the expected sums are fixed numbers. A race then goes through Enter, Drive, LeaveResults and
 * SettleAtHome in that order, and its balances are read after the last of these.
 */
using Engine.Input;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.Race;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Server.Multiplayer;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.Race;
using PDLX.Tips;
using Tests.Play.Network;

namespace Tests.Play;

/// <summary>From the home page through a race and its results back home, by pressing what a player would press.</summary>
public class RaceLoopTests
{
    /// <summary>
    /// Each access builds a new driver, so nothing carries over from one race to the next. It
    /// reacts 0.8 s after green, pulls only 0.2 and refuses every shift, which loses even to the
    /// rival that OfferOnly slows by 0.5.
    /// </summary>
    private static HeadlessDriver Loser =>
        new()
        {
            Reaction = 0.8,
            Pull = 0.2f,
            Shifts = static _ => false,
        };

    [Fact]
    public void The_first_licence_race_is_won_replayed_and_paid()
    {
        // The launch is written out because the flag for the first race has to be set before
        // Launch runs.
        using var game = HeadlessGame.Create(static game =>
        {
            game.LaunchesIntoFirstRace(true);
            game.Launch();
        });
        var cash = Balance(game, CurrencyType.Cash);

        game.Drive();
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("You Win!"));
        game.Player.PressKey(Key.Escape);
        game.WaitForResults();
        Assert.True(game.Player.Shows("1/8 mile speed"));
        // The text "1/8 mile speed" tells whether the statistics are open: they are when the
        // results appear, and pressing Stats hides them within two frames.
        game.Player.Press("Stats");
        game.Test.AdvanceFrames(2);
        Assert.False(game.Player.Shows("1/8 mile speed"));
        game.Player.Press("Continue");
        game.SettleAtHome();

        Assert.Equal(1, game.Resolve<LicenseManager>().CompletedEventCount);
        Assert.True(Balance(game, CurrencyType.Cash) > cash);
        // The rewards are gone once the player is home. The test of the series won early waits for
        // this same value to become non-null.
        Assert.Null(game.Resolve<RaceResultsManager>().GetLastRaceResultRewards());

        // The service is resolved after the restart, so the rank is read from the restarted game.
        game.Restart();
        Assert.Equal(0, game.Resolve<LadderService>().GetSkippedThroughRank());
    }

    [Fact]
    public void A_reroll_costs_a_die_and_the_choice_closes_with_Escape_or_Back()
    {
        using var game = HeadlessGame.StartLicensed(static game => SetBalance(game, CurrencyType.Dice, 1));
        // ToArray takes the events out before the reroll. A lazy query would run only when the two
        // offers are compared.
        var first = game.OpenRaceChoice().Select(static card => card.RaceEvent).ToArray();

        game.Player.Press("Reroll");
        var second = game.WaitForOffers().Select(static card => card.RaceEvent).ToArray();
        game.Test.Advance(1.0);
        // The first reroll has used up the only die, so this press has to be refused with the
        // "Insufficient" message.
        game.Player.Press("Reroll");

        // Union counts an event that is in both offers once. With three cards to an offer, 3 + 3
        // gives 6 only if the reroll brought no event back.
        Assert.Equal((6, 0), (first.Union(second).Count(), Balance(game, CurrencyType.Dice)));
        Assert.True(game.Player.Shows("Insufficient"));
        game.Player.PressKey(Key.Escape);
        Assert.False(game.Player.Shows("Choose a race"));
        // Closing the choice must not act as a free reroll: opened again, it shows the second
        // offer in the same order.
        Assert.Equal(second, game.OpenRaceChoice().Select(static card => card.RaceEvent));
        game.Player.Press("Back");
        Assert.False(game.Player.Shows("Choose a race"));
    }

    [Fact]
    public void A_race_choice_without_offers_says_so_and_keeps_the_die()
    {
        using var game = HeadlessGame.StartLicensed(static game => SetBalance(game, CurrencyType.Dice, 1));
        // The pool is emptied after the launch, which leaves nothing to draw for the choice or for
        // the reroll that follows.
        game.Data.RaceEventPool.RaceEventPool.Clear();
        game.Resolve<TipsService>().MarkTipSeen(TipIds.FirstTimeOnPlayModeScreen);

        game.Player.Press("Race");
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("No race is open"));
        // The die is there to be spent, so the balance of 1 at the end shows that a failed reroll
        // costs nothing.
        game.Player.Press("Reroll");
        game.Test.Advance(0.5);

        Assert.True(game.Player.Shows("Couldn't reroll."));
        Assert.Equal(1, Balance(game, CurrencyType.Dice));
    }

    [Fact]
    public void A_win_against_a_rival_moves_ladder_and_heat_and_a_loss_takes_them_back()
    {
        using var game = HeadlessGame.StartLicensed(static game => OfferOnly(game));
        var durability = Durability(game);

        // The same button is hit twice, by a press and then by a direct click. The 4 tickets
        // asserted later (5 - 1) show that the fee was taken once.
        var button = game.OpenRaceChoice()[0].RaceButton.Button;
        game.Player.Press(button);
        button.Click();
        game.Drive();
        Assert.IsType<ReplayCarController>(game.Test.World.Scenes.Find<RacingGameManager>()!.PlayerAICar);
        Assert.Contains(
            game.Resolve<PostPlayUIModel>().Stats.RightPlayer!.Name,
            RivalSeed.Shipped.Rivals.Select(static rival => rival.Name)
        );
        game.LeaveResults();
        game.SettleAtHome();
        // The points after the win are kept as the mark that the loss must fall below.
        var points = game.Data.Ladder.Points;
        // The win leaves 5 - 1 = 4 tickets and raises the heat from 0 to 1. The loss below costs
        // another ticket and takes the heat back, which gives (3, 0).
        Assert.Equal((4, 1), (Balance(game, CurrencyType.Tickets), game.Resolve<HeatManager>().CurrentHeat));
        Assert.True(points > 0f && Durability(game) < durability);

        Enter(game);
        game.Drive(Loser);
        game.LeaveResults();
        game.SettleAtHome();
        Assert.Equal((3, 0), (Balance(game, CurrencyType.Tickets), game.Resolve<HeatManager>().CurrentHeat));
        Assert.True(game.Data.Ladder.Points < points);
    }

    [Fact]
    public void A_best_of_three_goes_on_without_the_menu_and_pays_once()
    {
        // Three races need (3 + 1) / 2 = 2 wins, so the second win decides the series and the
        // third race is not driven.
        using var game = HeadlessGame.StartLicensed(static game => OfferOnly(game, races: 3));
        var cash = Balance(game, CurrencyType.Cash);

        Enter(game);
        game.Drive();
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("1 of 3 Complete!"));
        game.LeaveResults();
        // Leaving the results of an undecided series leads straight to loading the next race, with
        // no stop at home and no second fee.
        Assert.IsType<LoadRaceState>(game.State);
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();

        // Two races were won, but the 100 Cash came once and one ticket of five was spent.
        Assert.Equal((cash + 100, 4), (Balance(game, CurrencyType.Cash), Balance(game, CurrencyType.Tickets)));
    }

    [Theory]
    [InlineData("quitting")]
    [InlineData("closing the game")]
    public void A_series_won_early_names_its_rewards_and_flies_their_coins_after(string way)
    {
        using var game = HeadlessGame.StartLicensed(static game => OfferOnly(game, races: 3));
        Enter(game);
        game.Drive();
        game.LeaveResults();
        game.WaitFor<RaceState>();
        // The second race is driven step by step and not with Drive, because the test has to stop
        // at the moment the reward exists and before the results are shown.
        var hands = new GameDriver(game.Test.World);
        game.Test.AdvanceUntil(
            () =>
            {
                hands.Act();
                return game.Resolve<RaceResultsManager>().GetLastRaceResultRewards() is not null;
            },
            "the reward"
        );

        // Both ways cut the race off after the reward is set. Either way the result must still
        // appear and name the rewards.
        if (way == "quitting")
            game.Resolve<RacingRaceState>().QuitRace();
        else
            game.Restart();
        game.Player.WaitUntil(() => game.Player.Shows("Player Won"), "the result");
        var flights = new List<string>();
        // The handler is attached after a possible restart and once the result is showing, so it
        // hears only coins that fly from then on.
        game.Resolve<FlyingCoinService>().CoinDispenseStarted += type => flights.Add(type.Name);
        Assert.True(game.Player.Shows("Rewards:"));
        game.SettleAtHome();

        Assert.Contains("CashCoins", flights);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Without_the_server_the_race_is_called_off_and_the_fee_comes_back(int ticketsAboveMaximum)
    {
        using var game = HeadlessGame.StartLicensed(static game => OfferOnly(game));
        // The case above the maximum catches a refund that is cut to the limit. With a maximum of
        // 10 and 3 more, the fee takes 13 to 12 and the refund must restore 13, not 10.
        var tickets = game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Tickets).MaxBalance + ticketsAboveMaximum;
        SetBalance(game, CurrencyType.Tickets, tickets);
        // Only requests to hosts beginning with "asyncmp2" throw. The others get null from the
        // interceptor.
        game.Connection.Intercept = static request =>
            request.RequestUri!.Host.StartsWith("asyncmp2", StringComparison.Ordinal) ? throw new HttpRequestException("No route.") : null;
        // The errors are announced before the race is entered, since the failed search for an
        // opponent reports them on the way.
        foreach (var error in (string[])["failed to get next game", "network error", "aborting race"])
            game.Test.ExpectError(error);

        Enter(game);
        game.Test.AdvanceUntil(() => game.Player.Shows("opponent can't be found"), "the alert");
        game.SettleAtHome();

        Assert.Equal((tickets, 0f), (Balance(game, CurrencyType.Tickets), game.Data.Ladder.Points));
    }

    [Fact]
    public void Whoever_stops_waiting_for_a_slow_download_is_back_home_with_the_fee()
    {
        using var game = HeadlessGame.StartLicensed(static game => OfferOnly(game));
        var download = new TaskCompletionSource();
        // The block on car files is installed only when LoadRaceState ends. Set earlier, it would
        // also hold up cars loaded before the race. The task in download is never completed, so
        // the wait can end only through the player.
        game.Resolve<LoadRaceState>().EndLoad += (_, _) =>
            game.Test.World.Content.BeforeLoad = address =>
                address.StartsWith("Cars/", StringComparison.Ordinal) ? download.Task : Task.CompletedTask;
        Enter(game);
        game.WaitFor<RaceState>();
        game.Test.AdvanceUntil(() => game.Player.Shows("Stop waiting"), "the loading indicator");

        game.Player.Press("Stop waiting");
        game.Test.Advance(1.0);
        game.Player.Press("Cancel");
        game.Test.AdvanceUntil(() => game.Player.Shows("opponent can't be found"), "the alert");
        game.SettleAtHome();

        // The fee took 5 tickets to 4, and calling the race off brings back the fifth.
        Assert.Equal(5, Balance(game, CurrencyType.Tickets));
    }

    [Fact]
    public void A_second_device_races_against_the_run_of_the_first()
    {
        using var network = new TestNetwork();
        var firstTime = network
            .AddDevice()
            .Play(static game =>
            {
                game.LaunchLicensed(static game => OfferOnly(game));
                game.Resolve<PlayerManager>().PlayerName = "Ada";
                Enter(game);
                game.Drive(new HeadlessDriver { Reaction = 0.5 });
                game.WaitForResults();
                return game.Resolve<PostPlayUIModel>().WinLoss.LocalPlayerTime;
            });

        // The offset is the first device's time less the beginner time of "OldPenny", turned from
        // milliseconds into seconds. If the first run took 12.5 s and the beginner time were 12000
        // ms, slowerBy would be 0.5. Reaction and elapsed time are added because the first
        // device's time is compared with their sum.
        var (name, replayedTime) = network
            .AddDevice()
            .Play(game =>
            {
                // Asks for an opponent of just this time.
                game.LaunchLicensed(game =>
                    OfferOnly(game, slowerBy: firstTime - (RivalSeed.Shipped.Vehicles["OldPenny"].BeginnerMs / 1000f))
                );
                Enter(game);
                game.Drive();
                var rival = game.Resolve<PostPlayUIModel>().Stats.RightPlayer!;
                return (rival.Name, rival.ReactionTime + rival.ElapsedTime);
            });

        Assert.Equal("Ada", name);
        Assert.Equal(firstTime, replayedTime, 0.05f);
    }

    /// <summary>Leaves one event in the pool: it costs one of five tickets, and pays 100 Cash beside the heat of its rarity.</summary>
    /// <param name="slowerBy">By default its rivals lose to anyone who drives well.</param>
    private static void OfferOnly(HeadlessGame game, int races = 1, float slowerBy = 0.5f)
    {
        // The event is changed in place in the game's own catalogue, so this has to run again for
        // each new game, as the second device does.
        var catalogue = game.Resolve<AppConfiguration>();
        var offer = catalogue.RaceEvents.Get("TestAndTune")!;
        offer.EntryFee = new CurrencyAmount(CurrencyType.Tickets, 1);
        offer.Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 100);
        // Both lists of speculative rewards are emptied, the event's and its colour's, so that
        // they add nothing to the fixed payout.
        offer.SpeculativeRewards = [];
        offer.Color!.SpeculativeRewards = [];
        offer.AttemptCooldownSeconds = offer.VictoryCooldownSeconds = 0;
        // The opponent is set before the setup is repeated. Enumerable.Repeat puts the same object
        // into each place, so all races of a series share this modifier.
        offer.RaceSetup[0].OpponentModifier = new RaceEventOpponentModifier { BaseWinRate = 0.5f, RaceTimeOffset = slowerBy };
        offer.RaceSetup = [.. Enumerable.Repeat(offer.RaceSetup[0], races)];
        // A majority decides: 1 race needs 1 win, and 3 races need 2.
        offer.MinimumWinsRequired = (races + 1) / 2;
        // This only removes events. The offer must already be in the pool, or the pool ends up
        // empty.
        game.Data.RaceEventPool.RaceEventPool.RemoveAll(other => other != offer);
        SetBalance(game, CurrencyType.Tickets, 5);
    }

    /// <summary>
    /// Takes the first card without looking at it, which is the wanted event only after OfferOnly
    /// has left a single one.
    /// </summary>
    private static void Enter(HeadlessGame game) => game.Player.Press(game.OpenRaceChoice()[0].RaceButton.Button);

    private static int Balance(HeadlessGame game, CurrencyType type) => game.Resolve<CurrencyManager>().GetCurrency(type).DisplayBalance;

    /// <summary>
    /// The item is addressed by the name of the enum member, for example "Dice", and its amount is
    /// replaced, not added to.
    /// </summary>
    private static void SetBalance(HeadlessGame game, CurrencyType type, int amount) =>
        game.Resolve<InventoryManager>().ResetToValue($"{type}", amount);

    private static int Durability(HeadlessGame game) => game.Resolve<GarageController>().GetSelectedVehicleSnapshot().Durability;
}
