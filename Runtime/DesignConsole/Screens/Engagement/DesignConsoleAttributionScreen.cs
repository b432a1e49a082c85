/*
 * Shows the SDK's device ID and version, and the app ID if an AttributionAnalytics is among the
 * registered analytics.
 */
using Engine.Injection;
using Lattix.Analytics;
using Lattix.Analytics.Attribution;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Shows under which IDs the attribution service knows the game and this device.</summary>
public sealed class DesignConsoleAttributionScreen() : DesignConsoleScreen("Attribution")
{
    [InjectedProperty]
    private IAttributionSdk Sdk { get; set; } = null!;

    [InjectedProperty]
    private IEnumerable<IAnalytics> AllAnalytics { get; set; } = null!;

    public override void OnPush()
    {
        // Checked once per push: if the SDK initializes later, the screen must be pushed again to
        // show the IDs.
        if (!Sdk.IsInitialized)
        {
            AddText("Attribution is not initialized");
            return;
        }

        AddText("Attribution ID:", () => Sdk.DeviceID ?? "");
        AddText("Attribution SDK Version:", () => Sdk.Version);
        // The first match is used, and without one the line is left out.
        if (AllAnalytics.OfType<AttributionAnalytics>().FirstOrDefault() is { } analytics)
            AddText("Attribution App ID:", analytics.AppID);
    }
}
