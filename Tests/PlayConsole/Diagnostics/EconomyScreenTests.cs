/*
 * Plays the console screens that change currencies, items, crate slots and whole saves, and checks
 * the running game behind them. Each test presses buttons through the console driver, then reads
 * the result from the managers or data resolved from the same game. Time passes only as the test
 * skips or advances it, so timers and downloads end under its control. The last two tests replace
 * the save itself, one with an edited copy and one with a record fetched from the server by key.
 */
using Lattix.DesignConsole;
using Lattix.DesignConsole.Screens.Economy;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Util.Time;
using PDLX.Crates.Slots;
using PDLX.SaveData;
using PDLX.Server.Rewards;

namespace Tests.Play.DesignConsole.Diagnostics;

public sealed class EconomyScreenTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so every test has its own game,
    /// which Dispose ends.
    /// </summary>
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>
    /// Resolved on every read, so no test keeps a Currency from before a save was replaced.
    /// </summary>
    private Currency Cash => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Balances_follow_the_typed_values_without_wrapping_around()
    {
        var console = game.OpenConsole("Currency");
        // Returns the balance the game really has after the press, which may differ from the one
        // typed.
        int Set(int balance)
        {
            console.Type("Cash Balance", $"{balance}").Press("Set Balances");
            return Cash.Balance;
        }

        // Tuple elements are evaluated from left to right, so this raises the balance to 5000 and
        // then lowers it to 200.
        Assert.Equal((5000, 200), (Set(5000), Set(200)));
        console.Press("Skip Balance Modification On Spend");
        // Lowering 200 to 1 counts as spending, which the switch keeps from touching the balance,
        // so 200 remains.
        Assert.Equal(200, Set(1));
        console.Press("Skip Balance Modification On Spend");
        // The result may fall short of the maximum by up to a million, but a sum that overflowed
        // would be negative and fail.
        Assert.InRange(Set(int.MaxValue), int.MaxValue - 1_000_000, int.MaxValue);
        console.Press("Reset Earned/Spent");
        Assert.Equal((0, "0"), (Cash.Balance, console.Read("Cash Balance")));
    }

    [Fact]
    public void Item_counts_never_go_below_zero()
    {
        var inventory = game.Resolve<InventoryManager>();
        // The exact type is compared because an item of a derived class would pass a plain type
        // test, while the screen opened below is the one named after InventoryItem.
        var item = game.Resolve<IAppConfiguration>().Inventory.First(static item => item.GetType() == typeof(InventoryItem));
        // The closing "No" declines the gain of 100, so only the single item from "Own 1 of all"
        // is there.
        var console = game.OpenConsole("Inventory", nameof(InventoryItem), "Own 1 of all", "Gain 100 of all", "No");
        Assert.Equal(1, inventory[item.ID]);

        // The title of the last button contains the count, so pressing it already proves that 1 +
        // 100 made 101.
        console.Press("Gain 100 of all", "Yes", $"{item.ID}: {item.Name} = 101");
        // A negative award must not work as a spend: 101 stays 101.
        console.Type("Award amount", "-500").Press("Award");
        Assert.Equal(101, inventory[item.ID]);

        // Spending 500 of 101 stops at 0 instead of reaching -399.
        console.Type("Spend amount", "500").Press("Spend");
        Assert.Equal(0, inventory[item.ID]);
    }

    [Fact]
    public void An_expirable_is_bought_and_runs_out()
    {
        var save = game.Resolve<ISaveGameBase>();
        var item = game.Resolve<IAppConfiguration>().Expirables.First();
        var console = game.OpenConsole().Push(new DesignConsoleBrowseExpirablesDataScreen(save)).Press("Purchase");
        Assert.False(item.IsExpired(save.Expirables, GameTime.Now));

        console.Press("Expire In 15 Seconds");
        // One second more than the 15 that the button leaves.
        game.Test.Skip(TimeSpan.FromSeconds(16));

        Assert.True(item.IsExpired(save.Expirables, GameTime.Now));
        Assert.DoesNotContain("Expire Now", console.Buttons);
    }

    [Fact]
    public void A_slot_cleared_while_unlocking_never_reports_that_it_is_ready()
    {
        var slots = game.Resolve<CrateSlotModel>();
        var readySlots = new List<int>();
        // Subscribed before any slot is filled, so that no report can be missed.
        slots.SlotReadyToOpen += readySlots.Add;
        var console = game.OpenConsole("Crate Slots");
        var shortest = console.Buttons.First(static title => title.Contains(" - ", StringComparison.Ordinal));
        // The same crate is added twice, which fills slots 0 and 1 with equal unlocking times.
        console.Press(shortest, shortest, "Start Unlocking Slot 0");
        // Read before the slot is cleared, and used for both waits, since slot 1 holds the same
        // crate.
        var remaining = slots.GetTimeRemaining(0);

        console.Press("Clear Slot 0");
        // Passes the moment at which slot 0 would have been ready, had it not been cleared.
        game.Test.Skip(remaining + TimeSpan.FromSeconds(1));
        console.Press("Start Unlocking Slot 1");
        game.Test.Skip(remaining + TimeSpan.FromSeconds(1));
        game.Test.AdvanceFrames(2);
        console.Press("Open All Ready Items");

        // Slot 1 may be reported more than once, but a single report of slot 0 fails the test.
        Assert.Equal([1], readySlots.Distinct());
        Assert.All(slots.GetSlots(), static slot => Assert.True(slot.IsEmpty));
    }

    [Fact]
    public void An_edited_copy_of_the_save_replaces_the_game_only_when_it_is_loaded_into_it()
    {
        Cash.AwardInGame(100, "test");
        var (balance, spent) = (Cash.Balance, game.Resolve<ICurrencyData>().GetSpent(CurrencyType.Cash));
        var console = game.OpenConsole().Push(new RecoveryScreen(game));
        // Announced before the request, because the server's refusal of the unknown key is logged
        // as an error.
        game.Test.ExpectError("Forbidden");
        console.Type("Key", "another player").Press("Download data for above key");
        game.Test.AdvanceUntil(() => console.Shows("Error loading data."), "the refusal");

        // The first value takes the copy far below the awarded balance before the second raises
        // it. The comparison of the spent amount at the end shows that this dip is not booked as
        // spending.
        console.Press("Load data from local game").Type("Cash balance", "4").Type("Cash balance", "43210");
        Assert.Equal(balance, Cash.Balance);

        console.Press("Load data into game");
        game.Test.AdvanceUntil(() => Cash.Balance == 43210, "the recovered game");
        Assert.Equal(spent, game.Resolve<ICurrencyData>().GetSpent(CurrencyType.Cash));
    }

    [Fact]
    public void A_save_that_support_has_prepared_is_downloaded_by_its_key_and_replaces_the_game()
    {
        Cash.AwardInGame(777, "test");
        var balance = Cash.Balance;
        var saves = game.Resolve<PDLXSaveManager>();
        // The record is taken while the balance is still whole. Spending all of it afterwards
        // means that it can return only through the download.
        var record = saves.SaveDataToString(saves.CurrentSaveGame, new Metadata(saves.CurrentAppVersion, saves.MinAppVersion));
        var key = game.Test.Await(game.OwnNetwork!.Server.RunAsync(context => RewardsService.PrepareRecovery(context, record)));
        Cash.Spend(balance, "test");

        var console = game.OpenConsole("Currency").Push(new RecoveryScreen(game)).Type("Key", key).Press("Download data for above key");
        game.Test.AdvanceUntil(() => console.Shows("Date Saved: "), "the download", timeoutSeconds: 5);
        console.Press("Load data into game");

        game.Test.AdvanceUntil(() => Cash.Balance == balance, "the recovered game");
        // Popping the recovery screen uncovers the Currency screen, opened on the old save, which
        // must now say that its save was replaced.
        Assert.True(console.Pop().Shows(SaveGameScreen.ReplacedNotice));
    }
}
