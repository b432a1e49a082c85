/*
 * Lists the ways an identity operation can fail and turns an error into an English message for the
 * player; some messages add the support address from the deployment settings.
 */
using Lattix.Startup;

namespace Lattix.Saving.Identities;

/// <summary>Why an operation of an <see cref="IdentityProvider"/> failed. Results are nullable: null means success.</summary>
public enum IdentityProviderError
{
    ConfigurationError = 1,
    UserCanceled = 2,
    /// <summary>
    /// The one error after which a failed restore keeps PreviouslyAuthenticated, so the session can
    /// be tried again; the others lead to NotAuthenticated.
    /// </summary>
    NetworkError = 3,
    UsageError = 4,
    InternalError = 5,
    AuthenticationError = 6,
    /// <summary>
    /// Given by the base when a request comes in a state that does not allow it; an operation
    /// already running is left alone.
    /// </summary>
    InvalidStateError = 7,
    UnsupportedError = 8,
}

public static class IdentityProviderErrorMethods
{
    public static string SupportEmailAddress => DeploymentSettings.Read<SupportSettings>(SupportSettings.Section).SupportEmail;

    /// <summary>
    /// Built anew on each use, and only for the messages that contain it, so a cancelled login
    /// reads no settings.
    /// </summary>
    private static string ContactSupport =>
        $"Please contact technical support at {SupportEmailAddress} and describe the circumstances that lead to this error.";

    /// <summary>What to tell the player.</summary>
    public static string GetErrorMessage(this IdentityProviderError error) =>
        error switch
        {
            IdentityProviderError.ConfigurationError => $"The application is configured incorrectly. {ContactSupport}",
            IdentityProviderError.UserCanceled => "The operation was canceled by the user.",
            IdentityProviderError.NetworkError => "A network operation failed. Please check your internet connection and try again later.",
            IdentityProviderError.UsageError => $"The operation failed due to a program error. {ContactSupport}",
            IdentityProviderError.InternalError =>
                "An internal error occurred. Please try again. If you continue to experience problems, restart the application and/or your device and try again.",
            IdentityProviderError.AuthenticationError => "An authentication error occurred. Please try signing in again.",
            IdentityProviderError.InvalidStateError => $"A method was called in an invalid state. {ContactSupport}",
            _ => $"An unknown error ({error}) has occurred.",
        };
}
