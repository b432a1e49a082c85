namespace PDLX.Server.Multiplayer;

/// <summary>A run that can be offered as an opponent.</summary>
public sealed record Candidate(string GameId, string Track, int TotalMs, bool IsHuman);

/// <summary>Finds the time that a player beats as often as asked, and the run that comes closest to it. Times are milliseconds.</summary>
public static class Matchmaking
{
    /// <summary>How many of a player's latest runs in a car say how fast the next one will be.</summary>
    public const int RunsConsidered = 7;

    /// <summary>A player's older games are dropped, and with them the memory of whom they were driven against.</summary>
    public const int GamesKeptPerPlayer = 40;

    private const double OpponentDeviationMs = 150.0;
    private const double MinPlayerDeviationMs = 50.0;
    private const double MaxPlayerDeviationMs = 400.0;

    /// <summary>A logit divided by this is close to the quantile of the standard normal distribution.</summary>
    private const double LogitPerDeviation = 1.7;

    private const double MostExtremeRate = 0.02;

    // How far a run may miss the target. Human runs are scarce and more interesting, so they may miss it by more.
    private const int HumanToleranceMs = 400;
    private const int RivalToleranceMs = 150;

    /// <summary>
    /// Draws the opponent's time around the player's usual one. It is a draw, because a steady player would beat a fixed time always
    /// or never.
    /// </summary>
    /// <param name="recentMs">The player's latest runs; at least one.</param>
    public static int DrawTargetMs(IReadOnlyList<int> recentMs, double winRate, Random random)
    {
        var usual = Median(recentMs);

        // A botched run loses far more than a fine one gains, so the outliers count: they decide how safe a large advantage is.
        var deviation = Math.Sqrt(recentMs.Average(time => Math.Pow(time - usual, 2)));
        var playerDeviation = Math.Clamp(deviation, MinPlayerDeviationMs, MaxPlayerDeviationMs);
        var advantage = ToDeviations(winRate) * double.Hypot(playerDeviation, OpponentDeviationMs);
        return (int)(usual + advantage + (ToDeviations(random.NextDouble()) * OpponentDeviationMs));
    }

    /// <summary>The runs of the seeded rivals in these performance groups.</summary>
    public static IEnumerable<Candidate> FindRivals(IReadOnlyCollection<string> groups)
    {
        var seed = RivalSeed.Shipped;
        return seed
            .Rivals.Where(rival => groups.Contains(seed.Vehicles[rival.Vehicle].PerformanceGroup))
            .Select(static rival => new Candidate(rival.GameId, rival.Track, rival.TotalMs, IsHuman: false));
    }

    /// <returns>Null when no run is close enough.</returns>
    public static Candidate? Pick(IEnumerable<Candidate> candidates, int targetMs) =>
        candidates
            .Where(run => Math.Abs(run.TotalMs - targetMs) <= (run.IsHuman ? HumanToleranceMs : RivalToleranceMs))
            .OrderByDescending(static run => run.IsHuman)
            .ThenBy(run => Math.Abs(run.TotalMs - targetMs))
            .FirstOrDefault();

    private static double ToDeviations(double probability)
    {
        var bounded = Math.Clamp(probability, MostExtremeRate, 1.0 - MostExtremeRate);
        return Math.Log(bounded / (1.0 - bounded)) / LogitPerDeviation;
    }

    private static double Median(IEnumerable<int> values)
    {
        var sorted = values.Order().ToArray();
        return (sorted[(sorted.Length - 1) / 2] + sorted[sorted.Length / 2]) / 2.0;
    }
}
