namespace Lattix.Util.Net.Services.Authentication;

/// <summary>The error codes of the hosted authentication service.</summary>
public static class AuthErrorCodes
{
    /// <summary>The service refused for a reason that has no code.</summary>
    public const int Unimplemented = -1;
    public const int None = 0;
    public const int Failure = 1;
    public const int InvalidCredential = 4;
    public const int UserDisabled = 5;
    public const int EmailAlreadyInUse = 8;
    public const int RequiresRecentLogin = 9;
    public const int CredentialAlreadyInUse = 10;
    public const int InvalidEmail = 11;
    public const int WrongPassword = 12;
    public const int TooManyRequests = 13;
    public const int UserNotFound = 14;
    public const int ProviderAlreadyLinked = 15;
    public const int NoSuchProvider = 16;
    public const int UserTokenExpired = 18;
    public const int NetworkRequestFailed = 19;

    /// <summary>The credential of a re-authentication belongs to another user.</summary>
    public const int UserMismatch = 22;
    public const int WeakPassword = 23;
    public const int MissingEmail = 37;
    public const int MissingPassword = 38;
}
