using System.Diagnostics;
using PDLX.Content.Templates.Cars;
using PDLX.Desktop.Window;
using PDLX.Gameplay.Race;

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
        using var game = new MeasuredGame(window, intoFirstRace: true);
        game.RunUntil(() => game.LoadingScreen is { IsWipeFullyCovering: true });
        var (screen, loadBegan) = (game.LoadingScreen!, Stopwatch.GetTimestamp());
        figures["covered-ms"] = game.RunUntil(() => !screen.SceneObject.IsActive);
        figures["revealed-ms"] = game.RunUntil(() =>
            game.World.Scenes.Find<RacingGameManager>() is { CurrentRaceState: RacingGameManager.RaceState.PreLaunchPullback }
        );
        figures["ready-seconds"] = Stopwatch.GetElapsedTime(loadBegan).TotalSeconds;

        screen.ShowLoadingScreen(showLoadingProgress: true, showTipsForLevel: 1, null, null);
        game.RunUntil(() => screen.IsWipeFullyCovering);
        figures["car-ms"] = FurtherCars.Max(id =>
        {
            var car = game.World.Content.InstantiateAsync(CarTemplates.AddressOf(id));
            return game.RunUntil(() => car.IsDone);
        });
        return Task.CompletedTask;
    }
}
