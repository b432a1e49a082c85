namespace PDLX.Server.Multiplayer;

/// <summary>A run that can be offered as an opponent.</summary>
internal sealed record Candidate(string GameId, string Track, int TotalMs, bool IsHuman);

/// <summary>Finds the time that a player beats as often as asked, and the run that comes closest to it. Times are milliseconds.</summary>
internal static class Matchmaking
{
    /// <summary>How many of a player's latest runs in a car say how fast the next one will be.</summary>
    public const int RunsConsidered = 7;

    private const double OpponentDeviationMs = 150.0;
    private const double MinPlayerDeviationMs = 50.0;
    private const double MaxPlayerDeviationMs = 400.0;

    /// <summary>Turns the median distance from the median into the standard deviation of a normal distribution.</summary>
    private const double DeviationPerMedianDistance = 1.48;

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
        var usual = Median(recentMs.Select(static time => (double)time));
        var playerDeviation = Math.Clamp(
            DeviationPerMedianDistance * Median(recentMs.Select(time => Math.Abs(time - usual))),
            MinPlayerDeviationMs,
            MaxPlayerDeviationMs
        );
        var advantage = ToDeviations(winRate) * double.Hypot(playerDeviation, OpponentDeviationMs);
        return (int)(usual + advantage + (ToDeviations(random.NextDouble()) * OpponentDeviationMs));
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

    private static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return (sorted[(sorted.Length - 1) / 2] + sorted[sorted.Length / 2]) / 2.0;
    }
}
