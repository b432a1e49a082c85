using Lattix.GameServices;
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
    protected abstract Task<SignInStatus> AuthenticateAsync();

    protected override void Login() => AsyncUtil.FireAndForget(LoginByPlayerAsync());

    protected override void RestorePreviousSession()
    {
        if (Service.ExplicitlyDontLogIn)
        {
            SaveLog.Write("Not restoring previous session because the provider was logged out");
            RestorePreviousSessionFinished(IdentityProviderError.UserCanceled);
        }
        else
        {
            AsyncUtil.FireAndForget(RestoreAsync());
        }
    }

    protected override void Logout()
    {
        SaveLog.Write("Logging out of Game Services");
        Service.LogOut();
        LogoutFinished();
    }

    /// <summary>A silent sign-in that fails is followed by the service's own dialog, which can create an account.</summary>
    private async Task LoginByPlayerAsync()
    {
        var wasSilent = !Service.ExplicitlyDontLogIn;
        var error = await TryAuthenticateAsync();
        LoginFinished(error is not null && wasSilent ? await TryAuthenticateAsync() : error);
    }

    private async Task RestoreAsync() => RestorePreviousSessionFinished(await TryAuthenticateAsync());

    private async Task<IdentityProviderError?> TryAuthenticateAsync()
    {
        var status = await AuthenticateAsync();
        SaveLog.Write($"Authenticate result of {this}: {status}");
        if (status == SignInStatus.Success)
            Service.ExplicitlyDontLogIn = false;
        return status switch
        {
            SignInStatus.Success => null,
            SignInStatus.Canceled => IdentityProviderError.UserCanceled,
            _ => IdentityProviderError.AuthenticationError,
        };
    }
}
