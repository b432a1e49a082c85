/*
 * Launches and restarts a headless game while an interceptor, installed by the constructor, stands
 * between it and the network. The interceptor notes each address and answers with a bad gateway
 * when the address contains the text in refused; otherwise it returns null and the request is
 * answered as usual. Tests set refused before the step that should fail, and clear requested so
 * that only later traffic is counted. The outcome is read from the requests, the texts on screen
 * or the state the game has reached.
 */
using System.Net;
using System.Text;
using Engine.Input;
using Engine.Platform;
using PDLX.ContentCatalogLoading;
using PDLX.GameData;
using PDLX.StateMachine;
using PDLX.StateMachine.App;
using PDLX.StateMachine.Game;
using Tests.Play;

namespace Tests.AppCode.ContentCatalogLoading;

/// <summary>The way from the launch to the menu, with a content-delivery service that works, fails or answers nonsense.</summary>
public sealed class ContentDeliveryTests : IDisposable
{
    private const string Badge = "/release_by_badge/content-v1";
    /// <summary>
    /// Marks the requests for track bundles, both for counting them and for refusing them.
    /// </summary>
    private const string Bundle = "path=Tracks";

    private readonly HeadlessGame game = new();
    private readonly List<string> requested = [];
    private string? refused;

    public ContentDeliveryTests() =>
        game.Connection.Intercept = request =>
        {
            var address = request.RequestUri!.ToString();
            // Requests may come from several threads at once, and a List does not support
            // concurrent writes.
            lock (requested)
                requested.Add(address);
            return refused is not null && address.Contains(refused, StringComparison.Ordinal)
                ? new HttpResponseMessage(HttpStatusCode.BadGateway)
                : null;
        };

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_tracks_come_once_from_the_badges_release_which_is_remembered_for_a_launch_without_the_badge()
    {
        game.Launch();
        // The release id is read from what the launch stored, so the addresses can be checked
        // against it without writing an id into the test.
        var release = new BadgeInfoCache("content-v1").GetCachedBadgeInfo()!.ReleaseId;
        var bundles = requested.FindAll(static address => address.Contains(Bundle, StringComparison.Ordinal));
        Assert.Equal(2, bundles.Count);
        Assert.All(bundles, address => Assert.Contains($"/releases/{release}/", address));

        requested.Clear();
        // From here the badge cannot be fetched, so the restart has to find its release in the
        // cache. It must not download the tracks again either.
        refused = Badge;
        game.Restart();

        Assert.Equal(CatalogLoadResult.Success, game.Resolve<CatalogLoadService>().LastResult);
        Assert.DoesNotContain(requested, static address => address.Contains(Bundle, StringComparison.Ordinal));
    }

    /// <summary>
    /// The rows stand for no cached badge, an unreadable one and one that parses but has release
    /// number 0. None of them may be used.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("not JSON")]
    [InlineData("""{"releaseid":"old","releasenum":0,"content_hash":"a"}""")]
    public void Without_a_badge_or_a_valid_cached_one_the_menu_only_offers_to_quit(string? cached)
    {
        refused = Badge;
        // The key is the cache's name followed by the badge's name. It must be written before the
        // game opens, as the launch reads it.
        if (cached is not null)
            game.Preferences.Set("BadgeInfoCache_content-v1", cached);
        game.Open();
        game.Test.ExpectError("failed to load content catalog");

        WaitForText("The game cannot download required assets.");
        game.Player.Press("Quit");

        game.Test.AdvanceUntil(() => game.Test.World.IsQuitRequested, "the game to quit");
    }

    [Fact]
    public void A_badge_that_is_not_json_is_replaced_by_the_cached_one()
    {
        game.Launch();
        // This takes the place of the constructor's interceptor, so refused and requested have no
        // effect from here on.
        game.Connection.Intercept = static request =>
            request.RequestUri!.AbsolutePath.EndsWith(Badge, StringComparison.Ordinal)
                ? new HttpResponseMessage { Content = new StringContent("<html>", Encoding.UTF8) }
                : null;

        game.Restart();

        Assert.Equal(CatalogLoadResult.Success, game.Resolve<CatalogLoadService>().LastResult);
    }

    [Fact]
    public void What_every_launch_needs_does_not_expire_in_the_cache()
    {
        game.Launch();
        requested.Clear();

        // Two breaks of 20 days put the second restart 40 days after the download, yet only 20
        // after the last launch. A lifetime counted from the download alone would have to outlast
        // both.
        game.Restart(closedFor: TimeSpan.FromDays(20));
        game.Restart(closedFor: TimeSpan.FromDays(20));

        Assert.DoesNotContain(requested, static address => address.Contains(Bundle, StringComparison.Ordinal));
    }

    /// <summary>
    /// With null the download succeeds, with Bundle it is refused. The race starts in both cases
    /// after exactly one request, so a failure is not retried.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(Bundle)]
    public void A_race_downloads_a_track_that_has_left_the_cache_and_makes_do_without(string? refusedDownload)
    {
        game.LaunchLicensed();
        // Emptied only after the launch has fetched the tracks, so that the race itself has to ask
        // for its track.
        game.Test.World.Content.Downloads.Cache.Clear();
        requested.Clear();
        refused = refusedDownload;

        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.WaitFor<RaceState>();

        Assert.Single(requested, static address => address.Contains(Bundle, StringComparison.Ordinal));
    }

    [Fact]
    public void A_track_that_a_power_cut_has_truncated_is_downloaded_again()
    {
        game.LaunchLicensed();
        // The files stay in place with a length of 0, so a check that they merely exist would take
        // them for complete.
        foreach (var file in Directory.GetFiles(game.Test.World.Content.Downloads.Cache.Path))
            File.WriteAllBytes(file, []);
        requested.Clear();

        game.Player.Press(game.OpenRaceChoice()[0].RaceButton);
        game.WaitFor<RaceState>();

        Assert.Single(requested, static address => address.Contains(Bundle, StringComparison.Ordinal));
    }

    [Fact]
    public void The_error_scene_offers_to_quit()
    {
        game.Launch();
        game.Resolve<AppStateMachine>().TransitionTo<ErrorSceneState>();
        WaitForText("Something went wrong");
        game.Test.Advance(1.0);

        game.Player.Press("Quit");

        Assert.True(game.Test.World.IsQuitRequested);
    }

    [Fact]
    public void A_failed_download_is_retried_only_by_its_button_until_it_succeeds()
    {
        refused = Bundle;
        game.Open();
        game.Test.ExpectError("Failed to download the assets");
        WaitForText("B of required data. Please check");

        // Neither Escape nor a press near the corner of the screen may start another attempt,
        // which the single request below confirms.
        game.Player.PressKey(Key.Escape);
        game.Player.PressAt(new Vector2(5f));
        game.Test.Advance(1.0);
        Assert.Single(requested, static address => address.Contains(Bundle, StringComparison.Ordinal));

        // The first Retry still meets the refusal and must leave the button usable. The second
        // comes after refused is cleared and leads to the menu.
        game.Player.Press("Retry");
        game.Test.Advance(1.0);
        refused = null;
        game.Player.Press("Retry");
        game.WaitFor<MainMenuState>();
    }

    /// <summary>
    /// A threshold of 1 byte makes the download large, one of 1 &lt;&lt; 20 (1,048,576 bytes) makes
    /// it small. Over a local network even the lowest threshold does not lead to a question.
    /// </summary>
    [Theory]
    [InlineData(Reachability.ViaCarrierData, 1, true)]
    [InlineData(Reachability.ViaCarrierData, 1 << 20, false)]
    [InlineData(Reachability.ViaLocalNetwork, 1, false)]
    public void Only_a_large_download_over_a_cellular_network_asks_first(Reachability network, long thresholdBytes, bool asks)
    {
        game.Device.Reachability = network;
        game.Open();
        // The threshold is changed during the launch, once the save game is there and before the
        // game gets to the menu or the question.
        game.WaitForSaveGame();
        game.Resolve<AppConfiguration>().RemoteAssetDownload.CellularDownloadPromptThresholdBytes = thresholdBytes;

        game.Test.AdvanceUntil(() => game.State is MainMenuState || game.Player.Shows("Download Required"), "the menu or the question");

        // While the question is open the game has not entered a state, so null means that it
        // asked.
        Assert.Equal(asks, game.State is null);
    }

    private void WaitForText(string text)
    {
        // The extra second lets the game run on after the text appears, before a test presses a
        // button or counts requests.
        game.Test.AdvanceUntil(() => game.Player.Shows(text), $"'{text}'");
        game.Test.Advance(1.0);
    }
}
