/*
 * Answers the buttons of the support page. Most handlers just open a dialog or a link, but help
 * first checks for a signed-in player, and privacy waits for the consent form and reports a
 * failure. The dialogs and the label come from the template that builds the page, while the
 * services are injected. Start writes the version line once, and each enable decides again whether
 * the privacy row is shown.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.Consent;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Startup;
using Lattix.Support;
using Lattix.Util.Net.Services;
using PDLX.GameData;
using PDLX.Menu.Dialogs;
using PDLX.Menu.SignIn;

namespace PDLX.Menu.Hud.Support;

/// <summary>The drawer's page that leads to help, to the player's account and to the small print.</summary>
public sealed class HudSettingsSupport : Component, IInjectOnLoad
{
    public required SceneObject SupportDialog { get; init; }

    public required ReadingPanel FaqDialog { get; init; }

    public required ReadingPanel CreditsDialog { get; init; }

    public required AccountSettingsPanel AccountSettingsPanel { get; init; }

    public required SceneObject PrivacyOptionsButton { get; init; }

    public required Label BuildAndVersion { get; init; }

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private IConsentManager ConsentManager { get; set; } = null!;

    [InjectedProperty]
    private TestEnvironmentInstance Environment { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    [InjectedProperty]
    private IAuthService AuthService { get; set; } = null!;

    [InjectedProperty]
    private SupportSettings SupportSettings { get; set; } = null!;

    [InjectedProperty]
    private WebsiteLinks Links { get; set; } = null!;

    public void HelpButtonClicked()
    {
        // A null or empty user id counts as not signed in. The player is then asked first, and the
        // support form opens only if he declines.
        if (string.IsNullOrEmpty(AuthService.UserId))
            AsyncUtil.FireAndForget(AskToSignInAsync());
        else
            SupportDialog.IsActive = true;
    }

    public void FaqButtonClicked() => FaqDialog.Show();

    public void CreditsButtonClicked() => CreditsDialog.Show();

    public void AccountSettingsClicked() => AccountSettingsPanel.Show();

    public void EulaButtonClicked() => Links.Open(AppConfig.HudSettingsConfig.EulaLink);

    public void PrivacyOptionsClicked() => AsyncUtil.FireAndForget(ShowPrivacyFormAsync());

    protected override void Start() =>
        BuildAndVersion.Text =
            $"Version {World.Platform.AppVersion} {Environment.EnvironmentStringChar} {BuildInfo.BuildName} (Build {BuildInfo.BuildNumber})";

    /// <summary>
    /// Asked on each enable and not just in Start, so the row follows a change in the consent
    /// manager the next time the page is shown.
    /// </summary>
    protected override void OnEnabled() => PrivacyOptionsButton.IsActive = ConsentManager.CanShowPrivacyForm;

    private async Task AskToSignInAsync()
    {
        var answer = await Messages.GameMessages.QueueMessageYesNoCancelAsync(
            "Signing in before submitting a support request will help us assist you faster.",
            "Please Sign In",
            yes: "<green>Sign In",
            no: null,
            cancel: "❌"
        );
        // The page may have been destroyed while the question was waiting for its answer, and its
        // dialogs must not be touched then.
        if (!this.IsAlive())
            return;

        // Yes leads to the account panel and not on to the form, so the player presses Help again
        // after signing in. Cancel goes on to the form without an account. Another result opens
        // nothing.
        if (answer.Result == DialogResult.Yes)
            AccountSettingsPanel.Show();
        else if (answer.Result == DialogResult.Cancel)
            SupportDialog.IsActive = true;
    }

    private async Task ShowPrivacyFormAsync()
    {
        // Only a result of true ends here. Both false and an exception, which is logged first, go
        // on to the alert below, so the player hears of either failure.
        try
        {
            if (await ConsentManager.ShowPrivacyFormAsync())
                return;
        }
        catch (Exception failure)
        {
            Log.W($"The privacy form failed: {failure.Message}");
        }

        Messages.GameMessages.QueueAlert(
            $"Could not show privacy form. Please contact technical support at {SupportSettings.SupportEmail} if this problem persists."
        );
    }
}
