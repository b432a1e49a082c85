/*
 * Stands in for a real sign-in service in tests: the base class starts an operation, and the
 * override reports its end before returning, so a test need not wait.
 */
using Lattix.Saving.Identities;

namespace Tests.Runtime.Saving;

/// <summary>A provider whose operations end at once, with the error that the test has set.</summary>
public sealed class TestIdentityProvider(string key, string account, bool isAnonymous = false) : IdentityProvider(key, key, key)
{
    public string Account { get; set; } = account;

    /// <summary>
    /// Stays in force for later operations too, until the test sets another value.
    /// </summary>
    public IdentityProviderError? NextError { get; set; }

    public override string Identity => Account;

    public override string HumanReadableIdentity => Account;

    public override string Token => "token";

    public override bool IsAnonymous => isAnonymous;

    /// <summary>
    /// Returns the provider itself, so that a test can create and sign it in within one expression.
    /// </summary>
    public TestIdentityProvider SignedIn()
    {
        Login(null);
        return this;
    }

    protected override void Login() => LoginFinished(NextError);

    protected override void RestorePreviousSession() => RestorePreviousSessionFinished(NextError);

    protected override void Logout() => LogoutFinished(NextError);
}
