/*
 * Accepts a request only if its timestamp is at most 15 minutes from the server's clock, in either
 * direction, and its hash header equals the signature computed from body, timestamp and key.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Http;

namespace PDLX.Server.Support;

/// <summary>Checks that a request was signed by the game, and not long ago.</summary>
internal sealed class RequestSignature(string secretKey)
{
    private static readonly TimeSpan MaxAge = TimeSpan.FromMinutes(15);

    public bool IsValid(ServiceRequest request)
    {
        var timestamp = request.Header(VornickV1AuthMethod.TimestampHeader) ?? "";
        var now = (request.Now - DateTime.UnixEpoch).TotalMilliseconds;
        // A missing timestamp becomes empty text, which does not parse, so the request is refused
        // before a signature is computed.
        return long.TryParse(timestamp, CultureInfo.InvariantCulture, out var signedAt)
            && Math.Abs(now - signedAt) <= MaxAge.TotalMilliseconds
            && CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(VornickV1AuthMethod.Sign(request.BodyText, timestamp, secretKey)),
                Encoding.UTF8.GetBytes(request.Header(VornickV1AuthMethod.HashHeader) ?? "")
            );
    }
}
