namespace Lattix.Util.Net.Services.Authentication;

/// <summary>The endpoints and bodies of the hosted authentication service. Every call is a POST.</summary>
public static class IdentityProtocol
{
    public const string ServiceID = "identity";

    /// <summary>For new passwords. The service refuses shorter ones, wherever they are chosen.</summary>
    public const int MinPasswordLength = 8;

    public const string SignUp = "signUp";
    public const string SignIn = "signIn";
    public const string SignOut = "signOut";
    public const string Refresh = "refresh";
    public const string Reauthenticate = "reauthenticate";
    public const string Link = "link";
    public const string Unlink = "unlink";
    public const string UpdateProfile = "updateProfile";
    public const string UpdatePassword = "updatePassword";
    public const string Delete = "delete";
    public const string Providers = "providers";
    public const string SendPasswordReset = "sendPasswordReset";
    public const string SendEmailVerification = "sendEmailVerification";

    /// <summary>The body of every call; each endpoint reads the members that it needs.</summary>
    public sealed class Call
    {
        /// <summary>The secret of a signed-in device.</summary>
        public string? RefreshToken { get; init; }

        public BackendCredential? Credential { get; init; }

        public string? Email { get; init; }

        public string? Password { get; init; }

        public string? ProviderId { get; init; }

        public string? DisplayName { get; init; }
    }

    public sealed record Session(string RefreshToken, string IdToken, int ExpiresInSeconds, Account Account);

    /// <param name="Providers">The ids of the linked providers.</param>
    public sealed record Account(
        string UserId,
        IReadOnlyList<string> Providers,
        BackendUserMetadata Metadata,
        string? DisplayName = null,
        string? Email = null,
        bool IsEmailVerified = false
    );

    public sealed record ProviderList(IReadOnlyList<string> Providers);
}
