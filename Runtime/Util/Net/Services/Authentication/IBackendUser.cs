namespace Lattix.Util.Net.Services.Authentication;

/// <summary>A user of the hosted authentication service.</summary>
public interface IBackendUser
{
    string UserId { get; }

    /// <summary>Always <see cref="BackendProviderIds.Own"/>.</summary>
    string ProviderId { get; }

    string? DisplayName { get; }

    string? Email { get; }

    bool IsEmailVerified { get; }

    /// <summary>Null, because the service on this machine can send no text messages.</summary>
    string? PhoneNumber { get; }

    /// <summary>Null, because the service on this machine keeps no pictures.</summary>
    string? PhotoUrl { get; }

    bool IsAnonymous { get; }

    BackendUserMetadata Metadata { get; }

    /// <summary>The linked sign-in identities; none for an anonymous user.</summary>
    IReadOnlyList<BackendProviderData> ProviderData { get; }

    /// <summary>The ID token. One that is about to expire is renewed even without <paramref name="forceRefresh"/>.</summary>
    Task<string> TokenAsync(bool forceRefresh);

    Task<IBackendUser> LinkWithCredentialAsync(ICredential credential);

    Task<BackendSignInResult> LinkWithProviderAsync(IFederatedAuthProvider provider);

    /// <summary>The service on this machine refuses it as an invalid credential.</summary>
    Task<IBackendUser> UpdatePhoneNumberCredentialAsync(ICredential credential);

    Task<IBackendUser> UnlinkAsync(string providerId);

    /// <summary>Proves the identity again, so that the sign-in counts as recent.</summary>
    Task ReauthenticateAsync(ICredential credential);

    Task<BackendSignInResult> ReauthenticateAndRetrieveDataAsync(ICredential credential);

    Task<BackendSignInResult> ReauthenticateWithProviderAsync(IFederatedAuthProvider provider);

    /// <summary>Changes nothing: saves are linked to the address.</summary>
    Task UpdateEmailAsync(string email);

    Task UpdateUserProfileAsync(BackendUserProfile profile);

    Task UpdatePasswordAsync(string password);

    Task SendEmailVerificationAsync();

    Task ReloadAsync();

    /// <summary>Fails with <see cref="AuthErrorCodes.RequiresRecentLogin"/> when the last sign-in is too long ago.</summary>
    Task DeleteAsync();
}

public sealed record BackendProviderData(
    string ProviderId,
    string? UserId = null,
    string? Email = null,
    string? DisplayName = null,
    string? PhotoUrl = null
);

public sealed record BackendUserProfile(string? DisplayName);

public sealed record BackendUserMetadata(DateTime CreatedAt, DateTime LastSignInAt);
