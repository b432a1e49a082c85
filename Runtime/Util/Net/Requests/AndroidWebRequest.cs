using System.Net;
using Engine.Json;

namespace Lattix.Util.Net.Requests;

/// <summary>Hands the exchange to the platform's plugin, and gives it up when the plugin overruns the time-out by a second.</summary>
public sealed class AndroidWebRequest(string requestUri, IWebRequestPlugin plugin) : PluginWebRequest(requestUri)
{
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(1);

    private bool isOverdue;

    protected override async Task<string?> SendRequestAsync(string jsonData, CancellationToken cancellationToken)
    {
        using var guard = new CancellationTokenSource(
            Timeout > TimeSpan.Zero ? Timeout + Grace : System.Threading.Timeout.InfiniteTimeSpan,
            World.Time
        );
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, guard.Token);
        try
        {
            var answer = await plugin.SendAsync(jsonData, limit.Token).WaitAsync(limit.Token).ConfigureAwait(false);
            isOverdue = guard.IsCancellationRequested;
            return answer;
        }
        catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
        {
            throw new WebException("Native connection failed to disconnect", WebExceptionStatus.Timeout);
        }
    }

    protected override WebException? GetExceptionIfError(JsonMap responseData) => PluginErrors.GetExceptionIfError(responseData, isOverdue);
}
