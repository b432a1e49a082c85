using Service = Lattix.GameServices.GameServices;

namespace Lattix.Saving.Identities;

/// <summary>Marks the provider that the game may sign in with by itself at start-up.</summary>
public interface IGameServicesIdentityProvider;

/// <summary>Signs in with the player's account at the platform's game service.</summary>
public abstract class GameServicesIdentityProvider(string providerName, string humanReadableProviderName, string providerKey)
    : IdentityProvider(providerName, humanReadableProviderName, providerKey),
        IGameServicesIdentityProvider
{
    public override string? Identity => Service.PlayerID;

    public override string? HumanReadableIdentity => Service.Platform.LocalUser?.Name;

    /// <summary>Signs in on the platform.</summary>
    protected abstract Task<bool> AuthenticateAsync();

    protected override void Login() => AsyncUtil.FireAndForget(AuthenticateThenAsync(LoginFinished));

    protected override void RestorePreviousSession()
    {
        if (Service.ExplicitlyDontLogIn)
        {
            SaveLog.Write("Not restoring previous session because the provider was logged out");
            RestorePreviousSessionFinished(IdentityProviderError.UserCanceled);
        }
        else
        {
            AsyncUtil.FireAndForget(AuthenticateThenAsync(RestorePreviousSessionFinished));
        }
    }

    protected override void Logout()
    {
        SaveLog.Write("Logging out of Game Services");
        Service.LogOut();
        LogoutFinished();
    }

    private async Task AuthenticateThenAsync(Action<IdentityProviderError?> finish)
    {
        var succeeded = await AuthenticateAsync();
        SaveLog.Write($"Authenticate result of {this}: {succeeded}");
        if (succeeded)
            Service.ExplicitlyDontLogIn = false;
        finish(succeeded ? null : IdentityProviderError.AuthenticationError);
    }
}
