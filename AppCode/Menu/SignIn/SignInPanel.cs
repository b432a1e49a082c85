using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using Lattix.Saving.SignIn;
using Lattix.Util.Notifications;
using PDLX.SaveData;

namespace PDLX.Menu.SignIn;

/// <summary>Shows which sign-in method is in use, and starts the flow that signs in, switches the account or signs out.</summary>
public sealed class SignInPanel : StackedPanel
{
    public enum SignInPanelMode
    {
        Default = 0,

        /// <summary>For a player who has no user on this device yet.</summary>
        ReturningUser = 1,
        AccountLost = 2,
        AnonymousAccountLost = 3,
    }

    public required Label Title { get; init; }

    public required Label PlayerLine { get; init; }

    public required Label Explanation { get; init; }

    public required SignInButton[] MethodButtons { get; init; }

    public required SceneObject SignOutButton { get; init; }

    public SignInPanelMode DialogMode { get; private set; }

    [InjectedProperty]
    private IEnumerable<IdentityProvider> IdentityProviders { get; set; } = null!;

    [InjectedProperty]
    private ISignInDialogManager SignInDialogManager { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    private IdentityProvider? SignedInProvider =>
        MethodButtons.Select(FindProvider).LastOrDefault(static provider => provider is { Authenticated: true });

    public void Show(SignInPanelMode mode)
    {
        DialogMode = mode;
        SceneObject.IsActive = true;
    }

    public void SignIn(SignInButton button)
    {
        if (FindProvider(button) is { } provider)
            SignInDialogManager.DisplaySignInDialog(ChooseFlow(provider), Messages.GameMessages, provider);
    }

    public void SignOut()
    {
        if (SignedInProvider is { } provider)
            SignInDialogManager.DisplaySignInDialog(SignInFlowType.Abbreviated, Messages.GameMessages, provider);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        NotificationCenter.DefaultCenter.AddObserver(UpdateLoginState, IdentityProvider.AuthenticationStateChangedNotification);
        Refresh();
    }

    protected override void OnDisabled()
    {
        NotificationCenter.DefaultCenter.RemoveObserver(this);
        base.OnDisabled();
    }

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

    private void UpdateLoginState(Notification note) => Refresh();

    private void Refresh()
    {
        foreach (var button in MethodButtons)
        {
            var provider = FindProvider(button);
            button.SceneObject.IsActive = provider is not null;
            if (provider is not null)
                button.SetState(provider);
        }

        SignOutButton.IsActive = SignedInProvider is not null;
        Title.Text = DialogMode == SignInPanelMode.ReturningUser ? "Welcome back" : "Account";
        PlayerLine.SceneObject.IsActive = !string.IsNullOrEmpty(Player.PlayerName);
        PlayerLine.Text = $"{Player.PlayerName}  ·  Level {Player.Level}";
        Explanation.Text = Explain();
    }

    private string Explain() =>
        DialogMode switch
        {
            SignInPanelMode.ReturningUser => "Have you raced here before? Sign in to get your cars and your cash back.",
            SignInPanelMode.AccountLost => "This game belongs to an account that is no longer signed in. Sign in to it again to go on.",
            SignInPanelMode.AnonymousAccountLost => "This game was never linked to an account. Sign in, so that it cannot get lost again.",
            _ when SignedInProvider is { } provider =>
                $"You are signed in as {provider.HumanReadableIdentity}. Use the same account on another device to continue there.",
            _ => "Sign in to keep your cars safe, and to continue with them on another device.",
        };
}
