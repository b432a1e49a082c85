/*
 * Recomputes the hash of a payload and its timestamp with the shared key and compares it with the
 * one in the request's headers.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Http;

namespace PDLX.Server;

/// <summary>Checks that a request comes from the game, and not long ago.</summary>
public sealed class RequestSignature(string secretKey)
{
    /// <summary>
    /// Holds in both directions: a clock 16 minutes ahead fails like a request 16 minutes old.
    /// </summary>
    private static readonly TimeSpan LongestAge = TimeSpan.FromMinutes(15);

    public bool IsValid(HttpRequest request, string payload)
    {
        var timestamp = request.Headers[VornickV1AuthMethod.TimestampHeader].ToString();
        if (
            !long.TryParse(timestamp, CultureInfo.InvariantCulture, out var milliseconds)
            || Math.Abs(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - milliseconds) > LongestAge.TotalMilliseconds
        )
            return false;

        var expected = VornickV1AuthMethod.Sign(payload, timestamp, secretKey);
        // The comparison's duration does not reveal how many leading bytes match.
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected),
            Encoding.UTF8.GetBytes(request.Headers[VornickV1AuthMethod.HashHeader].ToString())
        );
    }
}
