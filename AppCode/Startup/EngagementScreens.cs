/*
 * Pairs the address of a screen with the method that builds it; the method is handed over without
 * being called, so listing a screen here does not build it.
 */
using PDLX.Ads.HouseAd;
using PDLX.Screens;
using PDLX.UserData.Support;

namespace PDLX.Startup;

/// <summary>The screens of the platform's services.</summary>
internal static class EngagementScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(HouseAdTemplate.Address, HouseAdTemplate.Build),
        new(SupportFormTemplate.Address, SupportFormTemplate.Build),
    ];
}
