/*
 * Simulates careers for each skill in child processes and turns them into tables and figures. A
 * normal run shares out the seeds, starts this same executable once for each batch and reads the
 * careers back as JSON. A child enters the same RunAsync, but the play option leads it to play its
 * seeds, print them and return without figures. Both sides must agree on the order of the
 * arguments and on one career a line.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Engine.Maths;
using Lattix.Saving;
using PDLX.Gameplay.Cars;
using Tests.Play.Career;

namespace Benchmarks;

/// <summary>
/// How fast players of each skill get through the career. Other numbers of players and of days may follow the name. A process has one
/// world, so the players are shared out among several processes.
/// </summary>
public sealed class ProgressBenchmark : IBenchmark
{
    private const string PlayOption = "--play";
    private const int DefaultPlayers = 300;
    private const int DefaultDays = 30;

    /// <summary>A player who wins no prize and no milestone for so long, while some are left, is stuck.</summary>
    private const int StuckDays = 7;

    public string Purpose => "thirty days of the career, by skill";

    public async Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        if (options is [PlayOption, var skillName, var batch, var length])
        {
            Play(Skill.All.Single(skill => skill.Name == skillName), batch.Split(',').Select(Parse), Parse(length));
            return;
        }

        var players = options is [var first, ..] ? Parse(first) : DefaultPlayers;
        // The days are read only from the second of exactly two options; otherwise the default
        // stands.
        var days = options is [_, var second] ? Parse(second) : DefaultDays;
        // Whole division drops any remainder, but each skill keeps at least one player, since the
        // averages and medians need a career.
        var played = await Task.WhenAll(Skill.All.Select(skill => PlayAllAsync(skill, Math.Max(1, players / Skill.All.Count), days)));
        var careers = Skill.All.Zip(played).ToDictionary();
        foreach (var (skill, ofSkill) in careers)
        {
            ProgressTables.WriteDays(skill, ofSkill);
            AddFigures(figures, skill, ofSkill);
        }

        ProgressTables.WriteRivals(careers);
        ProgressTables.WriteMatches(careers);
        figures["skilled-cash-lead"] = Lead(static day => day.CashEarned);
        figures["skilled-parts-lead"] = Lead(static day => day.PartsEarned);
        figures["stuck-players"] = played.SelectMany(static ofSkill => ofSkill).Count(IsStuck);
        figures["skilled-lead"] = Math.Min(figures["skilled-cash-lead"], figures["skilled-parts-lead"]);

        // Compares averages on the last day: 1.5 means that skilled players earned half as much
        // again as casual ones.
        double Lead(Func<DayReport, int> read) =>
            careers[Skill.Skilled].Average(career => read(career.Days[^1]))
            / careers[Skill.Casual].Average(career => read(career.Days[^1]));
    }

    private static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);

    /// <summary>Writes one line of JSON for each career.</summary>
    private static void Play(Skill skill, IEnumerable<int> seeds, int days)
    {
        foreach (var seed in seeds)
        {
            // Seeding before each career keeps its random numbers independent of the careers
            // played earlier in this process.
            SeededRandom.Shared.State = (ulong)seed;
            Console.WriteLine(JsonSerializer.Serialize(SimulatedCareer.Play(skill, days)));
        }
    }

    private static async Task<SimulatedCareer[]> PlayAllAsync(Skill skill, int players, int days)
    {
        // All skills run at once, so each gets its share of the processors, rounded up: 16
        // processors and 3 skills would give (16 + 2) / 3 = 6.
        var processes = (Environment.ProcessorCount + Skill.All.Count - 1) / Skill.All.Count;
        // With 6 processes, seeds 1, 7 and 13 share a batch. Fewer players than processes make
        // fewer batches, not empty ones.
        var batches = Enumerable.Range(1, players).GroupBy(seed => seed % processes);
        var played = await Task.WhenAll(batches.Select(seeds => PlayInProcessAsync(skill, [.. seeds], days)));
        return [.. played.SelectMany(static careers => careers)];
    }

    private static async Task<SimulatedCareer[]> PlayInProcessAsync(Skill skill, int[] seeds, int days)
    {
        string[] arguments = ["progress", PlayOption, skill.Name, string.Join(',', seeds), $"{days}"];
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        var careers = new List<SimulatedCareer>();
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith('{'))
                careers.Add(JsonSerializer.Deserialize<SimulatedCareer>(line)!);
        }

        // The output is read to its end first, because a child blocked on a full pipe would never
        // exit.
        await process.WaitForExitAsync();
        // A child that broke off has printed too few careers, so the count reveals it.
        return careers.Count == seeds.Length ? [.. careers] : throw new CannotRunException($"The game failed for a {skill.Name} player.");
    }

    private static void AddFigures(Figures figures, Skill skill, SimulatedCareer[] careers)
    {
        var days = careers.SelectMany(static career => career.Days).ToArray();
        figures[$"{skill.Name}-most-licence-races"] = careers.Max(static career => career.LicenceRaces);
        // If a career gets there on its third day, two days come before and it counts as 3; if
        // never in 30 days, as 31.
        figures[$"{skill.Name}-second-car-day"] = MedianDay(careers, static day => day.Cars > 1);
        figures[$"{skill.Name}-pro-day"] = MedianDay(careers, static day => day.Groups.Contains(PerformanceGroup.Pro));
        figures[$"{skill.Name}-nitro-day"] = MedianDay(careers, static day => day.Groups.Contains(PerformanceGroup.Nitro));
        figures[$"{skill.Name}-lowest-final-level"] = careers.Min(static career => career.Days[^1].Level);
        figures[$"{skill.Name}-fewest-prizes-left"] = careers.Min(static career => career.Days[^1].PrizesLeft);
        figures[$"{skill.Name}-most-gold"] = days.Max(static day => day.Balances[CurrencyType.Gold]);
        // When no aim has enough races there is nothing to compare, and DefaultIfEmpty makes the
        // figure 0 where Max would throw.
        figures[$"{skill.Name}-matched-miss-points"] = ProgressTables.MissesByAim(careers).Values.Select(Math.Abs).DefaultIfEmpty().Max();
    }

    /// <summary>
    /// Groups the days by the number of prizes left: eight days at the same number above zero make
    /// a career stuck, seven do not.
    /// </summary>
    private static bool IsStuck(SimulatedCareer career) =>
        career.Days.CountBy(static day => day.PrizesLeft).Any(static same => same is { Key: > 0, Value: > StuckDays });

    /// <summary>One more than the days played when most players never get there.</summary>
    private static int MedianDay(SimulatedCareer[] careers, Func<DayReport, bool> isReached) =>
        careers.Select(career => career.Days.TakeWhile(day => !isReached(day)).Count() + 1).Order().ElementAt(careers.Length / 2);
}
