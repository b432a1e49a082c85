namespace Lattix.Util.Net.Services.Authentication;

/// <summary>A failure of the hosted authentication service.</summary>
/// <param name="errorCode">One of <see cref="AuthErrorCodes"/>.</param>
public class BackendAuthException(int errorCode, string message) : Exception(message)
{
    public int ErrorCode { get; } = errorCode;
}

/// <summary>A credential could not be linked to the current user.</summary>
public sealed class BackendAccountLinkException(int errorCode, string message, ICredential? updatedCredential)
    : BackendAuthException(errorCode, message)
{
    /// <summary>Signs in to the account that owns the credential; null when the service has not verified it.</summary>
    public ICredential? UpdatedCredential { get; } = updatedCredential;
}
