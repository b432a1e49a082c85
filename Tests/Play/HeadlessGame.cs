using Engine.Platform;
using Engine.Preferences;
using Lattix.Startup;
using Microsoft.Extensions.Time.Testing;
using PDLX.Content;
using Tests.Play.Network;

namespace Tests.Play;

/// <summary>The whole game on one device, started as the program starts it, without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    private const string FirstRace = "Tracks/EmberFlats";

    private readonly FakeTimeProvider clock;
    private TestWorld? running;

    /// <summary>A device with a server of its own. Change <see cref="Device"/> and <see cref="Preferences"/>, then launch.</summary>
    public HeadlessGame()
        : this(new TestNetwork()) { }

    /// <summary>A device of a <see cref="TestNetwork"/>.</summary>
    public HeadlessGame(FakeTimeProvider clock, HttpMessageHandler server, string deviceName)
    {
        this.clock = clock;
        Connection = new TestConnection(server);
        Device = new HeadlessPlatform
        {
            Time = clock,
            DeviceName = deviceName,
            ShippedAssetsPath = TestNetwork.SettingsFolder,
        };
    }

    private HeadlessGame(TestNetwork network)
        : this(network.Clock, network.Handler, "Device") => OwnNetwork = network;

    public HeadlessPlatform Device { get; }

    public PreferenceStore Preferences { get; } = new();

    public TestConnection Connection { get; }

    /// <summary>Null for a device that shares its server with others.</summary>
    public TestNetwork? OwnNetwork { get; }

    /// <summary>The running world; every launch has a new one.</summary>
    public TestWorld Test => running ?? throw new InvalidOperationException("The game is closed.");

    public UiDriver Player => new(Test);

    /// <inheritdoc cref="Launch"/>
    public static HeadlessGame Start(string? scene = null)
    {
        var game = new HeadlessGame();
        try
        {
            game.Launch(scene);
            return game;
        }
        catch
        {
            // A world that went on would fail all later tests.
            game.Dispose();
            throw;
        }
    }

    /// <summary>A service of the running game.</summary>
    public T Resolve<T>()
        where T : class => Test.World.Scenes.Persistent.Find<InitializationScript>()!.RootContainer.Resolve<T>();

    /// <summary>Opens the game and returns before its first frame.</summary>
    public void Open(string? scene = null) =>
        running = new TestWorld(
            Device,
            Preferences,
            world =>
            {
                world.Http = new HttpClient(Connection, disposeHandler: false);
                GameLaunch.Start(world, scene);
            }
        );

    /// <summary>Opens the game and runs it until its first scene after start-up stands.</summary>
    /// <param name="scene">The scene to go to; null for the one that the game opens by itself.</param>
    public void Launch(string? scene = null)
    {
        Open(scene);
        var first = scene ?? FirstRace;
        Test.AdvanceUntil(() => Test.World.Scenes.Active.Name == first, $"the scene '{first}'");
        Test.AdvanceFrames(1);
    }

    /// <summary>Closes the window. Files and preferences stay.</summary>
    public void Close()
    {
        if (running is not { } closing)
            return;

        running = null;
        GameLaunch.Stop(closing.World);
        Workers.WaitUntilIdle();
        closing.Dispose();
    }

    /// <summary>Closes the game, lets time pass and launches it again.</summary>
    public void Restart(TimeSpan closedFor = default)
    {
        Close();
        clock.Advance(closedFor);
        Launch();
    }

    public void Dispose()
    {
        using (OwnNetwork)
        using (Device)
            Close();
    }
}
