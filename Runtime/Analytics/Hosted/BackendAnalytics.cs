/*
 * Converts events and variables to the hosted service's naming and its three value kinds: long,
 * double and string. LogEvent and SetVariable first call UpdateUserID, which sends the device ID
 * once consent allows it and again when it changes. Verified purchases become ordinary events and
 * take the same path through LogEvent. The installation's instance ID is fetched in the background
 * from the constructor on, and is hidden while consent is required.
 */
using Engine.Json;
using Lattix.Consent;
using Lattix.IDs;
using Lattix.Purchases;

namespace Lattix.Analytics.Hosted;

/// <summary>Reports events, user properties and verified purchases to the hosted analytics service, in its names and value kinds.</summary>
public sealed class BackendAnalytics : IAnalytics
{
    // The service's limits. It enforces them itself.
    public const int MaxEventNameLength = 40;
    public const int MaxParametersPerEvent = 25;
    public const int MaxParameterNameLength = 40;
    public const int MaxParameterValueLength = 100;
    public const int MaxUserProperties = 25;
    public const int MaxUserPropertyNameLength = 24;
    public const int MaxUserPropertyValueLength = 36;

    /// <summary>A preference; when it is not 0 at launch, every call is echoed to the debug log.</summary>
    public const string BackendDebugKey = "BackendAnalyticsDebugLogAllEvents";

    private const string MissingUserIDKey = "Analytics User ID";

    private readonly IHostedAnalytics service;
    private readonly IConsentPlatform consent;
    private readonly bool debugMode = World.Current.Preferences.GetInt(BackendDebugKey) != 0;
    private string? lastDeviceID;

    public BackendAnalytics(IHostedAnalytics service, IConsentPlatform consent)
    {
        this.service = service;
        this.consent = consent;
        // Not awaited, so construction does not wait for the service; AnalyticsInstanceID stays
        // null until the answer arrives.
        AsyncUtil.FireAndForget(FetchInstanceIDAsync());
    }

    /// <summary>Null until the service has answered, and while the player has not consented.</summary>
    public string? AnalyticsInstanceID
    {
        get => consent.Status == ConsentStatus.Required ? null : field;
        private set;
    }

    public void SetCurrentScreen(string screenName) => service.LogEvent("screen_view", new JsonMap { ["screen_name"] = screenName });

    public void LogEvent(EventParameters parameters)
    {
        // Comes before the target check, so an event meant for another service also brings the
        // user ID up to date.
        UpdateUserID();
        if (!parameters.Target.HasFlag(AnalyticsTarget.Backend))
            return;

        var eventName = parameters.EventName.Replace(' ', '_');
        var values = new JsonMap();
        foreach (var (key, value) in AnalyticsFormat.WithItemIDs(parameters))
        {
            var name = key.Replace(' ', '_');
            // Names that differ only in space and underscore, such as "item id" and "item_id",
            // share one key, and the later value wins.
            values[name] = ToServiceValue(value);
            // Only warns, and the value is passed on in full. A text of 100 characters is accepted
            // silently, one of 101 is logged.
            if (values[name] is string { Length: > MaxParameterValueLength } text)
                Log.W(
                    $"While logging event \"{parameters.EventName}\", parameter \"{name}\" has a value over the 100-character limit ({text.Length})"
                );
        }

        if (debugMode)
            Log.D(
                $"Analytics Debugging: Log Event \"{eventName}\" {{{string.Join(',', values.Select(static value => $"\"{value.Key}\"=\"{value.Value}\""))}}}"
            );
        service.LogEvent(eventName, values);
    }

    public void SetVariable(string variable, string value)
    {
        UpdateUserID();
        var name = AnalyticsFormat.SnakeCase(variable);
        if (debugMode)
            Log.D($"Analytics Debugging: Set User Property \"{name}\"=\"{value}\"");
        service.SetUserProperty(name, value);
    }

    /// <summary>Only verified purchases are reported.</summary>
    public void LogTransaction(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) { }

    public void LogTransactionVerified(StoreProduct product, StorePurchase? receipt, JsonMap? extraParameters) =>
        LogEvent(
            EventParameters.ToBackend(
                AnalyticsFormat.VerifiedPurchaseEvent,
                AnalyticsFormat.VerifiedPurchase(product, receipt, extraParameters, "quantity", "transactionID", isSandbox: false)
            )
        );

    public AnalyticsState GetState() => AnalyticsState.Running;

    /// <summary>
    /// An int 3 becomes the long 3 and a float 1.5 the double 1.5. Other values are sent as text,
    /// and null as the word "null".
    /// </summary>
    private static object ToServiceValue(object? value) =>
        value switch
        {
            long or int or short or byte => Convert.ToInt64(value, null),
            double or float => Convert.ToDouble(value, null),
            _ => AnalyticsFormat.Text(value) ?? "null",
        };

    private async Task FetchInstanceIDAsync() => AnalyticsInstanceID = await service.GetAppInstanceIDAsync();

    private void UpdateUserID()
    {
        // Off the main thread only the user ID update is skipped; the caller still sends its event
        // or property.
        if (!ThreadingUtil.IsMainThread)
        {
            Log.E("Should only get the consent status on the main thread");
            return;
        }

        // Returns without touching lastDeviceID, so the ID is still sent by the first call after
        // consent is given.
        if (!consent.Status.AllowsAnalytics())
        {
            CrashReporter.SetCustomKey(MissingUserIDKey, "EU or unknown user, could not set userID");
            return;
        }

        var deviceID = VornickIDs.VornickDeviceID;
        if (deviceID == lastDeviceID)
            return;

        // Remembered even when empty. For the IDs "", "abc", "abc" on successive calls, the first
        // is stored but not sent, the second is sent, and the third is skipped as unchanged.
        lastDeviceID = deviceID;
        if (deviceID.Length == 0)
            return;

        Log.D($"Setting the analytics user ID to {deviceID}", logToCrashReport: true);
        service.SetUserID(deviceID);
    }
}
