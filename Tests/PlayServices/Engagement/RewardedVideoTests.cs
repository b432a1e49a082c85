/*
 * Requests rewarded videos and checks that only one watched to its end pays, and that the menu is
 * usable again however the request ends. Request returns a task that is still running, so a test
 * can advance the game and press buttons meanwhile; AssertEnds then awaits it and looks for
 * leftovers. Failures are injected through the local ad network.
 */
using Engine.Input;
using Lattix.Ads.IncentivizedVideos;
using Lattix.Ads.Network;
using Lattix.Analytics.Attribution;
using Lattix.MessageQueue;
using PDLX.Ads;
using PDLX.Ads.HouseAd;

namespace Tests.Play.Engagement;

public sealed class RewardedVideoTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    public RewardedVideoTests() => game.Test.Advance(1);

    private LocalAdNetwork Network => game.Resolve<LocalAdNetwork>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_video_that_is_watched_to_its_end_pays_and_silences_the_game_meanwhile()
    {
        var request = Request();
        game.Test.Advance(1.5);
        Assert.True(game.Player.Shows("Reward in 4"));
        Assert.True(game.Test.World.Audio.IsPaused);

        // With the 1.5 seconds already passed, this goes beyond the end of the video.
        game.Test.Advance(HouseAdScreen.DurationSeconds);
        game.Player.Press("Continue");

        AssertEnds(request, earned: true);
        game.ReadAnalytics().AssertOrder("Ad_Filled", "Ad_Displayed", "Ad_Revenue");
        // The placement given to Request must arrive in the attribution file, which is separate
        // from the analytics file.
        Assert.Equal("Skip_Time", game.ReadAnalytics(LocalAttributionSdk.FileName).Events("af_ad_view").Single()["af_adrev_placement_id"]);
    }

    [Fact]
    public void Closing_early_pays_nothing_and_the_buffer_refills()
    {
        // The rounds share one game, so a later one fails if the videos used up are not replaced.
        for (var video = 0; video < 4; video++)
        {
            var request = Request();
            game.Test.Advance(2);
            game.Player.PressKey(Key.Escape);
            AssertEnds(request, earned: false);
        }
    }

    [Fact]
    public void Two_requests_at_once_leave_the_menu_usable()
    {
        Task<bool>[] requests = [Request(), Request()];
        // The videos come one after the other, so each needs an Escape of its own.
        for (var video = 0; video < requests.Length; video++)
        {
            game.Test.Advance(2);
            game.Player.PressKey(Key.Escape);
        }

        Array.ForEach(requests, request => AssertEnds(request, earned: false));
    }

    [Fact]
    public void A_video_that_fails_to_open_pays_nothing()
    {
        game.Test.ExpectError("failed to open content");
        Network.ShowFailure = new AdError(3, "broken");

        AssertEnds(Request(), earned: false);
    }

    [Fact]
    public void Without_a_video_the_player_can_retry_or_give_up()
    {
        // Loading has to fail before the buffer is drained, or new videos could take the place of
        // those removed.
        Network.LoadFailure = new AdError(3, "no fill");
        while (Network.DequeueAd(game.Resolve<AppAdManager>().GetAdUnitID()) is not null) { }

        var refused = Request();
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Sorry, no videos could be found to play."));
        game.Player.Press("Retry");
        game.Test.Advance(1);
        game.Player.Press("Cancel");
        AssertEnds(refused, earned: false);

        var retried = Request();
        // Loading works again while the request still waits at its dialog. The 31 seconds give the
        // network time to load before Retry is pressed.
        Network.LoadFailure = null;
        game.Test.Advance(31);
        game.Player.Press("Retry");
        game.Test.Advance(HouseAdScreen.DurationSeconds + 1);
        game.Player.Press("Continue");
        AssertEnds(retried, earned: true);
    }

    private Task<bool> Request() => game.Resolve<IncentivizedVideoLoader>().InitializeAndLoadWithDefaultHandlerAsync("Skip_Time");

    /// <summary>
    /// Whatever the outcome, input must be enabled, sound resumed and no message left open.
    /// </summary>
    private void AssertEnds(Task<bool> request, bool earned)
    {
        Assert.Equal(earned, game.Test.Await(request));
        Assert.True(game.Test.World.Ui.Events.IsEnabled);
        Assert.False(game.Test.World.Audio.IsPaused);
        Assert.Null(game.Resolve<MessageQueueManager>().CurrentMessage);
    }
}
