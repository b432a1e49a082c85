/*
 * Builds its list of controls from the analytics, push, installation and sign-in services, and
 * builds it anew each time the screen is pushed or appears. The texts and copy buttons keep the
 * values read during that pass. Tokens are masked on the screen, but their copy buttons hold the
 * full value. Switching analytics debugging and signing out both end by quitting the application.
 */
using Engine.Injection;
using Engine.Text;
using Lattix.Analytics;
using Lattix.Analytics.Hosted;
using Lattix.PushNotifications;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Text;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Shows what the hosted services know this installation and its user by. Values are read when the screen appears.</summary>
public sealed class DesignConsoleBackendScreen : DesignConsoleScreen
{
    [InjectedProperty]
    private IEnumerable<IAnalytics> AllAnalytics { get; set; } = null!;

    [InjectedProperty]
    private IBackendInitialization BackendInitialization { get; set; } = null!;

    [InjectedProperty]
    private PushManager PushManager { get; set; } = null!;

    [InjectedProperty]
    private IBackendAuth Auth { get; set; } = null!;

    public override void OnPush() => Populate();

    /// <summary>
    /// Populate begins by removing the old controls, so running it after OnPush replaces the list
    /// and does not double it.
    /// </summary>
    public override void OnAppear() => Populate();

    /// <summary>
    /// On stores 1 and off deletes the key. AddAnalytics takes any number other than 0 as on.
    /// </summary>
    private static void SetAnalyticsDebugAndQuit(bool isOn)
    {
        var preferences = World.Current.Preferences;
        if (isOn)
            preferences.Set(BackendAnalytics.BackendDebugKey, 1);
        else
            preferences.Delete(BackendAnalytics.BackendDebugKey);
        // Must come before the quit, so that the change is written out while the process still
        // runs.
        preferences.Save();
        ApplicationUtils.Quit();
    }

    private void Populate()
    {
        RemoveAllControls();
        AddScreenButton("CrashReport", static () => new DesignConsoleCrashReportScreen());
        AddScreenButton("Remote Config", static () => new DesignConsoleRemoteConfigScreen());
        // Without a hosted implementation among the analytics, the debug button and the instance
        // ID are left out. If there are several, the first one is used.
        if (AllAnalytics.OfType<BackendAnalytics>().FirstOrDefault() is { } analytics)
            AddAnalytics(analytics);

        AddSpace();
        AddText("Backend Messaging token", SecretText.Mask(PushManager.BackendMessagingToken));
        AddCopy("Messaging token", PushManager.BackendMessagingToken);
        AddToggle("Pushes Enabled", PushManager.PushesEnabled, isOn => PushManager.PushesEnabled = isOn);
        AddSpace();
        AddText("Installation ID", BackendInitialization.InstallationID ?? "");
        AddCopy("Installation ID", BackendInitialization.InstallationID);
        AddSpace();
        AddText(
            "Installation Token (USE THIS FOR IOS BACKEND MESSAGING TESTING)",
            SecretText.Mask(BackendInitialization.InstallationToken)
        );
        AddCopy("Installation Token", BackendInitialization.InstallationToken);
        AddSpace();
        // The pattern reads CurrentUser once, so AddUser gets the same non-null user that was
        // tested.
        if (Auth.CurrentUser is { } user)
            AddUser(user);
        else
            AddText("Current User", "Unset");
    }

    private void AddAnalytics(BackendAnalytics analytics)
    {
        // Label and action share this one value, so a click does what the label says even if the
        // preference has changed since.
        var isDebugging = World.Current.Preferences.GetInt(BackendAnalytics.BackendDebugKey) != 0;
        AddSpace();
        AddButton(
            isDebugging ? "Disable Analytics Debug and Quit" : "Enable Analytics Debug and Quit",
            () => SetAnalyticsDebugAndQuit(!isDebugging)
        );
        AddText("Backend App Instance ID", analytics.AnalyticsInstanceID ?? "");
        AddCopy("App Instance ID", analytics.AnalyticsInstanceID);
    }

    private void AddUser(IBackendUser user)
    {
        AddCopy("User ID", user.UserId);
        AddButton("Sign out and quit", SignOutAndQuit);
        AddText("Current User");
        AddIdentity(user.UserId, user.Email, user.DisplayName);
        AddText("Is Anonymous", $"{user.IsAnonymous}");
        AddText("Provider ID", user.ProviderId);
        AddText("Identity Providers");
        // A user can have several linked providers, each with an ID, e-mail and name of its own,
        // so AddIdentity runs once for the user and once for each of them.
        foreach (var provider in user.ProviderData)
        {
            AddText("Provider", provider.ProviderId);
            AddIdentity(provider.UserId, provider.Email, provider.DisplayName);
            AddText("Photo URL", provider.PhotoUrl ?? "");
            // The lambda captures the provider of this pass, so each button asks about its own
            // one.
            AddScreenButton("Remove provider (CAUTION!)", () => new DesignConsoleRemoveProviderScreen(Auth, provider.ProviderId));
        }
    }

    private void AddIdentity(string? id, string? email, string? displayName)
    {
        AddText("ID", id ?? "");
        // E-mail and name are free text. Escaping makes a name such as "<b>Al" appear as typed and
        // not turn the text bold.
        AddText("Email", Markup.Escape(email ?? ""));
        AddText("Display Name", Markup.Escape(displayName ?? ""));
    }

    /// <summary>
    /// The value may be null. CopyToClipboard is called as an extension method, so a null reaches
    /// it as an argument.
    /// </summary>
    private void AddCopy(string name, string? value) => AddButton($"Copy Backend {name} to clipboard", () => value.CopyToClipboard());

    private void SignOutAndQuit()
    {
        Auth.SignOut();
        ApplicationUtils.Quit();
    }
}
