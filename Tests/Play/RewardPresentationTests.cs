/*
 * Checks how granted rewards are announced, paid out and stored in a licensed headless game. Tests
 * either grant a reward and present it in one go, or apply it to the save first and let a
 * processing run present what is waiting. These tasks are kept unawaited while the test presses
 * the dialogs' buttons, and are awaited afterwards. Several tests break into a run with a menu
 * exit, a save reset, a save conflict or a failing listener, and check what is left for the next
 * run.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.Crates;
using PDLX.Crates.Opening;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.SaveData;

namespace Tests.Play;

public sealed class RewardPresentationTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();
    private readonly List<string> flights = [];

    /// <summary>
    /// Subscribed before a test grants anything, so the list holds the flights in the order they
    /// start.
    /// </summary>
    public RewardPresentationTests() => game.Resolve<FlyingCoinService>().CoinDispenseStarted += type => flights.Add(type.Name);

    private RewardProcessingService Rewards => game.Resolve<RewardProcessingService>();

    private ProjectPart Hobnail => game.Resolve<AppConfiguration>().Inventory.Get<ProjectPart>("Project_Hobnail")!;

    /// <summary>
    /// Collected pieces do not count as owning the car; only a vehicle with the unlocked body does.
    /// </summary>
    private bool OwnsHobnail => game.Resolve<GameDataManager>().GetOwnedVehicle(Hobnail.UnlockedVehicleBody) is not null;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_part_is_announced_once_before_any_coin_flies()
    {
        var shown = 0;
        Rewards.DefaultRewardShown += () => shown++;

        // The grant and a general processing run overlap on purpose: both could present the same
        // hat, yet it must be shown once.
        var presentation = Task.WhenAll(
            Grant(new RewardData().AddCurrency(CurrencyType.Cash, 100).AddInventory("TripleHat", 1)),
            Rewards.ProcessAllRewardsAsync()
        );
        // The announcement is still waiting for its button after two seconds, so no coin may have
        // started.
        game.Test.Advance(2.0);
        Assert.Empty(flights);
        Acknowledge("You've unlocked Triple Hat!");
        game.Test.Await(presentation);

        Assert.Equal(["CashCoins", "TripleHat"], flights);
        Assert.Equal(1, shown);
    }

    [Fact]
    public void A_restoration_is_begun_fed_and_finished()
    {
        // Three pieces are fewer than QuantityNeeded: the project starts and the toast counts to
        // 3, but the car is not handed over.
        var begun = Grant(new RewardData().AddInventory(Hobnail.ID, 3));
        Acknowledge("You've started restoring Hobnail!");
        game.Test.AdvanceUntil(() => game.Player.Shows($"3 / {Hobnail.QuantityNeeded}"), "the toast to count");
        game.Test.Await(begun);
        Assert.False(OwnsHobnail);

        var finished = Grant(new RewardData().AddInventory(Hobnail.ID, 500));
        Acknowledge("Hobnail is ready to race!");
        game.Test.Await(finished);

        Assert.True(OwnsHobnail);
        Assert.Empty(game.Resolve<GameDataManager>().GetUnseenParts());
    }

    [Fact]
    public void A_car_finished_while_the_player_leaves_the_menu_is_handed_over_next_time()
    {
        // Marks the project as already started, so that the full grant leads to the "ready to
        // race" announcement, not the "started restoring" one.
        game.Resolve<CarRestorationModel>().AddLastKnownStartedProject(Hobnail.ID);
        var presentation = Grant(new RewardData().AddInventory(Hobnail.ID, Hobnail.QuantityNeeded));

        // Leaving the menu must end the presentation without a button press. The car stays unowned
        // until a later run announces it.
        NotificationCenter.DefaultCenter.PostNotification("MainMenuExitNotification", this);
        game.Test.Await(presentation);
        Assert.False(OwnsHobnail);

        _ = Rewards.ProcessAllRewardsAsync();
        Acknowledge("Hobnail is ready to race!");
        Assert.True(OwnsHobnail);
    }

    [Fact]
    public void Held_crates_are_opened_one_by_one_even_after_a_run_that_failed()
    {
        var opened = new List<string>();
        game.Resolve<CrateService>().CrateOpened += (crate, _) => opened.Add(crate.ID);
        // The listener removes itself before it throws, so just the first run fails and the later
        // ones can show that processing still works.
        Rewards.PostDispenseCoinsAndProcessCompletions += Fail;
        var failed = Rewards.ProcessAllRewardsAsync();
        new RewardData().AddInventory("GoldCrate", 1).AddInventory("CrateToken", 1).Apply(game.Resolve<RewardDataContext>(), "test");

        // Two runs overlap here. Each crate must still be opened a single time, in the order
        // asserted below.
        var runs = Task.WhenAll(Rewards.ProcessAllRewardsAsync(), Rewards.ProcessAllRewardsAsync());
        game.SettleDialogs(() => runs.IsCompleted);

        Assert.True(failed.IsFaulted && runs.IsCompletedSuccessfully);
        Assert.Equal(["BiscuitTin", "GoldCrate"], opened);

        void Fail(RewardData? rewards)
        {
            Rewards.PostDispenseCoinsAndProcessCompletions -= Fail;
            throw new InvalidOperationException("A listener has failed.");
        }
    }

    [Fact]
    public void A_new_game_announces_nothing_of_the_one_before()
    {
        new RewardData().AddInventory("TripleHat", 1).AddInventory(Hobnail.ID, 3).Apply(game.Resolve<RewardDataContext>(), "test");
        var run = Rewards.ProcessAllRewardsAsync();
        game.Test.AdvanceUntil(() => game.Player.Shows("You've started restoring Hobnail!"), "the first announcement");

        // The reset comes while the first announcement is open and the hat is still to be
        // announced. The run must end by itself, and the extra second gives a leftover
        // announcement time to appear.
        game.Resolve<PDLXSaveManager>().FullSaveReset();
        game.Test.Await(run);
        game.Test.Advance(1.0);

        Assert.False(game.Player.Shows("You've unlocked Triple Hat!"));
    }

    [Fact]
    public void Crates_that_a_save_conflict_interrupts_are_opened_by_the_next_menu()
    {
        new RewardData().AddInventory("GoldCrate", 2).Apply(game.Resolve<RewardDataContext>(), "test");
        var run = Rewards.ProcessAllRewardsAsync();
        game.Test.AdvanceUntil(() => game.Test.World.Scenes.Find<CrateDialog>() is not null, "the first crate");

        // The conflict ends the run with the first crate's dialog open. Returning home must then
        // open what remains, leaving no gold crate in the inventory and none pending.
        NotificationCenter.DefaultCenter.PostNotification(AbstractSaveManager.ConflictSceneWillDisplayNotification, this);
        game.Test.Await(run);
        game.SettleAtHome();

        Assert.Equal((0, null), (game.Resolve<InventoryManager>()["GoldCrate"], game.Resolve<CrateService>().GetPendingCrate()));
    }

    [Theory]
    [InlineData(DeferredPurchaseResultState.Failure, true)]
    [InlineData(DeferredPurchaseResultState.Cancel, false)]
    public void A_purchase_for_money_blocks_the_screen_until_it_ends(DeferredPurchaseResultState end, bool showsError)
    {
        var purchase = game.Resolve<IPurchaseResultFactory>().CreateDeferredPurchaseResult();
        var failures = 0;

        // Failure and cancellation both call the failure callback once; they differ in that a
        // cancelled purchase shows no error text.
        purchase.HandlePurchaseResult(null, () => failures++, null);
        game.Player.WaitUntil(() => game.Player.Shows("Please Wait"), "the wait message");
        purchase.Finish(end, null);
        game.Test.Advance(0.5);

        Assert.Equal((false, showsError, 1), (game.Player.Shows("Please Wait"), game.Player.Shows("Unknown error."), failures));
    }

    /// <summary>
    /// Hands back the running task, because awaiting it here would block on a dialog that the test
    /// has yet to acknowledge.
    /// </summary>
    private Task Grant(RewardData reward) => Rewards.GrantConfigRewardPrepareAndDispenseAsync(reward, "test");

    private void Acknowledge(string text)
    {
        game.Player.WaitUntil(() => game.Player.Shows(text), text);
        game.Test.Advance(0.5);
        game.Player.Press("great");
    }
}
