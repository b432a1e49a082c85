namespace Lattix.Util.Net.Services;

/// <summary>The player could not be authenticated or authorised.</summary>
public class AuthException(string message) : Exception(message);

public sealed class IdentityInUseException() : AuthException("Identity in use by another account");

public sealed class ReauthenticationRequiredException()
    : AuthException("Reauthentication is required before this operation can be performed");
