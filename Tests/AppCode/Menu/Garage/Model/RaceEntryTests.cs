/*
 * Checks the conditions for entering a race: a complete car, enough durability, the fee and, if a
 * crate is at stake, a free crate slot. Each test starts a licensed headless game with 5 tickets
 * and a race that costs 2. Enter without arguments expects the entry to finish without a question,
 * and the other overload answers one dialog on the way. The ticket balance then shows whether the
 * fee was taken.
 */
using Engine.Assets;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.AppCode.Menu.Garage.Model;

public sealed class RaceEntryTests : IDisposable
{
    private const string Tickets = nameof(CurrencyType.Tickets);

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();
    private readonly RaceEvent race = DataAsset.Create<RaceEvent>("race");

    public RaceEntryTests()
    {
        race.EntryFee = new CurrencyAmount { Currency = CurrencyType.Tickets, Amount = 2 };
        Inventory.ResetToValue(Tickets, 5);
    }

    private GarageController Garage => game.Resolve<GarageController>();

    private InventoryManager Inventory => game.Resolve<InventoryManager>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The alert names the missing parts in the order of the body's part types and changes to the
    /// plural for two. The refusal comes before the fee, so all 5 tickets remain.
    /// </summary>
    [Theory]
    [InlineData(1, "Part is missing:\n • Engine")]
    [InlineData(2, "Parts are missing:\n • Engine\n • Intake")]
    public void A_car_with_empty_slots_may_not_race(int emptySlots, string alert)
    {
        var loadout = Garage.VehicleSelection.Loadout!;
        foreach (var type in loadout.VehicleBody.PartTypes.Skip(1).Take(emptySlots))
            loadout[type] = null;

        Assert.False(Enter(alert, "OK"));
        Assert.Equal(5, Inventory[Tickets]);
    }

    /// <summary>
    /// A remainder of 0.8 is refused and exactly 1 is enough.
    /// </summary>
    [Fact]
    public void A_car_needs_a_whole_point_of_durability()
    {
        var car = Garage.GetSelectedVehicleData();
        game.Resolve<DurabilityController>().SetDurability(car, 0.8f);
        Assert.False(Enter($"{car.Vehicle.Name} is too damaged.", "OK"));

        game.Resolve<DurabilityController>().SetDurability(car, 1f);
        Assert.True(Enter());
    }

    [Fact]
    public void The_fee_is_charged_whole_or_not_at_all()
    {
        // The balance goes from 5 to 3 to 1. The third entry fails without taking the last ticket.
        Assert.Equal([true, true, false], [Enter(), Enter(), Enter()]);
        Assert.Equal(1, Inventory[Tickets]);
    }

    [Fact]
    public void Full_crate_slots_ask_once_and_only_for_a_race_that_gives_a_crate()
    {
        var catalogue = game.Resolve<AppConfiguration>();
        var slots = game.Resolve<CrateSlotController>();
        while (slots.HasEmptySlots())
            game.Resolve<CrateSlotModel>().TryAddItemToSlot(catalogue.Inventory.GetItems<Crate>()[0].ID);
        // With all slots full but no crate to win, the entry goes through without a question and
        // costs 2 tickets.
        Assert.True(Enter());

        race.Rewards.AddInventory(catalogue.CrateLoop.LoopToken!.ID, 1);
        Assert.False(Enter($"You won't earn the {catalogue.CrateLoop.LoopToken.Name} from this race.", "Cancel"));
        // Cancelling takes nothing, so the balance is still the 3 left by the first entry.
        Assert.Equal(3, Inventory[Tickets]);

        // No dialog is answered here, so the entry would not finish if the question were asked a
        // second time.
        Assert.True(Enter());
    }

    private bool Enter() => game.Test.Await(Garage.EnterRaceEventAsync(race));

    private bool Enter(string expectedDialog, string answer)
    {
        // The entry is not awaited yet, because it cannot finish until its dialog is answered. The
        // task is kept and awaited after the button is pressed.
        var entry = Garage.EnterRaceEventAsync(race);
        game.Player.WaitUntil(() => game.Player.Shows(expectedDialog), expectedDialog);
        game.Test.Advance(0.3);
        game.Player.Press(answer);
        return game.Test.Await(entry);
    }
}
