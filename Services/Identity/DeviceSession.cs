/*
 * Represents a signed-in device by a row that is found through the digest of its refresh token.
 * Start inserts the row with a new token and Resume loads it from the token that a device sends;
 * the other methods act on that row. Describe builds the answer for the device, the only place
 * where the token itself leaves this class. The time of the last proof of identity is kept both in
 * the object and in the row, and decides whether sensitive changes are allowed.
 */
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Hosting;

namespace PDLX.Server.Identity;

/// <summary>One device's sign-in to an account. It lasts until the device signs out or the password changes.</summary>
internal sealed class DeviceSession(ServiceContext context, string refreshToken, string account, DateTime signedInAt)
{
    public const string Schema = """
        CREATE TABLE sessions (
            token_digest TEXT PRIMARY KEY,
            account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            signed_in_at INTEGER NOT NULL
        );
        """;

    /// <summary>
    /// Exactly five minutes still count as recent; the comparison in RequireRecentLogin is strict.
    /// </summary>
    private static readonly TimeSpan RecentLoginAge = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Names this session's row in each statement, since the table does not hold the token.
    /// </summary>
    private readonly string digest = Secrets.Digest(refreshToken);

    public string Account => account;

    public static DeviceSession Start(ServiceContext context, string account)
    {
        var session = new DeviceSession(context, Secrets.Create(), account, context.Now);
        context.Db.Execute($"INSERT INTO sessions VALUES ({session.digest}, {account}, {context.Now})");
        return session;
    }

    public static DeviceSession Resume(ServiceContext context, string? refreshToken)
    {
        // A missing token takes the same path as an unknown one and meets the same refusal.
        refreshToken ??= "";
        var (account, signedInAt) = context.Db.Find<(string?, DateTime)>(
            $"SELECT account, signed_in_at FROM sessions WHERE token_digest = {Secrets.Digest(refreshToken)}"
        );
        return account is null
            ? throw new RefusalException(AuthErrorCodes.UserTokenExpired, "The sign-in is no longer valid. Please sign in again.")
            : new DeviceSession(context, refreshToken, account, signedInAt);
    }

    public static void EndAll(ServiceContext context, string account) =>
        context.Db.Execute($"DELETE FROM sessions WHERE account = {account}");

    public void End() => context.Db.Execute($"DELETE FROM sessions WHERE token_digest = {digest}");

    /// <summary>
    /// Keeps the row with this digest, so the device that makes the change stays signed in.
    /// </summary>
    public void EndOthers() => context.Db.Execute($"DELETE FROM sessions WHERE account = {account} AND token_digest != {digest}");

    /// <summary>The player has just proved who they are.</summary>
    public void MarkRecent()
    {
        // Sets both copies: Describe reads this one later in the same request, and Resume reads
        // the row in the next.
        signedInAt = context.Now;
        context.Db.Execute($"UPDATE sessions SET signed_in_at = {signedInAt} WHERE token_digest = {digest}");
    }

    /// <summary>An anonymous player has nothing to prove their identity with, and is never asked.</summary>
    public void RequireRecentLogin()
    {
        // The providers are queried only when the sign-in is old. No providers means an anonymous
        // account, which passes at any age.
        if (context.Now - signedInAt > RecentLoginAge && new Accounts(context).GetProviders(account).Count > 0)
            throw new RefusalException(AuthErrorCodes.RequiresRecentLogin, "Please sign in again first.");
    }

    /// <summary>
    /// Issues a new ID token at each call but repeats the same refresh token. Call it after a
    /// change, because it reads the account's details afresh.
    /// </summary>
    public IdentityProtocol.Session Describe() =>
        new(
            refreshToken,
            PlayerTokens.Issue(context, account),
            (int)PlayerTokens.Lifetime.TotalSeconds,
            new Accounts(context).Describe(account, signedInAt)
        );
}
