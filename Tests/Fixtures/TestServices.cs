using Engine.Platform;
using PDLX.Server;
using PDLX.Server.Hosting;
using PDLX.Server.Routing;
using PDLX.Startup;
using Tests.Play.Network;

namespace Tests;

/// <summary>Online services in memory, on the clock of a test world, which sends all its requests to them.</summary>
public sealed class TestServices : IDisposable
{
    private readonly HeadlessPlatform machine = new();
    private readonly LocalServer server;

    /// <param name="services">None starts all services of the game.</param>
    public TestServices(TestWorld test, params ILocalService[] services)
    {
        BuildInfoSource.Initialize();
        server =
            services.Length == 0
                ? TestNetwork.StartServer(Folder, test.Clock)
                : LocalServer.StartInMemory(new ServiceEnvironment(TestNetwork.SettingsFolder, Folder, test.Clock), _ => services);
        server.Address.Wait();
        Connection = new TestConnection(server.Handler);
        test.World.Http = new HttpClient(Connection, disposeHandler: false);
    }

    /// <summary>Where the services keep their state.</summary>
    public string Folder => machine.PersistentDataPath;

    public TestConnection Connection { get; }

    /// <inheritdoc cref="LocalServer.RunAsync"/>
    public T Run<T>(Func<ServiceContext, T> work) => server.RunAsync(work).GetAwaiter().GetResult();

    /// <inheritdoc cref="LocalServer.RunAsync"/>
    public void Run(Action<ServiceContext> work) =>
        Run(context =>
        {
            work(context);
            return true;
        });

    /// <summary>A signed-in player whose tokens these services accept.</summary>
    public TestAccount SignIn(string player) => new(player, () => Run(context => PlayerTokens.Issue(context, player)));

    public void Dispose()
    {
        server.Dispose();
        machine.Dispose();
    }
}
