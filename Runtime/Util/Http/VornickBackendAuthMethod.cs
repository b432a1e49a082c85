/*
 * Adds the player's token as a bearer header to those that EmptyAuthMethod collects, whose
 * ProcessRequest calls AddProof.
 */
using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <summary>Authenticates with the signed-in player's token.</summary>
public sealed class VornickBackendAuthMethod(
    string? token,
    string appVersion,
    string appVariationID,
    string vornickDeviceID,
    string vornickGlobalID,
    string deviceModel,
    string osVersion,
    int buildNumber,
    string countryCode
) : EmptyAuthMethod(appVersion, appVariationID, vornickDeviceID, vornickGlobalID, deviceModel, osVersion, buildNumber, countryCode)
{
    public string? Token { get; } = token;

    protected override void AddProof(IDictionary<string, string> headers, ITimeSource timeSource, VornickHttpRequest request)
    {
        // With a null or empty token the header is left out altogether, and the request goes out
        // with the descriptive headers alone.
        if (!string.IsNullOrEmpty(Token))
            headers["Authorization"] = $"Bearer {Token}";
    }
}
