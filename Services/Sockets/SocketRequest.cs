using System.Text.Json;

namespace PDLX.Server.Sockets;

/// <summary>An event of one connection, for one module, inside its transaction.</summary>
public sealed class SocketRequest : ServiceContext
{
    private readonly SocketSession session;
    private readonly string module;
    private readonly JsonElement? message;

    internal SocketRequest(ServiceContext transaction, SocketSession session, string module, JsonElement? message = null)
        : base(transaction)
    {
        this.session = session;
        this.module = module;
        this.message = message;
    }

    /// <summary>The user id of the verified token.</summary>
    public string Player => session.Player ?? throw new InvalidOperationException("The connection is not authenticated yet.");

    /// <summary>A header of the handshake; null when it is missing or empty.</summary>
    public string? Header(string name) => session.Headers[name] is [{ Length: > 0 } value, ..] ? value : null;

    /// <inheritdoc cref="ServiceJson.ReadInput{T}(ReadOnlySpan{byte})"/>
    public T Body<T>() => ServiceJson.ReadInput<T>(message ?? default);

    /// <summary>Sends a message of this module to this connection only, once the transaction has been committed.</summary>
    public void Reply(object reply)
    {
        var frame = Envelope.ToFrame(Envelope.ServiceMessage(module, reply));
        Db.AfterCommit(() => session.Send(frame));
    }
}
