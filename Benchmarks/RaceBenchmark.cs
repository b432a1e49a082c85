using System.Diagnostics;
using Engine.Frames;
using PDLX.Content.Data;
using PDLX.Gameplay.Cars;

namespace Benchmarks;

/// <summary>How much faster than real time cars race without a picture.</summary>
public sealed class RaceBenchmark : IBenchmark
{
    private const int WarmUpRaces = 20;
    private const int Races = 200;

    public string Purpose => "whole races without a picture";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var world = new World();
        var strip = new TrialStrip(world);
        var carClass = CarClassLibrary.Create(PerformanceGroup.Street);
        Race(strip, carClass, WarmUpRaces);

        var (startedAt, allocatedBefore, watch) = (world.Clock.Time, GC.GetAllocatedBytesForCurrentThread(), Stopwatch.StartNew());
        Race(strip, carClass, Races);
        var seconds = world.Clock.Time - startedAt;
        Console.WriteLine($"{(GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / Races:N0} bytes a race");
        figures["times-real-time"] = seconds / watch.Elapsed.TotalSeconds;
        return Task.CompletedTask;
    }

    private static void Race(TrialStrip strip, VehicleConfigurationData carClass, int times)
    {
        for (var i = 0; i < times; i++)
        {
            var (first, second) = (strip.AddComputer(carClass, BalanceTrial.Starter), strip.AddComputer(carClass, BalanceTrial.Starter));
            strip.RunToFinish(first);
            if (!second.HasFinishedRace)
                strip.RunToFinish(second);
            else
                second.SceneObject.DestroyNow();
        }
    }
}
