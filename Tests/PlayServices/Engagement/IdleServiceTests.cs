/*
 * Calls the interstitial loader and the share dialog directly, since no menu leads to them, and
 * checks what the player, the callback and the clipboard get. Both tests work on a licensed game
 * that is created for the test and disposed after it.
 */
using Lattix.Ads.InterstitialAds;
using Lattix.Ads.Network;
using Lattix.Sharing;
using Tests.Play.Shopping;

namespace Tests.Play.Engagement;

/// <summary>Services of the platform that no screen uses yet.</summary>
public sealed class IdleServiceTests : IDisposable
{
    private const string AdUnit = "between-races";

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void An_interstitial_finishes_once_however_it_ends(bool isLoaded, bool failsToOpen)
    {
        var (network, loader, finishes) = (game.Resolve<LocalAdNetwork>(), game.Resolve<IInterstitialLoader>(), 0);
        network.ShowFailure = failsToOpen ? new AdError(3, "broken") : null;
        loader.Initialize(AdUnit);
        // Without this preload the loader has no ad to show, which is the third case.
        if (isLoaded)
            network.Preload(AdUnit, AdFormat.Interstitial, 1, new AdPreloadCallbacks(static _ => { }, static _ => { }, static () => { }));
        game.Test.Advance(1);

        loader.ShowAd("results", () => finishes++);
        game.Test.Advance(1);
        // An ad on screen holds its callback back until it is closed, giving (true, 0) here; an
        // unloaded or failing ad has already finished, giving (false, 1). After the dialogs are
        // settled the count must be 1 in all three cases.
        var isShown = isLoaded && !failsToOpen;
        Assert.Equal((isShown, isShown ? 0 : 1), (game.Player.Shows("Ends in"), finishes));
        game.SettleDialogs();

        Assert.Equal(1, finishes);
        // The pattern matches exactly one revenue event, of the interstitial type.
        Assert.Equal(isShown, game.ReadAnalytics().Events("Ad_Revenue") is [{ } paid] && paid["adType"] is "interstitial");
    }

    [Theory]
    [InlineData("Copy", "My run\n5.28 s\nhttps://example.com/slip.png")]
    [InlineData("Cancel", "")]
    public void Sharing_copies_the_text_and_prefers_the_image_to_files(string answer, string clipboard)
    {
        NativeShareUI.ShowShareUI("5.28 s", "My run", "https://example.com/slip.png", ["replay.json"]);
        game.AnswerWith(answer);
        game.Test.Advance(1);

        Assert.Equal(clipboard, game.Device.Clipboard);
    }
}
