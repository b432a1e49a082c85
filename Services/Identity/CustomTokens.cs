using Lattix.Util.Net.Services.Authentication;

namespace PDLX.Server.Identity;

/// <summary>Tokens with which the server's operator lets a device into an account. Each works once, for an hour.</summary>
public static class CustomTokens
{
    internal const string Schema = """
        CREATE TABLE custom_tokens (
            digest TEXT PRIMARY KEY,
            account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            expires_at INTEGER NOT NULL
        );
        """;

    private static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    public static string Issue(ServiceContext context, string account)
    {
        var token = Secrets.Create();
        context.Db.Execute($"INSERT INTO custom_tokens VALUES ({Secrets.Digest(token)}, {account}, {context.Now + Lifetime})");
        return token;
    }

    /// <returns>The account that the token opens.</returns>
    internal static string Spend(ServiceContext context, string? token) =>
        context.Db.Find<string>(
            $"DELETE FROM custom_tokens WHERE digest = {Secrets.Digest(token ?? "")} AND expires_at > {context.Now} RETURNING account"
        ) ?? throw new RefusalException(AuthErrorCodes.InvalidCredential, "The token is not valid.");
}
