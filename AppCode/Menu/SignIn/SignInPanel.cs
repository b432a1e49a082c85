/*
 * Draws the account panel from three sources: the mode set by the opener, the state of the
 * identity providers and the save manager's linked provider. While enabled it listens to changes
 * in the latter two, and each change leads to a complete Refresh. The buttons change no state
 * themselves; they choose a flow and pass it to the dialog manager, and the outcome comes back
 * through those notifications.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Saving.SignIn;
using Lattix.Util.Notifications;

namespace PDLX.Menu.SignIn;

/// <summary>Shows which sign-in method is in use, and starts the flow that signs in, switches the account or signs out.</summary>
public sealed class SignInPanel : StackedPanel
{
    public enum SignInPanelMode
    {
        Default = 0,

        /// <summary>For a player who has no user on this device yet.</summary>
        ReturningUser = 1,
        /// <summary>
        /// The save is linked to an account that is no longer signed in; the explanation lists the
        /// linked identities.
        /// </summary>
        AccountLost = 2,
        /// <summary>
        /// The lost user had no linked identity, so there is none to list.
        /// </summary>
        AnonymousAccountLost = 3,
    }

    public required Label Title { get; init; }

    public required PlayerSectionDisplay PlayerSection { get; init; }

    public required Label Explanation { get; init; }

    public required SignInButton[] MethodButtons { get; init; }

    public required SceneObject SignOutButton { get; init; }

    public SignInPanelMode DialogMode
    {
        get;
        set
        {
            // On a hidden panel the mode is only stored, and OnEnabled draws it later.
            field = value;
            if (IsActiveAndEnabled)
                Refresh();
        }
    }

    [InjectedProperty]
    private IEnumerable<IdentityProvider> IdentityProviders { get; set; } = null!;

    [InjectedProperty]
    private ISignInDialogManager SignInDialogManager { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private IdentityData IdentityData { get; set; } = null!;

    [InjectedProperty]
    private AbstractSaveManager Saves { get; set; } = null!;

    /// <summary>
    /// If several methods are signed in, the last button in the array wins. With the first and the
    /// third signed in, SignOut acts on the third.
    /// </summary>
    private IdentityProvider? SignedInProvider =>
        MethodButtons.Select(FindProvider).LastOrDefault(static provider => provider is { Authenticated: true });

    public void Show(SignInPanelMode mode)
    {
        // Set before the activation, so that OnEnabled draws the new mode at once. If the panel is
        // already open, the setter refreshes it instead.
        DialogMode = mode;
        SceneObject.IsActive = true;
    }

    public void SignIn(SignInButton button)
    {
        if (FindProvider(button) is not { } provider)
        {
            SaveLog.Write($"Trying to log in. No identity provider found for key {button.IdentityProviderKey}");
            return;
        }

        var flowType = ChooseFlow(provider);
        SaveLog.Write($"Starting sign in ({nameof(flowType)}:{flowType}, provider:{provider.ProviderKey})");
        SignInDialogManager.DisplaySignInDialog(flowType, Messages.GameMessages, provider);
    }

    public void SignOut()
    {
        if (SignedInProvider is not { } provider)
            return;

        SaveLog.Write($"Starting sign out for provider: {provider.ProviderKey}");
        // The same flow that SignIn starts for a signed-in provider other than e-mail in default
        // mode.
        SignInDialogManager.DisplaySignInDialog(SignInFlowType.Abbreviated, Messages.GameMessages, provider);
    }

    public void UpdateLoginState(Notification note) => Refresh();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Both subscriptions last only while the panel is enabled; the Refresh below catches up on
        // what changed in the meantime.
        NotificationCenter.DefaultCenter.AddObserver(UpdateLoginState, IdentityProvider.AuthenticationStateChangedNotification);
        Saves.CurrentSingleIdentityProviderChanged += OnLinkedProviderChanged;
        PlayerSection.SetLocalUserInfo();
        Refresh();
    }

    protected override void OnDisabled()
    {
        NotificationCenter.DefaultCenter.RemoveObserver(this);
        // Must mirror OnEnabled. Otherwise each reopening would add another handler, and the save
        // manager would keep a reference to the panel.
        Saves.CurrentSingleIdentityProviderChanged -= OnLinkedProviderChanged;
        base.OnDisabled();
    }

    /// <summary>
    /// The provider's state counts only in default mode. There, a signed-in e-mail provider gets
    /// SwapAccount, another signed-in one Abbreviated, and a previously signed-in one Full. In
    /// ReturningUser mode even a signed-in provider gets OnStartSignIn.
    /// </summary>
    private SignInFlowType ChooseFlow(IdentityProvider provider) =>
        (DialogMode, provider.AuthenticationState) switch
        {
            (SignInPanelMode.Default, IdentityProvider.State.PreviouslyAuthenticated) => SignInFlowType.Full,
            (SignInPanelMode.Default, IdentityProvider.State.Authenticated) => provider is IdentityProviderEmailPassword
                ? SignInFlowType.SwapAccount
                : SignInFlowType.Abbreviated,
            _ => SignInFlowType.OnStartSignIn,
        };

    private IdentityProvider? FindProvider(SignInButton button) =>
        IdentityProviders.FirstOrDefault(provider => provider.ProviderKey == button.IdentityProviderKey);

    private void OnLinkedProviderChanged(object? sender, EventArgs e)
    {
        // Once a provider is linked, the texts about a lost or returning player no longer apply.
        // The setter also redraws the panel. A change to null leaves the mode alone.
        if (Saves.CurrentSingleIdentityProvider is not null)
            DialogMode = SignInPanelMode.Default;
    }

    private void Refresh()
    {
        foreach (var button in MethodButtons)
        {
            var provider = FindProvider(button);
            // A method without a registered provider is hidden rather than shown disabled.
            button.SceneObject.IsActive = provider is not null;
            if (provider is not null)
                button.SetState(provider);
        }

        SignOutButton.IsActive = SignedInProvider is not null;
        Title.Text = DialogMode == SignInPanelMode.ReturningUser ? "Welcome back" : "Account";
        PlayerSection.SceneObject.IsActive = DialogMode != SignInPanelMode.ReturningUser;
        Explanation.Text = Explain();
    }

    /// <summary>
    /// The special modes take precedence over the signed-in state. The arm for the game service
    /// must stay above the general one, which would match it too.
    /// </summary>
    private string Explain() =>
        DialogMode switch
        {
            SignInPanelMode.ReturningUser => "Have you raced here before? Sign in to get your cars and your cash back.",
            SignInPanelMode.AccountLost =>
                $"You are no longer signed in, so your game is only saved on this device. Sign back in to back it up.\n{ListLinkedIdentities()}",
            SignInPanelMode.AnonymousAccountLost => "This game was never linked to an account. Sign in, so that it cannot get lost again.",
            _ when Saves.CurrentSingleIdentityProvider is GameServicesIdentityProvider { Authenticated: true } service =>
                $"You are signed in as {service.HumanReadableIdentity}. This account exists only on this computer.",
            _ when Saves.CurrentSingleIdentityProvider is { Authenticated: true } provider =>
                $"You are signed in as {provider.HumanReadableIdentity}. Use the same account on another device to continue there.",
            _ => "Sign in to keep your cars safe. With an email account, you can also continue on another device.",
        };

    /// <summary>
    /// Goes by the stored identities and not by who is authenticated, since the sign-in is lost
    /// when this is shown. Each entry starts with a line break, so having none adds nothing.
    /// </summary>
    private string ListLinkedIdentities() =>
        string.Concat(
            from provider in IdentityProviders
            where IdentityData.HasIdentity(provider.ProviderKey)
            select $"\n{provider.LocalizedProviderName}: {IdentityData.GetIdentityName(provider.ProviderKey)}"
        );
}
