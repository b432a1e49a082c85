/*
 * Holds the configured services and what they share, and runs work for them in database
 * transactions. The constructor collects the services' migrations and gives the database Prepare,
 * which brings the tables up to date before it sets up the timed work. RunAsync catches up on due
 * timed work, then runs the given work, and repeats it when slow work was asked for. Limiter keys
 * its counts by the options object itself, so uses of one limit must pass the same instance.
 */
using System.Threading.RateLimiting;
using Engine.Platform;

namespace PDLX.Server.Hosting;

/// <summary>The services together with what they share: the database, the log, the timed work and the connected players.</summary>
internal sealed class Backend : IDisposable
{
    private readonly Database database;

    /// <summary>One at a time, or hashing passwords would take every thread that could serve a request.</summary>
    private readonly TaskFactory slowWorker = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, maxConcurrencyLevel: 1, maxItemsPerTask: 1).ExclusiveScheduler
    );

    public Backend(ServiceEnvironment environment, IEnumerable<ILocalService> services)
    {
        var folder = Directory.CreateDirectory(environment.DataFolder).FullName;
        PrivateFile.Restrict(folder);
        var tokens = new ServiceBuilder("tokens", environment);
        PlayerTokens.Configure(tokens);

        // Set before Services, since Configure reads it. The database comes last because Prepare
        // needs Services, Log and TimedWork.
        Environment = environment;
        // The tokens come first, so their tables exist when the other services' migrations run.
        Services = [tokens, .. services.Select(Configure)];
        Log = new ServerLog(Path.Combine(folder, LocalServer.LogFile), environment.Time);
        TimedWork = new TimedWork(this);
        database = new Database(Path.Combine(folder, LocalServer.DatabaseFile), environment.Time, Log, Prepare);
    }

    public ServiceEnvironment Environment { get; }

    public IReadOnlyList<ServiceBuilder> Services { get; }

    public ServerLog Log { get; }

    public TimedWork TimedWork { get; }

    public ConnectedPlayers Players { get; } = new();

    /// <summary>Counts for each limit what every player or account does.</summary>
    public PartitionedRateLimiter<(FixedWindowRateLimiterOptions Limit, string Who)> Limiter { get; } =
        PartitionedRateLimiter.Create<(FixedWindowRateLimiterOptions Limit, string Who), (FixedWindowRateLimiterOptions, string)>(
            static use => RateLimitPartition.GetFixedWindowLimiter(use, _ => use.Limit)
        );

    public DateTime Now => Environment.Time.GetUtcNow().UtcDateTime;

    /// <summary>Runs the work in a transaction of its own, after all timed work that is due.</summary>
    public async Task<T> RunAsync<T>(Func<ServiceContext, Task<T>> work)
    {
        if (TimedWork.MayBeDue)
            await database.RunAsync(db => Task.FromResult(TimedWork.CatchUp(db)));

        // Shared by the attempts, so that what is done between them is there for the next one. The
        // work starts over from its beginning, so it must bear being run more than once.
        var slowWork = new SlowWork();
        while (true)
        {
            try
            {
                return await database.RunAsync(db => work(new ServiceContext(this, db, Now, slowWork)));
            }
            catch (SlowWork.PendingException)
            {
                // Done after the transaction was left, so a long computation does not hold it
                // open.
                await slowWorker.StartNew(slowWork.DoPending);
            }
        }
    }

    /// <inheritdoc cref="RunAsync{T}"/>
    public Task RunAsync(Action<ServiceContext> work) =>
        RunAsync(context =>
        {
            work(context);
            return Task.FromResult(true);
        });

    public void Dispose()
    {
        database.Dispose();
        Limiter.Dispose();
    }

    private ServiceBuilder Configure(ILocalService service)
    {
        var builder = new ServiceBuilder(service.ID, Environment);
        service.Configure(builder);
        return builder;
    }

    private void Prepare(Transaction db)
    {
        db.ExecuteScript("CREATE TABLE IF NOT EXISTS schema_versions (service TEXT PRIMARY KEY, version INTEGER NOT NULL)");
        foreach (var service in Services)
            Migrate(service, new ServiceContext(this, db, Now));
        TimedWork.Prepare(db);
    }

    private void Migrate(ServiceBuilder service, ServiceContext context)
    {
        var stored = context.Db.Find<int>($"SELECT version FROM schema_versions WHERE service = {service.ID}");
        var known = service.Migrations.Count;
        if (stored > known)
            Log.Write($"The tables of '{service.ID}' have version {stored}, but this program knows only version {known}.");
        // Also leaves newer tables alone, without lowering their stored version.
        if (stored >= known)
            return;

        // The version counts the steps done: with 1 stored and 2 known, Skip(1) runs the second
        // alone. Steps may therefore be appended, but not removed or reordered.
        foreach (var step in service.Migrations.Skip(stored))
            step(context);
        context.Db.Execute($"REPLACE INTO schema_versions VALUES ({service.ID}, {known})");
    }
}
