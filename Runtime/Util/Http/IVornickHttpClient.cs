namespace Lattix.Util.Http;

/// <summary>The way to the game's services.</summary>
public interface IVornickHttpClient
{
    /// <summary>Any status is an answer; the caller judges it.</summary>
    /// <param name="timeout">None waits as long as it takes.</param>
    /// <exception cref="VornickHttpClientException">There was no answer.</exception>
    Task<VornickResponse> SendAsync(
        VornickHttpRequest request,
        IAuthMethod? authMethod,
        CancellationToken cancellationToken = default,
        TimeSpan? timeout = null
    );
}
