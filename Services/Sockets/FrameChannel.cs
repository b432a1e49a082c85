using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace PDLX.Server.Sockets;

/// <summary>Moves whole text frames over a WebSocket. Sending never blocks; a peer that falls too far behind is dropped.</summary>
internal sealed class FrameChannel(WebSocket socket)
{
    private const int MaxFrameBytes = 64 * 1024;
    private const int MaxWaitingCharacters = 8 * 1024 * 1024;

    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(2);

    private readonly Channel<string> outgoing = Channel.CreateUnbounded<string>();
    private readonly TaskCompletionSource closing = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private int waitingCharacters;

    public void Send(string frame)
    {
        if (Interlocked.Add(ref waitingCharacters, frame.Length) > MaxWaitingCharacters || !outgoing.Writer.TryWrite(frame))
            Close();
    }

    /// <summary>Closes the connection after the frames that wait, if the peer reads them in time; nothing more is received.</summary>
    public void Close()
    {
        closing.TrySetResult();
        outgoing.Writer.TryComplete();
    }

    /// <summary>Hands the frames to the receiver, one at a time, until the connection ends.</summary>
    public async Task RunAsync(Func<byte[], Task> receive, CancellationToken stopping)
    {
        using var ending = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        Task[] directions = [ReceiveAllAsync(receive, ending.Token), SendAllAsync(ending.Token)];
        await Task.WhenAny([.. directions, closing.Task]);
        Close();

        // A peer that reads nothing would hold the connection, and the frames that wait for it, for ever.
        ending.CancelAfter(CloseTimeout);
        try
        {
            await Task.WhenAll(directions);
        }
        catch (Exception failure) when (failure is WebSocketException or OperationCanceledException or IOException)
        {
            // A game that is killed, or a server that stops, ends the connection without a closing handshake.
        }
    }

    private async Task SendAllAsync(CancellationToken cancellation)
    {
        await foreach (var frame in outgoing.Reader.ReadAllAsync(cancellation))
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, endOfMessage: true, cancellation);
            Interlocked.Add(ref waitingCharacters, -frame.Length);
        }

        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, cancellation);
    }

    private async Task ReceiveAllAsync(Func<byte[], Task> receive, CancellationToken cancellation)
    {
        var frame = new ArrayBufferWriter<byte>();
        while (await socket.ReceiveAsync(frame.GetMemory(), cancellation) is { MessageType: not WebSocketMessageType.Close } piece)
        {
            frame.Advance(piece.Count);
            if (frame.WrittenCount > MaxFrameBytes)
                return;
            if (!piece.EndOfMessage)
                continue;

            if (!closing.Task.IsCompleted)
                await receive(frame.WrittenSpan.ToArray());
            frame.ResetWrittenCount();
        }
    }
}
