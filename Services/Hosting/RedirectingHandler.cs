namespace PDLX.Server.Hosting;

/// <summary>Sends every request and WebSocket handshake to one server, whatever its address names. Nothing leaves the machine.</summary>
public sealed class RedirectingHandler : DelegatingHandler
{
    private readonly Task<Uri> server;

    /// <summary>For a server that another process runs.</summary>
    public RedirectingHandler(Uri server)
        : this(Task.FromResult(server), memory: null) { }

    internal RedirectingHandler(Task<Uri> server, MemoryTransport? memory)
        : base(
            new SocketsHttpHandler
            {
                UseProxy = false,
                UseCookies = false,
                AllowAutoRedirect = false,
                RequestHeaderEncodingSelector = static (_, _) => System.Text.Encoding.UTF8,
                ConnectCallback = memory is null ? null : (_, _) => ValueTask.FromResult(memory.Connect()),
            }
        ) => this.server = server;

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        await ((Task)server).WaitAsync(cancellationToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        cancellationToken.ThrowIfCancellationRequested();
        if (server.Exception?.InnerException is { } failure)
            throw new HttpRequestException($"The services could not start: {failure.Message}", failure);

        // The server finds the service by the host name.
        var address = request.RequestUri!;
        request.Headers.Host = address.Host;
        request.RequestUri = new Uri((await server.ConfigureAwait(false)).GetLeftPart(UriPartial.Authority) + address.PathAndQuery);
        return await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
    }
}
