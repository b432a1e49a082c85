using Lattix.GameServices;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Identities;
using static Lattix.Saving.AbstractSaveManager;
using Service = Lattix.GameServices.GameServices;
using State = Lattix.Saving.Identities.IdentityProvider.State;

namespace Lattix.Saving.SignIn;

/// <summary>At start-up, signs a player without another account in to the platform's game service and links the save to it. It never asks.</summary>
/// <param name="onComplete">Called once, as soon as the game may go on; the linking follows it.</param>
public sealed class SignInAutoLinkFlow(
    AbstractSaveManager saveManager,
    IdentityData identityData,
    IReadOnlyList<IdentityProvider> providers,
    Action? onComplete
)
{
    public void DoFlow() => AsyncUtil.FireAndForget(RunAsync());

    private async Task RunAsync()
    {
        SaveLog.Write("Starting sign in auto link");
        var provider = await SignInAsync();
        onComplete?.Invoke();
        try
        {
            while (provider is not null && await MustSignInAgainAfterLinkingAsync(provider))
                provider = await SignInAsync();
        }
        catch (Exception failure)
        {
            SaveLog.Write($"Unexpected exception linking account: {failure}");
        }
    }

    /// <returns>The game service's provider if it has signed in.</returns>
    private async Task<IdentityProvider?> SignInAsync()
    {
        var provider = providers.FirstOrDefault(static provider => provider is IGameServicesIdentityProvider);
        var inUse = providers.FirstOrDefault(static provider =>
            provider is { IsAnonymous: false, AuthenticationState: State.Authenticated or State.PreviouslyAuthenticated }
        );
        if (provider is null || (inUse is not null && (inUse != provider || inUse.Authenticated)) || Service.ExplicitlyDontLogIn)
        {
            SaveLog.Write($"Skipping Game Services identity provider authentication. Provider in use: {inUse}");
            return null;
        }

        // After a silent sign-in has failed, the provider would open the service's own dialog.
        if (!Service.IsLoggedIn && await Service.AuthenticateAndWaitAsync(forceManualAuthentication: false) != SignInStatus.Success)
            return null;

        var error = await (inUse is null ? provider.LoginAsync() : provider.RestorePreviousSessionAsync());
        SaveLog.Write($"Game Services authentication of {provider} finished. {error}");
        return provider.Authenticated ? provider : null;
    }

    /// <returns>True when the anonymous user was dropped, because the account has a game already.</returns>
    private async Task<bool> MustSignInAgainAfterLinkingAsync(IdentityProvider provider)
    {
        if (identityData.HasIdentity(provider.ProviderKey))
        {
            SaveLog.Write("Account already linked. Nothing else required.");
            return false;
        }

        var result = await saveManager.LinkAccountAsync(provider);
        SaveLog.Write($"Link Account Result: {result}");
        if (result != SyncResult.IdentityInUse || saveManager.Backing.CanDiscardAnonymousUserData?.Invoke() != true)
            return false;

        SaveLog.Write("Discarding login data to swap to new user.");
        Service.ExplicitlyDontLogIn = false;
        saveManager.Backing.WipeLoginData();
        return !identityData.HasAny;
    }

    public sealed class Factory(AbstractSaveManager saveManager, IdentityData identityData, IEnumerable<IdentityProvider> providers)
    {
        public SignInAutoLinkFlow Create(Action? onComplete) => new(saveManager, identityData, [.. providers], onComplete);
    }
}
