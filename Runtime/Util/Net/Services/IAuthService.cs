using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services;

/// <summary>
/// The player's account: the current user, the token that every service call carries, and the sign-in identities linked to it.
/// It never signs in by itself; the first identity provider that is added does.
/// </summary>
public interface IAuthService
{
    /// <summary>The first attempt to sign in has ended with a token.</summary>
    event EventHandler? AuthenticationSucceeded;

    /// <summary>The first attempt to sign in has ended without a token.</summary>
    event EventHandler? AuthenticationFailed;

    event EventHandler? TokenChanged;

    event EventHandler? IdentityProvidersChanged;

    /// <summary>The service has refused the kept sign-in. Nobody is signed in until a provider is added again.</summary>
    event EventHandler? SignInRevoked;

    /// <summary>The current user's ID token; null until one was fetched.</summary>
    string? Token { get; }

    /// <summary>Null without a current user. A user kept from an earlier launch is known from the start.</summary>
    string? UserId { get; }

    string? DisplayName { get; }

    /// <summary>True when the current user has no sign-in identity of its own.</summary>
    bool UserIsAnonymous { get; }

    /// <summary>True once a first attempt to sign in has ended, with or without a token.</summary>
    bool AuthenticationHasCompleted { get; }

    /// <summary>Asked before an anonymous user is dropped in favour of another account.</summary>
    Func<bool> CanDiscardAnonymousUserData { get; set; }

    /// <summary>Whether an identity of that provider is linked to the current user.</summary>
    bool HasProvider(string providerId);

    /// <summary>Signs in with the provider, or links it to the current user.</summary>
    /// <exception cref="IdentityInUseException">It belongs to another account, and the current user may not be dropped.</exception>
    /// <exception cref="ReauthenticationRequiredException">The last sign-in is too long ago.</exception>
    Task AddIdentityProviderAsync(IdentityProvider provider);

    Task RemoveIdentityProviderAsync(string providerKey);

    /// <summary>Replaces a linked identity by one of another kind.</summary>
    Task SwapIdentityProvidersAsync(IdentityProvider toRemove, IdentityProvider toAdd);

    /// <summary>Makes the provider's user the current one, whoever was signed in before.</summary>
    Task SignInAsNewUser(IdentityProvider provider);

    /// <param name="provider">Asked to authenticate the player again when the last sign-in is too long ago.</param>
    Task<DeleteAccountResult> DeleteUserAsync(IdentityProvider provider);

    /// <exception cref="AuthException">Nobody is signed in.</exception>
    Task RefreshTokenAsync();

    /// <summary>Signs out and forgets user and token.</summary>
    void WipeData();

    /// <summary>Forgets user, token and listeners without signing out.</summary>
    void CleanUp();
}

public enum DeleteAccountResult
{
    Success = 0,
    Canceled = 1,
    Failed = 2,
}
