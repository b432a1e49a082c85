using System.Collections.Specialized;
using System.Net;
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Net.Requests;

/// <summary>The JSON objects in which requests and responses cross over to the platform's plugin and back.</summary>
internal static class PluginJson
{
    public const string ErrorKey = "error";
    public const string ErrorClassKey = "errorClass";

    public static string WriteRequest(LattixWebRequest request)
    {
        var body = request.RequestData;
        var json = new JsonMap { ["uri"] = request.RequestUri.AbsoluteUri };
        AddIfSet("method", request.Method);
        AddIfSet("contentType", request.ContentType);
        AddIfSet("userAgent", request.UserAgent);
        AddIfSet("host", request.Host);
        AddIfSet("accept", request.Accept);
        AddIfSet("timeoutMillis", request.Timeout > TimeSpan.Zero ? (long)request.Timeout.TotalMilliseconds : null);
        json["headers"] = WriteHeaders(request.Headers);
        AddIfSet("body", body is null ? null : Convert.ToBase64String(body));
        if (request.ContentLength != LattixWebRequest.UnsetLength)
            json["contentLength"] = request.ContentLength == LattixWebRequest.LengthOfBody ? body?.LongLength : request.ContentLength;
        return JsonText.Write(json);

        void AddIfSet(string key, object? value)
        {
            if (value is not null)
                json[key] = value;
        }
    }

    public static ManagedWebRequest ReadRequest(JsonMap json)
    {
        var request = new ManagedWebRequest(json.GetStringValue("uri")!)
        {
            Method = json.GetStringValue("method"),
            ContentType = json.GetStringValue("contentType"),
            UserAgent = json.GetStringValue("userAgent"),
            Host = json.GetStringValue("host"),
            Accept = json.GetStringValue("accept"),
            Timeout = TimeSpan.FromMilliseconds(json.Get<long>("timeoutMillis")),
            Headers = { ReadHeaders(json) },
        };
        if (json.GetStringValue("body") is { } body)
            request.GetRequestStream().Write(Convert.FromBase64String(body));
        return request;
    }

    public static JsonMap WriteResponse(LattixWebResponse response) =>
        new()
        {
            ["statusCode"] = (int)response.StatusCode,
            ["body"] = Convert.ToBase64String(response.Body),
            ["headers"] = WriteHeaders(response.Headers),
        };

    public static PluginWebResponse ReadResponse(JsonMap json, string fullRequest) =>
        new(json.GetStringValue(ErrorKey) ?? "")
        {
            StatusCode = (HttpStatusCode)json.Get("statusCode", (int)HttpStatusCode.BadRequest),
            Headers = ReadHeaders(json),
            Body = Convert.FromBase64String(json.GetStringValue("body") ?? ""),
            FullRequest = fullRequest,
        };

    private static List<object?> WriteHeaders(NameValueCollection headers) =>
        [.. headers.ToPairs().Select(static header => new JsonMap { ["key"] = header.Name, ["value"] = header.Value })];

    private static NameValueCollection ReadHeaders(JsonMap json)
    {
        var entries = json.GetList("headers") ?? [];
        foreach (var unknown in entries.Where(static entry => entry is not JsonMap))
            Log.W($"Unknown header entry {unknown}");
        return entries
            .OfType<JsonMap>()
            .Select(static entry => (entry.GetStringValue("key") ?? "key", entry.GetStringValue("value") ?? "value"))
            .ToHeaders();
    }
}
