/*
 * Turns HTTP requests into calls of the services' handlers. Install puts GuardAsync around
 * everything else and maps the routes by host name; GuardAsync stamps the time, lets
 * TryAnswerAsync turn exceptions into refusals, and writes and logs the outcome. For a matching
 * route, AnswerAsync checks the token if the route needs one, reads the body, runs the handler
 * inside a transaction and sends its answer afterwards. Code inside the guard refuses a request by
 * throwing a RefusalException.
 */
using System.Globalization;
using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;
using Lattix.Util.Net.WebSocket;
using Lattix.Util.Text;
using Microsoft.AspNetCore.Http.Features;

namespace PDLX.Server.Hosting;

/// <summary>
/// What happens around every handler: the origin and the token are checked, the body is unpacked within the route's limit, the handler
/// runs in a transaction, and whatever goes wrong is answered with a JSON object and logged.
/// </summary>
internal sealed class RequestPipeline(Backend backend)
{
    private const string ServerTimeHeader = "qvd-server-timestamp";
    private const int CopyBufferBytes = 16 * 1024;
    private const int LongestLogLine = 500;

    public void Install(WebApplication app)
    {
        // Comes first, so that failures in the steps after it are caught and logged too.
        app.Use(GuardAsync);
        app.UseWebSockets();
        // Called explicitly because WebApplication would otherwise put routing at the very start,
        // ahead of the guard.
        app.UseRouting();
        foreach (var service in backend.Services)
        {
            foreach (var route in service.Routes)
            {
                Map(route, route.Pattern, service.Host);

                // A browser reaches this machine by its IP address, so the service's host name moves into the path.
                if (route.IsForBrowsers)
                    Map(route, $"/{service.Host}{route.Pattern}", IPAddress.Loopback.ToString());
            }
        }

        app.MapGet("/", http => SocketSession.AcceptAsync(backend, http, app.Lifetime.ApplicationStopping))
            .RequireHost($"*.{backend.Environment.GetHost(LumiskHandshake.ServiceID)}");

        void Map(ServiceRoute route, string pattern, string host) =>
            app.MapMethods(pattern, [route.Method], http => AnswerAsync(route, http)).RequireHost(host);
    }

    private static Task WriteJsonAsync(HttpResponse response, object content)
    {
        response.ContentType = "application/json";
        return response.WriteAsync(ServiceJson.Write(content));
    }

    /// <summary>
    /// Requests without an Origin header pass, as programs other than browsers usually send none.
    /// Scheme, host and port must match, so a page from another port of the same host counts as
    /// foreign.
    /// </summary>
    private static bool HasForeignOrigin(HttpRequest request) =>
        request.Headers.Origin is { Count: > 0 } origin && origin != $"{request.Scheme}://{request.Host}";

    private static string? ReadToken(HttpRequest request) =>
        AuthenticationHeaderValue.TryParse(request.Headers.Authorization, out var header) && header.Scheme == "Bearer"
            ? header.Parameter
            : null;

    private static async Task<byte[]> ReadBodyAsync(HttpRequest request, int maxBytes)
    {
        await using var unpacker = request.Headers.ContentEncoding.ToString() switch
        {
            "" => null,
            "gzip" => new GZipStream(request.Body, CompressionMode.Decompress, leaveOpen: true),
            var other => throw RefusalException.Invalid($"The encoding '{other}' is not supported."),
        };
        using var body = new MemoryStream();
        var buffer = new byte[CopyBufferBytes];
        try
        {
            while (await (unpacker ?? request.Body).ReadAsync(buffer, request.HttpContext.RequestAborted) is > 0 and var count)
            {
                body.Write(buffer, 0, count);
                // Counts unpacked bytes, so a small gzip body that swells is stopped as well. The
                // check follows each read of at most 16 KB, so the body passes the limit by no
                // more than that; exactly maxBytes is allowed.
                if (body.Length > maxBytes)
                    throw new RefusalException(0, "The body is too large.", StatusCodes.Status413PayloadTooLarge);
            }
        }
        catch (InvalidDataException)
        {
            throw RefusalException.Invalid("The body is not valid gzip.");
        }

        return body.ToArray();
    }

    private static async Task ReadFormAsync(HttpRequest request, byte[] body)
    {
        // The request's own body has been read to its end, so the form is parsed from the unpacked
        // copy. The request keeps the parsed form for the handler.
        request.Body = new MemoryStream(body);
        try
        {
            await request.ReadFormAsync();
        }
        catch (Exception mistake) when (mistake is InvalidDataException or IOException)
        {
            throw RefusalException.Invalid($"The form is not valid: {mistake.Message}");
        }
    }

    private async Task GuardAsync(HttpContext http, RequestDelegate next)
    {
        var (request, response) = (http.Request, http.Response);
        // Runs just before the headers go out, so both times show the environment's clock at that
        // moment. The R format writes GMT without converting, which fits because Now is UTC.
        response.OnStarting(() =>
        {
            response.Headers.Date = backend.Now.ToString("R", CultureInfo.InvariantCulture);
            response.Headers[ServerTimeHeader] = backend.Now.ToString("O", CultureInfo.InvariantCulture);
            return Task.CompletedTask;
        });

        var refusal = await TryAnswerAsync(http, next);
        // Once the headers are out, the status can no longer change, and the refusal shows in the
        // log alone.
        if (refusal is not null && !response.HasStarted)
        {
            response.StatusCode = refusal.Status;
            await WriteJsonAsync(response, new { refusal.ErrorCode, Error = refusal.Message });
        }

        // The query is left out because it can hold personal data.
        var line = $"{response.StatusCode} {request.Method} {request.Host}{request.Path} {refusal?.Message}".TrimEnd();
        backend.Log.Write(line.MaxSubstring(LongestLogLine)!);
    }

    private async Task<RefusalException?> TryAnswerAsync(HttpContext http, RequestDelegate next)
    {
        // Checked before next, so neither a route nor a WebSocket handshake runs for such a page.
        if (HasForeignOrigin(http.Request))
            return RefusalException.Invalid("Pages of other sites may not call this server.");

        try
        {
            await next(http);

            // Routing answers 404 or 405 without a body, and tells the two apart before it has looked at the host.
            return http.Response is { HasStarted: false, StatusCode: >= StatusCodes.Status400BadRequest }
                ? RefusalException.NotFound("There is nothing at this address.")
                : null;
        }
        catch (RefusalException refusal)
        {
            return refusal;
        }
        catch (BadHttpRequestException mistake)
        {
            // Keeps the web server's own status, such as 413 for a body over its limit.
            return new RefusalException(0, mistake.Message, mistake.StatusCode);
        }
        catch (Exception failure)
        {
            backend.Log.Write(failure.ToString());
            return new RefusalException(0, $"The service failed: {failure.Message}", StatusCodes.Status500InternalServerError);
        }
    }

    private async Task AnswerAsync(ServiceRoute route, HttpContext http)
    {
        var handle = route.Handler ?? throw new InvalidOperationException($"The route {route.Pattern} has no handler.");

        // Nobody without a token can make the server read a body and unpack it.
        if (http.Features.GetRequiredFeature<IHttpRequestBodyDetectionFeature>().CanHaveBody)
            await backend.RunAsync(FindPlayerAsync);
        // Read between two transactions, so that a slow upload holds none open. The token is
        // checked again together with the handler, since it can expire or the player can be
        // deleted meanwhile.
        var body = await ReadBodyAsync(http.Request, route.MaxBodyBytes);
        if (http.Request.HasFormContentType)
            await ReadFormAsync(http.Request, body);

        // Slow work makes RunAsync start this over, so a handler can run more than once for one
        // request.
        var answer = await backend.RunAsync(async context =>
            handle(new ServiceRequest(context, http, body, await FindPlayerAsync(context)))
        );
        // Sent after the transaction, so no answer goes out for work that failed; null becomes an
        // empty object.
        await (answer is IResult result ? result.ExecuteAsync(http) : WriteJsonAsync(http.Response, answer ?? new object()));

        async Task<string?> FindPlayerAsync(ServiceContext context) =>
            route.NeedsToken
                ? await PlayerTokens.VerifyAsync(context, ReadToken(http.Request))
                    ?? throw RefusalException.Unauthorized("The token is not valid.")
                : null;
    }
}
