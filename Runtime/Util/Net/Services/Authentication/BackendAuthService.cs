using System.Runtime.CompilerServices;
using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services.Authentication;

/// <inheritdoc cref="IAuthService"/>
public sealed partial class BackendAuthService : IAuthService
{
    private readonly IBackendAuth auth;
    private readonly IBackendCredentialFactory credentialFactory;
    private IBackendUser? user;
    private EventHandler? tokenChanged;

    public BackendAuthService(IBackendAuth auth, IBackendCredentialFactory credentialFactory)
    {
        this.auth = auth;
        this.credentialFactory = credentialFactory;
        user = auth.CurrentUser;
        auth.SignInRevoked += OnSignInRevoked;
    }

    public event EventHandler? AuthenticationSucceeded;

    public event EventHandler? AuthenticationFailed;

    public event EventHandler? IdentityProvidersChanged;

    public event EventHandler? SignInRevoked;

    public event EventHandler? TokenChanged
    {
        add
        {
            if (tokenChanged is null)
                auth.IdTokenChanged += ForwardTokenChange;
            tokenChanged += value;
        }
        remove
        {
            tokenChanged -= value;
            if (tokenChanged is null)
                auth.IdTokenChanged -= ForwardTokenChange;
        }
    }

    public string? Token { get; private set; }

    public string? UserId => user?.UserId;

    public string? DisplayName => user?.DisplayName;

    public bool UserIsAnonymous => LinkedProviderIds is [] or [BackendProviderIds.Own];

    public bool AuthenticationHasCompleted { get; private set; }

    public Func<bool> CanDiscardAnonymousUserData { get; set; } = static () => true;

    private string[] LinkedProviderIds => [.. user?.ProviderData.Select(static linked => linked.ProviderId) ?? []];

    public bool HasProvider(string providerId) => LinkedProviderIds.Contains(providerId);

    public async Task AddIdentityProviderAsync(IdentityProvider provider)
    {
        var wasAuthenticated = user is not null;

        // After a failed attempt, requests wait for this one.
        AuthenticationHasCompleted &= Token is not null;
        DebugLog(
            $"Adding {(provider.Authenticated ? "authenticated" : "unauthenticated")} identity provider with key {provider.ProviderKey}"
        );
        try
        {
            user ??= await GetCurrentUserAsync();
            if (user is null || !await TryLinkIdentityAsync(provider, user))
                await SignInAsNewUser(provider);

            await UpdateUserNameAsync(provider);
            IdentityProvidersChanged?.Invoke(this, EventArgs.Empty);
        }
        finally
        {
            if (!wasAuthenticated || !AuthenticationHasCompleted)
                OnFinishAuthentication();
        }
    }

    public async Task RefreshTokenAsync()
    {
        var refreshed = user ?? throw new AuthException("Cannot refresh user token before authenticating");
        DebugLog("Refreshing Backend token");
        await FetchTokenAsync(refreshed, forceRefresh: true);
    }

    public void WipeData()
    {
        DebugLog("Wipe data");
        auth.SignOut();
        ForgetUser();
        AuthenticationHasCompleted = false;
    }

    public void CleanUp()
    {
        ForgetUser();
        AuthenticationSucceeded = null;
        AuthenticationFailed = null;
        tokenChanged = null;
        auth.IdTokenChanged -= ForwardTokenChange;
        AuthenticationHasCompleted = false;
    }

    /// <returns>One of <see cref="AuthErrorCodes"/>; null for a failure that is not the hosted service's.</returns>
    private static int? GetAuthError(Exception failure) =>
        failure.GetBaseException() switch
        {
            BackendAccountLinkException { UpdatedCredential: not null } => AuthErrorCodes.CredentialAlreadyInUse,
            BackendAuthException { ErrorCode: AuthErrorCodes.Unimplemented, Message: var message }
                when message.Contains("Duplicate credential received", StringComparison.Ordinal) => AuthErrorCodes.InvalidCredential,
            BackendAuthException hosted => hosted.ErrorCode,
            _ => null,
        };

    private static void DebugLog(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(IssueType.Saving, message, error: false, caller, sourceFile, sourceLineNumber);

    /// <summary>Waits until the hosted service reports who is signed in.</summary>
    private async Task<IBackendUser?> GetCurrentUserAsync()
    {
        await Task.Yield();
        var report = new TaskCompletionSource<IBackendUser?>();
        auth.StateChanged += OnStateChanged;
        return await report.Task;

        void OnStateChanged(object? sender, EventArgs e)
        {
            auth.StateChanged -= OnStateChanged;
            report.TrySetResult(auth.CurrentUser);
        }
    }

    /// <summary>Makes the user the current one, so that no call goes out with one user's id and another's token.</summary>
    private async Task AdoptUserAsync(IBackendUser adopted)
    {
        if (adopted.UserId != UserId)
            Token = null;
        user = adopted;
        await FetchTokenAsync(adopted, forceRefresh: false);
    }

    private async Task FetchTokenAsync(IBackendUser owner, bool forceRefresh)
    {
        var token = await owner.TokenAsync(forceRefresh);

        // The player may have signed out or switched accounts meanwhile.
        if (owner.UserId == UserId)
            Token = token;
    }

    private async Task<ICredential?> GetCredentialAsync(IdentityProvider provider, bool useRefresh)
    {
        var token = useRefresh ? await provider.RefreshTokenAsync() : provider.Token;
        return await credentialFactory.CreateCredentialFromProviderAsync(token, provider, userIsNull: user is null);
    }

    private async Task<ICredential> RequireCredentialAsync(IdentityProvider provider, bool useRefresh) =>
        await GetCredentialAsync(provider, useRefresh)
        ?? throw new InvalidOperationException($"The provider {provider} has no credential.");

    private async Task UpdateUserNameAsync(IdentityProvider provider)
    {
        var name = provider.ShortHumanReadableIdentity;
        if (user is not null && !provider.IsAnonymous && string.IsNullOrWhiteSpace(user.DisplayName) && !string.IsNullOrWhiteSpace(name))
            await user.UpdateUserProfileAsync(new BackendUserProfile(name));
    }

    private void OnFinishAuthentication()
    {
        AuthenticationHasCompleted = true;
        (Token is null ? AuthenticationFailed : AuthenticationSucceeded)?.Invoke(this, EventArgs.Empty);
    }

    private void OnSignInRevoked(object? sender, EventArgs e)
    {
        DebugLog("The sign-in was revoked");
        ForgetUser();
        AuthenticationHasCompleted = false;
        SignInRevoked?.Invoke(this, EventArgs.Empty);
    }

    private void ForgetUser()
    {
        user = null;
        Token = null;
    }

    private void ForwardTokenChange(object? sender, EventArgs e) => tokenChanged?.Invoke(this, e);
}
