/*
 * Assembles what is needed to open and authenticate the real-time connection. URL and
 * CreateHeaders serve the opening, while CreateUserData supplies the data that LumiskAuthenticator
 * sends with the token. Values are read at each call, so a reconnect picks up identifiers that
 * have become known since. In production AddVerification also signs the headers, provided that a
 * secret can be obtained.
 */
using System.Globalization;
using Engine.Json;
using Lattix.Analytics.Attribution;
using Lattix.Analytics.Hosted;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Encodings;
using Lattix.Util.Http;
using Lattix.Util.Net.Services;
using Lattix.Util.Time;

namespace Lattix.Util.Net.WebSocket;

/// <summary>Where the socket connects to, and what it tells the real-time service about the app and the device.</summary>
public sealed class LumiskHandshake(
    TestEnvironmentInstance environment,
    Lazy<WebServiceSettings> settings,
    Lazy<LumiskSecretKeyHandler> secretKey,
    Lazy<BackendAnalytics> analytics,
    Lazy<IAttributionSdk> attribution
)
{
    public const string ServiceID = "websocket";
    public const string AppVersionHeader = "qvd-app-version-number";
    public const string VendorIDHeader = "qvd-vendor-device-id";

    /// <summary>
    /// The application name goes in front of the service host: application a and domain d give
    /// a.websocket.d in production, and a.websocket.e.d in environment e.
    /// </summary>
    public Uri URL => new($"wss://{BuildInfo.ApplicationName}.{settings.Value.GetHost(ServiceID, environment.EnvironmentString)}/");

    /// <param name="appLaunch">This is the first connection of the process.</param>
    public IReadOnlyDictionary<string, string> CreateHeaders(bool appLaunch)
    {
        // These headers are sent on every connection, if need be with an empty value, as for a
        // missing vendor ID. The ones added below are left out when their value is null or empty.
        var headers = new OrderedDictionary<string, string>
        {
            ["qvd-app-variation-id"] = ApplicationUtils.AppVariationID,
            [AppVersionHeader] = World.Current.Platform.AppVersion,
            ["qvd-app-build-number"] = BuildInfo.BuildNumber.ToString(CultureInfo.InvariantCulture),
            ["qvd-advertising-device-id"] = PlatformUtil.GetAdID(),
            [VendorIDHeader] = DeviceUID.GetVid() ?? "",
            ["qvd-country-code"] = MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode(),
            ["qvd-os-version"] = ApplicationUtils.OSVersion,
        };
        // A later connection omits this header rather than sending "false".
        AddIfKnown("qvd-app-launch", appLaunch ? "true" : null);
        AddIfKnown(VornickIDsWebSocketMessenger.VornickDeviceIDKey, VornickIDs.VornickDeviceID);
        AddIfKnown(VornickIDsWebSocketMessenger.VornickGlobalIDKey, VornickIDs.VornickGlobalID);
        AddIfKnown("qvd-attribution-device-id", attribution.Value.DeviceID);
        AddIfKnown("qvd-analytics-instance-id", analytics.Value.AnalyticsInstanceID);
        AddVerification(headers);
        return headers;

        void AddIfKnown(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                headers[name] = value;
        }
    }

    /// <summary>What goes out with the player's token.</summary>
    public JsonMap CreateUserData()
    {
        // Unknown identifiers are left out, so the map can be empty but is not null.
        var userData = new JsonMap();
        if (analytics.Value.AnalyticsInstanceID is { Length: > 0 } instanceID)
            userData["analyticsInstanceID"] = instanceID;
        if (attribution.Value.DeviceID is { Length: > 0 } deviceID)
            userData["attributionDeviceID"] = deviceID;
        return userData;
    }

    /// <summary>
    /// Adds a timestamp and its keyed hash, or nothing at all. A missing secret is only logged, and
    /// the connection is then tried without the two headers.
    /// </summary>
    private void AddVerification(OrderedDictionary<string, string> headers)
    {
        // Checked first, so that outside production the secret is neither loaded nor deciphered
        // here.
        if (environment.EnvironmentString is not ("" or TestEnvironment.ProductionEnvironmentName))
        {
            Log.D("Not attaching secret key because we are not in the production environment");
        }
        else if (secretKey.Value.GetLumiskSecretKey() is { Length: > 0 } secret)
        {
            // One string serves as both header and hash input. Formatting the time twice could
            // give two values, and the hash would then not match the timestamp sent with it.
            var timestamp = TimeUtil.CurrentTime.ToString(CultureInfo.InvariantCulture);
            headers[VornickV1AuthMethod.TimestampHeader] = timestamp;
            headers[VornickV1AuthMethod.HashHeader] = HashUtil.MakeHMAC(timestamp, secret);
        }
        else
        {
            Log.D("Failed to retrieve secret key. Not attaching verification headers.");
        }
    }
}
