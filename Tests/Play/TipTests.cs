/*
 * Runs the tip dialogs inside a complete game that is played without a window. Every test owns a
 * freshly started game whose seen marks are wiped first, so a tip can open and its mark can be
 * watched turning from unseen to seen. Tips are either requested from the service directly or
 * provoked by play, such as rewards, crates, garage visits and a race. Nothing opens until the
 * test moves the game's time on; after that the shared helper closes the dialogs one by one and
 * counts them, and the seen marks tell which tips they were.
 */
using Engine.Drawing;
using Engine.Input;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Home;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using PDLX.RaceEvents;
using PDLX.Rewards;
using PDLX.Tips;
using PDLX.Tips.Dialog;
using Tests.AppCode.Missions;
using static PDLX.Tips.TipsContentEntryType;

namespace Tests.Play;

public sealed class TipTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so no game is shared. The field initializer
    /// also runs before the constructor body, which already needs the game to resolve the service.
    /// </summary>
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>
    /// Tests that compare the whole list of seen IDs, or that expect a mark to be missing at first,
    /// depend on this wipe.
    /// </summary>
    public TipTests() => Tips.ClearAllSeen();

    private TipsService Tips => game.Resolve<TipsService>();

    private AppConfiguration Catalogue => game.Resolve<AppConfiguration>();

    /// <summary>
    /// An open tip is recognised by the caption of its closing button, so a dialog without that
    /// caption does not count.
    /// </summary>
    private bool IsTipOpen => game.Player.Shows("Got it");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_first_time_tip_opens_once_even_when_asked_twice_while_it_waits()
    {
        var ids = Catalogue.Tips!.FirstTimeTips.ConvertAll(static tip => tip.ID);
        // The check goes one way: each known ID must have an entry in the catalogue, while the
        // catalogue may hold further tips.
        Assert.Empty(TipIds.All.Except(ids));
        // The whole list is walked twice without moving time on, so the second request for a tip
        // arrives while the first still waits. With 20 tips that makes 40 requests and 20 dialogs.
        foreach (var id in ids.Concat(ids))
            Tips.ShowTip(id, "test");

        Assert.Equal(ids.Count, CloseAllTips());
        // Here the tip has been closed and is no longer waiting, so only its seen mark can hold it
        // back.
        Tips.ShowTip(ids[0], "test");
        Assert.Equal(0, CloseAllTips());
    }

    [Fact]
    public void Pages_wrap_round_in_both_directions()
    {
        // Index 7 lies beyond the three pages and must land on the last one. Wrapping it would
        // give 7 mod 3 = 1, which is "2 / 3"; only the buttons wrap.
        Tips.ShowTextTipsDialog([new("One", "First text"), new("Two", "Second text"), new("Three", "Third text")], startIndex: 7);
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("3 / 3") && game.Player.Shows("Third text"));

        game.Player.Press("next");
        Assert.True(game.Player.Shows("First text") && !game.Player.Shows("Third text"));
        game.Player.Press("back");
        Assert.True(game.Player.Shows("3 / 3"));
    }

    [Theory]
    [InlineData(TipsContentEntryType.Button)]
    [InlineData(CancelButton)]
    [InlineData(ActionButton)]
    public void All_kinds_of_element_are_built_and_each_kind_of_button_closes_the_tip(TipsContentEntryType button)
    {
        var target = game.Test.World.Scenes.Find<HomePage>()!.SceneObject;
        var events = new List<string>();
        Tips.DisplayTarget = target;
        Tips.TipShown += () => events.Add("shown");
        Tips.TipDismissed += () => events.Add("dismissed");
        // Containers are nested on purpose: a scroll view holds a box with a title and an image,
        // plus a video, so children have to be built at more than one depth.
        var list = Entry(
            TipsContentEntryType.ScrollView,
            "",
            Entry(Box, "", Entry(Title, "Heading"), Entry(TipsContentEntryType.Image, "")),
            Entry(Video, "")
        );

        Tips.ShowCustomTipsDialog(
            [Entry(Layout, "", list, Entry(HorizontalLayout, "", Entry(Text, "Words"), Entry(button, "Enough")))],
            0,
            "test"
        );
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows("Heading") && game.Player.Shows("Words"));
        game.Player.Press("Enough");
        game.Test.Advance(0.5);

        // Comparing the complete list proves that each event fired once and in this order.
        Assert.Equal(["shown", "dismissed"], events);
        Assert.False(IsTipOpen);

        // The text goes into the JSON unescaped, so it must hold no quotes or backslashes.
        // Entry(Title, "Heading") yields {"Text":"Heading"}.
        static TipsContentEntry Entry(TipsContentEntryType type, string text, params TipsContentEntry[] children) =>
            new()
            {
                Type = type,
                Configuration = $$"""{"Text":"{{text}}"}""",
                Children = [.. children],
            };
    }

    [Fact]
    public void A_slotted_crate_is_explained_by_name_and_picture_and_again_when_it_is_ready()
    {
        var crate = Catalogue.Inventory.GetItems<Crate>().MaxBy(static crate => crate.UnlockDurationSeconds)!;
        var slots = game.Resolve<CrateSlotModel>();
        slots.TrySlotCrate(crate.ID);

        Tips.ProcessOnStartTips();
        game.Test.Advance(0.5);
        var page = game.Test.World.Scenes.Find<TipsPopupDialog>()!.ContentRoot;
        Assert.Contains(page.GetComponentsInChildren<Label>(), label => label.Text.Contains(crate.Name!));
        // Same compares references, so the tip passes only if it shows the very sprite instance
        // that loading the thumbnail's address returns.
        Assert.Same(
            game.Test.World.Content.LoadAsync<Sprite>(crate.Thumbnail!.Address).Result,
            page.GetComponentInChildren<Image>()!.Sprite
        );
        Assert.Equal(1, CloseAllTips());

        slots.StartUnlocking(0);
        // One second more than the unlock time puts the clock clearly past the end, so the same
        // start check now finds a crate that is ready.
        game.Test.Skip(TimeSpan.FromSeconds(crate.UnlockDurationSeconds + 1));
        Tips.ProcessOnStartTips();
        Assert.Equal(1, CloseAllTips());
        Assert.True(Tips.HasSeenTip(TipIds.CrateReadyToOpen));
    }

    [Fact]
    public void Rewards_bring_the_tips_about_crew_parts_restorations_and_cars()
    {
        var garage = game.Resolve<GarageController>();
        var part = Catalogue.Inventory.GetItems<EngineVehiclePart>().First(part => !garage.VehicleSelection.Loadout!.Contains(part));
        // More than one piece must be needed, or the first grant would finish the restoration at
        // once. With 5 needed, the grants are 1 and then 4.
        var project = Catalogue.Inventory.GetItems<ProjectPart>().First(static project => project.QuantityNeeded > 1);

        Grant(Catalogue.Inventory.GetItems<CrewMember>()[0], 1, TipIds.FirstCrewMember);
        Grant(part, 1, TipIds.FirstCarPartUnlock);
        Grant(project, 1, TipIds.FirstCarRestorationProgress);
        Grant(project, project.QuantityNeeded - 1, TipIds.CarRestorationComplete);

        // This has to follow the grants, because the finished restoration is what unlocks the body
        // that is selected here.
        garage.SwitchToLoadoutWithVehicleBody(project.UnlockedVehicleBody!);
        Assert.Equal(1, CloseAllTips());
        Assert.True(Tips.HasSeenTip(TipIds.NewCarDifference));

        void Grant(IItem item, int amount, string tipId)
        {
            // The mark must be missing beforehand, otherwise the check at the end would say
            // nothing about this reward. The ID is passed as the message to name the failing tip.
            Assert.False(Tips.HasSeenTip(tipId), tipId);
            // The task is kept instead of awaited, so that SettleDialogs can carry the game
            // through the reward dialogs until it completes.
            var shown = game.Resolve<RewardProcessingService>()
                .GrantConfigRewardPrepareAndDispenseAsync(new RewardData().AddInventory(item.ID, amount), "test");
            game.SettleDialogs(() => shown.IsCompleted);
            Assert.True(Tips.HasSeenTip(tipId), tipId);
        }
    }

    [Fact]
    public void Dragging_is_explained_on_the_third_visit_to_the_part_list()
    {
        game.Player.Press("Garage");
        game.Test.Advance(1);
        for (var visit = 1; visit <= 3; visit++)
        {
            game.Player.Press("Edit car");
            game.Test.Advance(1);
            // Other tips may open on a visit, so their number is not checked; they are closed to
            // keep them from covering the page.
            CloseAllTips();
            Assert.Equal(visit == 3, Tips.HasSeenTip(TipIds.PartsDragAndDrop));
            game.Player.PressKey(Key.Escape);
            game.Test.Advance(1);
        }
    }

    [Fact]
    public void An_opened_crate_counts_for_missions_and_explains_its_material()
    {
        var crates = Catalogue.Inventory.GetItems<Crate>();
        var crate = Catalogue.CrateLoop.LoopingCrates[0];
        // A null filter counts any crate, the second mission wants exactly the opened crate and
        // the third a different one, hence the progress 1, 1, 0.
        MissionInstance[] missions = [Watch(null), Watch(crate), Watch(crates.First(other => other != crate))];
        game.Resolve<InventoryManager>().AwardInGame(crate.ID, 1);

        var shown = game.Resolve<RewardProcessingService>().ProcessAllRewardsAsync();
        game.SettleDialogs(() => shown.IsCompleted);

        Assert.Equal([1, 1, 0], missions.Select(static mission => mission.Progress));
        Assert.True(Tips.HasSeenTip(TipIds.FirstPartUnlocked));

        MissionInstance Watch(Crate? filter) =>
            game.Resolve<MissionsModel>().Watch(game.Data.Missions, new MissionTriggerDefinitionOpenCrate { CrateFilter = filter });
    }

    /// <summary>
    /// A reaction of 0.15 leaves after the start signal and wins; -0.6 leaves before it and ends in
    /// a red light.
    /// </summary>
    [Theory]
    [InlineData(0.15, TipIds.RaceWinRewards)]
    [InlineData(-0.6, TipIds.FirstTimeRedlight)]
    public void The_way_through_a_race_brings_the_tips_about_offers_camera_and_result(double reaction, string resultTip)
    {
        Catalogue.DefaultVehicleConfig!.AllowRedLighting = true;
        var card = game.OpenRaceChoice()[0];
        // Each event is cut down to one race against a bot with a time of 20 and needs no earlier
        // wins, so the first card can be raced and the result hangs on the reaction alone.
        foreach (var raceEvent in Catalogue.RaceEvents.GetItems<RaceEvent>())
        {
            raceEvent.RaceSetup = [raceEvent.RaceSetup[0]];
            raceEvent.RaceSetup[0].OpponentModifier = new() { Type = RaceEventOpponentModifier.OpponentType.Bot, OpponentTime = 20f };
            raceEvent.MinimumWinsRequired = 0;
        }

        game.Player.Press(card.RaceButton.Button);
        game.Test.AdvanceUntil(() => IsTipOpen, "the tip about the camera");
        // The camera tip must be gone before the drive, or the next wait would be satisfied by it
        // instead of by the result tip.
        Assert.Equal(1, CloseAllTips());
        game.Drive(new HeadlessDriver { Reaction = reaction });
        game.Test.AdvanceUntil(() => IsTipOpen, "the tip about the result");

        Assert.False(game.Test.World.Scenes.Find<PostPlayUIView>()!.Wipe.SceneObject.IsActive, "The tip opens on a covered screen.");
        // The list is compared whole, so an additional tip or a different order fails as well.
        Assert.Equal([TipIds.FirstTimeOnPlayModeScreen, TipIds.ChangeRaceCamera, resultTip], game.Data.Tips.SeenTipIds);
    }

    [Fact]
    public void The_part_list_explains_a_part_that_can_be_upgraded()
    {
        var engine = game.Resolve<GarageController>().GetSelectedParts().First(static owned => owned.Part is EngineVehiclePart);
        // The material is awarded before the part list opens, so the fitted engine can already be
        // upgraded when the page looks for tips.
        game.Resolve<InventoryManager>().AwardInGame(engine.Part.UpgradeMaterial!.ID, 1000);
        game.Player.Press("Garage");
        game.Test.Advance(1);

        game.Player.Press("Edit car");
        game.Test.Advance(1);

        Assert.Equal(1, CloseAllTips());
        Assert.True(Tips.HasSeenTip(TipIds.PartsPartUpgrading));
    }

    /// <summary>
    /// Time moves on before each look, which lets the next waiting tip open after the last has
    /// closed. Two waiting tips take three advances and return 2; with none open the result is 0.
    /// </summary>
    private int CloseAllTips()
    {
        var count = 0;
        for (game.Test.Advance(0.5); IsTipOpen; game.Test.Advance(0.5))
        {
            game.Player.Press("Got it");
            count++;
        }

        return count;
    }
}
