using System.Globalization;
using Engine.Maths;
using PDLX.Gameplay.Cars;
using Tests.Play.Career;

namespace Benchmarks;

/// <summary>How fast players of each skill get through the career. An option gives another number of players.</summary>
public sealed class ProgressBenchmark : IBenchmark
{
    private const int Players = 300;
    private const int Days = 30;

    private static readonly int[] DaysShown = [1, 2, 3, 5, 7, 10, 14, 17, 21, 25, 30];

    private static readonly (string Title, Func<DayReport, double> Read)[] Columns =
    [
        ("level", static day => day.Level),
        ("steps", static day => day.Milestones),
        ("cars", static day => day.Cars),
        ("parts", static day => day.Parts),
        ("upgrades", static day => day.Upgrades),
        ("power", static day => day.Power),
        ("crates", static day => day.Crates),
        ("cash", static day => day.Cash),
        ("gold", static day => day.Gold),
        ("wrenches", static day => day.Wrenches),
        ("tickets", static day => day.Tickets),
        ("races", static day => day.Races),
        ("won %", static day => 100.0 * day.Wins / Math.Max(1, day.Races)),
    ];

    public string Purpose => "thirty days of the career, by skill";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var players = options is [var number] ? int.Parse(number, CultureInfo.InvariantCulture) : Players;
        var runs = new RunTable();
        SeededRandom.Shared.State = 1;
        foreach (var skill in Skill.All)
        {
            var careers = Enumerable.Range(0, Math.Max(1, players / Skill.All.Count)).Select(_ => Play(skill, runs)).ToArray();
            WriteRow(skill.Name, Columns.Select(static column => column.Title));
            foreach (var day in DaysShown)
                WriteRow($"day {day}", Columns.Select(column => Format(careers.Average(career => column.Read(career.Days[day - 1])))));

            figures[$"{skill.Name}-most-licence-races"] = careers.Max(static career => career.LicenceRaces);
            figures[$"{skill.Name}-second-car-day"] = MedianDay(careers, static day => day.Cars > 1);
            figures[$"{skill.Name}-pro-day"] = MedianDay(careers, static day => day.Groups.Contains(PerformanceGroup.Pro));
            figures[$"{skill.Name}-nitro-day"] = MedianDay(careers, static day => day.Groups.Contains(PerformanceGroup.Nitro));
            figures[$"{skill.Name}-lowest-final-level"] = careers.Min(static career => career.Days[^1].Level);
        }

        return Task.CompletedTask;
    }

    private static Career Play(Skill skill, RunTable runs)
    {
        using var player = new SimulatedPlayer(skill, runs);
        var days = Enumerable.Range(0, Days).Select(_ => player.PlayDay()).ToArray();
        return new Career(days, player.LicenceRaces);
    }

    /// <summary>One more than the days played when most players never get there.</summary>
    private static int MedianDay(Career[] careers, Func<DayReport, bool> isReached) =>
        careers.Select(career => career.Days.TakeWhile(day => !isReached(day)).Count() + 1).Order().ElementAt(careers.Length / 2);

    private static string Format(double value) => value.ToString(value < 100 ? "0.0" : "0", CultureInfo.InvariantCulture);

    private static void WriteRow(string title, IEnumerable<string> cells) =>
        Console.WriteLine(title.PadRight(8) + string.Concat(cells.Select(static cell => cell.PadLeft(9))));

    private sealed record Career(DayReport[] Days, int LicenceRaces);
}
