using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Ready-made records: a local player who owns an open guild with one more member.</summary>
public static class TestGuildData
{
    public const string DefaultGuildID = "test-guild";

    private static readonly DateTime Founded = new(2020, 9, 24, 16, 16, 0, DateTimeKind.Utc);

    public static LoggedInPlayerData CreateLocalPlayer() =>
        new()
        {
            authUserID = "test-owner",
            playerName = "Test Owner",
            summaryPlayerData = new() { ["version"] = 2, ["level"] = 3 },
            guildRank = GuildMemberRank.Owner,
            guildJoinedDateTime = Founded,
        };

    public static GuildData CreateGuild(string guildID) =>
        new()
        {
            guildID = guildID,
            name = "Test Team",
            isOpen = true,
            memberCount = 1,
            capacity = 20,
            memberMaxInactiveDays = 45,
            members =
            [
                CreateLocalPlayer(),
                new()
                {
                    authUserID = "test-member",
                    playerName = "Test Member",
                    guildJoinedDateTime = Founded.AddMonths(1),
                },
            ],
            stats = new()
            {
                lastChallengePoints = 60,
                leaderboardVersion = 5,
                currentChallengePoints = 10,
                guildExperience = 2,
                nextResetDateTime = new(2999, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            },
        };
}
