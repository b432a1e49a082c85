using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services.Authentication;

public interface IBackendCredentialFactory
{
    /// <param name="token">The provider's password or access code.</param>
    /// <param name="userIsNull">Nobody is signed in.</param>
    /// <returns>Null when the provider has nothing to link.</returns>
    Task<ICredential?> CreateCredentialFromProviderAsync(string? token, IdentityProvider provider, bool userIsNull);
}

/// <summary>Proves a sign-in identity to the hosted authentication service.</summary>
public interface ICredential
{
    /// <summary>One of <see cref="BackendProviderIds"/>.</summary>
    string Provider { get; }
}
