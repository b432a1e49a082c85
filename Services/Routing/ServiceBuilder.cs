using PDLX.Server.Hosting;

namespace PDLX.Server.Routing;

/// <summary>Collects what a service declares. An endpoint lies below "/{app}/" unless it begins with a slash.</summary>
public sealed class ServiceBuilder
{
    private const int DefaultCatchUpLimit = 100;

    internal ServiceBuilder(string id, ServiceEnvironment environment)
    {
        ID = id;
        Environment = environment;
        Host = environment.GetHost(id);
    }

    public ServiceEnvironment Environment { get; }

    /// <summary>Requests for other hosts never reach the service. It follows from the service's id unless it is set.</summary>
    public string Host { get; set; }

    internal string ID { get; }

    internal List<Action<ServiceContext>> Migrations { get; } = [];

    internal List<ServiceRoute> Routes { get; } = [];

    internal List<SocketModule> Modules { get; } = [];

    internal List<TimedJob> Jobs { get; } = [];

    internal List<Action<ServiceContext, string>> PlayerErasers { get; } = [];

    /// <summary>Adds the next version of the service's schema. Each runs once in a database's life: append, and never edit.</summary>
    public void Migrate(string script) => Migrate(context => context.Db.ExecuteScript(script));

    /// <summary>Adds a version that is code, such as the rows that a new database starts with.</summary>
    public void Migrate(Action<ServiceContext> step) => Migrations.Add(step);

    public ServiceRoute Get(string endpoint) => AddRoute(HttpMethods.Get, endpoint);

    public ServiceRoute Post(string endpoint) => AddRoute(HttpMethods.Post, endpoint);

    public ServiceRoute Put(string endpoint) => AddRoute(HttpMethods.Put, endpoint);

    public ServiceRoute Delete(string endpoint) => AddRoute(HttpMethods.Delete, endpoint);

    /// <summary>Adds the counterpart of one of the game's socket messengers.</summary>
    public SocketModule Module(string id)
    {
        Modules.Add(new SocketModule(id));
        return Modules[^1];
    }

    /// <summary>
    /// Runs work at the first start and then at every interval. Runs that fell due while the server was stopped are made up for, in
    /// order and before any request is answered.
    /// </summary>
    /// <param name="catchUpLimit">Only this many of the latest missed runs are made up for.</param>
    public void Every(TimeSpan interval, string name, Action<ServiceContext> work, int catchUpLimit = DefaultCatchUpLimit) =>
        Jobs.Add(new TimedJob($"{ID}/{name}", interval, catchUpLimit, work));

    /// <summary>Erases what the service keeps of a player whose account is being deleted.</summary>
    public void OnPlayerDeleted(Action<ServiceContext, string> erase) => PlayerErasers.Add(erase);

    private ServiceRoute AddRoute(string method, string endpoint)
    {
        Routes.Add(new ServiceRoute(method, endpoint));
        return Routes[^1];
    }
}
