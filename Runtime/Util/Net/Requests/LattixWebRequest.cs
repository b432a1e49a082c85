using System.Collections.Specialized;

namespace Lattix.Util.Net.Requests;

/// <summary>One HTTP exchange: filled once, asked once for its response, and then disposed.</summary>
public abstract class LattixWebRequest(string requestUri) : IDisposable
{
    public const long UnsetLength = -1;

    /// <summary>Stands for the length of whatever was written to the request stream.</summary>
    public const long LengthOfBody = -2;

    private MemoryStream? body;

    public Uri RequestUri { get; } = new(requestUri, UriKind.Absolute);

    public string? Method { get; set; }

    public string? ContentType { get; set; }

    public string? UserAgent { get; set; }

    /// <summary>Overrides the host of the address.</summary>
    public string? Host { get; set; }

    public long ContentLength { get; set; } = UnsetLength;

    public string? Accept { get; set; }

    public NameValueCollection Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>How long to wait for the answer; zero or less for ever.</summary>
    public TimeSpan Timeout { get; set; }

    public bool Disposed { get; private set; }

    /// <summary>Null when no body was written.</summary>
    public byte[]? RequestData => body?.ToArray();

    /// <summary>0 when no body was written.</summary>
    protected int BodyLength => body is not null && body.TryGetBuffer(out var written) ? written.Count : 0;

    /// <summary>The body. Its bytes stay readable after it has been closed.</summary>
    public Stream GetRequestStream() => body ??= new MemoryStream();

    public void SetContentLength() => ContentLength = LengthOfBody;

    public string GetHost() => Host ?? RequestUri.Host;

    /// <summary>Any status is a response; only the lack of one is a failure.</summary>
    public abstract Task<LattixWebResponse> GetResponseAsync(CancellationToken cancellationToken);

    public void Dispose()
    {
        Disposed = true;
        body?.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void ThrowIfDisposed() => ObjectDisposedException.ThrowIf(Disposed, typeof(LattixWebRequest));
}
