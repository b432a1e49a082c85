/*
 * Prints simulated careers as text tables and works out how far matched races miss their aim.
 * WriteDays averages the players of one skill by day, WriteRivals sets the skills side by side for
 * each event, and WriteMatches prints what MissesByAim returns. The tables go through WriteRow,
 * which only pads cells, so a header and its rows must supply their cells in the same order. The
 * benchmark also takes a figure from MissesByAim.
 */
using System.Globalization;
using Lattix.Saving;
using PDLX.Content.Data;
using PDLX.RaceEvents;
using Tests.Play.Career;

namespace Benchmarks;

/// <summary>Prints simulated careers for whoever tunes the catalogue.</summary>
internal static class ProgressTables
{
    private static readonly int[] DaysShown = [1, 2, 3, 5, 7, 10, 14, 17, 21, 25, 30, 40, 50, 60];

    /// <summary>
    /// Each title stands beside the function that reads its value, so a new column needs only a new
    /// entry here.
    /// </summary>
    private static readonly (string Title, Func<DayReport, double> Read)[] Columns =
    [
        ("level", static day => day.Level),
        ("steps", static day => day.Milestones),
        ("to win", static day => day.PrizesLeft),
        ("cars", static day => day.Cars),
        ("parts", static day => day.PartsOwned),
        ("upgrades", static day => day.Upgrades),
        ("power", static day => day.Power),
        ("crates", static day => day.Crates),
        ("material", static day => day.PartsEarned),
        ("earned", static day => day.CashEarned),
        ("cash", static day => day.Balances[CurrencyType.Cash]),
        ("gold", static day => day.Balances[CurrencyType.Gold]),
        ("wrenches", static day => day.Balances[CurrencyType.Wrenches]),
        ("tickets", static day => day.Balances[CurrencyType.Tickets]),
        ("dice", static day => day.Balances[CurrencyType.Dice]),
        ("races", static day => day.Races.Count),
        ("won %", static day => PercentWon(day.Races)),
    ];

    /// <summary>The average player of a skill, by day.</summary>
    public static void WriteDays(Skill skill, SimulatedCareer[] careers)
    {
        const int titleWidth = 8;
        WriteRow(skill.Name.PadRight(titleWidth), Columns.Select(static column => column.Title));
        // The first career's length decides for all of them, so the careers must be equally long,
        // and there must be at least one.
        foreach (var day in DaysShown.Where(day => day <= careers[0].Days.Count))
        {
            // Day 1 is at index 0. Each player weighs the same, so "won %" is the mean of the
            // players' percentages, in which a day without races counts as 0.
            var averages = Columns.Select(column => careers.Average(career => column.Read(career.Days[day - 1])));
            // Small averages keep one decimal: 42.31 prints as 42.3, but 1234.4 as 1234.
            WriteRow($"day {day}".PadRight(titleWidth), averages.Select(static value => Format(value, value < 100 ? "0.0" : "0")));
        }
    }

    /// <summary>For each scripted rival and timed run: the player's seconds at the first attempt, and the share of all races won.</summary>
    public static void WriteRivals(IReadOnlyDictionary<Skill, SimulatedCareer[]> careers)
    {
        const int titleWidth = 20;
        // Two cells for each skill, in the dictionary's order. The rows below walk the same
        // dictionary, which keeps them under their headings.
        WriteRow(
            "rival".PadRight(titleWidth),
            ["level", "seconds", .. careers.Keys.SelectMany(static skill => new[] { skill.Name, "won %" })]
        );
        foreach (var raceEvent in CatalogueLoader.Load().RaceEvents.GetItems<RaceEvent>())
        {
            // Skips events whose last setup has no opponent modifier or a replay as opponent. Past
            // this line, rival is not null.
            if (raceEvent.RaceSetup[^1].OpponentModifier is not { Type: not RaceEventOpponentModifier.OpponentType.Replay } rival)
                continue;

            // An event that names a first event shows the unlock level of that one instead of its
            // own.
            string[] setting = [$"{(raceEvent.FirstEvent ?? raceEvent).UnlockLevel}", Format(rival.OpponentTime, "0.00")];
            WriteRow(
                raceEvent.ID.PadRight(titleWidth),
                [.. setting, .. careers.Values.SelectMany(ofSkill => Describe(raceEvent, ofSkill))]
            );
        }
    }

    public static void WriteMatches(IReadOnlyDictionary<Skill, SimulatedCareer[]> careers)
    {
        foreach (var (skill, ofSkill) in careers)
        {
            // The three formats are for above, below and zero: 3.2 points over an aim of 60 print
            // as "60 %: +3.2".
            var misses = MissesByAim(ofSkill)
                .OrderBy(static miss => miss.Key)
                .Select(static miss => $"{miss.Key} %: {miss.Value:+0.0;-0.0;0.0}");
            Console.WriteLine($"{skill.Name} wins of matched races, in points beside their aim of {string.Join(", ", misses)}");
        }
    }

    /// <summary>By how many points the share of matched races won is above their aim, for each aim rounded to ten percent.</summary>
    public static Dictionary<int, double> MissesByAim(SimulatedCareer[] careers)
    {
        // Aims with fewer races are left out, as chance would weigh too much in their share.
        const int fewestRaces = 200;
        // An aim of 0.47 is grouped under 50, but the miss is measured from the unrounded average:
        // 52 % won at an average aim of 0.47 is +5.
        return careers
            .SelectMany(static career => career.Days)
            .SelectMany(static day => day.Races)
            .Where(static race => race.Aim is not null)
            .GroupBy(static race => 10 * (int)MathF.Round(10f * race.Aim!.Value))
            .Where(static races => races.Count() >= fewestRaces)
            .ToDictionary(
                static races => races.Key,
                static races => PercentWon([.. races]) - (100.0 * races.Average(static race => race.Aim!.Value))
            );
    }

    private static string[] Describe(RaceEvent raceEvent, SimulatedCareer[] careers)
    {
        // Players who never tried the event drop out. The others keep their races in the order of
        // play, so the first is the first attempt.
        var attempts = careers
            .Select(career => career.Days.SelectMany(static day => day.Races).Where(race => race.Event == raceEvent.ID).ToArray())
            .Where(static races => races.Length > 0)
            .ToArray();
        // Two empty cells, so that the next skill's cells stay in their columns.
        if (attempts.Length == 0)
            return ["", ""];

        var medianSeconds = attempts.Select(static races => races[0].Seconds).Order().ElementAt(attempts.Length / 2);
        // The share pools all attempts, so a player who raced more often weighs more here than in
        // the median time.
        return [Format(medianSeconds, "0.00"), Format(PercentWon([.. attempts.SelectMany(static races => races)]), "0")];
    }

    /// <summary>
    /// The divisor is at least 1, which turns no races into 0 instead of NaN.
    /// </summary>
    private static double PercentWon(IReadOnlyList<RaceReport> races) =>
        100.0 * races.Count(static race => race.IsWon) / Math.Max(1, races.Count);

    private static string Format(double value, string format) => value.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>
    /// A cell longer than nine characters is not cut and pushes the rest of its row to the right.
    /// </summary>
    private static void WriteRow(string title, IEnumerable<string> cells) =>
        Console.WriteLine(title + string.Concat(cells.Select(static cell => cell.PadLeft(9))));
}
