/*
 * Answers as an account service without a user: calls that would link or sign in an identity
 * return a failed task, and the other operations complete without effect. Token, UserId and
 * RefreshTokenAsync are virtual, so a subclass can supply a user and token and keep the remaining
 * answers.
 */
using Lattix.Saving.Identities;

namespace Lattix.Util.Net.Services;

/// <summary>Signs nobody in and raises no event.</summary>
public class EmptyAuthService : IAuthService
{
    public event EventHandler? AuthenticationSucceeded
    {
        add { }
        remove { }
    }

    public event EventHandler? AuthenticationFailed
    {
        add { }
        remove { }
    }

    public event EventHandler? TokenChanged
    {
        add { }
        remove { }
    }

    public event EventHandler? IdentityProvidersChanged
    {
        add { }
        remove { }
    }

    public event EventHandler? SignInRevoked
    {
        add { }
        remove { }
    }

    public virtual string? Token => null;

    public virtual string? UserId => null;

    public string? DisplayName => null;

    public bool UserIsAnonymous => true;

    /// <summary>
    /// True from the start with no event to announce it, so code must check this before it waits
    /// for AuthenticationSucceeded or AuthenticationFailed.
    /// </summary>
    public bool AuthenticationHasCompleted => true;

    public Func<bool> CanDiscardAnonymousUserData { get; set; } = static () => true;

    public bool HasProvider(string providerId) => false;

    public Task AddIdentityProviderAsync(IdentityProvider provider) => FailAsUnsupported();

    public Task RemoveIdentityProviderAsync(string providerKey) => Task.CompletedTask;

    public Task SwapIdentityProvidersAsync(IdentityProvider toRemove, IdentityProvider toAdd) => FailAsUnsupported();

    public Task SignInAsNewUser(IdentityProvider provider) => FailAsUnsupported();

    public Task<DeleteAccountResult> DeleteUserAsync(IdentityProvider provider) => Task.FromResult(DeleteAccountResult.Success);

    /// <summary>
    /// Completes even though Token stays null, so success here does not prove that a token exists.
    /// </summary>
    public virtual Task RefreshTokenAsync() => Task.CompletedTask;

    public void WipeData() { }

    public void CleanUp() { }

    /// <summary>
    /// The exception travels in the task and surfaces when the caller awaits it, not at the call.
    /// </summary>
    private static Task FailAsUnsupported() => Task.FromException(new NotSupportedException("This service signs nobody in."));
}
