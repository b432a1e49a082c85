using System.Diagnostics;
using Engine.Frames;
using Lattix.Startup;
using Lattix.Util.Net;
using PDLX.Content.Scenes;
using PDLX.GameData;
using PDLX.Startup;

namespace PDLX.Content;

/// <summary>Starts and stops the game in a world. The program, the tests and the benchmarks all go this way.</summary>
public static class GameLaunch
{
    /// <summary>How long a last upload may delay the end of the game.</summary>
    private static readonly TimeSpan LongestQuitDelay = TimeSpan.FromSeconds(2);

    /// <summary>Opens the first scene; the world's frames do the rest.</summary>
    /// <param name="scene">A scene to open after start-up in place of the game.</param>
    /// <exception cref="FormatException">There is no such scene.</exception>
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
        if (scene is not null && !world.Scenes.IsKnown(scene))
            throw new FormatException($"There is no scene '{scene}', but {string.Join(", ", world.Scenes.Known)}.");

        world.Scenes.Load(SceneList.First);
    }

    /// <summary>Pauses the game before it quits, so that everything which saves on a pause saves now.</summary>
    public static void Stop(World world)
    {
        world.SetPaused(true);
        world.RunPausedFrame();
        for (var wait = Stopwatch.StartNew(); world.IsQuitDelayed && wait.Elapsed < LongestQuitDelay; world.RunPausedFrame())
            Thread.Sleep(1);
    }
}
