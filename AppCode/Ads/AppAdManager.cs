/*
 * Waits until the consent flow and the tracking status are settled, then connects the video loader
 * to the ad network; if consent forbids ad requests, it only logs an issue. Initialize starts this
 * chain without waiting for it. Afterwards the loader's AdOpened and AdClosed events drive one
 * shared counter, which decides when the game's audio may resume.
 */
using Lattix.Ads.IncentivizedVideos;
using Lattix.Ads.Network;
using Lattix.Consent;
using Lattix.Support;
using Lattix.Util.Diagnostics;
using PDLX.GameData;

namespace PDLX.Ads;

/// <summary>Starts the ads once consent is settled, and silences the game while one is on screen.</summary>
public sealed class AppAdManager(
    IVideoLoader videoLoader,
    ATTManager attManager,
    IConsentManager consentManager,
    AppConfiguration configuration,
    AdNetworkInitialization adNetwork
)
{
    private const uint BufferSize = 3;
    private const float PreloadWaitSeconds = 10f;

    /// <summary>A request without a preloaded ad fails at once.</summary>
    private const float AdLoadWaitSeconds = 0f;

    /// <summary>
    /// Ads opened and not yet closed.
    /// </summary>
    private int audioPauseCount;

    public void Initialize() => AsyncUtil.FireAndForget(InitializeAsync());

    public string GetAdUnitID() => configuration.AdData.AndroidAdUnitID;

    private async Task InitializeAsync()
    {
        await consentManager.WaitForConsentCompletionAsync();
        await attManager.TryDetermineATTStatusAsync();
        if (consentManager.CanRequestAds)
            InitializeAds();
        else
            IssueManager.LogIssue(IssueType.Ads, "Not starting the ad network, because consent does not allow ad requests");
    }

    private void InitializeAds()
    {
        // The loader is set up completely before the network starts, because the network receives
        // it as its preload listener.
        videoLoader.RegisterListeners();
        videoLoader.AdOpened += PauseAudio;
        videoLoader.AdClosed += ResumeAudio;
        videoLoader.Initialize(GetAdUnitID(), AdLoadWaitSeconds);

        IssueManager.LogIssue(IssueType.Ads, "Starting the ad network");
        adNetwork.Initialize(
            [new(GetAdUnitID(), AdFormat.Rewarded, BufferSize, videoLoader as IAdNetworkPreloadListener)],
            PreloadWaitSeconds
        );
        SlowStartupDetection.LogSlowStartupStatus("Ad Manager initialized");
    }

    private void PauseAudio()
    {
        audioPauseCount++;
        World.Current.Audio.IsPaused = true;
    }

    private void ResumeAudio()
    {
        // A close without a matching open leaves the count at 0. A negative count would let the
        // audio resume too early when two ads overlap.
        audioPauseCount = Math.Max(0, audioPauseCount - 1);
        World.Current.Audio.IsPaused = audioPauseCount > 0;
    }
}
