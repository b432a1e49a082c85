using Lattix.GameData;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A challenge that counts points in memory, without a contribution limit.</summary>
public sealed class TestGuildChallenge : GuildChallenge
{
    private const int MaxTotalScore = 50;

    private readonly CountingLeaderboard current;

    public TestGuildChallenge(Guild guild, string leaderboardID, GameplayConfigurationConstantsManager constants)
        : base(guild, leaderboardID, guild.GuildService)
    {
        current = new CountingLeaderboard(version: 1, constants, guild.GuildService);
        CurrentVersionLeaderboard = current;
        PreviousVersionLeaderboard = new CountingLeaderboard(version: 0, constants, guild.GuildService);
    }

    public bool SimulateAddChallengePointFailure { get; set; }

    public DateTime ResetAtForTest { get; set; }

    public override DateTime ResetAt => ResetAtForTest;

    public override async Task<long> AddPointsAsync(int points, string submissionID)
    {
        await GetCurrentLocalSubmittedScoreAsync();
        current.Points += points;
        if (SimulateAddChallengePointFailure)
            throw new WendrelLeaderboardAPIException("Test failure exception", code: 0);

        SubmittedPointsForCurrentVersion += points;
        return points;
    }

    protected override Task DoGetCurrentLocalSubmittedScoreAsync()
    {
        SubmittedPointsForCurrentVersion = 0;
        MaxLocalContribution = MaxTotalScore;
        return Task.CompletedTask;
    }

    private sealed class CountingLeaderboard(int version, GameplayConfigurationConstantsManager constants, IGuildService guildService)
        : CohortisWendrelLeaderboard(
            TestGuild.LeaderboardID,
            Window.Guild,
            version,
            "a",
            size: null,
            TimeSpan.FromMinutes(5),
            constants,
            guildService
        )
    {
        public long Points { get; set; }

        public override Task<LeaderboardResult> FetchLeaderboardAsync() =>
            Task.FromResult(
                new LeaderboardResult
                {
                    version = GetVersion(),
                    maxTotalScore = MaxTotalScore,
                    scores = [new() { score = Points }],
                }
            );
    }
}
