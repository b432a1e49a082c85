using Engine.Json;

namespace Lattix.Util.Net.Requests;

/// <summary>The platform's side of a web request: takes the request as JSON and answers with JSON, also when the exchange fails.</summary>
public interface IWebRequestPlugin
{
    /// <returns>Null when no exchange could be made of the request.</returns>
    Task<string?> SendAsync(string requestJson, CancellationToken cancellationToken);
}

/// <summary>The plugin of a desktop. It runs the exchange on the HTTP stack of .NET and names failures as a phone's plugin does.</summary>
public sealed class WebRequestPlugin : IWebRequestPlugin
{
    public async Task<string?> SendAsync(string requestJson, CancellationToken cancellationToken)
    {
        if (JsonText.TryParseMap(requestJson) is not { } json)
            return null;

        using var request = PluginJson.ReadRequest(json);
        try
        {
            return JsonText.Write(PluginJson.WriteResponse(await request.GetResponseAsync(cancellationToken).ConfigureAwait(false)));
        }
        catch (Exception failure) when (Classify(failure) is { } errorClass)
        {
            return JsonText.Write(new JsonMap { [PluginJson.ErrorKey] = failure.Message, [PluginJson.ErrorClassKey] = errorClass });
        }
    }

    private static string? Classify(Exception failure) =>
        failure switch
        {
            TimeoutException => PluginErrors.SocketTimeout,
            HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => PluginErrors.UnknownHost,
            HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => PluginErrors.Connect,
            HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => PluginErrors.SslHandshake,
            HttpRequestException { HttpRequestError: HttpRequestError.InvalidResponse or HttpRequestError.HttpProtocolError } =>
                PluginErrors.Protocol,
            HttpRequestException or IOException => PluginErrors.Socket,
            _ => null,
        };
}
