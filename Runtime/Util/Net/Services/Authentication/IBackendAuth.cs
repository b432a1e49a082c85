namespace Lattix.Util.Net.Services.Authentication;

/// <summary>
/// The hosted authentication service. Its operations fail with a <see cref="BackendAuthException"/>, and its events are raised on
/// the main thread.
/// </summary>
public interface IBackendAuth
{
    /// <summary>The signed-in user has changed. Each new handler is also called once, shortly after it subscribed.</summary>
    event EventHandler? StateChanged;

    event EventHandler? IdTokenChanged;

    /// <summary>The service no longer accepts the current user's sign-in, for example after a password reset. Nobody is signed in now.</summary>
    event EventHandler? SignInRevoked;

    /// <summary>Null while nobody is signed in. The user of an earlier launch is there from the start.</summary>
    IBackendUser? CurrentUser { get; }

    /// <summary>The language that the service is asked to write its mails in; null for its default.</summary>
    string? LanguageCode { get; set; }

    /// <summary>The name under which the service knows this application.</summary>
    string? App { get; }

    void UseAppLanguage();

    /// <summary>Creates a new anonymous user.</summary>
    Task<IBackendUser> SignInAnonymouslyAsync();

    Task<IBackendUser> SignInWithCredentialAsync(ICredential credential);

    Task<BackendSignInResult> SignInAndRetrieveDataWithCredentialAsync(ICredential credential);

    Task<BackendSignInResult> SignInWithProviderAsync(IFederatedAuthProvider provider);

    /// <param name="token">Issued by the server for one sign-in to one account.</param>
    Task<IBackendUser> SignInWithCustomTokenAsync(string token);

    Task<IBackendUser> SignInWithEmailAndPasswordAsync(string? email, string? password);

    Task<IBackendUser> CreateUserWithEmailAndPasswordAsync(string? email, string? password);

    /// <returns>The provider ids of the account with that address; empty when there is none.</returns>
    Task<IReadOnlyList<string>> FetchProvidersForEmailAsync(string email);

    Task SendPasswordResetEmailAsync(string email);

    void SignOut();
}
