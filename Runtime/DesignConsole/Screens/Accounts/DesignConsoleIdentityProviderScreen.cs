/*
 * Builds one block of controls for each injected identity provider when the screen is pushed. The
 * state texts are given as delegates, so they can follow the provider after the block is built,
 * while login and logout report through a callback that changes the block's result text. A fake
 * identity is written straight into the identity data of the current save game, without the
 * provider taking part.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using Lattix.Util.Text;

namespace Lattix.DesignConsole.Screens.Accounts;

/// <summary>Shows every way of signing in with its state, and signs in or out.</summary>
public sealed class DesignConsoleIdentityProviderScreen() : DesignConsoleScreen("Identity Providers")
{
    [InjectedProperty]
    private IEnumerable<IdentityProvider> IdentityProviders { get; set; } = null!;

    [InjectedProperty]
    private ISaveGameSource SaveGameSource { get; set; } = null!;

    /// <summary>
    /// Null while there is no current save game or it has no identity data, so it is looked up on
    /// each use.
    /// </summary>
    private IdentityData? SavedIdentities => SaveGameSource.CurrentSaveGameBase?.Identity;

    public override void OnPush()
    {
        foreach (var provider in IdentityProviders)
            AddProvider(provider);
    }

    private void AddProvider(IdentityProvider provider)
    {
        // Captured by ShowResult and by the last text, so each provider keeps a result of its own.
        var result = "";
        AddText($"<b>{provider.LocalizedProviderName}</b>");
        AddText("Identity", () => provider.Identity ?? "");
        AddText("Authenticated", () => $"{provider.Authenticated}");
        AddText("Token", () => SecretText.Mask(provider.Token));
        AddButton("Copy Token", () => provider.Token.CopyToClipboard());
        AddButton("Refresh Token", () => AsyncUtil.FireAndForget(provider.RefreshTokenAsync()));
        AddButton("Log In", () => provider.Login(ShowResult));
        AddButton("Log Out", () => provider.Logout(ShowResult));
        // The comparison with false also hides the button when there is no save game, because null
        // == false is false.
        AddGroup(
            () => SavedIdentities?.HasIdentity(provider.ProviderKey) == false,
            new DesignConsoleButtonControl("Add fake identity to save game", () => AddFakeIdentity(provider.ProviderKey))
        );
        AddText(() => result);

        void ShowResult(IdentityProvider _, IdentityProviderError? error) => result = error?.ToString() ?? "Success";
    }

    /// <summary>
    /// With no save game the assignment is skipped, and the new identity is not even constructed.
    /// </summary>
    private void AddFakeIdentity(string providerKey) =>
        SavedIdentities?.Identities[providerKey] = new IdentityData.Identity(providerKey, "DesignConsoleFakeID", "Design Console User");
}
