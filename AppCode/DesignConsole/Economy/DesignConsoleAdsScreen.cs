/*
 * Build lays out two buttons and a log group, and the callbacks of both buttons report through
 * AddLog. The outcomes arrive later than the click, so they go into a group held in a field
 * instead of being added to the screen directly.
 */
using Engine.Injection;
using Lattix.Ads.IncentivizedVideos;
using Lattix.Ads.Network;
using Lattix.DesignConsole.Controls;

namespace PDLX.DesignConsole.Economy;

/// <summary>Opens the ad network's inspector and plays a rewarded video, and lists the outcomes, newest first.</summary>
public sealed class DesignConsoleAdsScreen : CheatScreen
{
    private const string AdPoint = "devConsole";

    /// <summary>
    /// Outlives a rebuild: Build removes the screen's controls and adds this same group again, with
    /// its earlier lines still in it.
    /// </summary>
    private readonly DesignConsoleControlGroup logs = new();

    [InjectedProperty]
    private IAdNetwork AdNetwork { get; set; } = null!;

    [InjectedProperty]
    private Func<IncentivizedVideoLoader> CreateVideoLoader { get; set; } = null!;

    protected override void Build()
    {
        AddButton("AdNetwork Ad Inspector (test suite)", () => AdNetwork.OpenAdInspector(OnInspectorClosed));
        AddSpace();
        AddButton("Show Mediated Rewarded Video", ShowIncentivizedVideo);
        AddSpace();
        AddControl(logs);
    }

    private void OnInspectorClosed(AdError? error)
    {
        // A null error means that the inspector closed normally, which leaves no line.
        if (error is not null)
            AddLog($"Error showing AdNetwork ad inspector. Code: {error.Code}. Message: {error.Message}");
    }

    private void ShowIncentivizedVideo() =>
        CreateVideoLoader().Initialize(AdPoint, (IncentivizedAdResult result) => AddLog($"Rewarded ad result: {result}")).LoadVideo();

    private void AddLog(string line) =>
        logs.Controls.Insert(0, new DesignConsoleTextControl($"{World.Time.GetLocalNow().DateTime} {line}"));
}
