namespace Lattix.Util.Http;

/// <summary>The HTTP client for the game's services.</summary>
public interface IVornickHttpClient
{
    /// <summary>Sends a request. An error status is returned, not thrown.</summary>
    /// <param name="timeout">None waits as long as it takes.</param>
    /// <exception cref="VornickHttpClientException">There was no answer.</exception>
    Task<VornickResponse> SendAsync(
        VornickHttpRequest request,
        IAuthMethod? authMethod,
        CancellationToken cancellationToken = default,
        TimeSpan? timeout = null
    );
}
