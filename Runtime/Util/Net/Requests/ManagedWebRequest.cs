using System.Text;

namespace Lattix.Util.Net.Requests;

/// <summary>Runs the exchange on the platform's own HTTP stack.</summary>
public sealed class ManagedWebRequest(string requestUri) : LattixWebRequest(requestUri)
{
    /// <exception cref="TimeoutException">The time-out has passed.</exception>
    /// <exception cref="HttpRequestException">The network failed.</exception>
    public override async Task<LattixWebResponse> GetResponseAsync(CancellationToken cancellationToken)
    {
        ThrowIfDisposed();
        using var message = CreateMessage();
        using var timer = new CancellationTokenSource(
            Timeout > TimeSpan.Zero ? Timeout : System.Threading.Timeout.InfiniteTimeSpan,
            World.Time
        );
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, timer.Token);
        try
        {
            using var answer = await World.Current.Http.SendAsync(message, limit.Token).ConfigureAwait(false);
            var body = await answer.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
            var headers = answer
                .Headers.Concat(answer.Content.Headers)
                .SelectMany(static header => header.Value.Select(value => (header.Key, value)));
            return new ManagedWebResponse
            {
                StatusCode = answer.StatusCode,
                Headers = headers.ToHeaders(),
                Body = body,
                FullRequest = ToCurl(includeBody: false),
            };
        }
        catch (OperationCanceledException failure) when (timer.IsCancellationRequested || !cancellationToken.IsCancellationRequested)
        {
            throw new TimeoutException(failure.Message, failure);
        }
    }

    /// <summary>The request as a command line, for logs.</summary>
    public string ToCurl(bool includeBody)
    {
        var line = new StringBuilder($"curl --compressed -s -X {Method} ");
        if (ContentLength >= 0)
            Add("-H", $"Content-Length: {ContentLength}");
        Add("-H", $"Content-Type: {ContentType}");
        Add("-A", UserAgent);
        foreach (var (name, value) in Headers.ToPairs())
            Add("-H", $"{name}: {value}");
        if (includeBody && RequestData is { Length: > 0 } body)
            Add("-d", Encoding.UTF8.GetString(body).Replace("\\", "\\\\").Replace("\"", "\\\""));
        return $"{line}\"{RequestUri.AbsoluteUri}\"";

        void Add(string option, string? argument) => line.Append(option).Append(" \"").Append(argument).Append("\" ");
    }

    private HttpRequestMessage CreateMessage()
    {
        var message = new HttpRequestMessage(new HttpMethod(Method ?? "GET"), RequestUri);
        if (RequestData is { } body)
            message.Content = new ByteArrayContent(body);

        Add("Content-Type", ContentType);
        Add("Accept", Accept);
        Add("User-Agent", UserAgent);
        Add("Host", Host);
        foreach (var (name, value) in Headers.ToPairs())
            Add(name, value);
        return message;

        // HttpClient expects content headers on the content.
        void Add(string name, string? value)
        {
            if (value is not null && !message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        }
    }
}
