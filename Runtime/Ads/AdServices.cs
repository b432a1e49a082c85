/*
 * Registers the ad services and picks the implementation behind each interface; the video loader
 * that callers use is made per request, the rest are shared.
 */
using Engine.Injection;
using Lattix.Ads.IncentivizedVideos;
using Lattix.Ads.InterstitialAds;
using Lattix.Ads.Network;
using Lattix.Ads.Offerwall;

namespace Lattix.Ads;

internal static class AdServices
{
    public static void Add(Container container)
    {
        container.AddShared<LocalAdNetwork>();
        // Points the interface at the registration above instead of adding a second network.
        container.AddForward<IAdNetwork, LocalAdNetwork>();
        container.AddShared<AdNetworkInitialization>();
        container.AddShared<IVideoLoader, AdNetworkVideoLoader>();
        container.AddPerRequest<IncentivizedVideoLoader>();
        container.AddShared<IInterstitialLoader, AdNetworkInterstitialLoader>();
        container.AddShared<IOfferwallManager, DummyOfferwallManagerImpl>();
    }
}
