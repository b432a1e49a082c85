/*
 * Describes GET and POST requests and computes the hash that proves them. The plain classes sign
 * their sorted parameters or their body through VornickV1AuthMethod.Sign, and the V2 classes
 * override that with GenerateV2Hash. LegacyVornickHttpClient asks for the hash with the timestamp
 * that it also sends, so whatever is signed here has to equal what goes out.
 */
using System.Globalization;
using Engine.Json;
using Lattix.Util.Encodings;

namespace Lattix.Util.Http.Legacy;

/// <summary>A request of the <see cref="LegacyVornickHttpClient"/>, signed with a key that the service knows too.</summary>
public abstract class LegacyRequest
{
    public required string SecretKey { get; init; }

    public string ContentType { get; init; } = "application/json";

    public string Accept { get; init; } = "application/json";

    public string? AppVersion { get; init; }

    public string? VornickDeviceID { get; init; }

    public string? DeviceModel { get; init; }

    public abstract string GenerateVerificationHash(string timestamp);

    /// <summary>The second version of the hash, which also covers the method and the path.</summary>
    protected string GenerateV2Hash(string method, string address, string? body, string timestamp)
    {
        // Cuts at the first question mark only; later ones stay in the query.
        var halves = address.Split('?', 2);
        // Sorting makes the hash independent of the order in which the address lists its
        // parameters.
        var query = string.Join('&', (halves.ElementAtOrDefault(1) ?? "").Split('&').Order(StringComparer.InvariantCulture));
        var pathStart = halves[0].IndexOf('/', halves[0].IndexOf("://", StringComparison.Ordinal) + "://".Length);
        string?[] parts = [method, pathStart < 0 ? null : halves[0][pathStart..], query, body, timestamp];
        return HashUtil.MakeHMAC(string.Join("::", parts.Where(static part => !string.IsNullOrWhiteSpace(part))), SecretKey);
    }
}

public class GetRequest : LegacyRequest
{
    private readonly List<string> parameters = [];

    /// <summary>The address without its query.</summary>
    public required string BaseUrl { get; init; }

    /// <summary>Neither name nor value is escaped here.</summary>
    public void AddParameter(string name, IConvertible value) => parameters.Add($"{name}={value.ToString(CultureInfo.InvariantCulture)}");

    public string GetParametersString() => string.Join('&', parameters.Order(StringComparer.InvariantCulture));

    public string GetRequestURL() => parameters.Count > 0 ? $"{BaseUrl}?{GetParametersString()}" : BaseUrl;

    public override string GenerateVerificationHash(string timestamp) =>
        VornickV1AuthMethod.Sign(GetParametersString(), timestamp, SecretKey);
}

/// <summary>Its body is a text or a JSON object, never both.</summary>
public class PostRequest : LegacyRequest
{
    public required string Url { get; init; }

    [AllowNull]
    public string Body
    {
        // Falls back from JSON to text to an empty string, so reading never gives null even after
        // null was set.
        get => JSONBody?.ToString() ?? Text ?? "";
        // Throws whenever a JSON body exists, even if the new value is null.
        set => Text = JSONBody is null ? value : throw new InvalidOperationException("JSONBody must be null to set Body property");
    }

    public JsonMap? JSONBody
    {
        get;
        // Setting Body to null first lifts this block. AddParameter creates the map through this
        // setter, so it throws too once a text is set.
        set => field = Text is null ? value : throw new InvalidOperationException("Body must be null to set JSONBody property");
    }

    private string? Text { get; set; }

    /// <summary>Adds a member to the JSON body.</summary>
    public void AddParameter(string name, object value) => (JSONBody ??= [])[name] = value;

    public override string GenerateVerificationHash(string timestamp) => VornickV1AuthMethod.Sign(Body, timestamp, SecretKey);
}

public sealed class GetRequestWithV2Hash : GetRequest
{
    public override string GenerateVerificationHash(string timestamp) => GenerateV2Hash("GET", GetRequestURL(), body: null, timestamp);
}

public sealed class PostRequestWithV2Hash : PostRequest
{
    public override string GenerateVerificationHash(string timestamp) => GenerateV2Hash("POST", Url, Body, timestamp);
}
