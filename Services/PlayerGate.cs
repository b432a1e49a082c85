using System.Globalization;
using System.Net.Http.Headers;
using System.Text;
using Engine.Json;
using Lattix.Util.Net.Services;

namespace PDLX.Server;

/// <summary>
/// Lets only the game's own players through to a service. The service sees who asks and what they bring, and every answer is a JSON
/// object that also tells the time.
/// </summary>
public sealed class PlayerGate(WebServiceSettings settings, string environment)
{
    /// <param name="player">Who asks.</param>
    /// <param name="request">The JSON object in the body; empty when there is none.</param>
    public delegate PlayerAnswer Answerer(string player, JsonMap request);

    public string GetHost(string serviceID) => settings.GetHost(serviceID, environment);

    public RequestDelegate Open(Answerer answer) =>
        async context =>
        {
            using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
            var request = JsonText.TryParseMap(await reader.ReadToEndAsync(context.RequestAborted)) ?? [];
            var (status, content) = ReadPlayer(context.Request) is { } player
                ? answer(player, request)
                : new PlayerAnswer(StatusCodes.Status401Unauthorized, new JsonMap { ["error"] = "The token is wrong or too old." });

            context.Response.StatusCode = status;
            context.Response.ContentType = "application/json";
            context.Response.Headers["qvd-server-timestamp"] = DateTime.UtcNow.ToString("O", CultureInfo.InvariantCulture);
            await context.Response.WriteAsync(JsonText.Write(content));
        };

    private string? ReadPlayer(HttpRequest request) =>
        AuthenticationHeaderValue.TryParse(request.Headers.Authorization, out var header)
        && header is { Scheme: "Bearer", Parameter: { } token }
            ? PlayerToken.Read(token, DateTimeOffset.UtcNow, settings.TokenKey)
            : null;
}

public sealed record PlayerAnswer(int Status, JsonMap Content)
{
    public PlayerAnswer(JsonMap content)
        : this(StatusCodes.Status200OK, content) { }

    /// <param name="errorCode">What the game makes of it; not 0.</param>
    public static PlayerAnswer Refuse(int errorCode, string reason) =>
        new(StatusCodes.Status400BadRequest, new JsonMap { ["errorCode"] = errorCode, ["error"] = reason });
}
