/*
 * Times every car of the catalogue at each upgrade level on one shared strip, and prints a row for
 * each pair, with a column for each way of driving and one for the computer. The plays are also
 * collected, to derive the smallest loss among those about shifts; the gains from upgrades come
 * from separate calls.
 */
using System.Globalization;
using PDLX.Content.Data;
using PDLX.GameData;
using Tools.Trials;

namespace Benchmarks;

/// <summary>Whether better play wins and upgrades are felt: how long every car takes to the finish, driven well and badly.</summary>
public sealed class BalanceBenchmark : IBenchmark
{
    public string Purpose => "finish times of good and bad driving";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var world = new World();
        var (strip, catalogue) = (new TrialStrip(world), CatalogueLoader.Load());
        var results = new List<TrialResult>();
        foreach (var car in catalogue.Inventory.GetItems<VehicleBody>())
        {
            foreach (var level in BalanceTrial.Levels)
            {
                var stats = BalanceTrial.StatsOf(catalogue, car, level);
                var plays = BalanceTrial.Run(strip, car.VehicleConfiguration!, stats);
                var computers = BalanceTrial.RunComputers(strip, car.VehicleConfiguration!, stats);
                // The column names come from the plays, so the header has to wait for the first
                // trial. The list is filled only below, which makes it empty on that pass.
                if (results.Count == 0)
                    WriteRow("Seconds", [.. plays.Select(static play => play.Play), "computer"]);
                WriteRow($"{car.Name} {level}", [.. plays.Select(static play => Format(play.Seconds)), Format(computers)]);
                results.AddRange(plays);
            }
        }

        // Min throws on an empty sequence, so at least one play must be about shifts. A loss of
        // 0.042 seconds gives 42.
        figures["worst-margin-ms"] = 1000.0 * results.Where(static play => play.IsAboutShifts).Min(static play => play.LostSeconds);
        figures["first-upgrade-ms"] = 1000.0 * BalanceTrial.GainOfUpgrades(strip, catalogue, level: 2);
        figures["all-upgrades-ms"] = 1000.0 * BalanceTrial.GainOfUpgrades(strip, catalogue, BalanceTrial.Levels[^1]);
        return Task.CompletedTask;
    }

    private static string Format(double seconds) => seconds.ToString("0.000", CultureInfo.InvariantCulture);

    /// <summary>
    /// Longer texts are not cut but push the rest of the row to the right.
    /// </summary>
    private static void WriteRow(string title, IEnumerable<string> cells) =>
        Console.WriteLine(title.PadRight(18) + string.Concat(cells.Select(static cell => cell.PadLeft(13))));
}
