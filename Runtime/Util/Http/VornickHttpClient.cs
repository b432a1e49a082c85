/*
 * Carries a VornickHttpRequest over to a web request, sends it and judges the answer.
 * CreateWebRequest sets address, headers and body, GetResponseAsync wraps failures in one
 * exception type, and SendAsync checks size and error before it builds the response. Texts kept
 * for logs pass through Mask, and the token is cut from the quoted request.
 */
using System.IO.Compression;
using System.Text;
using Lattix.Util.Net.Requests;
using Lattix.Util.Time;

namespace Lattix.Util.Http;

/// <inheritdoc cref="IVornickHttpClient"/>
public sealed class VornickHttpClient(ITimeSource timeSource, ILattixWebRequestFactory webRequestFactory) : IVornickHttpClient
{
    public async Task<VornickResponse> SendAsync(
        VornickHttpRequest request,
        IAuthMethod? authMethod,
        CancellationToken cancellationToken = default,
        TimeSpan? timeout = null
    )
    {
        using var webRequest = CreateWebRequest(request, authMethod);
        webRequest.Timeout = timeout ?? TimeSpan.Zero;
        var response = await GetResponseAsync(webRequest, cancellationToken);
        // The body has arrived by now; the limit spares decoding and parsing it. An answer of
        // exactly the limit passes.
        if (response.Body.Length > request.MaxAnswerBytes)
            throw new VornickHttpClientException($"The answer has {response.Body.Length} bytes, and {request.MaxAnswerBytes} are allowed.");

        var text = Encoding.UTF8.GetString(response.Body);
        // The error text decides here, not the status code.
        if (response.Error.Length == 0)
            return new VornickResponse(
                response.StatusCode,
                text,
                response.Headers,
                request.Mask(WithoutToken(response.FullRequest, webRequest))
            );

        var address = request.Mask(request.GetRequestURL());
        Log.E($"Error during {request.Method} call\n\tdestination: {address}\n\tresponse: {response}\n\terror: {response.Error}");
        throw new VornickHttpClientException(
            (long)response.StatusCode,
            text,
            $"Error during {request.Method} call to {address}",
            new IOException(response.Error)
        );
    }

    private static async Task<LattixWebResponse> GetResponseAsync(LattixWebRequest webRequest, CancellationToken cancellationToken)
    {
        try
        {
            return await webRequest.GetResponseAsync(cancellationToken);
        }
        catch (Exception failure)
        {
            // Wraps a cancellation as well, so callers find an OperationCanceledException as the
            // inner exception and cannot catch it directly.
            throw new VornickHttpClientException("Error during GetResponseAsync", failure);
        }
    }

    /// <summary>
    /// Cuts the header's whole value, the word Bearer included. The length test is needed because
    /// Replace throws on an empty search text.
    /// </summary>
    private static string WithoutToken(string fullRequest, LattixWebRequest webRequest) =>
        webRequest.Headers["Authorization"] is { Length: > 0 } token ? fullRequest.Replace(token, "") : fullRequest;

    private static void WriteBody(LattixWebRequest webRequest, byte[] body, bool compress)
    {
        if (compress)
            webRequest.Headers["Content-Encoding"] = "gzip";
        // The stream has to be closed before the length is set: GZipStream writes its last bytes
        // only on disposal.
        using (
            var stream = compress
                ? new GZipStream(webRequest.GetRequestStream(), CompressionLevel.SmallestSize)
                : webRequest.GetRequestStream()
        )
            stream.Write(body);
        webRequest.SetContentLength();
    }

    private LattixWebRequest CreateWebRequest(VornickHttpRequest request, IAuthMethod? authMethod)
    {
        var webRequest = webRequestFactory.Create(request.GetRequestURL());
        webRequest.Method = request.Method;
        webRequest.Accept = request.Accept;
        webRequest.ContentType = request.ContentType;
        // Gets the request itself, not the bytes sent, so a signature covers the body before
        // compression. Without an auth method no headers are added.
        foreach (var (name, value) in authMethod?.ProcessRequest(timeSource, request) ?? new Dictionary<string, string>())
            webRequest.Headers.Add(name, value);
        // Null means no body, while an empty text still counts as one.
        if (request.GetBodyBytes() is { } body)
            WriteBody(webRequest, body, request.AutomaticallyGzipContent);
        return webRequest;
    }
}
