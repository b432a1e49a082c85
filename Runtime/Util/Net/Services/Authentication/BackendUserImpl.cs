using static Lattix.Util.Net.Services.Authentication.IdentityProtocol;

namespace Lattix.Util.Net.Services.Authentication;

/// <summary>One device's session of a user. Every answer of the service updates the user's details and ID token.</summary>
internal sealed class BackendUserImpl(BackendAuthImpl auth, IdentityClient client, KeptSignIn signIn) : IBackendUser
{
    private static readonly TimeSpan RenewalMargin = TimeSpan.FromMinutes(5);

    private string? idToken;
    private DateTimeOffset renewAt;

    public BackendUserImpl(BackendAuthImpl auth, IdentityClient client, Session session)
        : this(auth, client, new KeptSignIn(session.RefreshToken, session.Account)) => Apply(session);

    public KeptSignIn SignIn { get; private set; } = signIn;

    public string UserId => SignIn.Account.UserId;

    public string ProviderId => BackendProviderIds.Own;

    public string? DisplayName => SignIn.Account.DisplayName;

    public string? Email => SignIn.Account.Email;

    public bool IsEmailVerified => SignIn.Account.IsEmailVerified;

    public string? PhoneNumber => null;

    public string? PhotoUrl => null;

    public bool IsAnonymous => SignIn.Account.Providers.Count == 0;

    public BackendUserMetadata Metadata => SignIn.Account.Metadata;

    public IReadOnlyList<BackendProviderData> ProviderData => [.. SignIn.Account.Providers.Select(DescribeProvider)];

    private string RefreshToken => SignIn.RefreshToken;

    public async Task<string> TokenAsync(bool forceRefresh)
    {
        if (forceRefresh || idToken is null || World.Time.GetUtcNow() >= renewAt)
            await ReloadAsync();
        return idToken!;
    }

    public async Task<IBackendUser> LinkWithCredentialAsync(ICredential credential)
    {
        try
        {
            return await UpdateAsync(Link, new Call { RefreshToken = RefreshToken, Credential = (BackendCredential)credential });
        }
        catch (BackendAuthException failure)
        {
            var opensOtherAccount = failure.ErrorCode == AuthErrorCodes.CredentialAlreadyInUse;
            throw new BackendAccountLinkException(failure.ErrorCode, failure.Message, opensOtherAccount ? credential : null);
        }
    }

    public async Task<BackendSignInResult> LinkWithProviderAsync(IFederatedAuthProvider provider)
    {
        Log.D("Linking With Provider");
        var credential = await provider.GetCredentialAsync();
        return new BackendSignInResult(await LinkWithCredentialAsync(credential), credential.Provider);
    }

    public Task<IBackendUser> UpdatePhoneNumberCredentialAsync(ICredential credential) => LinkWithCredentialAsync(credential);

    public Task<IBackendUser> UnlinkAsync(string providerId) =>
        UpdateAsync(Unlink, new Call { RefreshToken = RefreshToken, ProviderId = providerId });

    public Task ReauthenticateAsync(ICredential credential) =>
        UpdateAsync(Reauthenticate, new Call { RefreshToken = RefreshToken, Credential = (BackendCredential)credential });

    public async Task<BackendSignInResult> ReauthenticateAndRetrieveDataAsync(ICredential credential)
    {
        Log.D("Reauthenticating with ICredential");
        await ReauthenticateAsync(credential);
        return new BackendSignInResult(this, credential.Provider);
    }

    public async Task<BackendSignInResult> ReauthenticateWithProviderAsync(IFederatedAuthProvider provider)
    {
        Log.D("Reauthenticating With Provider");
        return await ReauthenticateAndRetrieveDataAsync(await provider.GetCredentialAsync());
    }

    public Task UpdateEmailAsync(string email) => Task.CompletedTask;

    public Task UpdateUserProfileAsync(BackendUserProfile profile) =>
        UpdateAsync(UpdateProfile, new Call { RefreshToken = RefreshToken, DisplayName = profile.DisplayName });

    public Task UpdatePasswordAsync(string password) =>
        UpdateAsync(UpdatePassword, new Call { RefreshToken = RefreshToken, Password = password });

    public Task SendEmailVerificationAsync() => PostAsync<object>(SendEmailVerification, new Call { RefreshToken = RefreshToken });

    public Task ReloadAsync() => UpdateAsync(Refresh, new Call { RefreshToken = RefreshToken });

    public async Task DeleteAsync()
    {
        // Fails if the sign-in has ended before, which would look like a deletion below.
        await ReloadAsync();
        try
        {
            await PostAsync<object>(Delete, new Call { RefreshToken = RefreshToken });
        }
        catch (BackendAuthException failure) when (failure.ErrorCode == AuthErrorCodes.NetworkRequestFailed)
        {
            // Perhaps only the answer got lost.
            if (!await IsForgottenAsync())
                throw;
        }

        auth.OnUserDeleted(this);
    }

    /// <summary>Asks the service to forget this device's sign-in. The device has forgotten it already, so a failure changes nothing.</summary>
    public async Task EndSessionAsync()
    {
        try
        {
            await client.PostAsync<object>(SignOut, new Call { RefreshToken = RefreshToken });
        }
        catch (BackendAuthException failure)
        {
            Log.D($"The service did not hear of the sign-out: {failure.Message}");
        }
    }

    public override string ToString() => UserId;

    /// <summary>The service tells an ID only for the email provider: the address.</summary>
    private BackendProviderData DescribeProvider(string id) =>
        id == BackendProviderIds.Email ? new(id, UserId: Email, Email, DisplayName) : new(id, DisplayName: DisplayName);

    /// <summary>Whether the service does not know this device's sign-in any more, as after the deletion of the user.</summary>
    private async Task<bool> IsForgottenAsync()
    {
        try
        {
            await client.PostAsync<object>(Refresh, new Call { RefreshToken = RefreshToken });
            return false;
        }
        catch (BackendAuthException refusal)
        {
            return refusal.ErrorCode == AuthErrorCodes.UserTokenExpired;
        }
    }

    private async Task<IBackendUser> UpdateAsync(string endpoint, Call call)
    {
        Apply(await PostAsync<Session>(endpoint, call));
        auth.OnUserUpdated(this);
        return this;
    }

    private async Task<T> PostAsync<T>(string endpoint, Call call)
    {
        try
        {
            return await client.PostAsync<T>(endpoint, call);
        }
        catch (BackendAuthException failure) when (failure.ErrorCode == AuthErrorCodes.UserTokenExpired)
        {
            auth.OnSignInRevoked(this);
            throw;
        }
    }

    private void Apply(Session session)
    {
        SignIn = new KeptSignIn(session.RefreshToken, session.Account);
        idToken = session.IdToken;
        renewAt = World.Time.GetUtcNow().AddSeconds(session.ExpiresInSeconds) - RenewalMargin;
    }
}
