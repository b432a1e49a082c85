using Engine.Platform;
using Microsoft.Extensions.Time.Testing;
using PDLX.Server;
using PDLX.Server.Hosting;

namespace Tests.Play.Network;

/// <summary>One server and one clock for any number of devices.</summary>
public sealed class TestNetwork : IDisposable
{
    public static readonly string SettingsFolder = Path.Combine(AppContext.BaseDirectory, "Environments", "test");

    /// <summary>Every server that begins when the tests begin would fill its new database with the same.</summary>
    private static readonly Lazy<byte[]> NewDatabase = new(MakeDatabase);

    private readonly HeadlessPlatform serverMachine = new();
    private readonly List<NetworkDevice> devices = [];

    public TestNetwork() => Server = StartServer(ServerFolder, Clock);

    /// <summary>Advance it to let days pass; a running device notices in its next frame.</summary>
    public FakeTimeProvider Clock { get; } = TestWorld.CreateClock();

    /// <summary>Where the server keeps its state.</summary>
    public string ServerFolder => serverMachine.PersistentDataPath;

    public LocalServer Server { get; }

    public HttpMessageHandler Handler => Server.Handler;

    /// <summary>Starts all online services of the game in memory.</summary>
    /// <param name="folder">A new one.</param>
    public static LocalServer StartServer(string folder, TimeProvider time)
    {
        if (time.GetUtcNow() == TestWorld.CreateClock().GetUtcNow())
            File.WriteAllBytes(Path.Combine(folder, LocalServer.DatabaseFile), NewDatabase.Value);
        return Start(folder, time);
    }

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

    private static LocalServer Start(string folder, TimeProvider time)
    {
        var server = LocalServer.StartInMemory(new ServiceEnvironment(SettingsFolder, folder, time), ServiceList.Create);
        server.Address.Wait();
        return server;
    }

    private static byte[] MakeDatabase()
    {
        using var machine = new HeadlessPlatform();
        Start(machine.PersistentDataPath, TestWorld.CreateClock()).Dispose();
        return File.ReadAllBytes(Path.Combine(machine.PersistentDataPath, LocalServer.DatabaseFile));
    }
}
