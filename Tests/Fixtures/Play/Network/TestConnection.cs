namespace Tests.Play.Network;

/// <summary>The line between one device and the server.</summary>
public sealed class TestConnection(HttpMessageHandler server) : DelegatingHandler(server)
{
    /// <summary>While it is clear, every new request fails as on a broken connection.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>Answers in place of the server, or throws; null lets the request pass.</summary>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept { get; set; }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        IsOnline
            ? Intercept?.Invoke(request) ?? await base.SendAsync(request, cancellationToken).ConfigureAwait(false)
            : throw new HttpRequestException(HttpRequestError.ConnectionError, "The device is offline.");
}
