using System.Net;
using Microsoft.Extensions.Logging;

namespace PDLX.Server;

/// <summary>
/// Answers for the online services on this machine, over real HTTP. The game goes on using the services' own addresses:
/// whatever is sent through <see cref="Handler"/> ends here, and nothing leaves the machine.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(1);

    private readonly Task<WebApplication> starting;
    private ILocalService[] services = [];

    private LocalServer(Func<IEnumerable<ILocalService>> createServices)
    {
        starting = Task.Run(async () =>
        {
            services = [.. createServices()];
            var app = Build(services, static host => host.ConfigureKestrel(static server => server.Listen(IPAddress.Loopback, 0)));
            await app.StartAsync();
            return app;
        });
        Handler = new RedirectingHandler(starting);
    }

    /// <summary>Sends every request to this server, and lets it wait while the server starts.</summary>
    public HttpMessageHandler Handler { get; }

    /// <summary>Starts in the background, on a free port that only this machine can reach.</summary>
    public static LocalServer Start(Func<IEnumerable<ILocalService>> createServices) => new(createServices);

    /// <summary>The same routes for another kind of server, such as one in memory.</summary>
    public static WebApplication Build(IEnumerable<ILocalService> services, Action<IWebHostBuilder> configure)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseShutdownTimeout(ShutdownTimeout);
        configure(builder.WebHost);

        var app = builder.Build();
        foreach (var service in services)
        {
            service.MapRoutes(app.MapGroup("").RequireHost(service.Host));

            // A browser asks this machine by its number, so the name of the service stands in the path.
            if (service.IsForBrowsers)
                service.MapRoutes(app.MapGroup($"/{service.Host}").RequireHost(IPAddress.Loopback.ToString()));
        }

        return app;
    }

    /// <summary>Where a browser finds the page of that address: on this machine, if one of the services has it.</summary>
    public string FindPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !starting.IsCompletedSuccessfully)
            return address;

        var pages = from service in services let path = service.FindPage(uri) where path is not null select $"{service.Host}{path}";
        return pages.FirstOrDefault() is { } page ? $"{starting.Result.Urls.First()}/{page}" : address;
    }

    public void Dispose()
    {
        Handler.Dispose();
        Task.Run(async () =>
            {
                // Everyone who asked a server that could not start has heard of it.
                await ((Task)starting).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                if (starting.IsCompletedSuccessfully)
                    await starting.Result.DisposeAsync();
            })
            .Wait();
    }

    private sealed class RedirectingHandler(Task<WebApplication> starting) : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var server = await starting.WaitAsync(cancellationToken);
            var address = request.RequestUri!;

            // The server finds the service by its name.
            request.Headers.Host = address.Host;
            request.RequestUri = new Uri(new Uri(server.Urls.First()), address.PathAndQuery);
            return await base.SendAsync(request, cancellationToken);
        }
    }
}
