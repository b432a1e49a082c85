/*
 * Drives the missions panel, the progress banners and a seasonal card of a headless licensed game
 * with simulated presses, and compares what the scene then shows. The constructor replaces the
 * daily missions with five known ones, and xUnit builds the class anew for each test, so slots and
 * progress start out the same. Progress is added through the controller and not by playing, and
 * game time has to be advanced before the scene is read, because the screens catch up in later
 * frames.
 */
using Engine.Input;
using Lattix.DependencyInjection;
using Lattix.Saving;
using PDLX.Menu.Home;
using PDLX.Menu.Missions;
using PDLX.Menu.Missions.Banners;
using PDLX.Missions;
using PDLX.Screens;
using Tests.AppCode.Missions;
using static PDLX.Missions.MissionType;

namespace Tests.Play;

public sealed class MissionScreenTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>Five daily missions that heat advances, and one free slot.</summary>
    public MissionScreenTests()
    {
        // The old missions are cleared first so that index 0 to 4 hold Task 1 to Task 5 in this
        // order, which the tests rely on when they pick a mission by slot.
        var model = game.Resolve<MissionsModel>();
        model.ClearActiveDailyMissions();
        foreach (var number in Enumerable.Range(1, 5))
            model.AddActiveDailyMission(TestMissions.Create($"Task {number}", Easy));
    }

    private MissionsController Missions => game.Resolve<MissionsController>();

    /// <summary>
    /// The query is lazy and searches the scenes again at each enumeration, so it shows the banners
    /// of that moment. Banners that exist but are switched off are left out.
    /// </summary>
    private IEnumerable<string> Banners =>
        game
            .Test.World.Scenes.FindAll<MissionProgressBanner>()
            .Where(static banner => banner.IsActiveAndEnabled)
            .Select(static banner => banner.MissionTitleText.Text);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_completed_mission_moves_to_the_top_and_leaves_its_slot_when_claimed()
    {
        var cash = game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash);
        var before = cash.Balance;
        OpenPanel();
        // Slot 3 counts from zero and is Task 4. Three steps complete it, so it jumps ahead while
        // the other four keep their order and the free slot stays last.
        Missions.AddMissionProgress(Daily(3), 3);
        game.Test.AdvanceFrames(1);
        Assert.Equal(["Task 4", "Task 1", "Task 2", "Task 3", "Task 5", "Empty"], Board());

        game.Player.Press("Claim");
        game.Test.Advance(5);

        Assert.Equal(["Task 1", "Task 2", "Task 3", "Task 5", "Empty", "Empty"], Board());
        // The balance from before the claim is compared with the displayed one, which must have
        // reached the new sum within the 5 seconds.
        Assert.Equal(before + TestMissions.RewardCash, cash.DisplayBalance);
        Assert.True(game.Player.Shows("Free slots 2 / 6"));
        game.Player.Press("Back");
        Assert.False(game.Player.Shows("Free slots"));
    }

    [Fact]
    public void A_tab_scrolls_to_its_section_and_takes_the_marker()
    {
        OpenPanel();
        var career = game.Player.Find<MissionNavigationTab>("Career tab");
        Assert.Equal(0f, career.ChosenFace.Alpha);

        game.Player.Press("Career tab");
        game.Test.Advance(1);

        Assert.Equal(1f, career.ChosenFace.Alpha);
        game.Player.Hover(career.Target.SceneObject.GetComponentInChildren<MissionBar>()!);
    }

    [Fact]
    public void Banners_wait_for_the_panel_and_then_come_three_at_a_time()
    {
        OpenPanel();
        // Four missions get one step each while the panel is open, one more than can be shown at a
        // time, so that one has to wait.
        foreach (var slot in Enumerable.Range(0, 4))
            Missions.AddMissionProgress(Daily(slot), 1);
        game.Test.Advance(1);
        Assert.Empty(Banners);

        game.Player.PressKey(Key.Escape);
        game.Test.Advance(2);
        Assert.Equal(["Task 1", "Task 2", "Task 3"], Banners);

        // Task 2 advances again after its banner has come up. The later banner must therefore read
        // 1 + 1 = 2 of 3, and it comes after Task 4, which was already waiting.
        Missions.AddMissionProgress(Daily(1), 1);
        game.Test.Advance(4.2);
        Assert.Equal(["Task 4", "Task 2"], Banners.Take(2));
        Assert.Contains(
            game.Test.World.Scenes.FindAll<MissionProgressBanner>(),
            static banner => banner is { MissionTitleText.Text: "Task 2", ProgressText.Text: "2", ProgressMaxText.Text: "3" }
        );

        game.Test.Advance(7);
        Assert.Empty(Banners);
        // The queue is checked as well as the scene, since a banner that still waits would not be
        // visible.
        Assert.Empty(Missions.GetPendingBanners());
    }

    [Fact]
    public void A_banner_that_is_cut_off_by_another_page_comes_again()
    {
        Missions.AddMissionProgress(Daily(0), 1);
        // One second lets the banner begin, but the page changes before it has run its course. The
        // 8 seconds in the garage must not use it up.
        game.Test.Advance(1);
        game.Player.Press("Garage");
        game.Test.Advance(8);

        game.Player.Press("Home");
        game.Test.Advance(2);

        Assert.Equal(["Task 1"], Banners);
    }

    [Fact]
    public void A_seasonal_card_names_its_rewards_and_pays_them_once()
    {
        var instance = Missions.GetSeasonalMissionScreenViewModel().ActiveSeasonalMissions[0];
        // The rewards are replaced before the card is initialized, so the expected text and its
        // order follow from these two calls.
        instance.Mission.Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 500).AddCurrency(CurrencyType.Gold, 5);
        // Adding the full required amount completes the mission in one step, which makes it
        // claimable.
        Missions.AddMissionProgress(instance, instance.Mission.RequiredProgress);
        var card = game.Resolve<IInstantiator>()
            .Instantiate(
                ScreenList.All.First(static screen => screen.Address == "Home/SeasonCard").Build(),
                game.Test.World.Scenes.Find<HomePage>()!.SceneObject
            )!
            .GetComponentInChildren<SeasonalMissionCard>()!;
        card.Initialize(instance);
        game.Test.AdvanceFrames(1);

        game.Player.Press(card.ClaimButton);

        Assert.Equal("500 Cash,5 Gold", card.RewardsText.Text);
        // A claimed card shows its badge and its button no longer reacts, so a second press cannot
        // claim again.
        Assert.Equal((true, true, false), (instance.RewardClaimed, card.ClaimedBadge.IsActive, card.ClaimButton.IsInteractable));
    }

    /// <summary>
    /// Takes a zero-based slot and looks it up in the current board, so it must name an occupied
    /// one: a free slot has no mission to return.
    /// </summary>
    private MissionInstance Daily(int slot) => Missions.GetMissionBoardViewModel()[slot]!;

    private void OpenPanel()
    {
        game.Player.Press("Missions");
        game.Test.Advance(0.5);
    }

    /// <summary>
    /// Lists the bars by object name, with free slots appearing as "Empty". The daily screen must
    /// be open, or there is nothing to search.
    /// </summary>
    private IEnumerable<string> Board() =>
        game
            .Test.World.Scenes.Find<DailyMissionsScreen>()!
            .SceneObject.GetComponentsInChildren<MissionBar>()
            .Select(static bar => bar.Name);
}
