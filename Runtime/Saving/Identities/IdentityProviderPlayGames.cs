using Lattix.GameServices;
using Lattix.Util.Net.Services.Authentication;
using Service = Lattix.GameServices.GameServices;

namespace Lattix.Saving.Identities;

/// <summary>The Android game service. Its token is a server-side access code, which is held in memory and never logged.</summary>
public sealed class IdentityProviderPlayGames() : GameServicesIdentityProvider("google", "Google Play", Key)
{
    /// <summary>The <see cref="IdentityProvider.ProviderKey"/>.</summary>
    public const string Key = BackendProviderIds.PlayGames;

    private string? token;

    public override string? Token => token;

    /// <param name="forceRefresh">The game service on this machine answers alike either way, because its codes do not expire.</param>
    /// <param name="callback">Gets the new code, or null after the provider has been logged out for the lack of one.</param>
    public void RefreshToken(bool forceRefresh, Action<string?>? callback)
    {
        AsyncUtil.FireAndForget(RefreshAsync());

        async Task RefreshAsync()
        {
            var refreshed = await RefreshTokenAsync();
            callback?.Invoke(refreshed);
        }
    }

    public override async Task<string?> RefreshTokenAsync()
    {
        SaveLog.Write("Refreshing server side access token");
        if (!await FetchTokenAsync("refresh"))
            LogOutDueToError();
        return token;
    }

    /// <summary>A player who has signed out gets the service's dialog, everybody else the silent sign-in.</summary>
    protected override async Task<SignInStatus> AuthenticateAsync()
    {
        if (Service.IsLoggedIn && token is not null)
            return SignInStatus.Success;

        var status = await Service.AuthenticateAndWaitAsync(Service.ExplicitlyDontLogIn);
        return status != SignInStatus.Success || await FetchTokenAsync("authentication") ? status : SignInStatus.InternalError;
    }

    private async Task<bool> FetchTokenAsync(string occasion)
    {
        token = await Service.Platform.RequestServerSideAccessAsync();
        SaveLog.Write($"Got server side access token after {occasion}: {token is not null}");
        return token is not null;
    }
}
