/*
 * Checks which race events are offered and how races, rerolls and cooldowns change the pool. The
 * constructor levels seven events and makes them the whole pool, so a test changes only the
 * property it is about. GetSelectedEvents draws three offers and keeps them in the save, which is
 * why DrawAnew clears them first. Random draws are tested through setups with one possible or all
 * but certain result.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData.RaceResult;

namespace Tests.AppCode.RaceEvents;

public sealed class RaceEventPoolTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly RaceEvent[] events;

    /// <summary>The pool holds seven events that are free, equally common and open to every car.</summary>
    public RaceEventPoolTests()
    {
        var plain = game.PlainEvent();
        events = game.Catalogue.RaceEvents.GetItems<RaceEvent>()[..7];
        foreach (var raceEvent in events)
        {
            (raceEvent.Rarity, raceEvent.Color, raceEvent.RaceSetup) = (plain.Rarity, plain.Color, plain.RaceSetup);
            (raceEvent.EntryFee, raceEvent.VehicleRequirements, raceEvent.OfferConditions) = (default, [], null);
        }

        // Emptied first, so that the pool holds these seven and nothing the new game had unlocked.
        game.Data.RaceEventPool.RaceEventPool.Clear();
        Array.ForEach(events, Pool.UnlockEvent);
    }

    private RaceEventPoolSaveDataManager Pool => game.Get<RaceEventPoolSaveDataManager>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Three_offers_stay_over_a_restart_and_a_die_buys_three_others()
    {
        game.SetBalance(CurrencyType.Dice, 1);
        // Copied into an array, so the reroll can't change what is compared later.
        RaceEvent[] first = [.. Pool.GetSelectedEvents()];
        Assert.True(Pool.Reroll());
        RaceEvent[] second = [.. Pool.GetSelectedEvents()];

        Assert.False(Pool.Reroll());
        game.Restart();

        // Six different events in two sets of three means that the reroll repeated none; the
        // seventh leaves room for it.
        Assert.Equal(6, first.Union(second).Count());
        Assert.Equal(second, Pool.GetSelectedEvents());
    }

    [Fact]
    public void A_reroll_with_nothing_else_to_offer_keeps_the_die()
    {
        game.SetBalance(CurrencyType.Dice, 1);
        // Leaves three events for three offers, so a reroll could show nothing new and must not
        // take the die.
        Array.ForEach(events[3..], Pool.LockEvent);
        RaceEvent[] shown = [.. Pool.GetSelectedEvents()];

        Assert.False(Pool.Reroll());

        Assert.Equal(shown, Pool.GetSelectedEvents());
        Assert.Equal(1, game.Balance(CurrencyType.Dice));
    }

    [Fact]
    public void The_first_offer_is_affordable_when_any_is()
    {
        game.SetBalance(CurrencyType.Tickets, 0);
        Array.ForEach(events[1..], static raceEvent => raceEvent.EntryFee = new CurrencyAmount(CurrencyType.Tickets, 1));

        // An arbitrary first pick would be the free event about once in seven draws, so ten hits
        // in a row rule out luck.
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal(events[0], DrawAnew()[0]));
    }

    [Fact]
    public void Rarity_rerolls_keep_the_rarest_pick()
    {
        // Half the weight gives this event 0.5 of 6.5, or 1 in 13 per draw; with 300 rerolls it is
        // practically certain to turn up once and must then be kept.
        events[6].Rarity = new RaceEventRarity { Weight = events[0].Rarity!.Weight / 2f };
        game.Get<EvaluatorVariablesFactory>().Template["rarityRerolls"] = 300;

        Assert.Equal(events[6], DrawAnew()[0]);
    }

    /// <summary>
    /// The cooldowns are 60 minutes after an attempt and 120 after a victory, so the cases lie one
    /// minute to either side, and a win still rests at 61 where a loss doesn't.
    /// </summary>
    [Theory]
    [InlineData(PlayerLost, 59, true)]
    [InlineData(PlayerLost, 61, false)]
    [InlineData(PlayerWon, 61, true)]
    [InlineData(PlayerWon, 121, false)]
    public void A_raced_event_rests(RaceEventPoolSaveData.RaceResult result, int minutesLater, bool rests)
    {
        // With three events left, the one to be raced is sure to be among the offers.
        Array.ForEach(events[3..], Pool.LockEvent);
        (events[0].AttemptCooldownSeconds, events[0].VictoryCooldownSeconds) = (3600, 7200);
        game.Race(events[0], result);

        game.Restart(TimeSpan.FromMinutes(minutesLater));

        Assert.Equal(rests, Pool.IsOnCooldown(events[0], game.Now));
    }

    [Fact]
    public void A_chain_moves_on_with_a_victory_and_begins_again_after_a_loss()
    {
        var (first, second) = (events[0], events[1]);
        (first.NextEvent, first.EventsToRemoveUponVictory, second.FirstEvent) = (second, [first], first);
        // Locked at first, so only the victory can bring the second event into the pool.
        Pool.LockEvent(second);

        game.Race(first, PlayerWon);
        // Unlocking by level must not bring back the first event, which the victory removed.
        Pool.UnlockEventsByLevel(1);
        Assert.Equal(second, Pool.GetSelectedEvents()[0]);
        Assert.DoesNotContain(first, game.Data.RaceEventPool.RaceEventPool);

        // Quitting counts as a loss: the chain returns to its first event and the second leaves
        // the pool.
        game.Race(second, PlayerQuit);
        Assert.Contains(first, game.Data.RaceEventPool.RaceEventPool);
        Assert.DoesNotContain(second, game.Data.RaceEventPool.RaceEventPool);
    }

    private List<RaceEvent> DrawAnew()
    {
        game.Data.RaceEventPool.SelectedRaceEvents.Clear();
        return Pool.GetSelectedEvents();
    }
}
