using System.Diagnostics;
using Engine.Platform;
using Lattix.Startup;
using PDLX.Content;
using PDLX.Content.Scenes;
using PDLX.Content.Templates.Cars;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Rendering;
using PDLX.Desktop.Window;
using PDLX.Gameplay.Race;
using PDLX.Menu.Loading;

namespace Benchmarks;

/// <summary>
/// How evenly pictures follow each other while the game loads its first race: behind the loading screen, and from then on until the
/// cars have come and the race can be driven. And then behind the screen once more, while further cars get ready.
/// </summary>
public sealed class LoadingBenchmark : IBenchmark
{
    private static readonly string[] FurtherCars = ["Emberjack", "HalcyonArrow", "Cinderlane", "Coldsnap"];

    public string Purpose => "the longest frames while a race and its cars are loaded, in a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var window = new GameWindow("Benchmark");
        using var device = new HeadlessPlatform { ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", "test") };
        using var world = new World(device);
        LoadHooks.Run();
        GameContent.Register(world);
        using var pictures = new PictureRenderer(world.Rendering);
        using var ui = new UiRenderer(pictures.TextureOf);
        world.Scenes.Load(SceneList.First);

        var frame = Stopwatch.StartNew();
        RunUntil(() => world.Scenes.Persistent.Find<LoadingScreen>() is { IsWipeFullyCovering: true });
        var loadBegan = Stopwatch.GetTimestamp();
        figures["covered-ms"] = RunUntil(() => world.Scenes.Persistent.Find<LoadingScreen>() is null);
        figures["revealed-ms"] = RunUntil(() =>
            world.Scenes.Find<RacingGameManager>() is { CurrentRaceState: RacingGameManager.RaceState.PreLaunchPullback }
        );
        figures["ready-seconds"] = Stopwatch.GetElapsedTime(loadBegan).TotalSeconds;
        figures["car-ms"] = MeasureCars();
        LoadHooks.Reset();
        return Task.CompletedTask;

        double MeasureCars()
        {
            var screen = world.Scenes.Persistent.Find<LoadingScreen>(includeInactive: true)!;
            screen.ShowLoadingScreen(showLoadingProgress: true, showTipsForLevel: 1, null, null);
            RunUntil(() => screen.IsWipeFullyCovering);
            return FurtherCars.Max(id =>
            {
                var car = world.Content.InstantiateAsync(CarTemplates.AddressOf(id));
                return RunUntil(() => car.IsDone);
            });
        }

        double RunUntil(Func<bool> isMet)
        {
            var longest = 0.0;
            while (!isMet())
            {
                var elapsed = frame.Elapsed.TotalSeconds;
                frame.Restart();
                world.RunFrame(elapsed);
                window.BeginPicture();
                pictures.Draw(window.Width, window.Height);
                ui.Draw(world.Layers, window.Width, window.Height);
                window.EndPicture();
                longest = Math.Max(longest, frame.Elapsed.TotalMilliseconds);
            }

            return longest;
        }
    }
}
