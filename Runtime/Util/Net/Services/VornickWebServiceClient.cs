/*
 * Sends HTTP requests to one backend service and turns the JSON answers into typed objects. Get,
 * Post, Put and Delete go through SendAsync, which waits for authentication, retries once with a
 * renewed token and turns failing status codes into exceptions. GetRaw and PostRaw skip that and
 * go straight to ExchangeAsync with the caller's token, leaving the status for the caller to
 * judge. Both paths meet in ExchangeAsync, which sends, logs, reports failures and may pass the
 * server's clock on to TimeManager.
 */
using System.Globalization;
using System.Net;
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Saving.Serialization;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Http;
using Lattix.Util.Net.Requests;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace Lattix.Util.Net.Services;

/// <inheritdoc cref="IVornickWebServiceClient"/>
/// <param name="serviceID">The first part of the service's address.</param>
public sealed class VornickWebServiceClient(
    string serviceID,
    TestEnvironmentInstance environment,
    IVornickHttpClient httpClient,
    IAuthService authService,
    WebServiceSettings settings
) : IVornickWebServiceClient
{
    private const string ServerTimeHeader = "qvd-server-timestamp";
    private const int MaxLoggedRequestLength = 4096;
    /// <summary>
    /// Upper limit for the latency that ReadServerTime subtracts, so a very slow answer cannot
    /// shift the clock further than this.
    /// </summary>
    private const long MaxLatencyMillis = 3000;

    /// <summary>Tells the requests of all clients apart in the log.</summary>
    private static int nextRequestID;

    /// <summary>
    /// Fixed at construction, so a client stays with one service in one environment.
    /// </summary>
    private readonly string host = settings.GetHost(serviceID, environment.EnvironmentString);

    /// <summary>
    /// Keeps its default value until a response carries a readable timestamp, and is then set even
    /// if TimeManager is not told.
    /// </summary>
    public DateTime ServerTimeOfLastResponse { get; private set; }

    /// <summary>
    /// True passes every readable timestamp on to TimeManager and false none; null does so only
    /// while TimeManager has no server time yet.
    /// </summary>
    public bool? ShouldUpdateServerTimeOnResponse { get; set; }

    /// <summary>Half a minute at first, so that a silent server does not keep a screen waiting for ever.</summary>
    public TimeSpan? DefaultTimeout { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// The endpoint is inserted as it is, after a slash of its own, so pass it without a leading
    /// slash and already escaped.
    /// </summary>
    public string GetURL(string endpoint) => $"https://{host}/{BuildInfo.ApplicationName}/{endpoint}";

    /// <summary>
    /// Neither waits for authentication nor retries, and an exception from the HTTP client reaches
    /// the caller unwrapped. An error status comes back in the wrapped response instead of being
    /// thrown.
    /// </summary>
    public Task<IVornickWebServiceClient.WrappedResponse<T>> GetRaw<T>(
        string endpoint,
        string? token,
        Action<VornickGetRequest>? setup = null,
        TimeSpan? timeout = null
    )
        where T : class, new() => ExchangeAsync<T>(SetUp(new VornickGetRequest { BaseUrl = GetURL(endpoint) }, setup), token, timeout);

    public Task<IVornickWebServiceClient.WrappedResponse<T>> PostRaw<T>(
        string endpoint,
        string? token,
        Action<VornickPostRequest>? setup = null,
        TimeSpan? timeout = null
    )
        where T : class, new() => ExchangeAsync<T>(SetUp(new VornickPostRequest { BaseUrl = GetURL(endpoint) }, setup), token, timeout);

    /// <summary>
    /// The request is built inside a lambda because a retry needs a fresh one. The setup callback
    /// can therefore run twice and must give the same request both times.
    /// </summary>
    public Task<(T Response, IErrorResponse Error)> Get<T>(
        string endpoint,
        Action<VornickGetRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new() =>
        SendAsync<T>(
            endpoint,
            () => SetUp(new VornickGetRequest { BaseUrl = GetURL(endpoint) }, setup),
            treatErrorCodeAsNormalResponse,
            timeout
        );

    public Task<(T Response, IErrorResponse Error)> Post<T>(
        string endpoint,
        Action<VornickPostRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new() =>
        SendAsync<T>(
            endpoint,
            () => SetUp(new VornickPostRequest { BaseUrl = GetURL(endpoint) }, setup),
            treatErrorCodeAsNormalResponse,
            timeout
        );

    /// <summary>
    /// Takes the finished body instead of a setup callback; a retry sends the same string again.
    /// </summary>
    public Task<(T Response, IErrorResponse Error)> Put<T>(
        string endpoint,
        string body,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new() =>
        SendAsync<T>(
            endpoint,
            () => new VornickPutRequest { BaseUrl = GetURL(endpoint), Body = body },
            treatErrorCodeAsNormalResponse,
            timeout
        );

    public Task<(T Response, IErrorResponse Error)> Delete<T>(
        string endpoint,
        Action<VornickDeleteRequest>? setup = null,
        bool treatErrorCodeAsNormalResponse = false,
        TimeSpan? timeout = null
    )
        where T : class, new() =>
        SendAsync<T>(
            endpoint,
            () => SetUp(new VornickDeleteRequest { BaseUrl = GetURL(endpoint) }, setup),
            treatErrorCodeAsNormalResponse,
            timeout
        );

    /// <summary>
    /// The callback runs after BaseUrl has been set, so it sees the address and has the last word
    /// on the request.
    /// </summary>
    private static TRequest SetUp<TRequest>(TRequest request, Action<TRequest>? setup)
    {
        setup?.Invoke(request);
        return request;
    }

    /// <summary>
    /// Built anew for each exchange, so that a retry carries the new token and the identifiers are
    /// the ones known at that moment.
    /// </summary>
    private static VornickBackendAuthMethod CreateAuthMethod(string? token) =>
        new(
            token,
            World.Current.Platform.AppVersion,
            ApplicationUtils.AppVariationID,
            VornickIDs.VornickDeviceID,
            VornickIDs.VornickGlobalID,
            World.Current.Platform.DeviceModel,
            ApplicationUtils.OSVersion,
            BuildInfo.BuildNumber,
            MobileCurrentRegion.GetCurrentRegionTwoLetterISOCode()
        );

    /// <summary>
    /// A null result from the deserializer is replaced by an empty T, so callers get an object even
    /// when the body holds nothing usable. This is what the new() constraint is for.
    /// </summary>
    private static T Parse<T>(VornickResponse response)
        where T : class, new() =>
        ReflectionDeserializer.DeserializeFromJSON<T>(response.GetText() ?? "", allowInconsistentData: true) ?? new T();

    /// <summary>A token that the service refuses is renewed once.</summary>
    private async Task<(T Response, IErrorResponse Error)> SendAsync<T>(
        string endpoint,
        Func<VornickHttpRequest> createRequest,
        bool treatErrorCodeAsNormalResponse,
        TimeSpan? timeout
    )
        where T : class, new()
    {
        // Without a signed-in user nothing is sent, and the caller gets an AuthException instead
        // of a response.
        if (!await authService.WaitForAuthenticationSuccessAsync())
            throw new AuthException("User could not be authenticated");

        var answer = await TryExchangeAsync<T>(endpoint, createRequest(), timeout);
        // Only a 401 leads to a second attempt. TryExchangeAsync reads the token from the auth
        // service on each call, so the repeat goes out with the renewed one. An exception from the
        // refresh itself is not wrapped.
        if (answer.RawResponse.HttpStatusCode == HttpStatusCode.Unauthorized)
        {
            await authService.RefreshTokenAsync();
            answer = await TryExchangeAsync<T>(endpoint, createRequest(), timeout);
        }

        // The same body is read a second time as an error, whatever the status, because the error
        // is returned beside the response on success too.
        IErrorResponse error = Parse<DefaultErrorResponse>(answer.RawResponse);
        var (status, text) = (answer.RawResponse.HttpStatusCode, answer.RawResponse.GetText());
        // Success means exactly 200: a 201 or 204 falls through to the last arm and throws. A 400
        // is returned as a normal answer only if the caller asked for it and the body names a
        // nonzero error code; a 400 with code 0 ends in the last arm even then.
        return status switch
        {
            HttpStatusCode.OK => (answer.ParsedResponse, error),
            HttpStatusCode.Unauthorized => throw new AuthException(
                $"User could not be authorized after second attempt when calling endpoint {endpoint}."
            ),
            HttpStatusCode.BadRequest when error.ErrorCode != 0 && treatErrorCodeAsNormalResponse => (answer.ParsedResponse, error),
            HttpStatusCode.BadRequest when error.ErrorCode != 0 => throw new VornickHttpClientException(
                (long)status,
                text,
                $"Error ({error.ErrorCode} - {error.Error}) when calling endpoint {endpoint}."
            ),
            _ => throw new VornickHttpClientException(
                (long)status,
                text,
                $"Unexpected response status code {status} while calling endpoint {endpoint}. Full response: {text}"
            ),
        };
    }

    private async Task<IVornickWebServiceClient.WrappedResponse<T>> TryExchangeAsync<T>(
        string endpoint,
        VornickHttpRequest request,
        TimeSpan? timeout
    )
        where T : class, new()
    {
        // Gives callers one exception type for failures of the exchange, timeouts included, and
        // keeps the cause as the inner exception. Error statuses do not pass through here, since
        // ExchangeAsync returns them.
        try
        {
            return await ExchangeAsync<T>(request, authService.Token, timeout);
        }
        catch (Exception failure)
        {
            throw new VornickHttpClientException($"Unexpected error while calling endpoint {endpoint}.", failure);
        }
    }

    private async Task<IVornickWebServiceClient.WrappedResponse<T>> ExchangeAsync<T>(
        VornickHttpRequest request,
        string? token,
        TimeSpan? timeout
    )
        where T : class, new()
    {
        // Kept in a local before the await, because other requests may raise the counter before
        // this response arrives and both log lines must show the same number.
        var requestID = nextRequestID++;
        // The log gets the masked address, so use this variable rather than the raw URL in new log
        // lines.
        var address = request.Mask(request.GetRequestURL());
        IssueManager.LogIssue(IssueType.WebRequests, $"Sending {request.Method} request with ID {requestID}:\nURL:{address}");
        var start = TimeManager.GetElapsedRealtime();
        // The caller's timeout wins over DefaultTimeout; if both are null, the HTTP client
        // receives null.
        var response = await httpClient.SendAsync(request, CreateAuthMethod(token), timeout: timeout ?? DefaultTimeout);
        // Runs before the status is looked at, so error responses can supply the server time as
        // well.
        ReadServerTime(response, start, TimeManager.GetElapsedRealtime());
        ReportFailure(request, response, requestID);
        IssueManager.LogIssue(
            IssueType.WebRequests,
            $"Received {request.Method} response with ID {requestID}:\nURL:{address}\nHttpStatusCode:{response.HttpStatusCode} ({(int)response.HttpStatusCode})"
        );
        return new IVornickWebServiceClient.WrappedResponse<T>(response, Parse<T>(response));
    }

    /// <summary>
    /// Only reports and never changes the outcome; throwing is left to SendAsync. Statuses from 500
    /// up are logged as severe, a 400 goes to the crash reporter with its request and headers, and
    /// others such as 404 pass silently.
    /// </summary>
    private void ReportFailure(VornickHttpRequest request, VornickResponse response, int requestID)
    {
        if (response.HttpStatusCode >= HttpStatusCode.InternalServerError)
        {
            Log.E(
                $"Vornick server returned status {response.HttpStatusCode} for {request.Method} to {request.Mask(request.GetRequestURL())}. Response body: {response.GetText()}",
                logAsSevereFailure: true
            );
        }
        else if (response.HttpStatusCode == HttpStatusCode.BadRequest)
        {
            var fullRequest = StringUtil.MaxSubstring(response.GetOriginatingRequest(), MaxLoggedRequestLength);
            CrashReporter.Log($"Full request: {fullRequest}");
            var headers = response.ResponseHeaders.ToPairs().Select(static header => $"{header.Name}: {header.Value}");
            CrashReporter.Log($"Response HttpStatusCode:{response.HttpStatusCode}\nResponseHeaders:{string.Join("; ", headers)}");
            // The exception is created for the report only and is not thrown here.
            CrashReporter.LogThrownException(
                new VornickHttpClientException($"Server reported Bad Request for {request.Method} request to service {serviceID}")
            );
            IssueManager.LogIssue(
                IssueType.WebRequests,
                $"Server reported Bad Request for {request.Method} request to {request.Mask(request.GetRequestURL())} with ID {requestID}. Full request:\n{fullRequest}"
            );
        }
    }

    /// <summary>
    /// Estimates the server time, assuming that the service read its clock a fifth of the round trip before the response arrived.
    /// </summary>
    private void ReadServerTime(VornickResponse response, long start, long end)
    {
        // The header is optional: without it, or with text that does not parse, both the property
        // and TimeManager keep what they had.
        var text = response.ResponseHeaders[ServerTimeHeader];
        if (string.IsNullOrEmpty(text))
            return;

        if (!DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var time))
        {
            Log.W($"Unparseable timestamp {text}");
            return;
        }

        ServerTimeOfLastResponse = time.UtcDateTime;
        if (ShouldUpdateServerTimeOnResponse ?? !TimeManager.Instance.HasServerTime())
        {
            // A round trip of 1000 ms gives a latency of 200 ms; one of 20000 ms would give 4000
            // and is held at 3000.
            var latency = Math.Min(MaxLatencyMillis, (end - start) / 5);
            // Pairs the server time, cut to whole seconds, with the local moment at which it is
            // assumed to have been read. With an end of 11000 and a latency of 200, that moment is
            // 10800 on the elapsed-time clock.
            TimeManager.Instance.LearnServerTime(time.ToUnixTimeSeconds() * 1000, end - latency, $"VornickWebService:{serviceID}");
        }
    }
}
