/*
 * Measures lost progress with child processes of this same program. The parent starts a server and
 * divides the kills among several devices, each with its own folder. On each device
 * KillRepeatedlyAsync runs one process after another and compares what each has loaded with the
 * reports of the one before. RunAndKillAsync starts a child with the play option, reads its
 * reports from standard output and kills it after a random delay.
 */
using System.Diagnostics;
using System.Globalization;

namespace Benchmarks;

/// <summary>
/// Kills a process of the game again and again while it saves and uploads, and compares what it had earned with what the next
/// process loads. The number of kills may follow the name.
/// </summary>
public sealed class CrashesBenchmark : IBenchmark
{
    private const string PlayOption = "--play";
    private const int DefaultKills = 300;
    private const int ProcessorsPerDevice = 2;

    public string Purpose => "progress lost when the game is killed while it saves";

    public async Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        // This is the child's branch. The pattern must match the arguments that RunAndKillAsync
        // builds, without the benchmark's name, which Catalogue has already removed.
        if (options is [PlayOption, var folder, var address, var style])
        {
            DoomedGame.Play(folder, new Uri(address), savesEveryFrame: bool.Parse(style));
            return;
        }

        // Max is needed for a single processor, where 1 / 2 rounds down to 0.
        var devices = Math.Max(1, Environment.ProcessorCount / ProcessorsPerDevice);
        var kills = options is [var count] ? int.Parse(count, CultureInfo.InvariantCulture) : DefaultKills;
        var root = Directory.CreateTempSubdirectory();
        try
        {
            using var server = MeasuredGame.StartServer(root.CreateSubdirectory("Server").FullName);
            var serverAddress = await server.Address;
            // The shares add up to the number of kills: 300 kills on 8 devices give 37 each to
            // devices 0 to 3 and 38 each to devices 4 to 7. The device's number also seeds its
            // random choices.
            var losses = await Task.WhenAll(
                Enumerable
                    .Range(0, devices)
                    .Select(device =>
                        KillRepeatedlyAsync(
                            root.CreateSubdirectory($"Device{device}").FullName,
                            serverAddress,
                            (kills + device) / devices,
                            new Random(device)
                        )
                    )
            );

            var all = losses.SelectMany(static loss => loss).ToArray();
            figures["kills"] = all.Length;
            figures["lost-saves"] = all.Count(static loss => loss is null);
            // Max ignores nulls and returns null only if there is no other value, which then
            // counts as 0.
            figures["lost-seconds"] = all.Max() ?? 0;
        }
        finally
        {
            root.Delete(recursive: true);
        }
    }

    /// <returns>The seconds of progress lost with each kill; null where the save itself was lost.</returns>
    private static async Task<List<double?>> KillRepeatedlyAsync(string folder, Uri server, int kills, Random random)
    {
        var losses = new List<double?>();
        // The first process only provides something to compare with, so a device starts one
        // process more than it counts kills.
        var previous = await RunAndKillAsync(folder, server, random);
        while (losses.Count < kills)
        {
            var next = await RunAndKillAsync(folder, server, random);
            // A process writes its first report before it earns anything, so that report shows
            // what it has loaded.
            var (loaded, before) = (next[0], previous[0]);
            var isIntact = loaded.SaveID == before.SaveID && loaded.Cash >= before.Cash && loaded.KeptCopies == before.KeptCopies;
            // If the previous process reported 100, 101, 102 and 103 and the next one loads 101,
            // the loss runs from the report of 102 to that of 103. If nothing is missing, the last
            // report is compared with itself and gives 0.
            var firstLost = previous.Find(report => report.Cash > loaded.Cash) ?? previous[^1];
            losses.Add(isIntact ? Stopwatch.GetElapsedTime(firstLost.Timestamp, previous[^1].Timestamp).TotalSeconds : null);
            previous = next;
        }

        return losses;
    }

    /// <summary>Every fourth process is killed while it starts, the others while they play.</summary>
    private static async Task<List<DoomedGame.Report>> RunAndKillAsync(string folder, Uri server, Random random)
    {
        string[] arguments = ["crashes", PlayOption, folder, server.ToString(), (random.Next(2) == 0).ToString()];
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        // The first report follows loading and the second the first cash earned; the delay before
        // the kill counts from whichever is chosen.
        var reportsBeforeKill = random.Next(4) == 0 ? 1 : 2;
        var reports = new List<DoomedGame.Report>();
        var killing = Task.CompletedTask;
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (DoomedGame.Report.Parse(line) is not { } report)
                continue;

            reports.Add(report);
            // Equality starts the kill only once, while the loop goes on reading reports until the
            // output closes.
            if (reports.Count == reportsBeforeKill)
                killing = KillAsync(process, TimeSpan.FromSeconds(random.NextDouble() * 1.5));
        }

        await killing;
        await process.WaitForExitAsync();
        // Too few reports mean that the child ended by itself before a kill was due.
        return reports.Count >= reportsBeforeKill ? reports : throw new CannotRunException("The game ended before it was killed.");
    }

    private static async Task KillAsync(Process process, TimeSpan delay)
    {
        await Task.Delay(delay);
        process.Kill();
    }
}
