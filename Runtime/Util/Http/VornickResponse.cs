using System.Collections.Specialized;
using System.Net;
using Engine.Json;
using Lattix.Util.Text;

namespace Lattix.Util.Http;

/// <param name="responseText">Null when there was no body.</param>
/// <param name="responseHeaders">Their names are compared without regard to case.</param>
/// <param name="originatingRequest">The request as it was sent, for logs.</param>
public sealed class VornickResponse(
    HttpStatusCode httpStatusCode,
    string? responseText,
    NameValueCollection responseHeaders,
    string originatingRequest
)
{
    public HttpStatusCode HttpStatusCode { get; } = httpStatusCode;

    public NameValueCollection ResponseHeaders { get; } = responseHeaders;

    public string? GetText() => responseText;

    /// <summary>The body as a JSON object. Any other text is logged and gives null.</summary>
    public JsonMap? GetJSONObject() => Parse() as JsonMap;

    public List<object?>? GetJSONArray() => Parse() as List<object?>;

    public string GetOriginatingRequest() => originatingRequest;

    public override string ToString() => $"{(int)HttpStatusCode} {responseText}";

    private object? Parse()
    {
        if (string.IsNullOrEmpty(responseText))
            return null;

        if (!JsonText.TryParse(responseText, out var value))
            Log.W($"An answer with status {(int)HttpStatusCode} is no JSON: {StringUtil.MaxSubstring(responseText, 200)}");
        return value;
    }
}
