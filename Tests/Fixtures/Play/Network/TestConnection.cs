namespace Tests.Play.Network;

/// <summary>The line between one device and the server.</summary>
public sealed class TestConnection(HttpMessageHandler server) : DelegatingHandler(server)
{
    /// <summary>While it is clear, every new request fails as on a broken connection.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>Answers in place of the server, or throws; null lets the request pass.</summary>
    public Func<HttpRequestMessage, HttpResponseMessage?>? Intercept { get; set; }

    /// <summary>Whether the server gets the request, but the device no answer.</summary>
    public Func<HttpRequestMessage, bool>? LosesAnswer { get; set; }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!IsOnline)
            throw new HttpRequestException(HttpRequestError.ConnectionError, "The device is offline.");

        var answer = Intercept?.Invoke(request) ?? await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        return LosesAnswer?.Invoke(request) == true
            ? throw new HttpRequestException(HttpRequestError.ConnectionError, "The answer got lost.")
            : answer;
    }
}
