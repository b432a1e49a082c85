using System.Diagnostics;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using Tests.Play;
using static PDLX.Gameplay.Race.RacingGameManager;

namespace Benchmarks;

/// <summary>
/// How fast races run without a picture, two driven cars under all rules from the intro to the results; and what a frame of a race
/// costs in the real game before it is drawn.
/// </summary>
public sealed class RaceBenchmark : IBenchmark
{
    private const int Rounds = 10;
    private const int RacesPerRound = 5;
    private const int Frames = 400;
    private const double FrameSeconds = 1.0 / 60.0;

    public string Purpose => "speed of whole races without a picture, and the cost of their frames";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        figures["times-real-time"] = MeasureRaces();
        figures["game-ms"] = MeasureFrames();
        return Task.CompletedTask;
    }

    /// <summary>The best of several rounds, so that the machine's other business does not count.</summary>
    private static double MeasureRaces()
    {
        using var world = new World();
        var race = new HeadlessRace(world, () => world.RunFrame(FrameSeconds));
        var best = Enumerable
            .Range(0, Rounds)
            .Max(_ =>
            {
                var (startedAt, watch) = (world.Clock.Time, Stopwatch.StartNew());
                for (var i = 0; i < RacesPerRound; i++)
                {
                    race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.Bot });
                    race.Drive(new HeadlessDriver());
                }

                return (world.Clock.Time - startedAt) / watch.Elapsed.TotalSeconds;
            });
        world.Dispose();
        return best;
    }

    /// <summary>The median, from the launch on.</summary>
    private static double MeasureFrames()
    {
        using var game = new MeasuredGame(window: null, intoFirstRace: true);
        game.RunUntil(() => game.World.Scenes.Find<RacingGameManager>() is { PlayerHumanCar: not null });
        var driver = new GameDriver(game.World);
        var times = new List<double>();
        while (times.Count < Frames)
        {
            driver.Act();
            game.RunFrame(FrameSeconds);
            if (driver.Race is { CurrentRaceState: RaceState.Racing })
                times.Add(game.GameMilliseconds);
        }

        times.Sort();
        return times[Frames / 2];
    }
}
