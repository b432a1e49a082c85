using System.Diagnostics;
using Engine.Frames;
using Lattix.Startup;
using Lattix.Util.Net;
using PDLX.Content.Scenes;
using PDLX.GameData;
using PDLX.Menu.Loading;
using PDLX.Startup;

namespace PDLX.Content;

/// <summary>Starts and stops the game in a world. The program, the tests and the benchmarks all go this way.</summary>
public static class GameLaunch
{
    /// <summary>How long a last upload may delay the end of the game.</summary>
    private static readonly TimeSpan LongestQuitDelay = TimeSpan.FromSeconds(2);

    /// <summary>Opens the first scene; the world's frames do the rest.</summary>
    /// <param name="scene">A scene to open after start-up in place of the game.</param>
    public static void Start(World world, string? scene = null)
    {
        FrameworkStart.Run();
        BuildInfoSource.Initialize();
        FormulaTypes.Register();
        LowMemoryResponder.Initialize();
        AppInitialization.RegisterAppLaunchParameters();

        // The save game waits for the answer, which tells the time.
        ReachabilityChecker.Instance.CheckNow(callback: null);
        GameContent.Register(world, scene);
        world.Scenes.Load(SceneList.First);
    }

    /// <summary>True while the start-up is over, no loading screen shows, and everything that was asked for is there.</summary>
    public static bool HasLoaded(World world) =>
        world.Scenes.Active.Name is not (SceneList.First or SceneList.Start)
        && world.Scenes.Persistent.Find<LoadingScreen>() is null
        && !world.Content.IsLoading;

    /// <summary>Pauses the game before it quits, so that everything which saves on a pause saves now.</summary>
    public static void Stop(World world)
    {
        world.SetPaused(true);
        world.RunPausedFrame();
        for (var wait = Stopwatch.StartNew(); world.IsQuitDelayed && wait.Elapsed < LongestQuitDelay; world.RunPausedFrame())
            Thread.Sleep(1);
    }
}
