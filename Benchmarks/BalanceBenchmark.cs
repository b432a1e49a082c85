using System.Globalization;
using PDLX.Content.Data;
using PDLX.Gameplay.Cars;

namespace Benchmarks;

/// <summary>Whether better play wins: how long cars of each class take to the finish, driven well and badly.</summary>
public sealed class BalanceBenchmark : IBenchmark
{
    public string Purpose => "finish times of good and bad driving";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var world = new World();
        var strip = new TrialStrip(world);
        var worst = double.PositiveInfinity;
        foreach (var group in Enum.GetValues<PerformanceGroup>())
        {
            var carClass = CatalogueLoader.LoadCarClass(group);
            Console.WriteLine(group);
            foreach (var result in BalanceTrial.Run(strip, carClass, BalanceTrial.Starter))
            {
                if (result.Play == result.Better)
                {
                    Write($"  {result.Play, -14}{result.Seconds, 8:0.000} s");
                    continue;
                }

                Write($"  {result.Play, -14}{result.Seconds, 8:0.000} s{result.LostSeconds, 8:+0.000;-0.000} to {result.Better}");
                worst = Math.Min(worst, result.LostSeconds);
            }

            Write(
                $"  {"computer", -14}{BalanceTrial.RunComputers(strip, carClass, BalanceTrial.Starter), 8:0.000} s on average, from green"
            );
        }

        figures["worst-margin-ms"] = worst * 1000.0;
        return Task.CompletedTask;
    }

    private static void Write(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));
}
