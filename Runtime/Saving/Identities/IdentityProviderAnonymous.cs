namespace Lattix.Saving.Identities;

/// <summary>Stands for the anonymous user of the authentication service, and is always signed in.</summary>
public sealed class IdentityProviderAnonymous() : IdentityProvider(Anonymous, Anonymous, Key)
{
    public const string Anonymous = "Anonymous";

    /// <summary>The <see cref="IdentityProvider.ProviderKey"/>.</summary>
    public const string Key = Anonymous;

    public override bool IsAnonymous => true;

    public override string Identity => Anonymous;

    public override string HumanReadableIdentity => Anonymous;

    public override string Token => Anonymous;

    protected override void Login() => LoginFinished(IdentityProviderError.UsageError);

    protected override void RestorePreviousSession() => RestorePreviousSessionFinished(IdentityProviderError.UsageError);

    protected override void Logout() => LogoutFinished(IdentityProviderError.UsageError);
}
