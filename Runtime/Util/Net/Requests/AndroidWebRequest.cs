using System.Net;
using Engine.Json;

namespace Lattix.Util.Net.Requests;

/// <summary>Hands the exchange to the platform's plugin, and gives it up when the plugin overruns the time-out by a second.</summary>
public sealed class AndroidWebRequest(string requestUri, IWebRequestPlugin plugin) : LattixWebRequest(requestUri)
{
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(1);

    /// <exception cref="WebException">There was no response.</exception>
    public override async Task<LattixWebResponse> GetResponseAsync(CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        var request = PluginJson.WriteRequest(this);
        using var guard = new CancellationTokenSource(
            Timeout > TimeSpan.Zero ? Timeout + Grace : System.Threading.Timeout.InfiniteTimeSpan,
            World.Time
        );
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, guard.Token);

        string? answer;
        try
        {
            answer = await plugin.SendAsync(request, limit.Token).WaitAsync(limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
        {
            throw new WebException("Native connection failed to disconnect", WebExceptionStatus.Timeout);
        }

        var response = JsonText.TryParseMap(answer) ?? throw new WebException($"Unable to parse JSON response from plugin: {answer}");
        return PluginErrors.GetExceptionIfError(response, guard.IsCancellationRequested) is { } failure
            ? throw failure
            : PluginJson.ReadResponse(response, request);
    }
}
