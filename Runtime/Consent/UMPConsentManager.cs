/*
 * Runs the consent flow on top of an IConsentPlatform: one information update, then the prompt,
 * then the analytics switches. The first call that needs the update starts it, and its task is
 * kept for later callers. The end of the prompt step completes promptEnded, which releases those
 * who wait in WaitForConsentCompletionAsync, so that wait can depend on a call to
 * ShowConsentInformationPromptIfNecessaryAsync. The privacy form takes its own path: it applies
 * the new answer but leaves promptEnded alone.
 */
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Startup;

namespace Lattix.Consent;

/// <summary>Shows the platform's consent form when it is required, and sets the analytics switches from the answer.</summary>
public sealed class UMPConsentManager(
    IConsentPlatform platform,
    GameplayConfigurationConstantsManager constantsManager,
    IBackendInitialization backend
) : IConsentManager
{
    private const string AdditionalConsentPreference = "IABTCF_AddtlConsent";

    private readonly TaskCompletionSource promptEnded = new();
    /// <summary>
    /// Null until the first request. Afterwards the same task serves later callers, even if it
    /// yielded false, so the update is not repeated.
    /// </summary>
    private Task<bool>? informationUpdate;

    public bool CanShowPrivacyForm
    {
        get
        {
            if (informationUpdate is not { IsCompleted: true })
                Log.W("Must wait for initialization to complete before checking privacy form status");
            return platform.IsFormAvailable;
        }
    }

    public bool CanRequestAds => platform.CanRequestAds;

    /// <summary>The Additional Consent string; null when the platform has stored none.</summary>
    public static string? GetConsentString() => World.Current.Preferences.GetString(AdditionalConsentPreference, null);

    public static bool HasAdditionalConsent(string? data, ConsentStatus status, AdditionalConsentId provider) =>
        HasAdditionalConsent(data, status, (int)provider);

    /// <param name="data">"1~consented IDs" or "2~consented IDs~disclosed IDs", the IDs separated by dots.</param>
    public static bool HasAdditionalConsent(string? data, ConsentStatus status, int provider)
    {
        if (status == ConsentStatus.NotRequired)
            return true;
        if (status != ConsentStatus.Obtained || string.IsNullOrEmpty(data))
            return false;

        var pieces = data.Split('~');
        // For "2~43.89~46", provider 89 is found among the consented IDs, while 46 is only
        // disclosed and gives false. Whole IDs are compared, so 8 does not match 89.
        if (pieces is ["1", _] or ["2", _, _])
            return pieces[1].Split('.').Contains($"{provider}");

        Log.E($"Unrecognized IABTCF_AddtlConsent format: {data}", logAsSevereFailure: true);
        return false;
    }

    /// <summary>Passes the answer on to ad networks that do not read it themselves. The local network needs none.</summary>
    public static void ApplyAdditionalConsent() { }

    public void InitializeConsentInformation() => _ = WaitForInitializationCompletionAsync();

    public Task<bool> WaitForInitializationCompletionAsync() => informationUpdate ??= UpdateInformationAsync();

    public async Task WaitForConsentCompletionAsync()
    {
        // Returns at once when the update failed or the status already allows analytics; otherwise
        // only the end of the prompt step ends the wait.
        if (await WaitForInitializationCompletionAsync() && !platform.Status.AllowsAnalytics())
            await promptEnded.Task;
    }

    public async Task ShowConsentInformationPromptIfNecessaryAsync()
    {
        try
        {
            if (!await WaitForInitializationCompletionAsync())
                return;

            Log.D("Consent info updated. Loading and showing form if necessary.");
            if (await platform.ShowFormIfRequiredAsync() is { } error)
                Log.E($"Consent form Error {error.Code}: {error.Message}");
            else
                ApplyToAnalytics(platform.Status);
        }
        finally
        {
            // In the finally block, so that a failed update, a form error or an exception also
            // releases the waiters. A repeated call finds the task completed already, where
            // SetResult would throw.
            promptEnded.TrySetResult();
        }
    }

    public async Task<bool> ShowPrivacyFormAsync()
    {
        if (await platform.ShowPrivacyOptionsFormAsync() is { } error)
        {
            Log.E($"Unable to show privacy settings. {error.Message}");
            return false;
        }

        ApplyToAnalytics(platform.Status);
        return true;
    }

    private async Task<bool> UpdateInformationAsync()
    {
        Log.D("Initializing consent information");
        // A null or empty setting gives no test devices; "a,b" gives two IDs, which are not
        // trimmed.
        var testDevices = constantsManager.Constants.TestPrivacyDeviceID is { Length: > 0 } ids ? ids.Split(',') : [];
        if (await platform.UpdateAsync(new ConsentRequest(IsUnderAgeOfConsent: false, DebugGeography.EEA, testDevices)) is not { } error)
            return true;

        Log.E($"Error initializing Consent Information: {error.Message}");
        return false;
    }

    private void ApplyToAnalytics(ConsentStatus status)
    {
        Log.D($"Consent form dismissed. Status: {status}");
        Log.D("Setting the analytics consent");
        backend.SetAnalyticsConsent(status.AllowsAnalytics());
        // The two switches differ only for Unknown, where consent is off but collection is on.
        // Required turns both off; NotRequired and Obtained turn both on.
        backend.SetAnalyticsCollectionEnabled(status != ConsentStatus.Required);
        if (status != ConsentStatus.Required)
            return;

        CrashReporter.SetCustomKey("FA Disabled", "Backend analytics was disabled because of the privacy consent status.");
        LattixAnalyticsEvents.DisabledAnalytics();
    }
}
