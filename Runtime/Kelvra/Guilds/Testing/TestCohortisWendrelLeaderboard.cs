/*
 * Serves leaderboard reads from memory, so that challenge code can run without a request. A read
 * returns GetScoresOverrideData if it is set, and otherwise a result built from the current
 * Points.
 */
using Lattix.GameData;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A leaderboard with one row, whose score a test sets.</summary>
public sealed class TestCohortisWendrelLeaderboard(
    string id,
    Window window,
    int version,
    string? guildID,
    GameplayConfigurationConstantsManager constants,
    IGuildService guildService
)
    : CohortisWendrelLeaderboard(
        id,
        window,
        version,
        guildID,
        IsLargeWindow(window) ? LargeWindowSize : null,
        TimeSpan.FromMinutes(5),
        constants,
        guildService
    )
{
    /// <summary>
    /// Handed to the base class only for a large window; other windows pass null.
    /// </summary>
    private const int LargeWindowSize = 50;

    public long Points { get; set; }

    /// <summary>Answers every read in place of the one row.</summary>
    public LeaderboardResult? GetScoresOverrideData { get; set; }

    /// <summary>
    /// Adds to the total without a cap, and a negative value lowers it.
    /// </summary>
    public void AddPoints(long newPoints) => Points += newPoints;

    /// <summary>
    /// The task is already complete. Points are read at the call: after AddPoints(5) and
    /// AddPoints(3) the row scores 8, but an earlier result keeps its old score.
    /// </summary>
    public override Task<LeaderboardResult> FetchLeaderboardAsync() =>
        Task.FromResult(
            GetScoresOverrideData
                ?? new LeaderboardResult
                {
                    version = 1,
                    maxTotalScore = TestGuildData.MaxTotalScore,
                    scores = [new() { score = Points }],
                }
        );
}
