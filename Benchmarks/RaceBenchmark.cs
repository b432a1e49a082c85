using System.Diagnostics;
using Engine.Frames;
using Lattix.Startup;
using PDLX.RaceEvents;
using Tests.Play;

namespace Benchmarks;

/// <summary>How fast races run without a window: two driven cars under all rules, from the intro to the results.</summary>
public sealed class RaceBenchmark : IBenchmark
{
    private const int Races = 40;
    private const double FrameSeconds = 1.0 / 60.0;

    public string Purpose => "speed of whole races without a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var world = new World();
        LoadHooks.Run();
        var race = new HeadlessRace(world, () => world.RunFrame(FrameSeconds));
        Run(race);

        var (startedAt, watch) = (world.Clock.Time, Stopwatch.StartNew());
        for (var i = 0; i < Races; i++)
            Run(race);
        figures["times-real-time"] = (world.Clock.Time - startedAt) / watch.Elapsed.TotalSeconds;
        return Task.CompletedTask;
    }

    private static void Run(HeadlessRace race)
    {
        race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.Bot });
        race.Drive(new HeadlessDriver());
    }
}
