using System.Net;
using Engine.Json;

namespace Lattix.Util.Net.Requests;

/// <summary>An exchange that a plugin of the platform carries out. Request and response cross over as JSON.</summary>
public abstract class PluginWebRequest(string requestUri) : LattixWebRequest(requestUri)
{
    /// <summary>Encoding a longer body, such as a save game, would be felt in the frame.</summary>
    private const int LongestBodyOnCallingThread = 16 * 1024;

    /// <exception cref="WebException">There was no response.</exception>
    public override Task<LattixWebResponse> GetResponseAsync(CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        return BodyLength > LongestBodyOnCallingThread
            ? Task.Run(() => ExchangeAsync(cancellationToken), cancellationToken)
            : ExchangeAsync(cancellationToken);
    }

    /// <returns>The response's JSON; null when the plugin could make no exchange of the request.</returns>
    protected abstract Task<string?> SendRequestAsync(string jsonData, CancellationToken cancellationToken);

    /// <returns>Null when the response names no known failure.</returns>
    protected abstract WebException? GetExceptionIfError(JsonMap responseData);

    private async Task<LattixWebResponse> ExchangeAsync(CancellationToken cancellationToken)
    {
        var request = PluginJson.WriteRequest(this);
        var answer = await SendRequestAsync(request, cancellationToken).ConfigureAwait(false);
        var response = JsonText.TryParseMap(answer) ?? throw new WebException($"Unable to parse JSON response from plugin: {answer}");
        return GetExceptionIfError(response) is { } failure ? throw failure : PluginJson.ReadResponse(response, request);
    }
}
