using Lattix.Util.Http;

namespace Lattix.Util.Net.Services;

/// <summary>
/// Talks to one of the game's services. The calls without "Raw" wait until the player is signed in, and fail unless the service
/// does what it is asked for.
/// </summary>
public interface IVornickWebServiceClient
{
    /// <summary>The first of all dates until the service has told the time.</summary>
    DateTime ServerTimeOfLastResponse { get; }

    /// <summary>Whether the game takes its time from this service; null for as long as it has none.</summary>
    bool? ShouldUpdateServerTimeOnResponse { get; set; }

    /// <summary>For calls that name none.</summary>
    TimeSpan? DefaultTimeout { get; set; }

    string GetURL(string endpoint);

    /// <summary>Any status is an answer.</summary>
    Task<WrappedResponse<T>> GetRaw<T>(string endpoint, string? token, Action<VornickGetRequest>? setup = null, TimeSpan? timeout = null)
        where T : class, new();

    /// <inheritdoc cref="GetRaw"/>
    Task<WrappedResponse<T>> PostRaw<T>(string endpoint, string? token, Action<VornickPostRequest>? setup = null, TimeSpan? timeout = null)
        where T : class, new();

    /// <param name="treatErrorCodeAsNormalResponse">The caller wants to see what the service refuses with a reason.</param>
    /// <exception cref="AuthException">The player is not signed in.</exception>
    /// <exception cref="VornickHttpClientException">There was no answer, or a refusal.</exception>
    Task<(T Response, IErrorResponse Error)> Get<T>(
        string endpoint,
        Action<VornickGetRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new();

    /// <inheritdoc cref="Get"/>
    Task<(T Response, IErrorResponse Error)> Post<T>(
        string endpoint,
        Action<VornickPostRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new();

    /// <inheritdoc cref="Get"/>
    Task<(T Response, IErrorResponse Error)> Put<T>(
        string endpoint,
        string body,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new();

    /// <inheritdoc cref="Get"/>
    Task<(T Response, IErrorResponse Error)> Delete<T>(
        string endpoint,
        Action<VornickDeleteRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new();

    sealed record WrappedResponse<T>(VornickResponse RawResponse, T ParsedResponse);
}

public interface IVornickWebServiceClientFactory
{
    /// <summary>For a service of the environment that the game runs in.</summary>
    IVornickWebServiceClient CreateClient(string serviceID);

    IVornickWebServiceClient CreateClient(string serviceID, Startup.TestEnvironmentInstance environment);
}
