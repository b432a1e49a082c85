/*
 * Checks the timers of the crate slots: starting, speeding up, skipping, paying and opening, and
 * what a restart or a changed clock leaves of them. The constructor puts two GoldCrates into slots
 * 0 and 1 of a fresh TestGame without starting a timer. The tests then drive the model through
 * Slots and move time on with Skip, or with Restart, which lets time pass while the game is
 * closed.
 */
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;

namespace Tests.AppCode.Crates;

public sealed class CrateSlotModelTests : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly TestGame game = new();

    /// <summary>
    /// The numbers in the tests rest on these values: 4 hours and 10 Gold per crate, and a sponsor
    /// of one hour whose bonus of 1 doubles the speed.
    /// </summary>
    public CrateSlotModelTests()
    {
        var crate = game.Catalogue.Inventory.Get<Crate>("GoldCrate")!;
        crate.UnlockDurationSeconds = 4 * 3600;
        crate.EarlyUnlockCost = new CurrencyAmount(CurrencyType.Gold, 10);
        Sponsor.Duration = 3600f;
        Sponsor.AbilityProgram = "CrateSpeedBonus = 1;";
        Slots.TrySlotCrate(crate.ID);
        Slots.TrySlotCrate(crate.ID);
    }

    private CrateSlotModel Slots => game.Get<CrateSlotModel>();

    private Sponsorship Sponsor => game.Catalogue.Expirables.Get<Sponsorship>("TarnwickFreight")!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void One_timer_runs_at_a_time_and_a_ready_crate_is_opened_once()
    {
        var ready = new List<int>();
        Slots.SlotReadyToOpen += ready.Add;
        Assert.Equal(TimedUnlockSlotError.None, Slots.StartUnlocking(1));
        Assert.Equal(TimedUnlockSlotError.AnotherSlotUnlocking, Slots.StartUnlocking(0));
        Assert.Null(Slots.OpenItemInSlot(1));

        game.Skip(4 * Hour);

        Assert.Equal([1], ready);
        Assert.Equal(TimedUnlockSlotError.NoTimeLeftToSkip, Slots.StartUnlocking(1));
        // Slot 1 still holds its ready crate, but a finished timer no longer blocks another slot.
        Assert.Equal(TimedUnlockSlotError.None, Slots.StartUnlocking(0));
        Assert.NotNull(Slots.OpenItemInSlot(1));
        Assert.Null(Slots.OpenItemInSlot(1));
        Assert.Equal(1, game.Save.Inventory["GoldCrate"]);
    }

    /// <summary>
    /// The price is 10 Gold times the share of the 14400 seconds that is left, rounded up: 7200
    /// left gives 5, and 1 left gives 0.0007, so 1.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(7200, 5)]
    [InlineData(14399, 1)]
    public void Opening_early_costs_the_share_of_the_time_that_is_left(int waitedSeconds, int price)
    {
        Assert.Equal(TimedUnlockSlotError.CannotUnlockEarly, Slots.UnlockEarly(0));
        Slots.StartUnlocking(0);
        game.Skip(TimeSpan.FromSeconds(waitedSeconds));
        Assert.Equal(10, Slots.CalculateEarlyUnlockCost(1)!.Amount);
        // Subscribed before the payment, so neither the payment nor the 5 hours skipped at the end
        // may raise the event.
        Slots.SlotReadyToOpen += _ => Assert.Fail("The old timer still ran.");

        game.SetBalance(CurrencyType.Gold, price - 1);
        Assert.Equal(TimedUnlockSlotError.InsufficientFunds, Slots.UnlockEarly(0));
        game.SetBalance(CurrencyType.Gold, price);
        Assert.Equal(TimedUnlockSlotError.None, Slots.UnlockEarly(0));

        Assert.Equal((true, 0), (Slots.IsReadyToOpen(0), game.Balance(CurrencyType.Gold)));
        game.Skip(5 * Hour);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_sponsor_speeds_up_only_the_time_in_which_it_is_active(bool comesFirst, bool isClosed)
    {
        if (!comesFirst)
            Slots.StartUnlocking(0);
        game.Get<SponsorshipModel>().AddSponsorship(Sponsor);
        if (comesFirst)
            Slots.StartUnlocking(0);
        // The remaining time is reckoned at the present speed, 4 / 2 = 2 hours, and does not
        // foresee the end of the sponsorship.
        Assert.Equal(2.0, Slots.GetTimeRemaining(0).TotalHours, 3);

        if (isClosed)
            game.Restart(closedFor: 1.5 * Hour);
        else
            game.Skip(1.5 * Hour);

        // One hour at double speed and half an hour at normal speed do 2.5 hours of work, which
        // leaves 1.5 of the 4.
        Assert.Equal(1.5, Slots.GetTimeRemaining(0).TotalHours, 3);
    }

    [Fact]
    public void A_crew_member_speeds_up_only_the_rest_of_a_running_timer()
    {
        var member = game.Catalogue.Inventory.GetItems<CrewMember>()[0];
        member.AbilityProgram = "CrateSpeedBonus = 1;";
        game.Get<InventoryManager>().AwardInGame(member.ID, 1);
        Slots.StartUnlocking(0);
        game.Skip(2 * Hour);

        Assert.True(game.Get<CrewModel>().TryFinalizeAdjustments([member], out _));

        // The first 2 hours passed at normal speed; only the 2 that were left are halved.
        Assert.Equal(1.0, Slots.GetTimeRemaining(0).TotalHours, 3);
    }

    [Theory]
    [InlineData(TimedUnlockSkipTimeSource.Ad, 0)]
    [InlineData(TimedUnlockSkipTimeSource.Game, 1)]
    public void Only_an_ad_makes_the_next_ad_wait(string source, int offeredHours)
    {
        Assert.Equal(TimedUnlockSlotError.NoTimeLeftToSkip, Slots.AdvanceUnlockTimeForSlot(0, Hour, source));
        Slots.StartUnlocking(0);

        Slots.AdvanceUnlockTime(Slots.GetWatchVideoSkipTime(0), source);

        Assert.Equal(offeredHours * Hour, Slots.GetWatchVideoSkipTime(0));
        game.Restart(closedFor: Hour);
        // 4 hours less the skipped one and the closed one leave 2, and after that closed hour an
        // ad may skip an hour again.
        Assert.Equal((2 * Hour, Hour), (Slots.GetTimeRemaining(0), Slots.GetWatchVideoSkipTime(0)));
        Slots.AdvanceUnlockTime(3 * Hour, source);
        Assert.True(Slots.IsReadyToOpen(0));
    }

    [Theory]
    [InlineData("was paid open")]
    [InlineData("was ready while the game ran")]
    [InlineData("was ready while the game was closed")]
    public void A_crate_stays_ready_when_the_clock_turns_out_to_be_ahead(string crate)
    {
        Slots.StartUnlocking(0);
        if (crate == "was paid open")
            Slots.UnlockEarly(0);
        else if (crate == "was ready while the game ran")
            game.Skip(4 * Hour);
        else
            game.Restart(closedFor: 4 * Hour);
        Slots.StartUnlocking(1);

        // The clock goes back a day, to before the start of slot 1's timer. Its wait must then be
        // the full 4 hours, not 28.
        game.SetClock(ahead: -24 * Hour);
        Assert.Equal((true, false), (Slots.IsReadyToOpen(0), Slots.IsReadyToOpen(1)));
        game.Restart();

        Assert.Equal((TimeSpan.Zero, 4 * Hour), (Slots.GetTimeRemaining(0), Slots.GetTimeRemaining(1)));
    }

    [Fact]
    public void To_open_the_game_once_a_crate_is_ready_does_not_count_as_play()
    {
        Slots.StartUnlocking(0);
        // Held from before the restart; a timer that ran out while the game was closed must not
        // count as a difference.
        var earlier = game.Data.CrateSlots;

        game.Restart(closedFor: 5 * Hour);

        Assert.False(game.Data.CrateSlots.DiffersFrom(earlier));
    }

    [Fact]
    public void A_crate_that_is_missing_from_the_catalogue_stays_until_its_slot_is_needed()
    {
        game.Data.CrateSlots.Slots[0].ItemID = "HostedCrate";
        game.Restart();

        // Two slots are taken, so Count - 2 crates fill the rest, and the unknown crate stays
        // while another slot is free.
        for (var free = Slots.GetSlots().Count - 2; free > 0; free--)
            Slots.TrySlotCrate("GoldCrate");
        Assert.Equal("HostedCrate", Slots.GetSlot(0)!.ItemID);

        Assert.Equal(TimedUnlockSlotError.None, Slots.TrySlotCrate("GoldCrate"));
        Assert.Equal("GoldCrate", Slots.GetSlot(0)!.ItemID);
        Assert.False(Slots.HasEmptySlots());
    }

    [Fact]
    public void Fewer_slots_destroy_no_crate_but_take_no_new_one()
    {
        game.Catalogue.CrateSlotSystemConfig.MaxSlots = 1;
        game.Restart();
        Slots.StartUnlocking(0);
        game.Skip(4 * Hour);

        Assert.NotNull(Slots.OpenItemInSlot(0));

        Assert.NotNull(Slots.GetItemInSlot(1));
        // Slot 0 is empty now, but the crate in slot 1 already uses up the limit of 1.
        Assert.Equal(TimedUnlockSlotError.AllSlotsFull, Slots.TrySlotCrate("GoldCrate"));
    }
}
