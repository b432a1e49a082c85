/*
 * Plays the life of a crate through the real interface of a headless game: winning it, waiting or
 * paying for its timer, opening it, changing cards and collecting them. Most steps press buttons
 * by their visible text, then advance the game's time until the screen has caught up. The helpers
 * at the end put a crate into a slot, open one at once and wait for its cards. Services are
 * resolved again on each use, so that a test can restart the game and go on with the current ones.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Badges;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Opening;
using PDLX.Crates.Slots;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.StateMachine.Game;
using PDLX.Tips;

namespace Tests.Play;

/// <summary>From a slot on the home page to the collected cards.</summary>
public sealed class CrateTests : IDisposable
{
    /// <summary>
    /// Gives the player one of every part that is no car, already marked as seen, and 50 Gold. The
    /// tests' Gold sums start from that 50.
    /// </summary>
    private readonly HeadlessGame game = HeadlessGame.StartLicensed(static game =>
    {
        var inventory = game.Resolve<InventoryManager>();
        foreach (
            var part in game.Resolve<AppConfiguration>().Inventory.GetItems<VehiclePart>().Where(static part => part is not VehicleBody)
        )
            inventory.ResetToValue(part.ID, 1);
        game.Resolve<GameDataManager>().MarkAllPartsAsSeen();
        inventory.ResetToValue(nameof(CurrencyType.Gold), 50);
    });

    private CrateSlotModel Slots => game.Resolve<CrateSlotModel>();

    /// <summary>
    /// Searches the scenes on each call, so it is empty once the cards are gone. A card kept in a
    /// variable does not follow a restart.
    /// </summary>
    private CrateDialogCardEntry[] Cards => [.. game.Test.World.Scenes.FindAll<CrateDialogCardEntry>()];

    /// <summary>
    /// Texts instead of the results themselves, so that cards from before and after a restart can
    /// be compared.
    /// </summary>
    private string[] Rewards => [.. Cards.Select(static card => card.LastDisplayedSlotResult!.GetDebugString())];

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_won_crate_takes_the_last_slot_and_full_slots_ask_once()
    {
        var offer = game.Resolve<AppConfiguration>().RaceEvents.Get("TestAndTune")!;
        // Without cooldowns the same event can be entered again right after the win.
        offer.AttemptCooldownSeconds = offer.VictoryCooldownSeconds = 0;
        offer.RaceSetup[0].OpponentModifier = new RaceEventOpponentModifier { BaseWinRate = 0.9f, RaceTimeOffset = 1f };
        // With a single offer left, the first card of the race choice is certain to be this one.
        game.Data.RaceEventPool.RaceEventPool.RemoveAll(other => other != offer);
        // Fills slots 0 to 2, so that the crate won next has to land in slot 3.
        for (var crate = 0; crate < 3; crate++)
            Slot("GoldCrate");

        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();
        Assert.Equal("BiscuitTin", Slots.GetSlot(3)!.ItemID);

        var race = game.OpenRaceChoice().First(card => card.RaceEvent == offer).RaceButton;
        game.Player.Press(race);
        game.Player.WaitUntil(() => game.Player.Shows("No space for crates!"), "the question");
        // Once the question has been answered, the same button must start the race without asking
        // again.
        game.SettleDialogs(() => race.Button.CanInteract);
        game.Player.Press(race);
        game.WaitFor<RaceState>();
    }

    [Fact]
    public void A_crate_runs_down_while_the_game_is_closed_and_pays_what_its_cards_show()
    {
        Slot("SilverCrate");
        game.Player.Press("Start");
        game.SettleDialogs();

        // The crate takes three hours. After two hours and ten seconds 59 minutes and 50 seconds
        // are left, shown as 59m; the next hour finishes it.
        Restart(TimeSpan.FromHours(2, seconds: 10));
        Assert.True(game.Player.Shows("59m"));
        Restart(TimeSpan.FromHours(1));
        var cash = Get(CurrencyType.Cash);
        var before = cash.Balance;
        var earned = new Dictionary<string, int>();
        // Keeps the last amount for each ID, not a sum. It is attached after the second restart,
        // to the inventory that will pay out this crate.
        game.Resolve<InventoryManager>().Earned += (id, amount) => earned[id] = amount;
        game.Player.Press("Open");
        // Escape comes while the crate is still opening, and the cards must appear all the same.
        game.Player.PressKey(Key.Escape);
        WaitForCards();
        game.Test.Advance(1.5);

        // The 250 Cash are booked as soon as the cards show, but the displayed balance lags behind
        // until the coins have landed.
        Assert.Equal((before + 250, before), (cash.Balance, cash.DisplayBalance));
        foreach (var card in Cards.Where(static card => card.LastDisplayedSlotResult!.VehiclePart is not null))
            Assert.Equal($"+{earned[MaterialOf(card.LastDisplayedSlotResult!)]}", card.AmountAddedText.Text);

        game.Player.Press("Collect");
        game.Player.WaitUntil(
            () => game.Test.World.Scenes.Find<PartCoin>() is { Picture: { Sprite: not null, Color.A: 1f } },
            "a flying part"
        );
        // An offset of zero means that the display has caught up with the balance.
        game.Test.AdvanceUntil(() => Cards.Length == 0 && cash.Offset == 0, "the coins to land");
        // Collecting only plays the coins: the balance is the same as before it, so nothing is
        // paid twice.
        Assert.Equal((before + 250, 1), (cash.Balance, game.Data.TotalCratesOpened));
        Assert.All(Slots.GetSlots(), static slot => Assert.True(slot.IsEmpty));
        Assert.False(game.Test.World.Rendering.IsCovered);
    }

    [Fact]
    public void A_video_skips_an_hour_once_and_gold_pays_for_the_rest()
    {
        Slot("SilverCrate");
        game.Player.Press("Start");
        game.SettleDialogs();

        // The button's label is its price: 15 Gold with three hours left, and 10 after the video
        // has taken one hour off.
        Answer("15", "Skip 1h");
        game.Test.AdvanceUntil(() => game.Player.Shows("Reward earned"), "the video");
        game.Player.Press("Continue");
        game.SettleDialogs(() => Slots.GetTimeRemaining(0) <= TimeSpan.FromHours(2));

        game.Player.Press("10");
        game.Test.Advance(0.5);
        // The button for the next video stays disabled, so Gold is the only quick way left.
        Assert.False(FindButton("Skip in").IsInteractable);
        game.Player.Press(FindButton("10 Gold Open Now!"));
        game.Test.Advance(0.5);

        Assert.True(game.Player.Shows("Done"));
        // 50 at the start minus the 10 for the remaining two hours.
        Assert.Equal(40, Get(CurrencyType.Gold).Balance);
    }

    [Fact]
    public void The_offer_to_open_a_crate_early_follows_its_timer()
    {
        Slot("SilverCrate");
        Slots.StartUnlocking(0);
        game.Test.AdvanceFrames(2);
        game.Player.Press("15");
        game.Test.Advance(0.5);

        // Moves the timer while the offer is open. The dialog has to follow by itself: a little
        // under two hours remain, hence 1h 59m, and the price falls from 15 to 10.
        game.Resolve<CrateSlotController>().AdvanceUnlockTimeBySeconds(3600.0);

        Assert.True(game.Player.Shows("1h 59m") && game.Player.Shows("10 Gold Open Now!"));
    }

    [Theory]
    [InlineData("Open Early", 0)]
    [InlineData("Another crate", 1)]
    public void A_question_about_a_running_crate_closes_when_its_time_is_up(string question, int slot)
    {
        Slot("SilverCrate");
        Slot("GoldCrate");
        Slots.StartUnlocking(0);
        // Leaves 62 seconds. The question is still there after 3 of them, and the 60 that follow
        // carry the timer past its end.
        game.Resolve<CrateSlotController>().AdvanceUnlockTimeBySeconds(Slots.GetTimeRemaining(0).TotalSeconds - 62.0);
        game.Test.AdvanceFrames(2);

        var view = game.Test.World.Scenes.FindAll<CrateSlotView>().First(view => view.SlotIndex == slot);
        // The running crate asks through its early price, the waiting one through its Start
        // button, the only one since slot 0 is already unlocking.
        game.Player.Press(slot == 0 ? view.EarlyUnlockPrice : game.Player.Find<Selectable>("Start"));
        game.Test.Advance(3.0);
        Assert.True(game.Player.Shows(question));

        game.Test.Advance(60.0);
        Assert.False(game.Player.Shows(question));
        game.Player.Press("Open");
        WaitForCards();
        // The question closed unanswered, so none of the 50 Gold may be spent.
        Assert.Equal(50, Get(CurrencyType.Gold).Balance);
    }

    /// <summary>
    /// The price is 35 Gold, so the two rows lie on either side of it: 35 leaves nothing, and 34
    /// changes nothing but brings up the message about what is missing.
    /// </summary>
    [Theory]
    [InlineData(35, true)]
    [InlineData(34, false)]
    public void A_second_crate_can_only_be_bought_open(int gold, bool isOpened)
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Gold), gold);
        Slot("BronzeCrate");
        Slot("GoldCrate");
        // Occupies the only running timer, so that Start on the second crate leads to the
        // purchase.
        Slots.StartUnlocking(0);

        Answer("Start", "Yes");
        game.Test.Advance(0.5);

        Assert.Equal((isOpened, isOpened ? 0 : gold), (Slots.IsReadyToOpen(1), Get(CurrencyType.Gold).Balance));
        Assert.Equal(!isOpened, game.Player.Shows("You need"));
    }

    [Fact]
    public void A_zap_is_paid_once_and_its_card_survives_closing_the_game()
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Zaps), 2);
        OpenAtOnce("SilverCrate");
        var card = Cards.First(static card => card.IsZapOffered);
        var old = card.LastDisplayedSlotResult!;
        // Spending is noted as negative and earning as positive, in the order in which they
        // happen.
        var changes = new List<(string, int)>();
        game.Resolve<InventoryManager>().Spent += (id, amount) => changes.Add((id, -amount));
        game.Resolve<InventoryManager>().Earned += (id, amount) => changes.Add((id, amount));

        game.Player.Press(card.ZapButton);
        // A second click right after the first, sent straight to the button without going through
        // the pointer. It must not pay again.
        card.ZapButton.Clicked.Invoke();
        game.Test.Advance(1.0);

        var zapped = card.LastDisplayedSlotResult!;
        Assert.Equal(old.VehiclePart!.Rarity, zapped.VehiclePart!.Rarity);
        // Exactly two moves are expected: the old card's material goes out, then the same amount
        // of the new card's comes in. A new card on top of the old one would show up as a lone
        // gain.
        Assert.Equal([(MaterialOf(old), -old.RewardEntry.Amount), (MaterialOf(zapped), old.RewardEntry.Amount)], changes);
        // Two Zaps minus one, despite the two clicks.
        Assert.Equal(1, Get(CurrencyType.Zaps).Balance);

        var (shown, cash) = (Rewards, Get(CurrencyType.Cash).Balance);
        // Restarts before collecting, so the cards must come back from the saved game. They show
        // the zapped card, and neither Cash nor the crate count rises a second time.
        game.Restart();
        WaitForCards();
        Assert.Equal(shown, Rewards);
        Assert.Equal((cash, 1), (Get(CurrencyType.Cash).Balance, game.Data.TotalCratesOpened));

        game.Player.Press(Cards.First(static card => card.IsZapOffered).ZapButton);
        game.Test.Advance(1.0);
        // This spent the second and last Zap, and without any the offer disappears from the other
        // cards too.
        Assert.DoesNotContain(Cards, static card => card.IsZapOffered);
        game.Player.PressKey(Key.Escape);
        game.SettleAtHome();
        // If the display stayed pending, the same cards would return at the next start.
        Assert.False(game.Data.PendingCrateData.HasPendingDisplay);
    }

    [Fact]
    public void Zaps_from_a_crate_count_on_its_buttons_once_they_are_collected()
    {
        game.Resolve<InventoryManager>().ResetToValue(nameof(CurrencyType.Zaps), 5);
        var reward = new RewardData().AddCurrency(CurrencyType.Zaps, 3);
        // Puts a milestone on the very first crate, so that opening it adds three Zaps.
        game.Resolve<AppConfiguration>().CrateMilestones!.Milestones = [new CrateMilestoneReward { CrateCount = 1, Reward = reward }];
        OpenAtOnce("SilverCrate");

        Assert.Equal(8, Get(CurrencyType.Zaps).Balance);
        // The balance is 5 + 3 = 8 at once, but the buttons go on showing 5 until the reward is
        // collected. Distinct reduces all buttons to one text, so a single differing button fails
        // the test.
        Assert.Equal(
            ["Zap ⚡1/5"],
            Cards.Where(static card => card.IsZapOffered).Select(static card => card.ZapButton.Title!.Text).Distinct()
        );
    }

    [Fact]
    public void A_system_message_between_zap_and_collecting_brings_back_the_new_card()
    {
        OpenAtOnce("SilverCrate");
        game.Player.Press(Cards.First(static card => card.IsZapOffered).ZapButton);
        game.Test.Advance(1.0);
        // Read after the zap, so the comparison fails if the card from before it returns.
        var shown = Rewards;

        game.Resolve<MessageQueueManager>().SystemMessages.QueueAlert("Hello");
        game.Test.Advance(0.5);
        game.Player.Press("OK");
        WaitForCards();

        Assert.Equal(shown, Rewards);
    }

    [Fact]
    public void A_tip_opens_in_front_of_the_cards_and_hides_the_crate_meanwhile()
    {
        OpenAtOnce("SilverCrate");
        var crate = game.Test.World.Scenes.Find<CrateStage>()!.Picture;
        // Tips seen earlier would not appear again. This also clears the way for the tip about
        // material at the end.
        game.Resolve<TipsService>().ClearAllSeen();

        game.Resolve<TipsService>().ShowTip(TipIds.CrateReadyToOpen, "test");
        game.Test.Advance(0.5);
        // The crate's picture must be off only while the tip is open, and come back when it
        // closes.
        Assert.False(crate.IsEnabled);
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(0.5);
        Assert.True(crate.IsEnabled);

        game.Player.Press("Collect");
        game.Player.WaitUntil(() => Cards.Length == 0 && game.Player.Shows("Material for"), "the tip that follows the cards");
    }

    [Fact]
    public void The_tip_about_material_names_a_part_that_the_player_kept()
    {
        OpenAtOnce("SilverCrate");
        var first = Cards.First(static card => card.IsZapOffered);
        // Secures the test's own premise: the card about to be zapped is also the first one with a
        // part. Otherwise a tip that named the replaced part could go unnoticed.
        Assert.Same(
            first.LastDisplayedSlotResult,
            Cards.First(static card => card.LastDisplayedSlotResult!.VehiclePart is not null).LastDisplayedSlotResult
        );
        game.Player.Press(first.ZapButton);
        game.Test.Advance(1.0);
        // Read after the zap, so it is the name of the new part.
        var kept = first.LastDisplayedSlotResult!.VehiclePart!.Name;
        game.Resolve<TipsService>().ClearAllSeen();

        game.Player.Press("Collect");

        game.Player.WaitUntil(() => Cards.Length == 0 && game.Player.Shows("Material for"), "the tip that follows the cards");
        Assert.True(game.Player.Shows(kept!));
    }

    [Fact]
    public void Material_that_makes_an_upgrade_possible_badges_the_way_to_the_part_list()
    {
        var inventory = game.Resolve<InventoryManager>();
        // Spends the whole stock of each owned part's material, so that upgrades can only come
        // from the crate.
        foreach (var owned in game.Resolve<GameDataManager>().GetAllOwnedParts())
            inventory.Spend(owned.Part.UpgradeMaterial!.ID, inventory[owned.Part.UpgradeMaterial.ID]);
        OpenAtOnce("GoldCrate");
        game.Player.Press("Collect");
        game.SettleAtHome();
        // The badges show text, so the expected number is turned into text as well, after
        // collecting has changed it.
        var upgrades = $"{game.Resolve<VehiclePartManagementController>().GetUpgradesAvailable()}";
        Assert.Equal(upgrades, BadgeOn("Garage"));

        game.Player.Press("Garage");
        game.Test.Advance(1.0);
        Assert.Equal(upgrades, BadgeOn("Edit car"));
        game.Player.Press("Edit car");
        // The badge leads one step at a time: once the player has followed it, the Garage button
        // shows none.
        Assert.Equal("", BadgeOn("Garage"));

        string BadgeOn(string control) =>
            game.Player.Find<Selectable>(control).SceneObject.GetComponentInChildren<BadgeView>()!.CountText!.Text;
    }

    /// <summary>
    /// Only for cards with a part; others have no upgrade material to name.
    /// </summary>
    private static string MaterialOf(CrateSlotResult card) => card.VehiclePart!.UpgradeMaterial!.ID;

    private Currency Get(CurrencyType type) => game.Resolve<CurrencyManager>().GetCurrency(type);

    /// <summary>
    /// Two frames let the view take up the new crate before a test presses its buttons.
    /// </summary>
    private void Slot(string crate)
    {
        Slots.TrySlotCrate(crate);
        game.Test.AdvanceFrames(2);
    }

    private void OpenAtOnce(string crate)
    {
        Slot(crate);
        Slots.StartUnlocking(0);
        // A million seconds are more than eleven days, far beyond the timers used here.
        game.Resolve<CrateSlotController>().AdvanceUnlockTimeBySeconds(1e6);
        game.Test.AdvanceFrames(2);
        game.Player.Press("Open");
        WaitForCards();
    }

    private void Restart(TimeSpan closedFor)
    {
        game.Restart(closedFor);
        game.SettleAtHome();
    }

    /// <summary>
    /// The short wait after the button appears gives the cards time to settle before they are read
    /// or pressed.
    /// </summary>
    private void WaitForCards()
    {
        game.Test.AdvanceUntil(() => game.Player.Shows("Collect"), "the cards");
        game.Test.Advance(0.2);
    }

    /// <summary>
    /// The half second lets the dialog open before its button is searched.
    /// </summary>
    private void Answer(string slotButton, string answer)
    {
        game.Player.Press(slotButton);
        game.Test.Advance(0.5);
        game.Player.Press(FindButton(answer));
    }

    /// <summary>
    /// Takes the first button whose title contains the text, with case respected, and throws if
    /// there is none. Buttons without a title are passed over.
    /// </summary>
    private Button FindButton(string titlePart) =>
        game
            .Test.World.Scenes.FindAll<GameButton>()
            .First(button => button.Title?.Text.Contains(titlePart, StringComparison.Ordinal) == true)
            .Button;
}
