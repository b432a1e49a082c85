using Lattix.Saving.Identities;
using PDLX.Kit.Controls;

namespace PDLX.Menu.SignIn;

/// <summary>The button of one sign-in method.</summary>
public sealed class SignInButton : Component
{
    public required GameButton Button { get; init; }

    public required string IdentityProviderKey { get; init; }

    /// <summary>Keeps the button usable while its method is signed in.</summary>
    public bool AllowSwapAccount { get; init; }

    public void SetState(IdentityProvider provider)
    {
        Button.Button.IsInteractable = !provider.Authenticated || AllowSwapAccount;
        Button.Title!.Text =
            !provider.Authenticated ? $"Sign in with {provider.LocalizedProviderName}"
            : AllowSwapAccount ? "SWITCH ACCOUNT"
            : $"Signed in with {provider.LocalizedProviderName}";
    }
}
