/*
 * Answers the sign-in flow at once with the address and method that the test has set, and a fixed
 * password that becomes null along with the address.
 */
using Lattix.Saving.Identities;
using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace Tests.Play.Saving;

/// <summary>An e-mail sign-in screen that the test has filled in.</summary>
internal sealed class TestEmailForm : IEmailSignInFlow
{
    /// <summary>Null cancels.</summary>
    public string? Email { get; set; }

    public AccessAccountMethod Method { get; set; }

    /// <summary>
    /// All arguments are ignored, defaults included: a test that needs a certain method must set it
    /// beforehand.
    /// </summary>
    public Task<(string? Email, string? Password, AccessAccountMethod Method)> GetSignInInfoAsync(
        IdentityProviderEmailPassword provider,
        AccessAccountMethod defaultMethod,
        string? defaultEmailAddress
    ) => Task.FromResult((Email, Email is null ? null : "quarter mile", Method));

    public void ReportError(Exception exception, int code) { }

    public void HandleComplete() { }

    public void HandleError() { }

    public bool CanHandleError() => false;
}
