/*
 * Times one launch in a real window up to three points: the first frame, the uncovered home page
 * and the loaded world behind it. Each figure counts from the start of the process, so the later
 * ones include the earlier, and the order of the waits matters.
 */
using System.Diagnostics;
using PDLX.Desktop.Window;
using PDLX.Menu.Home;

namespace Benchmarks;

/// <summary>A first launch, timed from the start of the process.</summary>
public sealed class StartBenchmark : IBenchmark
{
    private const double BytesPerMegabyte = 1024 * 1024;

    public string Purpose => "time to the first frame and to the home page, and the memory there, in a window";

    private static double MillisecondsSinceStart
    {
        get
        {
            using var process = Process.GetCurrentProcess();
            // StartTime is local time; the subtraction converts it with its offset, so both sides
            // are instants that can be compared.
            return (TimeProvider.System.GetUtcNow() - process.StartTime).TotalMilliseconds;
        }
    }

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var window = new GameWindow("Benchmark");
        using var game = new MeasuredGame(window, intoFirstRace: false);
        game.RunFrame();
        figures["first-frame-ms"] = MillisecondsSinceStart;

        game.RunUntil(() => game.World.Scenes.Find<HomePage>() is not null && !game.LoadingScreen!.IsWipeFullyCovering);
        figures["menu-ms"] = MillisecondsSinceStart;

        // The page is known to exist from the wait before, which this one relies on.
        game.RunUntil(() => !game.World.Scenes.Find<HomePage>()!.WorldLoadingCover.IsActiveAndEnabled);
        figures["world-ms"] = MillisecondsSinceStart;
        figures["memory-mb"] = Environment.WorkingSet / BytesPerMegabyte;
        return Task.CompletedTask;
    }
}
