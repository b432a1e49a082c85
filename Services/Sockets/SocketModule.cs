namespace PDLX.Server.Sockets;

/// <summary>The server's side of one module of the real-time connection.</summary>
public sealed class SocketModule
{
    internal SocketModule(string id) => ID = id;

    internal string ID { get; }

    internal Func<SocketRequest, object?>? ConfigureConnection { get; private set; }

    internal Func<SocketRequest, object?>? ConfigurePlayer { get; private set; }

    internal Action<SocketRequest>? Receive { get; private set; }

    /// <param name="getConfig">Gives the configuration that a device gets when it connects, before any player is known; null sends none.</param>
    public SocketModule OnConnect(Func<SocketRequest, object?> getConfig)
    {
        ConfigureConnection = getConfig;
        return this;
    }

    /// <param name="getConfig">Gives the configuration that a player gets after authenticating; null sends none.</param>
    public SocketModule OnAuthenticate(Func<SocketRequest, object?> getConfig)
    {
        ConfigurePlayer = getConfig;
        return this;
    }

    /// <param name="receive">Handles a message of an authenticated player. A refusal reaches the game as an error envelope.</param>
    public SocketModule OnMessage(Action<SocketRequest> receive)
    {
        Receive = receive;
        return this;
    }
}
