using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services.Authentication;

public sealed class BackendCredentialFactoryImpl : IBackendCredentialFactory
{
    public Task<ICredential?> CreateCredentialFromProviderAsync(string? token, IdentityProvider provider, bool userIsNull) =>
        provider switch
        {
            { IsAnonymous: true } => Task.FromResult<ICredential?>(null),
            IdentityProviderEmailPassword => Task.FromResult(CreateEmailCredential(provider.Identity, token, userIsNull)),
            { ProviderKey: BackendProviderIds.PlayGames } when string.IsNullOrEmpty(token) => Task.FromException<ICredential?>(
                new InvalidOperationException("No token provided when trying to create Play Games credential")
            ),
            { ProviderKey: BackendProviderIds.PlayGames or BackendProviderIds.GameCenter } => CreateGameServiceCredential(provider, token),
            _ => Task.FromException<ICredential?>(new NotSupportedException($"Adding provider {provider} not supported")),
        };

    private static ICredential? CreateEmailCredential(string? email, string? password, bool userIsNull)
    {
        if (!userIsNull && (email is null || password is null))
            return null;

        Log.D("Getting credential from email provider");
        return BackendCredential.ForEmail(email, password);
    }

    private static Task<ICredential?> CreateGameServiceCredential(IdentityProvider provider, string? secret) =>
        Task.FromResult<ICredential?>(new BackendCredential { Provider = provider.ProviderKey, Secret = secret });
}
