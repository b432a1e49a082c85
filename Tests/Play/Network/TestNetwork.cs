using Engine.Platform;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.TestHost;
using Microsoft.Extensions.Time.Testing;
using PDLX.Server;

namespace Tests.Play.Network;

/// <summary>One server and one clock for any number of devices.</summary>
public sealed class TestNetwork : IDisposable
{
    public static readonly string SettingsFolder = Path.Combine(AppContext.BaseDirectory, "Environments", "test");

    private readonly HeadlessPlatform serverMachine = new();
    private readonly List<NetworkDevice> devices = [];
    private readonly WebApplication server;

    public TestNetwork()
    {
        server = LocalServer.Build([.. ServiceList.Create(SettingsFolder, ServerFolder)], static host => host.UseTestServer());
        Task.Run(() => server.StartAsync()).Wait();
        Handler = server.GetTestServer().CreateHandler();
    }

    /// <summary>Advance it to let days pass; a running device notices in its next frame.</summary>
    public FakeTimeProvider Clock { get; } = TestWorld.CreateClock();

    /// <summary>Where the server keeps its state.</summary>
    public string ServerFolder => serverMachine.PersistentDataPath;

    public HttpMessageHandler Handler { get; }

    /// <summary>Adds a device with folders of its own. Its game is not launched yet.</summary>
    public NetworkDevice AddDevice()
    {
        devices.Add(new NetworkDevice(this, devices.Count));
        return devices[^1];
    }

    /// <summary>Adds a device and launches the game on it.</summary>
    public NetworkDevice StartDevice()
    {
        var device = AddDevice();
        device.Play(static game => game.Launch());
        return device;
    }

    public void Dispose()
    {
        // Every device is shut down, also when an earlier one fails the test with an error in its log.
        var failures = devices.Select(static device => Record.Exception(device.Dispose)).OfType<Exception>().ToArray();
        Task.Run(async () => await server.DisposeAsync()).Wait();
        serverMachine.Dispose();
        if (failures.Length > 0)
            throw new AggregateException(failures);
    }
}
