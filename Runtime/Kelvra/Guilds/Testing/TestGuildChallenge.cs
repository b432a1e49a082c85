/*
 * Runs a guild challenge on two in-memory leaderboards, one for the current version and one for
 * the previous. AddPointsAsync adds to the current leaderboard and then to the submitted count,
 * and can be told to fail between the two.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A challenge that counts points in memory, without a contribution limit.</summary>
public sealed class TestGuildChallenge : GuildChallenge
{
    private readonly TestCohortisWendrelLeaderboard current;

    public TestGuildChallenge(Guild guild, string leaderboardID, GameplayConfigurationConstantsManager constants)
        : base(guild, leaderboardID, guild.GuildService)
    {
        // Kept in a field of the test type, because AddPoints is declared there. Version 1 is
        // current and version 0 is previous.
        current = CreateLeaderboard(version: 1);
        CurrentVersionLeaderboard = current;
        PreviousVersionLeaderboard = CreateLeaderboard(version: 0);

        TestCohortisWendrelLeaderboard CreateLeaderboard(int version) =>
            new(TestGuild.LeaderboardID, Window.Guild, version, guildID: "a", constants, guild.GuildService);
    }

    public bool SimulateAddChallengePointFailure { get; set; }

    public DateTime ResetAtForTest { get; set; }

    public override DateTime ResetAt => ResetAtForTest;

    public override async Task<long> AddPointsAsync(int points, string submissionID)
    {
        // Comes before the addition, because DoGetCurrentLocalSubmittedScoreAsync sets the
        // submitted count to 0.
        await GetCurrentLocalSubmittedScoreAsync();
        current.AddPoints(points);
        // With 5 points, a simulated failure leaves the leaderboard 5 higher and the submitted
        // count unchanged.
        if (SimulateAddChallengePointFailure)
            throw new WendrelLeaderboardAPIException("Test failure exception", code: 0);

        SubmittedPointsForCurrentVersion += points;
        // The full amount counts as accepted; MaxLocalContribution is not checked here.
        return points;
    }

    protected override Task DoGetCurrentLocalSubmittedScoreAsync()
    {
        SubmittedPointsForCurrentVersion = 0;
        MaxLocalContribution = TestGuildData.MaxTotalScore;
        return Task.CompletedTask;
    }
}
