/*
 * Builds the headers in two steps: ProcessRequest fills in the descriptive ones from the
 * constructor's values, then passes the same dictionary to AddProof, where subclasses add a
 * signature or a token. The class is usable by itself for calls that need neither.
 */
using System.Globalization;
using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <summary>Adds the headers that describe game and device, without authentication.</summary>
public class EmptyAuthMethod(
    string appVersion,
    string appVariationID,
    string vornickDeviceID,
    string vornickGlobalID,
    string deviceModel,
    string osVersion,
    int buildNumber,
    string countryCode
) : IAuthMethod
{
    public string AppVersion { get; } = appVersion;

    public string AppVariationID { get; } = appVariationID;

    public string VornickDeviceID { get; } = vornickDeviceID;

    public string VornickGlobalID { get; } = vornickGlobalID;

    public string DeviceModel { get; } = deviceModel;

    public string OSVersion { get; } = osVersion;

    public int BuildNumber { get; } = buildNumber;

    public string CountryCode { get; } = countryCode;

    public IReadOnlyDictionary<string, string> ProcessRequest(ITimeSource timeSource, VornickHttpRequest request)
    {
        // Made anew for each request, and ordered, because IAuthMethod promises the headers in
        // their order.
        var headers = new OrderedDictionary<string, string>
        {
            ["qvd-app-build-number"] = BuildNumber.ToString(CultureInfo.InvariantCulture),
            ["qvd-app-variation-id"] = AppVariationID,
            ["qvd-app-version-number"] = AppVersion,
            ["qvd-vornick-device-id"] = VornickDeviceID,
            ["qvd-vornick-global-id"] = VornickGlobalID,
            ["qvd-device-model"] = DeviceModel,
            ["qvd-os-version"] = OSVersion,
            ["qvd-country-code"] = CountryCode,
        };
        // Comes last, so that an override finds the descriptive headers already there and its own
        // follow them.
        AddProof(headers, timeSource, request);
        return headers;
    }

    /// <summary>
    /// An override has to write into the given dictionary, since nothing is returned.
    /// </summary>
    protected virtual void AddProof(IDictionary<string, string> headers, ITimeSource timeSource, VornickHttpRequest request) { }
}
