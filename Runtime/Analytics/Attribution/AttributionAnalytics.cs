/*
 * Translates events, verified purchases and ad revenue into calls of the attribution library. The
 * constructor subscribes to the ad loaders at once, but InitializeAttribution waits for the test
 * environment and, if still open, for the tracking status. Starting the library comes before
 * setting the user ID, which in turn triggers the opt-out check; each applied remote configuration
 * repeats that check. Resolved deep links go to ApplicationUtils, while conversion data arrives at
 * the callbacks component created here. Screens, variables and unverified transactions are
 * ignored.
 */
using Engine.Json;
using Lattix.Ads;
using Lattix.Ads.IncentivizedVideos;
using Lattix.Ads.InterstitialAds;
using Lattix.Consent;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Purchases;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Notifications;

namespace Lattix.Analytics.Attribution;

/// <summary>Reports events, verified purchases and ad revenue to the attribution service, and passes on its deep links.</summary>
public sealed class AttributionAnalytics : IAnalytics
{
    private const string NamePrefix = "af_";

    private readonly IAttributionSdk sdk;
    private readonly AttributionSettings settings;
    private readonly AttributionSteps steps;
    private readonly AttributionOptOut optOut;
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly IVornickIDsDataSource ids;
    private readonly VKAttributionTrackerCallbacks callbacks;

    public AttributionAnalytics(
        IAttributionSdk sdk,
        AttributionSettings settings,
        AttributionSteps steps,
        LattixConfiguration configuration,
        ATTManager attManager,
        GameplayConfigurationConstantsManager constantsManager,
        IVornickIDsDataSource ids,
        IVideoLoader videoLoader,
        IInterstitialLoader interstitialLoader
    )
    {
        this.sdk = sdk;
        this.settings = settings;
        this.steps = steps;
        this.constantsManager = constantsManager;
        this.ids = ids;
        optOut = new AttributionOptOut(sdk, configuration, steps);
        // Created here because Initialize needs it later, and attached to a persistent scene
        // object.
        callbacks = World.Current.Scenes.Persistent.Create("AttributionTrackerCallbacks").AddComponent(new VKAttributionTrackerCallbacks());
        videoLoader.AdRewarded += OnAdRevenue;
        interstitialLoader.AdRevenue += OnAdRevenue;
        // InitializeAttribution reads TestEnvironment.TestLevel, so it must not run before that
        // environment is initialized.
        TestEnvironment.RunOnInitialized(() =>
        {
            if (attManager.WaitingForATTStatus)
                NotificationCenter.DefaultCenter.AddObserver(OnTrackingStatusKnown, ATTManager.HasATTStatusNotification);
            else
                InitializeAttribution();
        });
    }

    public event Action? AttributionInitializationFinished;

    public bool DidStartSDK { get; private set; }

    public string AppID { get; } = World.Current.Platform.PackageId;

    public void SetCurrentScreen(string screenName) { }

    public void SetVariable(string variable, string value) { }

    public void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) { }

    /// <summary>When two parameter names give the same key, the later value is sent.</summary>
    public void LogEvent(EventParameters parameters)
    {
        // Tests bit 4: All (255) contains it and passes, while Backend (2) does not and is
        // dropped.
        if (!parameters.Target.HasFlag(AnalyticsTarget.Attribution))
            return;

        var values = new Dictionary<string, string>();
        // The library takes strings only, so a null value is sent as an empty string.
        foreach (var (name, value) in AnalyticsFormat.WithItemIDs(parameters))
            values[ToServiceName(name)] = AnalyticsFormat.Text(value) ?? "";
        sdk.SendEvent(ToServiceName(parameters.EventName), values);
    }

    public void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters)
    {
        var isSandbox = constantsManager.Constants.SandboxPurchaseVerification;
        Log.D("Sending the verified purchase to the attribution service");
        // Passing through LogEvent applies the same naming as for other events. The two "af_"
        // names given here already have the prefix and stay as they are.
        LogEvent(
            EventParameters.ToAttribution(
                AnalyticsFormat.VerifiedPurchaseEvent,
                AnalyticsFormat.VerifiedPurchase(product, receipt, extraParameters, "af_quantity", "af_order_id", isSandbox)
            )
        );
    }

    public AnalyticsState GetState() => AnalyticsState.Running;

    /// <summary>
    /// A name such as "af_quantity" passes unchanged, so the prefix is not doubled. The comparison
    /// is case-sensitive: "AF_quantity" would be converted and prefixed.
    /// </summary>
    private static string ToServiceName(string name) =>
        name.StartsWith(NamePrefix, StringComparison.Ordinal) ? name : NamePrefix + AnalyticsFormat.SnakeCase(name);

    private void OnTrackingStatusKnown(Notification notification) => InitializeAttribution();

    private void InitializeAttribution()
    {
        sdk.IsDebugMode = TestEnvironment.TestLevel != TestLevelType.None;
        steps.Report("SDK started");
        sdk.Initialize(settings.DevKey, AppID, callbacks);
        sdk.EnableConsentStringCollection();
        // Attached before Start, so that a link resolved during the start is not missed.
        sdk.DeepLinkResolved += OnDeepLinkResolved;
        sdk.Start();
        // Set before AttributionInitializationFinished is raised, so that its handlers already see
        // true.
        DidStartSDK = true;

        // The device ID may not be known yet. In that case the listener calls SetUserID when the
        // ID changes.
        if (VornickIDs.VornickDeviceID.Length > 0)
            SetUserID();
        else
            ids.RegisterIDChangeListener(VornickIDType.VornickDeviceID, SetUserID);

        AttributionInitializationFinished?.Invoke();
        // Registered after Start, because the opt-out check stops and restarts a library that it
        // takes to be running.
        NotificationCenter.DefaultCenter.AddObserver(OnRemoteConfigApplied, BaseRemoteConfigFetcher.RemoteConfigAppliedNotification);
    }

    private void SetUserID()
    {
        // Reads the ID anew, since the listener passes none, and leaves the library untouched
        // while it is still empty.
        if (VornickIDs.VornickDeviceID is not { Length: > 0 } deviceID)
            return;

        sdk.SetCustomerUserID(deviceID);
        optOut.DetermineOptOutStatus(deviceID);
    }

    private void OnRemoteConfigApplied(Notification notification)
    {
        steps.Report("Remote config updated. Rechecking opt out status");
        optOut.DetermineOptOutStatus(VornickIDs.VornickDeviceID);
    }

    private void OnDeepLinkResolved(ResolvedDeepLink link)
    {
        // Three outcomes, all recorded as steps: a status other than Found, a link that was found
        // but has a blank value, and a usable value. Only the last is passed on to the game.
        if (link.Status != DeepLinkStatus.Found)
        {
            steps.Report($"Deep link not resolved (status={link.Status})");
        }
        else if (string.IsNullOrWhiteSpace(link.Value))
        {
            steps.Report("Deep link resolved without a deep_link_value; nothing to report");
        }
        else
        {
            steps.Report($"Deep link resolved value '{link.Value}' (deferred={link.IsDeferred})");
            ApplicationUtils.SetAttributionDeepLink(link.Value);
        }
    }

    /// <summary>
    /// An ad without a known revenue is still reported, with 0. These calls do not pass through
    /// LogEvent, so neither the target check nor the name prefix applies to them.
    /// </summary>
    private void OnAdRevenue(object? sender, AdRewardedEventArgs ad) =>
        sdk.LogAdRevenue(
            new AdRevenueRecord(ad.AdSourceName, ad.MediationNetwork, ad.CurrencyCode, ad.Revenue ?? 0),
            new Dictionary<string, string>
            {
                ["country"] = MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode(),
                ["ad_unit"] = ad.AdUnitID,
                ["ad_type"] = ad.AdType,
                ["placement"] = ad.PlacementID,
            }
        );
}
