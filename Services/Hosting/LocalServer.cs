using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace PDLX.Server.Hosting;

/// <summary>
/// Serves the online services on this machine, over real HTTP and WebSocket. The game keeps using the services' own addresses:
/// whatever is sent through <see cref="Handler"/> ends here.
/// </summary>
public sealed class LocalServer : IDisposable
{
    public const string DatabaseFile = "services.db";
    public const string LogFile = "services.log";

    /// <summary>
    /// The limit of a request's body, before and after it is unpacked. The largest holds a save with 512,000 bytes of logs, which
    /// escaping can triple.
    /// </summary>
    public const int MaxBodyBytes = 2 * 1024 * 1024;

    private static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(1);

    private readonly Task<Running> starting;

    private LocalServer(ServiceEnvironment environment, ServiceFactory createServices, int port, MemoryTransport? memory)
    {
        starting = Task.Run(() => StartAsync(new Backend(environment, createServices(environment)), port, memory));
        Address = Task.Run(async () => new Uri((await starting).App.Urls.First()));
        Handler = new RedirectingHandler(Address, memory);
    }

    public delegate IEnumerable<ILocalService> ServiceFactory(ServiceEnvironment environment);

    /// <summary>Completes when the server listens, and fails when it cannot.</summary>
    public Task<Uri> Address { get; }

    /// <summary>Sends every request to this server, and lets it wait while the server starts.</summary>
    public HttpMessageHandler Handler { get; }

    /// <summary>Starts in the background, on a port that only this machine can reach.</summary>
    /// <param name="port">0 takes a free one.</param>
    public static LocalServer Start(ServiceEnvironment environment, ServiceFactory createServices, int port = 0) =>
        new(environment, createServices, port, memory: null);

    /// <summary>The same server without a port: only <see cref="Handler"/> reaches it.</summary>
    public static LocalServer StartInMemory(ServiceEnvironment environment, ServiceFactory createServices) =>
        new(environment, createServices, port: 1, new MemoryTransport());

    /// <summary>A handler that sends every request to a server in another process.</summary>
    public static HttpMessageHandler ConnectTo(Uri address) => new RedirectingHandler(Task.FromResult(address), null);

    /// <summary>Runs work in a transaction as a service would, for tools and tests.</summary>
    public Task<T> RunAsync<T>(Func<ServiceContext, T> work) =>
        Task.Run(async () => await (await starting).Backend.RunAsync(context => Task.FromResult(work(context))));

    public void Dispose()
    {
        Handler.Dispose();
        Task.Run(StopAsync).Wait();
    }

    private static async Task<Running> StartAsync(Backend backend, int port, MemoryTransport? memory)
    {
        // The empty builder reads no configuration files or environment variables, and watches no folders.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder
            .WebHost.UseKestrelCore()
            .ConfigureKestrel(kestrel =>
            {
                kestrel.Listen(IPAddress.Loopback, port);
                kestrel.Limits.MaxRequestBodySize = MaxBodyBytes;
            });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = ShutdownTimeout);
        if (memory is not null)
            builder.Services.AddSingleton<IConnectionListenerFactory>(memory);

        var app = builder.Build();
        try
        {
            new RequestPipeline(backend).Install(app);
            await app.StartAsync();
            return new Running(app, backend, backend.TimedWork.KeepRunningAsync(app.Lifetime.ApplicationStopping));
        }
        catch (Exception failure)
        {
            backend.Log.Write($"The server could not start: {failure}");
            await app.DisposeAsync();
            throw;
        }
    }

    private async Task StopAsync()
    {
        await ((Task)starting).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (!starting.IsCompletedSuccessfully)
            return;

        var (app, backend, timedWork) = await starting;
        await app.StopAsync();
        await timedWork;
        await app.DisposeAsync();
        backend.Dispose();
    }

    private sealed record Running(WebApplication App, Backend Backend, Task TimedWork);

    /// <summary>Leaves Ctrl+C and the other signals to the program that the server runs in.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
