/*
 * Holds the guild_players table and the extension methods that insert, look up and touch its rows.
 * A row keeps membership (guild, rank, joined) and a pending request (applied_to, applied) beside
 * the profile, so member and applicant lists are plain queries on this one table. FindProfile
 * yields null for an unknown player, and GetProfile turns that null into a refusal for callers
 * that cannot go on without a row.
 */
using Lattix.Kelvra.Guilds.Api;

namespace PDLX.Server.Guilds;

/// <summary>The players whom the guild service knows.</summary>
public static class GuildProfiles
{
    /// <summary>
    /// Times are integers in milliseconds, which the upkeep relies on when it adds days to
    /// last_seen. A next_rename of 0 lies in the past, so a new row may be renamed at once.
    /// </summary>
    internal const string Schema = """
        CREATE TABLE guild_players (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, summary TEXT, details TEXT, created INTEGER NOT NULL, last_seen INTEGER NOT NULL,
            logins INTEGER NOT NULL DEFAULT 0, next_rename INTEGER NOT NULL DEFAULT 0,
            guild TEXT, rank INTEGER NOT NULL DEFAULT 0, joined INTEGER NOT NULL DEFAULT 0,
            applied_to TEXT, applied INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX guild_players_by_guild ON guild_players (guild);
        CREATE INDEX guild_players_by_request ON guild_players (applied_to);
        """;

    /// <param name="summaryJson">What the game tells other players about this one, as a JSON object.</param>
    public static void AddProfile(this ServiceContext context, string player, string name, string? summaryJson = null) =>
        context.Db.Execute(
            $"INSERT INTO guild_players (id, name, summary, created, last_seen) VALUES ({player}, {name}, {summaryJson}, {context.Now}, {context.Now})"
        );

    internal static Profile? FindProfile(this ServiceContext context, string player) =>
        context.Db.Find<Profile>($"SELECT * FROM guild_players WHERE id = {player}");

    internal static Profile GetProfile(this ServiceContext context, string player) =>
        context.FindProfile(player) ?? throw new RefusalException(CohortisReasonCodes.PlayerNotFound, "The player has no profile");

    /// <summary>The highest rank first; within a rank, the longest-serving member.</summary>
    internal static List<Profile> MembersOf(this ServiceContext context, string guild) =>
        context.Db.Query<Profile>($"SELECT * FROM guild_players WHERE guild = {guild} ORDER BY rank DESC, joined, rowid");

    /// <summary>
    /// The longest-waiting request comes first, and rowid settles requests of the same moment.
    /// </summary>
    internal static List<Profile> ApplicantsOf(this ServiceContext context, string guild) =>
        context.Db.Query<Profile>($"SELECT * FROM guild_players WHERE applied_to = {guild} ORDER BY applied, rowid");

    internal static List<string> MemberIDsOf(this ServiceContext context, string guild) =>
        context.Db.Query<string>($"SELECT id FROM guild_players WHERE guild = {guild}");

    /// <summary>
    /// The max keeps last_seen from moving backwards when the clock is behind the stored time. An
    /// unknown player matches no row, so nothing happens.
    /// </summary>
    internal static void MarkSeen(this ServiceContext context, string player) =>
        context.Db.Execute($"UPDATE guild_players SET last_seen = max(last_seen, {context.Now}) WHERE id = {player}");
}
