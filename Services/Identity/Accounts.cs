/*
 * Keeps accounts and the identities that open them, where an identity is a provider with a
 * subject: a normalized email address, or the digest of a game service's access code. Create and
 * Link add identities, Verify finds the account behind a credential, and both kinds of work derive
 * the subject through GetSubject, so that what was stored is found again. Only email identities
 * carry a password hash, which SetPassword writes and Verify checks. Changes run in the
 * transaction of the given context, and problems that a player can cause are thrown as
 * RefusalException.
 */
using System.Diagnostics.CodeAnalysis;
using System.Threading.RateLimiting;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Text;
using Microsoft.AspNetCore.Identity;

namespace PDLX.Server.Identity;

/// <summary>The accounts and their sign-in identities. The messages of its refusals are shown to players.</summary>
internal sealed class Accounts(ServiceContext context)
{
    /// <summary>
    /// The primary key gives an identity to one account at most, and the unique pair gives an
    /// account at most one identity of each provider. Link depends on both. An account with no
    /// identities row is anonymous.
    /// </summary>
    public const string Schema = """
        CREATE TABLE accounts (id TEXT PRIMARY KEY, created_at INTEGER NOT NULL, display_name TEXT);
        CREATE TABLE identities (
            account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            provider TEXT NOT NULL,
            subject TEXT NOT NULL,
            password_hash TEXT,
            is_verified INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (provider, subject),
            UNIQUE (account, provider)
        );
        """;

    /// <summary>
    /// Caps the text that is hashed: 1024 characters pass, 1025 are refused.
    /// </summary>
    private const int MaxPasswordLength = 1024;
    /// <summary>
    /// NormalizeEmail trims before it measures, so spaces around an address do not count towards
    /// this length.
    /// </summary>
    private const int MaxEmailLength = 254;
    private const int MaxNameLength = 256;
    /// <summary>
    /// Applies to access codes in GetSubject. A code of 15 characters is refused as an invalid
    /// credential, since the code is the whole proof of identity.
    /// </summary>
    private const int MinAccessCodeLength = 16;

    /// <summary>
    /// Salts each hash, so hashing the same password twice gives two different texts. Compare
    /// through VerifyHashedPassword, never by equality.
    /// </summary>
    private static readonly PasswordHasher<string> Hasher = new();
    /// <summary>
    /// Counted per password hash in CheckPassword, hence separately for each account.
    /// </summary>
    private static readonly FixedWindowRateLimiterOptions WrongPasswords = new() { PermitLimit = 10, Window = TimeSpan.FromMinutes(5) };

    private Transaction Db => context.Db;

    /// <returns>The address in lower case.</returns>
    public static string NormalizeEmail(string? email) =>
        email?.Trim() switch
        {
            null or "" => throw new RefusalException(AuthErrorCodes.MissingEmail, "Please enter an email address."),
            { Length: <= MaxEmailLength } address when StringUtil.IsValidEmail(address) => address.ToLowerInvariant(),
            _ => throw new RefusalException(AuthErrorCodes.InvalidEmail, "That is not a valid email address."),
        };

    /// <param name="credential">Null creates an anonymous account.</param>
    public string Create(BackendCredential? credential)
    {
        var account = Secrets.CreateID();
        Db.Execute($"INSERT INTO accounts (id, created_at) VALUES ({account}, {context.Now})");
        // If Link refuses the credential, the account row has already been inserted, so the
        // refusal must undo the transaction and not be swallowed by a caller.
        if (credential is not null)
            Link(account, credential);
        return account;
    }

    /// <returns>The account that the credential opens; null when no account has its identity.</returns>
    public string? Verify(BackendCredential credential)
    {
        var subject = GetSubject(credential);
        // Without a matching row both values are null, and the method returns null below.
        var (account, hash) = Db.Find<(string?, string?)>(
            $"SELECT account, password_hash FROM identities WHERE provider = {credential.Provider} AND subject = {subject}"
        );
        // Covers an unknown identity and one without a password. For a game service the matching
        // digest was the proof, so there is nothing more to check.
        if (hash is null)
            return account;

        RequirePassword(credential.Secret);
        // Only Failed is refused. SuccessRehashNeeded counts as a correct password, and the stored
        // hash stays as it is.
        var check = context.Outside((hash, credential.Secret), () => CheckPassword(account!, hash, credential.Secret));
        return check == PasswordVerificationResult.Failed
            ? throw new RefusalException(AuthErrorCodes.WrongPassword, "The password is not correct.")
            : account;
    }

    public string? FindByEmail(string email) =>
        Db.Find<string>($"SELECT account FROM identities WHERE provider = {BackendProviderIds.Email} AND subject = {email}");

    public void Link(string account, BackendCredential credential)
    {
        var subject = GetSubject(credential);
        var isEmail = credential.Provider == BackendProviderIds.Email;
        // Has to come before the insert. It rules out a conflict on account and provider, so that
        // an ignored insert can only mean that the identity belongs to another account.
        if (GetProviders(account).Contains(credential.Provider))
            throw new RefusalException(AuthErrorCodes.ProviderAlreadyLinked, "The account already has a sign-in of this kind.");
        if (
            Db.Execute(
                $"INSERT OR IGNORE INTO identities (account, provider, subject) VALUES ({account}, {credential.Provider}, {subject})"
            ) == 0
        )
        {
            throw isEmail
                ? new RefusalException(AuthErrorCodes.EmailAlreadyInUse, "This email address is already used by another account.")
                : new RefusalException(AuthErrorCodes.CredentialAlreadyInUse, "This sign-in is already used by another account.");
        }

        // The row was inserted without a hash, and Verify asks for no password where the hash is
        // null. A refusal from SetPassword must therefore undo the insert too; do not catch it and
        // commit.
        if (isEmail)
            SetPassword(account, credential.Secret);
    }

    /// <summary>
    /// A null provider equals nothing in SQL, so it deletes no row and is refused like an unknown
    /// one. Unlinking the email identity also drops its password hash and its verified mark.
    /// </summary>
    public void Unlink(string account, string? provider)
    {
        if (Db.Execute($"DELETE FROM identities WHERE account = {account} AND provider = {provider}") == 0)
            throw new RefusalException(AuthErrorCodes.NoSuchProvider, "The account has no sign-in of this kind.");
    }

    public void SetPassword(string account, string? password)
    {
        // Checks come before the hashing, which is slow on purpose, and before any write.
        RequirePassword(password);
        if (password.Length is < IdentityProtocol.MinPasswordLength or > MaxPasswordLength)
            throw new RefusalException(
                AuthErrorCodes.WeakPassword,
                $"The password must have at least {IdentityProtocol.MinPasswordLength} characters."
            );

        var hash = context.Outside(password, () => Hasher.HashPassword(account, password));
        // No row changes when the account is anonymous or has only game service identities, as the
        // password belongs to the email identity.
        if (
            Db.Execute($"UPDATE identities SET password_hash = {hash} WHERE account = {account} AND provider = {BackendProviderIds.Email}")
            == 0
        )
            throw new RefusalException(AuthErrorCodes.NoSuchProvider, "The account has no email address.");
    }

    public void SetDisplayName(string account, string? name)
    {
        // A null name passes, because comparing null with a number is false, and it clears the
        // stored name.
        if (name?.Length > MaxNameLength)
            throw RefusalException.Invalid($"A name has at most {MaxNameLength} characters.");

        Db.Execute($"UPDATE accounts SET display_name = {name} WHERE id = {account}");
    }

    /// <summary>
    /// Expects a normalized address. If no identity has it, nothing changes and nothing is thrown.
    /// </summary>
    public void MarkEmailVerified(string email) =>
        Db.Execute($"UPDATE identities SET is_verified = 1 WHERE provider = {BackendProviderIds.Email} AND subject = {email}");

    /// <summary>
    /// Row ids grow with each insert, so the providers come in the order in which they were linked.
    /// A null account matches no row and gives an empty list, which the lookup by email address
    /// relies on.
    /// </summary>
    public List<string> GetProviders(string? account) =>
        Db.Query<string>($"SELECT provider FROM identities WHERE account = {account} ORDER BY rowid");

    public IdentityProtocol.Account Describe(string account, DateTime signedInAt)
    {
        // The provider is tested in the join and not in WHERE. An account without an email
        // identity thus still gives a row, with its address and verified mark NULL.
        var (createdAt, name, email, isVerified) = Db.Find<(DateTime, string?, string?, bool)>(
            $"""
            SELECT created_at, display_name, subject, is_verified
            FROM accounts LEFT JOIN identities ON account = id AND provider = {BackendProviderIds.Email} WHERE id = {account}
            """
        );
        return new IdentityProtocol.Account(
            account,
            GetProviders(account),
            new BackendUserMetadata(createdAt, signedInAt),
            name,
            email,
            isVerified
        );
    }

    /// <summary>
    /// Also refuses a password made of spaces only. The attribute tells the compiler that the value
    /// is not null once this returns.
    /// </summary>
    private static void RequirePassword([NotNull] string? password)
    {
        if (string.IsNullOrWhiteSpace(password))
            throw new RefusalException(AuthErrorCodes.MissingPassword, "Please enter a password.");
    }

    /// <summary>Only wrong passwords count, so that nobody meets the limit by signing in, and a new password begins anew.</summary>
    private PasswordVerificationResult CheckPassword(string account, string hash, string password)
    {
        // Takes no permit and only asks whether any are left. After ten wrong passwords within a
        // window, even the right one is turned away until the window ends.
        context.Limit(WrongPasswords, hash, times: 0);
        var result = Hasher.VerifyHashedPassword(account, hash, password);
        // Takes one permit, for a wrong password only.
        if (result == PasswordVerificationResult.Failed)
            context.Limit(WrongPasswords, hash);
        return result;
    }

    /// <summary>A game service's access code is a lasting secret of its local player, so its digest both names and proves the identity.</summary>
    private static string GetSubject(BackendCredential credential) =>
        credential switch
        {
            { Provider: BackendProviderIds.Email } => NormalizeEmail(credential.Email),
            { Provider: BackendProviderIds.PlayGames or BackendProviderIds.GameCenter, Secret: { Length: >= MinAccessCodeLength } code } =>
                Secrets.Digest(code),
            _ => throw new RefusalException(AuthErrorCodes.InvalidCredential, "The credential is not valid."),
        };
}
