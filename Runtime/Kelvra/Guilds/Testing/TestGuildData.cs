/*
 * Builds the guild, player, leaderboard and friend records that tests start from. Each Create
 * method returns a new record with a new summary or metadata map, so changes made by one test do
 * not show up in the next record. The shared ID constants tie the records together: the members of
 * the guild are also the players named in the leaderboard rows.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Ready-made records around a local player who owns an open guild with one more member.</summary>
public static class TestGuildData
{
    public const string DefaultGuildID = "test-guild";
    public const string LocalPlayerID = "test-owner";
    public const string MemberID = "test-member";
    /// <summary>
    /// Also the maximum reported by TestCohortisWendrelLeaderboard and the contribution limit set
    /// by TestGuildChallenge, so a change here moves all three.
    /// </summary>
    public const int MaxTotalScore = 50;

    /// <summary>
    /// Fixed and in UTC, so that joining times do not depend on the clock or time zone of the
    /// machine. The second member joins one month later, on 24 October 2020.
    /// </summary>
    private static readonly DateTime Founded = new(2020, 9, 24, 16, 16, 0, DateTimeKind.Utc);

    /// <summary>
    /// Summary keys that CreateSummary sets to 0. A name added here appears in the summaries of
    /// both the local player and the other member.
    /// </summary>
    private static readonly string[] SummaryCounters =
    [
        "experience",
        "gamesPlayed",
        "gamesWon",
        "winStreak",
        "bestScore",
        "trophies",
        "itemsOwned",
        "missionsCompleted",
        "eventsEntered",
        "eventsWon",
        "challengePoints",
        "giftsSent",
        "giftsReceived",
        "daysPlayed",
    ];

    /// <summary>
    /// The only ready-made member with an explicit rank; CreatePlayer leaves guildRank at its
    /// default.
    /// </summary>
    public static LoggedInPlayerData CreateLocalPlayer() =>
        new()
        {
            authUserID = LocalPlayerID,
            playerName = "Test Owner",
            summaryPlayerData = CreateSummary(),
            guildRank = GuildMemberRank.Owner,
            guildJoinedDateTime = Founded,
        };

    /// <summary>The second member of the guild.</summary>
    public static GuildPlayerData CreatePlayer() =>
        new()
        {
            authUserID = MemberID,
            playerName = "Test Member",
            summaryPlayerData = CreateSummary(),
            guildJoinedDateTime = Founded.AddMonths(1),
        };

    /// <summary>All its statistics are 0.</summary>
    public static GuildData CreateGuild(string guildID = DefaultGuildID) =>
        new()
        {
            guildID = guildID,
            name = "Test Team",
            isOpen = true,
            memberCount = 1,
            capacity = 20,
            memberMaxInactiveDays = 45,
            metadata = CreateMetadata(),
            stats = new(),
            members = [CreateLocalPlayer(), CreatePlayer()],
        };

    /// <summary>
    /// Non-zero statistics for use in place of the empty ones from CreateGuild, as
    /// TestGuildService.ResetTestGuild does. The reset time lies so far ahead that it does not pass
    /// during a test.
    /// </summary>
    public static GuildStatsData CreateStats() =>
        new()
        {
            lastChallengePoints = 60,
            leaderboardVersion = 5,
            currentChallengePoints = 10,
            guildExperience = 2,
            nextResetDateTime = new(2999, 1, 1, 0, 0, 0, DateTimeKind.Utc),
        };

    /// <summary>Its rows are not in the order of their ranks.</summary>
    public static LeaderboardResult CreateLeaderboardResult() =>
        new()
        {
            maxTotalScore = MaxTotalScore,
            scores =
            [
                new()
                {
                    // The local player comes first here but ranks last: sorting by rank gives the
                    // scores 30, 20, 10. Code that takes list order for rank order therefore shows
                    // up. The scores add up to 60, the same as lastChallengePoints in CreateStats.
                    authUserID = LocalPlayerID,
                    score = 10,
                    rank = 3,
                },
                new()
                {
                    authUserID = MemberID,
                    score = 20,
                    rank = 2,
                },
                new()
                {
                    authUserID = "test-leader",
                    score = 30,
                    rank = 1,
                },
            ],
        };

    /// <summary>Three players without a guild.</summary>
    public static GetPlayersResponse CreateFriends() => new() { playersAndGuilds = [.. Enumerable.Range(1, 3).Select(CreateFriend)] };

    /// <summary>
    /// Called with 1, 2 and 3, so the first friend is test-friend-1, named Test Friend 1. Only the
    /// player part is set.
    /// </summary>
    private static PlayerAndGuildData CreateFriend(int number) =>
        new()
        {
            player = new() { authUserID = $"test-friend-{number}", playerName = $"Test Friend {number}" },
        };

    private static JsonMap CreateSummary()
    {
        // Five entries have values of their own, and the 14 counters bring the map to 19.
        var summary = new JsonMap
        {
            ["version"] = 2,
            ["level"] = 3,
            ["avatarIndex"] = 1,
            ["avatarID"] = "test-avatar",
            ["lastLogin"] = "2020-11-24T16:16:00Z",
        };
        // Runs after the fixed entries, so a counter named like one of them, such as level, would
        // replace its value with 0.
        foreach (var counter in SummaryCounters)
            summary[counter] = 0;
        return summary;
    }

    /// <summary>
    /// Covers text, numbers, flags, an empty text and an empty list, so that readers of the
    /// metadata meet each kind of value.
    /// </summary>
    private static JsonMap CreateMetadata() =>
        new()
        {
            ["logo"] = "test-logo",
            ["minimumRank"] = 5,
            ["happyHour"] = 18,
            ["happyHourInLocalTime"] = true,
            ["country"] = "US",
            ["inviteOnly"] = false,
            ["minimumContribution"] = 0,
            ["rules"] = "",
            ["tags"] = new List<object?>(),
        };
}
