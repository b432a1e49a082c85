/*
 * Proves a request by an HMAC over its content and the current time. AddProof picks the payload by
 * request type, Sign builds and hashes the text, and two headers carry the result. LegacyRequest
 * calls Sign as well, so a change of its format alters the hashes of both clients.
 */
using System.Globalization;
using Lattix.Util.Encodings;
using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <summary>Signs content and time of a request with a key that the service knows, too.</summary>
public sealed class VornickV1AuthMethod(
    string appVersion,
    string appVariationID,
    string secretKey,
    string vornickDeviceID,
    string vornickGlobalID,
    string deviceModel,
    string osVersion,
    int buildNumber,
    string countryCode
) : EmptyAuthMethod(appVersion, appVariationID, vornickDeviceID, vornickGlobalID, deviceModel, osVersion, buildNumber, countryCode)
{
    public const string TimestampHeader = "qvd-verification-timestamp";
    public const string HashHeader = "qvd-verification-hash";

    /// <param name="payload">The body, or the parameters of a request that has none.</param>
    public static string Sign(string payload, string timestamp, string secretKey) =>
        HashUtil.MakeHMAC($"{payload}{(payload.Length > 0 ? "&" : "")}timestamp={timestamp}", secretKey);

    protected override void AddProof(IDictionary<string, string> headers, ITimeSource timeSource, VornickHttpRequest request)
    {
        // Only GET and POST can be signed; PUT and DELETE requests throw.
        var payload = request switch
        {
            VornickGetRequest => request.GetParametersString(),
            VornickPostRequest => request.GetBody() ?? "",
            _ => throw new NotImplementedException($"Cannot process request {request}"),
        };
        var timestamp = timeSource.BestGuessCurrentMillis.ToString(CultureInfo.InvariantCulture);
        headers[TimestampHeader] = timestamp;
        // Payload a=1 at 1000 is signed as a=1&timestamp=1000, and an empty payload as
        // timestamp=1000, without the ampersand.
        headers[HashHeader] = Sign(payload, timestamp, secretKey);
    }
}
