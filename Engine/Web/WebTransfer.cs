using System.Net.Http.Headers;
using System.Text;

namespace Engine.Web;

public enum WebResult
{
    InProgress,
    Success,

    /// <summary>The server could not be reached, or did not answer in time.</summary>
    ConnectionError,

    /// <summary>The server answered with a status of 400 or above.</summary>
    ProtocolError,
}

/// <summary>
/// One exchange with a server, or the reading of a file by its "file://" address, that can be watched frame by frame. A
/// routine waits for it by yielding what <see cref="Send"/> returns.
/// </summary>
public sealed class WebTransfer(string address, string method = "GET") : IDisposable
{
    private readonly List<(string Name, string Value)> headers = [];
    private readonly CancellationTokenSource cancellation = new(Timeout.InfiniteTimeSpan, World.Time);
    private readonly MemoryStream received = new();
    private HttpResponseMessage? response;
    private long downloadedBytes;

    public string Address => address;

    public byte[]? Body { get; set; }

    /// <summary>The timeout; 0 waits for ever.</summary>
    public int TimeoutSeconds { get; set; }

    public WebResult Result { get; private set; }

    public bool IsDone => Result != WebResult.InProgress;

    /// <summary>0 until the server has answered.</summary>
    public int StatusCode => (int?)response?.StatusCode ?? 0;

    /// <summary>What went wrong; null when nothing did.</summary>
    public string? Error { get; private set; }

    public long DownloadedBytes => Interlocked.Read(ref downloadedBytes);

    public byte[] Data => IsDone ? received.ToArray() : [];

    public string Text => Encoding.UTF8.GetString(Data);

    public void SetHeader(string name, string value) => headers.Add((name, value));

    /// <summary>Null when the answer has no such header.</summary>
    public string? GetHeader(string name) => Find(response?.Headers, name) ?? Find(response?.Content.Headers, name);

    /// <summary>Starts the transfer. The task never fails; read <see cref="Result"/> for the outcome.</summary>
    public async Task Send()
    {
        try
        {
            if (TimeoutSeconds > 0)
                cancellation.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
            await using var source = await OpenAsync();
            await Task.Run(() => ReceiveAsync(source));
            Error = StatusCode >= 400 ? $"HTTP status {StatusCode} {response!.ReasonPhrase}" : null;
            Result = StatusCode >= 400 ? WebResult.ProtocolError : WebResult.Success;
        }
        catch (Exception failure)
        {
            Error = failure is OperationCanceledException ? "It was given up or took too long." : failure.Message;
            Result = WebResult.ConnectionError;
        }
    }

    /// <summary>Aborts a running transfer.</summary>
    public void Dispose()
    {
        cancellation.Cancel();
        response?.Dispose();
    }

    private static string? Find(HttpHeaders? among, string name) =>
        among is not null && among.NonValidated.TryGetValues(name, out var values) ? values.ToString() : null;

    private async Task<Stream> OpenAsync()
    {
        var target = new Uri(address);
        if (target.IsFile)
            return File.OpenRead(target.LocalPath);

        response = await World.Current.Http.SendAsync(CreateMessage(target), HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
        return await response.Content.ReadAsStreamAsync(cancellation.Token);
    }

    private HttpRequestMessage CreateMessage(Uri target)
    {
        var message = new HttpRequestMessage(new HttpMethod(method), target);
        if (Body is not null)
            message.Content = new ByteArrayContent(Body);
        foreach (var (name, value) in headers)
        {
            // Content headers must be set on the body.
            if (!message.Headers.TryAddWithoutValidation(name, value))
                (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
        }

        return message;
    }

    private async Task ReceiveAsync(Stream source)
    {
        var buffer = new byte[32768];
        while (await source.ReadAsync(buffer, cancellation.Token) is var count and > 0)
        {
            received.Write(buffer, 0, count);
            Interlocked.Add(ref downloadedBytes, count);
        }
    }
}
