using System.Collections.Concurrent;

namespace PDLX.Server.Sockets;

/// <summary>The authenticated connections. A player has one for each device that is running.</summary>
internal sealed class ConnectedPlayers
{
    private readonly ConcurrentDictionary<SocketSession, string> playerBySession = new();

    public void Add(SocketSession session, string player) => playerBySession[session] = player;

    public void Remove(SocketSession session) => playerBySession.TryRemove(session, out _);

    public bool IsConnected(string player) => SessionsOf(player).Any();

    public void Send(string player, string frame)
    {
        foreach (var session in SessionsOf(player))
            session.Send(frame);
    }

    public void Disconnect(string player)
    {
        foreach (var session in SessionsOf(player))
            session.Close();
    }

    private IEnumerable<SocketSession> SessionsOf(string player) =>
        playerBySession.Where(entry => entry.Value == player).Select(static entry => entry.Key);
}
