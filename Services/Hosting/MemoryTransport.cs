/*
 * Takes the place of the web server's socket listener. The server binds to this object, gets it
 * back as its listener and calls AcceptAsync repeatedly; Connect crosses two pipes, queues the
 * server's end for that loop and returns the client's end as a stream. Unbinding completes the
 * queue, after which Connect throws and AcceptAsync hands out what is left, then null.
 */
using System.IO.Pipelines;
using System.Net;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace PDLX.Server.Hosting;

/// <summary>Connects an HTTP client to the web server through pipes in memory instead of sockets.</summary>
internal sealed class MemoryTransport : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>
    /// A threshold of 0 turns off back pressure: a write does not wait for the other side to read,
    /// and unread bytes stay in memory.
    /// </summary>
    private static readonly PipeOptions Unbounded = new(pauseWriterThreshold: 0, useSynchronizationContext: false);

    /// <summary>
    /// Unbounded, so TryWrite fails only once the queue is completed. Connections made before the
    /// server listens wait here.
    /// </summary>
    private readonly Channel<ConnectionContext> waiting = Channel.CreateUnbounded<ConnectionContext>();

    public EndPoint EndPoint { get; private set; } = null!;

    /// <returns>The client's end of a new connection.</returns>
    public Stream Connect()
    {
        var toServer = new Pipe(Unbounded);
        var toClient = new Pipe(Unbounded);
        return waiting.Writer.TryWrite(new ServerEnd(toServer.Reader, toClient.Writer))
            ? new ClientEnd(toClient.Reader, toServer.Writer)
            : throw new IOException("The server has stopped.");
    }

    public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default)
    {
        EndPoint = endpoint;
        return ValueTask.FromResult<IConnectionListener>(this);
    }

    /// <summary>
    /// Null tells the server to stop accepting. This counts on one accept loop: a second reader
    /// could take the connection between the two calls, and null would then look like the end.
    /// </summary>
    public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default) =>
        await waiting.Reader.WaitToReadAsync(cancellationToken) && waiting.Reader.TryRead(out var connection) ? connection : null;

    public ValueTask UnbindAsync(CancellationToken cancellationToken = default) => DisposeAsync();

    public ValueTask DisposeAsync()
    {
        // Unbinding and disposal both come here, and TryComplete allows the second call.
        waiting.Writer.TryComplete();
        return ValueTask.CompletedTask;
    }

    private sealed class ServerEnd : DefaultConnectionContext, IDuplexPipe
    {
        public ServerEnd(PipeReader input, PipeWriter output)
        {
            Input = input;
            Output = output;
            Transport = this;
        }

        public PipeReader Input { get; }

        public PipeWriter Output { get; }

        /// <summary>
        /// Wakes a waiting read with a cancelled result; the pipe itself is not completed.
        /// </summary>
        public override void Abort(ConnectionAbortedException abortReason) => Input.CancelPendingRead();

        public override async ValueTask DisposeAsync()
        {
            // The client's reads return 0 from here on, once it has taken what was written before.
            await Output.CompleteAsync();
            await base.DisposeAsync();
        }
    }

    private sealed class ClientEnd(PipeReader input, PipeWriter output) : Stream
    {
        private readonly Stream reading = input.AsStream();
        private readonly Stream writing = output.AsStream();

        public override bool CanRead => true;

        public override bool CanWrite => true;

        public override bool CanSeek => false;

        public override long Length => throw new NotSupportedException();

        public override long Position
        {
            get => throw new NotSupportedException();
            set => throw new NotSupportedException();
        }

        public override int Read(byte[] buffer, int offset, int count) => reading.Read(buffer, offset, count);

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
            reading.ReadAsync(buffer, cancellationToken);

        public override void Write(byte[] buffer, int offset, int count) => writing.Write(buffer, offset, count);

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default) =>
            writing.WriteAsync(buffer, cancellationToken);

        /// <summary>
        /// Nothing is left to flush, as the pipe's stream flushes with each write.
        /// </summary>
        public override void Flush() { }

        public override Task FlushAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();

        protected override void Dispose(bool disposing)
        {
            input.CancelPendingRead();
            // Ends the server's input, which is how the server learns that the client has gone.
            output.Complete();
            base.Dispose(disposing);
        }
    }
}
