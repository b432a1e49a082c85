using Engine.Injection;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Util.Net.Services;
using PDLX.Menu.SignIn.Deletion;

namespace PDLX.Menu.SignIn;

/// <summary>Leads to signing in and to deleting the account. A player without a user goes straight to signing in.</summary>
public sealed class AccountSettingsPanel : StackedPanel
{
    public required SignInPanel AccountPanel { get; init; }

    public required DeleteAccountOverlay DeleteAccountPanel { get; init; }

    [InjectedProperty]
    private IAuthService AuthService { get; set; } = null!;

    [InjectedProperty]
    private SaveBacking Backing { get; set; } = null!;

    /// <summary>A player whose sign-in is lost has to sign back in first: a deletion would miss the account.</summary>
    public void Show()
    {
        if (Backing.Ownership == SaveOwnership.AwaitsOwner)
            AccountPanel.Show(SignInPanel.SignInPanelMode.AccountLost);
        else if (AuthService.UserId is null)
            AccountPanel.Show(SignInPanel.SignInPanelMode.ReturningUser);
        else
            SceneObject.IsActive = true;
    }

    public void AccountClicked() => AccountPanel.Show(SignInPanel.SignInPanelMode.Default);

    public void DeleteAccountClicked() => DeleteAccountPanel.SceneObject.IsActive = true;
}
