using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace PDLX.Desktop;

/// <summary>
/// Receives the links that the program is started with while the game runs already. Only processes of the same user can send any.
/// </summary>
public sealed class LinkInbox : IDisposable
{
    private const int LongestLink = 2048;

    /// <summary>A game that has only just been started needs this long to listen.</summary>
    private static readonly TimeSpan LongestStart = TimeSpan.FromSeconds(10);

    /// <summary>How long a sender may take. Links are read one at a time, so a sender that stays silent would block all others.</summary>
    private static readonly TimeSpan LongestMessage = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource ended = new();

    /// <param name="folder">The data folder of this game.</param>
    /// <param name="open">Is called on another thread.</param>
    public LinkInbox(string folder, Action<string> open) => _ = Task.Run(() => ListenAsync(NameOf(folder), open));

    /// <summary>Some text that is short and has no control characters. Whoever opens it must still check what it asks for.</summary>
    public static bool IsLink(string text) => Encoding.UTF8.GetByteCount(text) <= LongestLink && !text.Any(char.IsControl);

    /// <returns>False when no game that uses this folder can be reached.</returns>
    public static bool TrySend(string folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(LongestStart);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception failure) when (failure is IOException or TimeoutException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Dispose() => ended.Cancel();

    /// <summary>Pipes share one space of names on a machine, and some systems allow only short ones.</summary>
    private static string NameOf(string folder) =>
        $"EmberFlats-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)), 0, 8)}";

    private async Task ListenAsync(string name, Action<string> open)
    {
        try
        {
            const PipeOptions options = PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous;
            await using var pipe = new NamedPipeServerStream(name, PipeDirection.In, 1, PipeTransmissionMode.Byte, options);
            while (true)
            {
                await pipe.WaitForConnectionAsync(ended.Token);
                if (await ReadAsync(pipe) is { Length: > 0 } link && IsLink(link))
                    open(link);
                pipe.Disconnect();
            }
        }
        catch (OperationCanceledException) when (ended.IsCancellationRequested)
        {
            // The game ends.
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"Links that are opened from now on do not reach this game: {failure.Message}");
        }
    }

    private async Task<string?> ReadAsync(NamedPipeServerStream pipe)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(ended.Token);
        patience.CancelAfter(LongestMessage);
        try
        {
            var text = new byte[LongestLink + 1];
            var length = await pipe.ReadAtLeastAsync(text, text.Length, throwOnEndOfStream: false, patience.Token);
            return Encoding.UTF8.GetString(text, 0, length);
        }
        catch (Exception failure) when (failure is IOException or OperationCanceledException)
        {
            return null;
        }
    }
}
