using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Http;

namespace Lattix.Util.Net.Services;

/// <summary>A player's ID, signed together with the time.</summary>
public static class PlayerToken
{
    private static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    /// <param name="userId">Letters, digits and hyphens.</param>
    public static string Create(string userId, DateTimeOffset now, string key)
    {
        var time = now.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
        return $"{userId}.{time}.{VornickV1AuthMethod.Sign(userId, time, key)}";
    }

    /// <returns>The player's ID; null when the token is wrong or too old.</returns>
    public static string? Read(string token, DateTimeOffset now, string key) =>
        token.Split('.') is [var userId, var time, var signature]
        && long.TryParse(time, CultureInfo.InvariantCulture, out var milliseconds)
        && Math.Abs(now.ToUnixTimeMilliseconds() - milliseconds) <= Lifetime.TotalMilliseconds
        && CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(VornickV1AuthMethod.Sign(userId, time, key)),
            Encoding.UTF8.GetBytes(signature)
        )
            ? userId
            : null;
}
