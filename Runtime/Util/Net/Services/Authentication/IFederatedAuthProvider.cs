namespace Lattix.Util.Net.Services.Authentication;

/// <summary>An outside service that signs the player in by its own means and vouches for them.</summary>
public interface IFederatedAuthProvider
{
    /// <summary>May wait for the player.</summary>
    Task<ICredential> GetCredentialAsync();
}

/// <param name="ProviderId">Of the credential that was accepted.</param>
public sealed record BackendSignInResult(IBackendUser User, string ProviderId);
