using System.Buffers;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Lattix.Util.Net.WebSocket;

/// <summary>
/// One WebSocket connection for the main thread. Frames are received in the background and queued for <see cref="Dispatch"/>. The close
/// event is queued behind them, so that no message is lost.
/// </summary>
internal sealed class WebSocketConnection : IDisposable
{
    private const int MaxFrameBytes = 4 * 1024 * 1024;

    private static readonly TimeSpan HandshakeTimeout = TimeSpan.FromSeconds(15);

    private readonly ClientWebSocket socket = new();
    private readonly ConcurrentQueue<string> frames = new();
    private Task? receiving;

    public event Action? Opened;

    /// <summary>Raised with the text of the error when the connection breaks or cannot be opened.</summary>
    public event Action<string>? Failed;

    public event Action<WebSocketCloseStatus?>? Closed;

    public event Action<string>? FrameReceived;

    public WebSocketState State { get; private set; } = WebSocketState.Connecting;

    public async Task ConnectAsync(Uri address, IReadOnlyDictionary<string, string> headers)
    {
        try
        {
            foreach (var (name, value) in headers)
                socket.Options.SetRequestHeader(name, value);
            using var limit = new CancellationTokenSource(HandshakeTimeout, World.Time);
            await socket.ConnectAsync(address, World.Current.Http, limit.Token);
        }
        catch (Exception failure) when (failure is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            End(failure);
        }

        if (State != WebSocketState.Connecting)
            return;

        State = WebSocketState.Open;
        receiving = Task.Run(ReceiveAsync);
        Opened?.Invoke();
    }

    /// <summary>Fails once the server has closed its side: the socket would still take the frame, but nobody reads it.</summary>
    public Task SendAsync(string text) =>
        socket.State == WebSocketState.Open
            ? socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None)
            : Task.FromException(new WebSocketException(WebSocketError.InvalidState, "The server has closed the connection."));

    public void Dispatch()
    {
        var ended = receiving is { IsCompleted: true } ? receiving : null;
        while (State == WebSocketState.Open && frames.TryDequeue(out var frame))
            FrameReceived?.Invoke(frame);
        if (ended is not null)
            End(ended.Exception?.InnerException);
    }

    /// <summary>Tells the server that the connection ends, without waiting for its answer.</summary>
    public async Task CloseAsync()
    {
        var wasOpen = State == WebSocketState.Open;
        State = WebSocketState.Closed;
        try
        {
            using var limit = new CancellationTokenSource(HandshakeTimeout, World.Time);
            if (wasOpen)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, limit.Token);
            Closed?.Invoke(WebSocketCloseStatus.NormalClosure);
        }
        finally
        {
            Dispose();
        }
    }

    /// <summary>Drops the connection without raising an event.</summary>
    public void Dispose()
    {
        State = WebSocketState.Closed;
        socket.Dispose();
    }

    private async Task ReceiveAsync()
    {
        var frame = new ArrayBufferWriter<byte>();
        while (
            await socket.ReceiveAsync(frame.GetMemory(), CancellationToken.None) is { MessageType: not WebSocketMessageType.Close } piece
        )
        {
            frame.Advance(piece.Count);
            if (frame.WrittenCount > MaxFrameBytes)
                throw new InvalidDataException($"A frame is longer than {MaxFrameBytes} bytes.");
            if (!piece.EndOfMessage)
                continue;

            frames.Enqueue(Encoding.UTF8.GetString(frame.WrittenSpan));
            frame.ResetWrittenCount();
        }
    }

    private void End(Exception? failure)
    {
        if (State == WebSocketState.Closed)
            return;

        var status = socket.CloseStatus;
        Dispose();
        if (failure is not null)
            Failed?.Invoke(failure.GetBaseException().Message);
        Closed?.Invoke(status);
    }
}
