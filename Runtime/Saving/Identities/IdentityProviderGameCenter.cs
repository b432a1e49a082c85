using Lattix.GameServices;
using Lattix.Util.Net.Services.Authentication;
using Service = Lattix.GameServices.GameServices;

namespace Lattix.Saving.Identities;

/// <summary>The iOS game service. It has no token: the credential comes from the platform.</summary>
public sealed class IdentityProviderGameCenter() : GameServicesIdentityProvider("gamecenter", "Game Center", Key)
{
    /// <summary>The <see cref="IdentityProvider.ProviderKey"/>.</summary>
    public const string Key = BackendProviderIds.GameCenter;

    public override string? Token => null;

    protected override async Task<SignInStatus> AuthenticateAsync() =>
        Service.IsLoggedIn ? SignInStatus.Success : await Service.AuthenticateAndWaitAsync(forceManualAuthentication: false);
}
