using Lattix.Kelvra.Leaderboards;

namespace PDLX.Server.Guilds;

/// <summary>The points of the guild challenge. They stay with the guild when the member who earned them leaves.</summary>
public static class ChallengeScores
{
    public const string LeaderboardID = "guild_challenge_points";

    /// <summary>The most that one player can contribute in a day, to all guilds together.</summary>
    public const int MaxTotalScore = 20;

    internal const string Schema = """
        CREATE TABLE challenge_scores (
            guild TEXT NOT NULL, version INTEGER NOT NULL, player TEXT NOT NULL, score INTEGER NOT NULL, metadata TEXT,
            PRIMARY KEY (guild, version, player));
        CREATE INDEX challenge_scores_by_player ON challenge_scores (player, version);
        CREATE TABLE challenge_submissions (player TEXT NOT NULL, id TEXT NOT NULL, PRIMARY KEY (player, id));
        """;

    /// <summary>
    /// Adds points to today's challenge and to the experience of the player's guild, up to the player's limit and to what a full guild
    /// could score: the points of members who have left still count.
    /// </summary>
    /// <param name="submissionID">A submission that has been counted before changes nothing.</param>
    /// <returns>The player's total for this guild today.</returns>
    public static int AddPoints(
        this ServiceContext context,
        string player,
        int points,
        string? submissionID = null,
        string? metadata = null
    )
    {
        var guild =
            context.FindProfile(player)?.Guild
            ?? throw new RefusalException(WendrelReasonCodes.InvalidScore, "Only members of a team can score");
        var version = ChallengeClock.VersionAt(context.Now);
        var isNew =
            submissionID is null
            || context.Db.Execute($"INSERT OR IGNORE INTO challenge_submissions VALUES ({player}, {submissionID})") > 0;
        var ownRoom =
            MaxTotalScore
            - context.Db.Find<int>($"SELECT sum(score) FROM challenge_scores WHERE player = {player} AND version = {version}");
        var guildRoom = (MaxTotalScore * context.GetGuild(guild).Capacity) - context.TotalOf(guild, version);
        if (isNew && Math.Min(points, Math.Min(ownRoom, guildRoom)) is > 0 and var added)
        {
            context.Db.Execute(
                $"INSERT INTO challenge_scores VALUES ({guild}, {version}, {player}, {added}, {metadata}) ON CONFLICT DO UPDATE SET score = score + {added}, metadata = {metadata}"
            );
            context.Db.Execute($"UPDATE guilds SET experience = experience + {added} WHERE id = {guild}");
            context.AnnounceChange(guild, except: player);
        }

        context.MarkSeen(player);
        return context.Db.Find<int>(
            $"SELECT score FROM challenge_scores WHERE guild = {guild} AND version = {version} AND player = {player}"
        );
    }

    internal static int TotalOf(this ServiceContext context, string guild, int version) =>
        context.Db.Find<int>($"SELECT sum(score) FROM challenge_scores WHERE guild = {guild} AND version = {version}");
}
