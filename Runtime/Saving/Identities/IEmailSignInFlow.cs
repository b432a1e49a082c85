using static Lattix.Saving.Identities.IdentityProviderEmailPassword;

namespace Lattix.Saving.Identities;

/// <summary>The game's screen on which the player enters an e-mail address and a password.</summary>
public interface IEmailSignInFlow
{
    /// <returns>Neither address nor password when the player cancels.</returns>
    Task<(string? Email, string? Password, AccessAccountMethod Method)> GetSignInInfoAsync(
        IdentityProviderEmailPassword provider,
        AccessAccountMethod defaultMethod,
        string? defaultEmailAddress
    );

    /// <summary>Remembers why the last attempt failed.</summary>
    /// <param name="code">The authentication service's error code.</param>
    void ReportError(Exception exception, int code);

    /// <summary>The sign-in has succeeded; the screen closes.</summary>
    void HandleComplete();

    /// <summary>Shows the remembered failure and lets the player try again.</summary>
    void HandleError();

    /// <summary>Whether the screen shows the remembered failure itself.</summary>
    bool CanHandleError();
}
