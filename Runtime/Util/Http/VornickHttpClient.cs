using System.Collections.Specialized;
using System.IO.Compression;
using System.Net.Http.Headers;
using Lattix.Util.Time;

namespace Lattix.Util.Http;

public sealed class VornickHttpClient(ITimeSource timeSource) : IVornickHttpClient
{
    public async Task<VornickResponse> SendAsync(
        VornickHttpRequest request,
        IAuthMethod? authMethod,
        CancellationToken cancellationToken = default,
        TimeSpan? timeout = null
    )
    {
        using var message = CreateMessage(request, authMethod);
        using var response = await GetResponseAsync(message, cancellationToken, timeout);
        var text = await response.Content.ReadAsStringAsync(cancellationToken);
        return new VornickResponse(response.StatusCode, text, CollectHeaders(response), request.ToString());
    }

    private static async Task<HttpResponseMessage> GetResponseAsync(
        HttpRequestMessage message,
        CancellationToken cancellationToken,
        TimeSpan? timeout
    )
    {
        using var timer = new CancellationTokenSource(timeout > TimeSpan.Zero ? timeout.Value : Timeout.InfiniteTimeSpan, World.Time);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, timer.Token);

        try
        {
            return await World.Current.Http.SendAsync(message, limit.Token);
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException or IOException)
        {
            var hasTimedOut = limit.IsCancellationRequested && !cancellationToken.IsCancellationRequested;
            throw new VornickHttpClientException(
                "Error during GetResponseAsync",
                hasTimedOut ? new TaskCanceledException(failure.Message, new TimeoutException()) : failure
            );
        }
    }

    private static byte[] Compress(byte[] body)
    {
        using var compressed = new MemoryStream();
        using (var compressor = new GZipStream(compressed, CompressionLevel.SmallestSize))
            compressor.Write(body);
        return compressed.ToArray();
    }

    private static NameValueCollection CollectHeaders(HttpResponseMessage response)
    {
        var headers = new NameValueCollection(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, values) in response.Headers.Concat(response.Content.Headers))
        {
            foreach (var value in values)
                headers.Add(name, value);
        }

        return headers;
    }

    private HttpRequestMessage CreateMessage(VornickHttpRequest request, IAuthMethod? authMethod)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Method), request.GetRequestURL());
        message.Headers.Accept.ParseAdd(request.Accept);
        foreach (var (name, value) in authMethod?.ProcessRequest(timeSource, request) ?? new Dictionary<string, string>())
            message.Headers.TryAddWithoutValidation(name, value);

        if (request.GetBodyBytes() is not { } body)
            return message;

        message.Content = new ByteArrayContent(request.AutomaticallyGzipContent ? Compress(body) : body);
        message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(request.ContentType);
        if (request.AutomaticallyGzipContent)
            message.Content.Headers.ContentEncoding.Add("gzip");
        return message;
    }
}
