/*
 * Refuses each request with an error, so a login or restore passes through its transient state and
 * ends in NotAuthenticated.
 */
namespace Lattix.Saving.Identities;

/// <summary>A placeholder that can never sign in.</summary>
public sealed class IdentityProviderNone : IdentityProvider
{
    private IdentityProviderNone()
        : base("none", "No Login", "") { }

    /// <summary>
    /// Created on first use; the base constructor reads the current world's preferences at that
    /// moment.
    /// </summary>
    public static IdentityProviderNone Instance => field ??= new();

    public override string Identity => "";

    public override string HumanReadableIdentity => "Nobody";

    public override string Token => "";

    protected override void Login() => LoginFinished(IdentityProviderError.AuthenticationError);

    protected override void RestorePreviousSession() => RestorePreviousSessionFinished(IdentityProviderError.AuthenticationError);

    protected override void Logout() => LogoutFinished(IdentityProviderError.InvalidStateError);
}
