using System.Security.Cryptography;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace PDLX.Server.Hosting;

/// <summary>Issues and verifies ID tokens: JSON Web Tokens, signed with a key that is made with the database and never leaves it.</summary>
public static class PlayerTokens
{
    public static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    private const int KeyBytes = 32;

    private static readonly JsonWebTokenHandler Handler = new() { SetDefaultTimesOnTokenCreation = false };

    public static string Issue(ServiceContext context, string player) =>
        Handler.CreateToken(
            new SecurityTokenDescriptor
            {
                Claims = new Dictionary<string, object> { [JwtRegisteredClaimNames.Sub] = player },
                IssuedAt = context.Now,
                Expires = context.Now + Lifetime,
                SigningCredentials = new SigningCredentials(ReadKey(context), SecurityAlgorithms.HmacSha256),
            }
        );

    internal static void Configure(ServiceBuilder core)
    {
        core.Migrate("CREATE TABLE token_key (key BLOB NOT NULL); CREATE TABLE deleted_players (id TEXT PRIMARY KEY)");
        core.Migrate(static context => context.Db.Execute($"INSERT INTO token_key VALUES ({RandomNumberGenerator.GetBytes(KeyBytes)})"));
    }

    /// <returns>The player; null when the token is forged or has expired, or the player was deleted.</returns>
    internal static async Task<string?> VerifyAsync(ServiceContext context, string? token)
    {
        if (string.IsNullOrEmpty(token))
            return null;

        var rules = new TokenValidationParameters
        {
            IssuerSigningKey = ReadKey(context),
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],

            // The key belongs to this one issuer, and all services are its audience.
            ValidateIssuer = false,
            ValidateAudience = false,
            LifetimeValidator = (_, expires, _, _) => context.Now < expires,
        };
        return
            await Handler.ValidateTokenAsync(token, rules) is { IsValid: true, SecurityToken: JsonWebToken { Subject: var player } }
            && !context.Db.Exists($"SELECT 1 FROM deleted_players WHERE id = {player}")
            ? player
            : null;
    }

    internal static void Revoke(ServiceContext context, string player) =>
        context.Db.Execute($"INSERT OR IGNORE INTO deleted_players VALUES ({player})");

    private static SymmetricSecurityKey ReadKey(ServiceContext context) => new(context.Db.Find<byte[]>($"SELECT key FROM token_key"));
}
