/*
 * Lets a tester walk through the consent flow: request an update for a chosen region, load a form,
 * show it, and reset. The groups of buttons depend on the platform's current status, so the page
 * offers only the steps that fit it. Requests run through CreateRequestButton, which keeps their
 * result in lastResponse for the "Last Error" line. The stored values at the end are put into
 * words by StoredConsentText.
 */
using Engine.Injection;
using Lattix.Consent;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>Drives the consent platform as if this device stood in a chosen region, and shows what it has stored.</summary>
public sealed class DesignConsoleUserMessagingPlatformConsentScreen() : DesignConsoleScreen("Consent")
{
    private readonly string testDeviceID = DeviceUID.GetAdNetworkTestDeviceID();
    /// <summary>
    /// A new choice reaches the platform only with the next UpdateAsync, whose button needs the
    /// status Unknown. After an earlier update, that means resetting the consent data first.
    /// </summary>
    private DebugGeography debugGeography = DebugGeography.EEA;
    private ConsentError? lastResponse;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private IConsentPlatform Consent { get; set; } = null!;

    private bool HasForms => Consent.Status is ConsentStatus.Required or ConsentStatus.Obtained;

    public override void OnPush()
    {
        AddSpace();
        AddText("Consent Status:", () => $"{Consent.Status}");
        AddText("Consent Form:", () => Consent.IsFormAvailable ? "Available" : "Unavailable");
        AddEnumSelectionGrid("Debug Geography:", debugGeography, geography => debugGeography = geography, 3);
        AddSpace();
        AddGroup(
            () => Consent.Status != ConsentStatus.Unknown,
            new DesignConsoleButtonControl("Reset Consent Data (Dev Only)", Consent.Reset)
        );
        AddGroup(() => Consent.Status == ConsentStatus.Unknown, CreateRequestButton("Update Consent Data", UpdateAsync));
        AddGroup(() => HasForms && !Consent.IsFormAvailable, CreateRequestButton("Load Consent Form", Consent.LoadFormAsync));
        AddGroup(
            () => HasForms,
            CreateRequestButton("Show Consent Form If Required", Consent.ShowFormIfRequiredAsync),
            CreateRequestButton("Show Privacy Form", Consent.ShowPrivacyOptionsFormAsync)
        );
        AddText("Last Error:", () => lastResponse?.Message ?? "(No Error)");
        AddSpace();
        AddText($"Privacy Test Device ID: {testDeviceID}");
        // Writes the ID to the game's constants. The requests of this page don't read it from
        // there; UpdateAsync passes testDeviceID itself.
        AddButton("Apply Privacy Test Device ID", () => ConstantsManager.Constants.TestPrivacyDeviceID = testDeviceID);
        AddTextField(
            "Privacy Test Device ID",
            () => ConstantsManager.Constants.TestPrivacyDeviceID ?? "",
            text => ConstantsManager.Constants.TestPrivacyDeviceID = text
        );
        AddText(static () => StoredConsentText.Describe(World.Current.Preferences));
    }

    private Task<ConsentError?> UpdateAsync() =>
        Consent.UpdateAsync(new ConsentRequest(IsUnderAgeOfConsent: false, debugGeography, [testDeviceID]));

    private DesignConsoleButtonControl CreateRequestButton(string title, Func<Task<ConsentError?>> request) =>
        new(title, () => AsyncUtil.FireAndForget(RememberAsync(request())));

    /// <summary>
    /// A request that succeeds yields null and so clears the previous error. One that throws leaves
    /// the previous value in place.
    /// </summary>
    private async Task RememberAsync(Task<ConsentError?> request) => lastResponse = await request;
}
