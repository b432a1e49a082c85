using System.Threading.RateLimiting;
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Hosting;

namespace PDLX.Server.Routing;

/// <summary>One transaction of the server: a request, a socket message, a migration or a run of timed work.</summary>
public class ServiceContext
{
    private readonly Backend backend;
    private readonly SlowWork? slowWork;

    internal ServiceContext(Backend backend, Transaction db, DateTime now, SlowWork? slowWork = null)
    {
        this.backend = backend;
        this.slowWork = slowWork;
        Db = db;
        Now = now;
    }

    private protected ServiceContext(ServiceContext transaction)
        : this(transaction.backend, transaction.Db, transaction.Now, transaction.slowWork) { }

    public Transaction Db { get; }

    /// <summary>UTC. For timed work this is the moment at which it fell due.</summary>
    public DateTime Now { get; }

    public bool IsConnected(string player) => backend.Players.IsConnected(player);

    /// <summary>Sends a module message to every connected device of the player, once the transaction has been committed.</summary>
    public void Push(string player, string module, object message) => Send(player, Envelope.ServiceMessage(module, message));

    /// <summary>Sends a module's configuration in the same way.</summary>
    public void PushConfig(string player, string module, object config) =>
        Send(player, Envelope.Config(Now, new Dictionary<string, object> { [module] = config }));

    /// <summary>Closes the connections of all the player's devices, once the transaction has been committed.</summary>
    public void Disconnect(string player) => Db.AfterCommit(() => backend.Players.Disconnect(player));

    /// <summary>Does what would keep everybody else waiting outside of the transaction, which begins anew with the result.</summary>
    /// <inheritdoc cref="SlowWork.GetResult"/>
    public T Outside<T>(object inputs, Func<T> work)
        where T : notnull => slowWork is null ? work() : slowWork.GetResult(inputs, work);

    /// <summary>Refuses what one player or account does too often. It is counted in memory and in real time.</summary>
    /// <param name="times">0 refuses without counting.</param>
    public void Limit(FixedWindowRateLimiterOptions limit, string who, int times = 1)
    {
        using var lease = backend.Limiter.AttemptAcquire((limit, who), times);
        if (!lease.IsAcquired)
            throw new RefusalException(AuthErrorCodes.TooManyRequests, "Too many attempts. Please try again later.");
    }

    /// <summary>Lets every service erase the player's data, and refuses the player's tokens from now on.</summary>
    internal void DeletePlayer(string player)
    {
        foreach (var erase in backend.Services.SelectMany(static service => service.PlayerErasers))
            erase(this, player);
        PlayerTokens.Revoke(this, player);
        Disconnect(player);
    }

    private void Send(string player, Envelope envelope)
    {
        var frame = Envelope.ToFrame(envelope);
        Db.AfterCommit(() => backend.Players.Send(player, frame));
    }
}
