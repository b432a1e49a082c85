using System.Globalization;
using Lattix.GameData;
using static Lattix.Util.Net.Services.Authentication.IdentityProtocol;

namespace Lattix.Util.Net.Services.Authentication;

/// <inheritdoc cref="IBackendAuth"/>
public sealed class BackendAuthImpl : IBackendAuth
{
    private readonly IdentityClient client;
    private readonly SignInFile file;
    private readonly MainThreadContext mainThread = World.Current.MainThread;
    private BackendUserImpl? currentUser;
    private EventHandler? stateChanged;

    public BackendAuthImpl(IdentityClient client, SignInFile file)
    {
        this.client = client;
        this.file = file;
        if (file.Read() is { } kept)
            currentUser = new BackendUserImpl(this, client, kept);
    }

    public event EventHandler? StateChanged
    {
        add
        {
            stateChanged += value;
            RaiseStateChangedLater(value);
        }
        remove => stateChanged -= value;
    }

    public event EventHandler? IdTokenChanged;

    public event EventHandler? SignInRevoked;

    public IBackendUser? CurrentUser => currentUser;

    public string? LanguageCode { get; set; }

    public string? App => BuildInfo.ApplicationName;

    public void UseAppLanguage() => LanguageCode = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public Task<IBackendUser> SignInAnonymouslyAsync() => StartSessionAsync("Signing in anonymously", SignUp, credential: null);

    public Task<IBackendUser> SignInWithCredentialAsync(ICredential credential) =>
        StartSessionAsync("Signing in with ICredential", SignIn, (BackendCredential)credential);

    public async Task<BackendSignInResult> SignInAndRetrieveDataWithCredentialAsync(ICredential credential) =>
        new(
            await StartSessionAsync("Signing in and retrieving data with ICredential", SignIn, (BackendCredential)credential),
            credential.Provider
        );

    public async Task<BackendSignInResult> SignInWithProviderAsync(IFederatedAuthProvider provider)
    {
        Log.D("Signing in with federated auth provider");
        return await SignInAndRetrieveDataWithCredentialAsync(await provider.GetCredentialAsync());
    }

    public Task<IBackendUser> SignInWithCustomTokenAsync(string token) =>
        SignInWithCredentialAsync(new BackendCredential { Provider = BackendProviderIds.Custom, Secret = token });

    public Task<IBackendUser> SignInWithEmailAndPasswordAsync(string? email, string? password) =>
        StartSessionAsync("Signing in with email and password", SignIn, BackendCredential.ForEmail(email, password));

    public Task<IBackendUser> CreateUserWithEmailAndPasswordAsync(string? email, string? password) =>
        StartSessionAsync("Signing in with email and password", SignUp, BackendCredential.ForEmail(email, password));

    public async Task<IReadOnlyList<string>> FetchProvidersForEmailAsync(string email) =>
        (await client.PostAsync<ProviderList>(Providers, new Call { Email = email })).Providers;

    public Task SendPasswordResetEmailAsync(string email) => client.PostAsync<object>(SendPasswordReset, new Call { Email = email });

    public void SignOut()
    {
        if (currentUser is not { } user)
            return;

        SetCurrentUser(null);
        AsyncUtil.FireAndForget(user.EndSessionAsync());
    }

    /// <summary>The service has sent the user's details and a new ID token.</summary>
    internal void OnUserUpdated(BackendUserImpl user)
    {
        if (user != currentUser)
            return;

        file.Write(user.SignIn);
        IdTokenChanged?.Invoke(this, EventArgs.Empty);
    }

    internal void OnUserDeleted(BackendUserImpl user)
    {
        if (user == currentUser)
            SetCurrentUser(null);
    }

    internal void OnSignInRevoked(BackendUserImpl user)
    {
        if (user != currentUser)
            return;

        SetCurrentUser(null);
        SignInRevoked?.Invoke(this, EventArgs.Empty);
    }

    private async Task<IBackendUser> StartSessionAsync(string logLine, string endpoint, BackendCredential? credential)
    {
        Log.D(logLine);
        var session = await client.PostAsync<Session>(endpoint, new Call { Credential = credential });
        var user = new BackendUserImpl(this, client, session);
        SetCurrentUser(user);
        return user;
    }

    private void SetCurrentUser(BackendUserImpl? user)
    {
        currentUser = user;
        file.Write(user?.SignIn);
        RaiseStateChangedLater(stateChanged);
        IdTokenChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>A handler that has unsubscribed by then is not called.</summary>
    private void RaiseStateChangedLater(EventHandler? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            mainThread.Post(
                _ =>
                {
                    if (stateChanged?.GetInvocationList().Contains(handler) == true)
                        handler(this, EventArgs.Empty);
                },
                null
            );
        }
    }
}
