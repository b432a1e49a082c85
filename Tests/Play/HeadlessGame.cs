using PDLX.Content;
using PDLX.Content.Scenes;
using PDLX.Server;
using PDLX.Startup;

namespace Tests.Play;

/// <summary>The whole game from its first scene on, with its online services, without a window.</summary>
public sealed class HeadlessGame : IDisposable
{
    private readonly TestServices services;

    private HeadlessGame(string? scene)
    {
        BuildInfoSource.Initialize();
        var device = Test.Device;
        device.ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test");
        services = new TestServices(
            Test,
            [.. ServiceList.Create(device.ShippedAssetsPath, Path.Combine(device.PersistentDataPath, "Services"))]
        );
        Player = new UiDriver(Test);
        GameContent.Register(Test.World, scene);
        Test.World.Scenes.Load(SceneList.First);
    }

    public TestWorld Test { get; } = new();

    public UiDriver Player { get; }

    /// <param name="scene">The scene to go to; null for the one that the game opens by itself.</param>
    public static HeadlessGame Start(string? scene = null)
    {
        var game = new HeadlessGame(scene);
        var first = scene ?? "Tracks/EmberFlats";
        try
        {
            game.Test.AdvanceUntil(() => game.Test.World.Scenes.Active.Name == first, $"the scene '{first}'");
            game.Test.AdvanceFrames(1);
            return game;
        }
        catch
        {
            // A world that went on would fail all later tests.
            game.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
        Test.Dispose();
        services.Dispose();
    }
}
