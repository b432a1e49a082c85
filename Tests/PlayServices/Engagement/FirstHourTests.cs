/*
 * Plays one headless game from its first launch through a license, the news inbox, a setting, two
 * shop offers, the missions page and a race, then judges the run by the analytics file. The
 * private helpers act on the game passed to them and leave it where the next one can press on, so
 * their order must agree with Story. Story fixes the order of events, Shapes the keys and value
 * types of some of them. The records are read only after an hour has been skipped, when nothing
 * more is pressed.
 */
using Engine.Input;
using Engine.Json;
using Lattix.Badges;
using PDLX.Ads.HouseAd;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Hud;
using PDLX.Menu.License;
using PDLX.Menu.News.Inbox;
using PDLX.Menu.Shop;
using Tests.Play.Accounts;
using Tests.Play.Shopping;

namespace Tests.Play.Engagement;

/// <summary>A new player's first hour, played by pressing, as the analytics file tells it.</summary>
public sealed class FirstHourTests
{
    // csharpier-ignore
    private static readonly string[] Story =
    [
        "App_Launched", "App_Launch_Started", "Launched_Into_First_Race", "Play_Mode_Race_Started", "License_Event_Won", "Race_Result_Shown",
        "Home_Screen_Displayed",
        "Play_Clicked", "Race_Event_Selected", "License_Event_Started", "Track_Load_Started", "Track_Load_Completed", "License_Event_Won",
        "Mission_Completed",
        "News_Popup_Shown", "News_Popup_Dismissed",
        "Speedometer_Units_Toggled",
        "Store_Opened", "Store_Item_Purchased", "Free_Crate_Ad_Prompt", "Free_Crate_Ad_Response", "Ad_Displayed", "Ad_Revenue",
        "Free_Crate_Ad_Completed", "Free_Crate_Claimed", "Crate_Opened",
        "Missions_Screen_Opened", "Missions_Screen_Closed",
        "Race_Events_Served", "Race_Event_Selected", "Play_Mode_Race_Started", "Gameplay_Launch", "Gameplay_Shift", "Play_Mode_Race_Complete",
        "Race_Result_Shown", "Performance_Sample",
    ];

    /// <summary>The keys of each event in order, with the types that the service receives.</summary>
    private static readonly (string Event, string Parameters)[] Shapes =
    [
        ("Race_Events_Served", "car:String raceEventSelectionID:String dieAvailable:String raceEvents:String"),
        ("Race_Event_Selected", "selectedEvent:String car:String raceEventSelectionID:String"),
        ("Gameplay_Shift", "shiftGear:Int64 RPM:Int64 normalizedRPM:Double GUID:String"),
        ("Missions_Screen_Opened", "tab:String claimableCount:Int64 inProgressCount:Int64"),
        ("Store_Item_Purchased", "storeItemID:String currency:String price:Int64"),
        ("Gold_Currency_Spent", "action:String label:String amount:Int64"),
        ("Free_Crate_Ad_Response", "variant:String response:String"),
        ("News_Popup_Dismissed", "popupId:String dismissReason:String"),
    ];

    [Fact]
    public void The_file_holds_the_events_in_the_order_of_play()
    {
        using var game = new HeadlessGame();
        game.LaunchesIntoFirstRace(true);
        game.Launch();

        EarnLicense(game);
        // The free crate must still be unclaimed here, so the badge is read before GoShopping
        // claims it.
        Assert.Equal(1, game.Resolve<IBadgeService>().GetCount(game.Resolve<AppConfiguration>().BadgeLocations.ClaimableFreeItem));
        ReadNewsAndChangeASetting(game);
        GoShopping(game);
        Visit(game, "Missions");
        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        FinishRace(game);
        // The hour passes in sixty steps of a minute, not in one jump.
        for (var minute = 0; minute < 60; minute++)
            game.Test.Skip(TimeSpan.FromMinutes(1));

        var records = game.ReadAnalytics();
        records.AssertOrder(Story);
        // Only the last event of each name is compared. The index fails on an empty list, so a
        // name in Shapes that was not recorded fails the test too.
        Assert.All(Shapes, shape => Assert.Equal(shape.Parameters, Describe(records.Events(shape.Event)[^1])));
        // Both sequences must agree in length and order, so a race that starts without completing,
        // or completes under another GUID, fails.
        Assert.Equal(IdsOf("Play_Mode_Race_Started"), IdsOf("Play_Mode_Race_Complete"));
        Assert.DoesNotContain(
            game.Test.LogLines,
            static line => line.Text.Contains("over the 100-character limit", StringComparison.Ordinal)
        );

        IEnumerable<object?> IdsOf(string name) => records.Events(name).Select(static race => race["GUID"]);
    }

    /// <summary>
    /// Uses the runtime type of each value: a tab of text followed by a count held as a long gives
    /// "tab:String claimableCount:Int64". A null value would throw.
    /// </summary>
    private static string Describe(JsonMap parameters) =>
        string.Join(' ', parameters.Select(static entry => $"{entry.Key}:{entry.Value!.GetType().Name}"));

    /// <summary>
    /// The launch has already put the player in a race, so that one is finished before the menu is
    /// used. After it, the loop races until the license is complete; Single throws unless exactly
    /// one card is active.
    /// </summary>
    private static void EarnLicense(HeadlessGame game)
    {
        FinishRace(game);
        while (!game.Resolve<LicenseManager>().IsLicenseComplete)
        {
            game.Player.Press("Race");
            game.Test.Advance(2);
            game.Player.Press(
                game.Test.World.Scenes.FindAll<LicenseEventCard>().Single(static card => card.State == LicenseEventState.Active)
            );
            FinishRace(game);
        }
    }

    private static void FinishRace(HeadlessGame game)
    {
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();
    }

    private static void ReadNewsAndChangeASetting(HeadlessGame game)
    {
        game.Player.Press(game.Test.World.Scenes.Find<HudController>()!.InboxButton);
        game.Test.Advance(1);
        game.Player.Press(game.Test.World.Scenes.FindAll<HUDInboxEntryView>().First());
        // The news popup has to be gone before the settings are opened, as Story expects its
        // dismissal ahead of the units toggle.
        game.SettleDialogs();
        game.Click("gear", "Settings", "Speedometer");
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(1);
    }

    private static void GoShopping(HeadlessGame game)
    {
        var card = game.ScrollTo(game.FindOffer(static item => item.StoreItem?.ID == "PocketMoney"));
        game.Player.Press(card.Price.BuyButton);
        // The confirming button is found by the price text on the card, so the test holds no price
        // of its own.
        game.AnswerWith(card.Price.Cost.Text);
        game.Test.Advance(2);

        game.Player.Press(game.ScrollTo(game.FindOffer(static item => item.Offer is ShopFreeCrateOffer)).Price.BuyButton);
        game.AnswerWith("Yes");
        // One second more than the ad lasts, so that Continue can be pressed.
        game.Test.Advance(HouseAdScreen.DurationSeconds + 1);
        game.Player.Press("Continue");
        game.Test.Advance(2);
        game.SettleDialogs();
        // The second round closes dialogs that come up only after the first ones are gone.
        game.Test.Advance(2);
        game.SettleDialogs();
        game.Player.Press("Home");
        game.SettleAtHome();
    }

    private static void Visit(HeadlessGame game, string page)
    {
        game.Test.Advance(1);
        game.Player.Press(page);
        game.Test.Advance(1);
        game.SettleDialogs();
        // Escape closes the page, which Story needs for Missions_Screen_Closed.
        game.Player.PressKey(Key.Escape);
        game.SettleAtHome();
        game.Test.Advance(1);
    }
}
