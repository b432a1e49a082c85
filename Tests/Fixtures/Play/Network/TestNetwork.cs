using Engine.Platform;
using Microsoft.Extensions.Time.Testing;
using PDLX.Server;
using PDLX.Server.Hosting;

namespace Tests.Play.Network;

/// <summary>One server and one clock for any number of devices.</summary>
public sealed class TestNetwork : IDisposable
{
    public static readonly string SettingsFolder = Path.Combine(AppContext.BaseDirectory, "Environments", "test");

    private readonly HeadlessPlatform serverMachine = new();
    private readonly List<NetworkDevice> devices = [];

    public TestNetwork()
    {
        Server = LocalServer.StartInMemory(new ServiceEnvironment(SettingsFolder, ServerFolder, Clock), ServiceList.Create);
        Server.Address.Wait();
    }

    /// <summary>Advance it to let days pass; a running device notices in its next frame.</summary>
    public FakeTimeProvider Clock { get; } = TestWorld.CreateClock();

    /// <summary>Where the server keeps its state.</summary>
    public string ServerFolder => serverMachine.PersistentDataPath;

    public LocalServer Server { get; }

    public HttpMessageHandler Handler => Server.Handler;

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
        Server.Dispose();
        serverMachine.Dispose();
        if (failures.Length > 0)
            throw new AggregateException(failures);
    }
}
