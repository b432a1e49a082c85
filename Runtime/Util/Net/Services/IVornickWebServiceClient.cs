using Lattix.Util.Http;

namespace Lattix.Util.Net.Services;

/// <summary>
/// The client of one of the game's services: accounts, saves, teams, recorded runs and others each have their own. The calls without "Raw" wait until the player is signed in, and throw when the service refuses
/// the request.
/// </summary>
public interface IVornickWebServiceClient
{
    /// <summary>The server time of the last response; the minimum date until there was one.</summary>
    DateTime ServerTimeOfLastResponse { get; }

    /// <summary>Whether responses set the game's clock. Null means only while the server time is still unknown.</summary>
    bool? ShouldUpdateServerTimeOnResponse { get; set; }

    /// <summary>For calls that name none.</summary>
    TimeSpan? DefaultTimeout { get; set; }

    string GetURL(string endpoint);

    /// <summary>Sends a request without waiting for the sign-in. An error status is returned, not thrown.</summary>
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
