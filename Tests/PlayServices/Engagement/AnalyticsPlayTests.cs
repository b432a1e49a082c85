/*
 * Drives the running game through consent choices and races, then reads back what it logged to
 * check what reaches the analytics and attribution back ends. Most tests start a HeadlessGame, act
 * through its player, let simulated time pass and then read the records; one uses a bare TestGame
 * with a failing consent service. The hosted records come from the default log and the attribution
 * records from the log named by LocalAttributionSdk. Records outlast a restart, so a test can look
 * at several sessions together. The private helpers at the end start a game with no stored choice,
 * bring it to the consent form and check that nothing was recorded.
 */
using Engine.Input;
using Engine.Json;
using Lattix.Ads.IncentivizedVideos;
using Lattix.Analytics;
using Lattix.Analytics.Attribution;
using Lattix.Analytics.Hosted;
using Lattix.Consent;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Util.Notifications;
using PDLX.Ads;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.RaceEvents;
using PDLX.StateMachine.Game;
using Tests.Play.Accounts;
using Tests.Play.Shopping;

namespace Tests.Play.Engagement;

public class AnalyticsPlayTests
{
    [Fact]
    public void A_first_session_is_reported_in_order_once_the_player_has_agreed()
    {
        using var game = StartUnasked(intoFirstRace: true);
        game.Drive();
        game.LeaveResults();
        ReachConsentForm(game);
        // Events raised during the race are held while the question is open. The log is empty
        // here, yet after agreement it begins with App_Launched and contains the whole race.
        Assert.Empty(game.ReadAnalytics());

        game.Player.Press(LocalConsentPlatform.AllowText);
        game.SettleAtHome();
        game.Test.Advance(60);

        var records = game.ReadAnalytics();
        records.AssertOrder(
            "App_Launched",
            "App_Launch_Started",
            "Launched_Into_First_Race",
            "Play_Mode_Race_Started",
            "Gameplay_Launch",
            "Gameplay_Shift",
            "Play_Mode_Race_Complete",
            "License_Event_Won",
            "Race_Result_Shown",
            "Home_Screen_Displayed",
            "Ad_Filled",
            "Performance_Sample"
        );
        Assert.Equal(true.ToString(), Assert.Single(records.Events("App_Launched"))["launchedDirectlyToRace"]);
        Assert.Empty(records.Events("Play_Mode_Race_Forfeited"));

        var complete = Assert.Single(records.Events("Play_Mode_Race_Complete"));
        // The shared GUID ties the completion to the start of the same race.
        Assert.Equal(records.Events("Play_Mode_Race_Started").Single()["GUID"], complete["GUID"]);
        Assert.Equal(("PlayerWon", "55-75", "False"), (complete["result"], complete["raceAvgFps"], complete["redLight"]));
        // The count is widened to long to match the kind of number read back from the record.
        Assert.Equal((long)records.Events("Gameplay_Shift").Count, complete["shifts"]);
        // The total runs from the start signal as the sum of both parts, so 0.4 of reaction and
        // 12.1 elapsed must give 12.5, within 0.001 for rounding.
        Assert.Equal((double)complete["totalTime"]!, (double)complete["elapsedTime"]! + (double)complete["reactionTime"]!, 0.001);
        Assert.Contains("af_cash_currency_earned", game.ReadAnalytics(LocalAttributionSdk.FileName).EventNames());
    }

    [Fact]
    public void A_refusal_is_remembered_and_nothing_is_recorded()
    {
        using var game = StartUnasked(intoFirstRace: false);
        ReachConsentForm(game);
        game.Player.Press(LocalConsentPlatform.DeclineText);
        game.SettleAtHome();

        game.Restart();
        // Nobody answers a form in this second session, so the ads have to become ready on the
        // remembered refusal alone.
        game.Test.AdvanceUntil(() => game.Resolve<IVideoLoader>().Ready, "the ads, which need no consent, without another form");

        AssertNothingRecorded(game);
    }

    [Fact]
    public void The_privacy_form_withdraws_and_restores_consent_at_once()
    {
        using var game = HeadlessGame.StartLicensed();
        // Proves that records exist beforehand, so the empty logs after the refusal show that
        // withdrawing consent also clears what was already written.
        Assert.NotEmpty(game.ReadAnalytics());

        game.Click("gear", "Support");

        Answer(LocalConsentPlatform.DeclineText);
        AssertNothingRecorded(game);

        Answer(LocalConsentPlatform.AllowText);
        // Only the event raised after consent returned appears. The one raised during the refusal
        // was dropped, unlike events raised before any choice, which are kept until the answer.
        Assert.Equal(["Store_Opened"], game.ReadAnalytics().EventNames());

        void Answer(string button)
        {
            game.Click("Privacy options");
            game.AnswerWith(button);
            // The choice gets a second to take effect before the event is raised; otherwise the
            // event could be judged by the previous choice.
            game.Test.Advance(1);
            AnalyticsStoreEvents.StoreOpened();
        }
    }

    [Fact]
    public void A_failed_consent_update_holds_up_neither_the_home_page_nor_the_ads()
    {
        using var game = new TestGame(static game => game.App.Resolve<LocalConsentPlatform>().Failure = new ConsentError(2, "no network"));
        // The expected error is registered before the calls that provoke it.
        game.Test.ExpectError("Error initializing Consent Information: no network");

        game.Get<AppAdManager>().Initialize();
        game.Test.Await(game.Get<IConsentManager>().ShowConsentInformationPromptIfNecessaryAsync());

        game.Test.AdvanceUntil(() => game.Get<IVideoLoader>().Ready, "the ads");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_race_that_is_left_is_reported_once_as_forfeited(bool byClosingTheGame)
    {
        using var game = HeadlessGame.StartLicensed();
        game.DriveToSecondGear();
        if (byClosingTheGame)
        {
            // Restarting in mid-race gives the player no chance to quit, yet the forfeit must
            // still be found in the log afterwards.
            game.Restart();
        }
        else
        {
            game.Player.PressKey(Key.Escape);
            game.Player.Press("Quit race");
        }

        game.SettleAtHome();
        // A further session would expose a forfeit that is reported again at the next launch.
        game.Restart();
        game.SettleAtHome();

        var records = game.ReadAnalytics();
        var forfeit = Assert.Single(records.Events("Play_Mode_Race_Forfeited"));
        Assert.Equal(records.Events("Play_Mode_Race_Started").Single()["GUID"], forfeit["GUID"]);
        Assert.InRange((double)forfeit["elapsedTime"]!, 0.1, 10.0);
        Assert.Empty(records.Events("Play_Mode_Race_Complete"));
    }

    [Fact]
    public void A_race_that_was_paused_with_Escape_still_completes()
    {
        using var game = HeadlessGame.StartLicensed();
        game.DriveToSecondGear();
        game.Player.PressKey(Key.Escape);
        game.Player.Press("Resume");

        game.Drive();

        // The completion data stays pending until both cars finish, which can be later than the
        // end of the player's own drive, so reading the log at once could miss the event.
        game.Test.AdvanceUntil(() => game.Resolve<RaceResultsManager>().GetPendingAnalyticsData() is null, "both cars to finish");
        Assert.Single(game.ReadAnalytics().Events("Play_Mode_Race_Complete"));
    }

    [Fact]
    public void Each_back_end_gets_its_own_names_and_value_kinds()
    {
        using var game = HeadlessGame.StartLicensed();
        var crate = game.Resolve<AppConfiguration>().Inventory.Get("SilverCrate");
        // One value of each kind, plus a key that already has the af_ prefix and must not receive
        // a second one.
        var parameters = new JsonMap
        {
            ["Event Type"] = crate,
            ["af_count"] = 3,
            ["share"] = 2.5f,
            ["isNew"] = true,
            ["none"] = null,
        };

        AnalyticsManager.LogEvent(new EventParameters(AnalyticsTarget.All, "Both Ends", parameters));
        AnalyticsManager.LogEvent(EventParameters.ToBackend("Hosted Only"));
        AnalyticsManager.LogEvent(EventParameters.ToAttribution("Attribution Only"));
        AnalyticsManager.SetVariable("Games Played", "7");

        var (hosted, attribution) = (game.ReadAnalytics(), game.ReadAnalytics(LocalAttributionSdk.FileName));
        // Launching has already logged events, so only the last two names are compared. They also
        // show that a targeted event stays out of the other log.
        Assert.Equal(["Both_Ends", "Hosted_Only"], hosted.EventNames()[^2..]);
        Assert.Equal(["af_both_ends", "af_attribution_only"], attribution.EventNames()[^2..]);
        // The hosted side replaces spaces with underscores and keeps case. Numbers stay numbers,
        // while true and null become text and the crate is written as its name.
        Assert.Equal(
            """{"Event_Type":"SilverCrate","af_count":3,"share":2.5,"isNew":"True","none":"null"}""",
            hosted.Events("Both_Ends")[0].ToString()
        );
        // The attribution side lowercases keys, adds af_ where it is missing and sends text
        // throughout, so 3 becomes "3" and null becomes empty text.
        Assert.Equal(
            """{"af_event_type":"SilverCrate","af_count":"3","af_share":"2.5","af_isnew":"True","af_none":""}""",
            attribution.Events("af_both_ends")[0].ToString()
        );
        Assert.Equal("games_played", hosted[^1]["property"]);
    }

    [Fact]
    public void A_device_that_remote_configuration_lists_stops_sharing_with_partners()
    {
        using var game = HeadlessGame.StartLicensed();
        var sdk = game.Resolve<LocalAttributionSdk>();
        game.Resolve<IVornickIDsDataSource>()[VornickIDType.VornickDeviceID] = "4711";
        game.Test.AdvanceFrames(2);
        Assert.True(sdk.SharesWithPartners);

        // The list holds numbers while the device ID is text, so "4711" has to match 4711.
        game.Resolve<LattixConfiguration>().AttributionOptOutUsers = [12, 4711];
        NotificationCenter.DefaultCenter.PostNotification(BaseRemoteConfigFetcher.RemoteConfigAppliedNotification, null);

        // No frame passes after the notification, so the opt-out must apply while it is being
        // posted. Sharing stops but the SDK keeps running.
        Assert.Equal((false, true), (sdk.SharesWithPartners, sdk.IsRunning));
    }

    private static HeadlessGame StartUnasked(bool intoFirstRace) =>
        HeadlessGame.Create(game =>
        {
            // The stored choice must go before Launch, or the game would start with consent
            // already settled.
            game.Preferences.Delete(LocalConsentPlatform.ChoicePreference);
            game.LaunchesIntoFirstRace(intoFirstRace);
            game.Launch();
        });

    private static void ReachConsentForm(HeadlessGame game)
    {
        // Both conditions matter, because the form's text alone does not show that the main menu
        // has been reached.
        game.Test.AdvanceUntil(() => game.Player.Shows("Your Privacy") && game.State is MainMenuState, "the consent form");
        game.WaitFor<MainMenuState>();
        game.Test.Advance(1);
    }

    private static void AssertNothingRecorded(HeadlessGame game)
    {
        Assert.Empty(game.ReadAnalytics());
        Assert.Empty(game.ReadAnalytics(LocalAttributionSdk.FileName));

        // The socket would pass these on.
        Assert.Null(game.Resolve<BackendAnalytics>().AnalyticsInstanceID);
        Assert.Null(game.Resolve<LocalAttributionSdk>().DeviceID);
    }
}
