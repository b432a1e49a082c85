/*
 * Creates guilds, looks them up and builds the object that the game receives for one. FoundGuild
 * stores the row and leaves the first member to GuildMembership, so an owner joins by the same
 * steps as anyone else. FindGuild gives null for an unknown id, where GetGuild refuses the
 * request. A change is announced as a bare flag without data, so the details come from Describe
 * and not from the push.
 */
using System.Security.Cryptography;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using PDLX.Server.Identity;

namespace PDLX.Server.Guilds;

/// <summary>Stores the guilds, and describes them to the game.</summary>
public static class GuildDirectory
{
    /// <summary>
    /// The insert in FoundGuild names no columns and depends on this order, so a new column has to
    /// be added in both places.
    /// </summary>
    internal const string Schema = """
        CREATE TABLE guilds (
            id TEXT PRIMARY KEY, key TEXT NOT NULL UNIQUE, name TEXT NOT NULL, is_open INTEGER NOT NULL, metadata TEXT NOT NULL,
            max_inactive_days INTEGER NOT NULL, experience INTEGER NOT NULL);
        """;

    /// <summary>Without look-alike characters, and without vowels, which could spell words.</summary>
    private const string KeyAlphabet = "BCDFGHJKLMNPQRSTVWXZ23456789";
    /// <summary>
    /// 28 characters in 6 places give 481,890,304 keys, so a clash is rare but still has to be
    /// handled.
    /// </summary>
    private const int KeyLength = 6;

    private static readonly object ModifiedMessage = new { guildModified = true };

    /// <returns>The new guild's id.</returns>
    public static string FoundGuild(this ServiceContext context, string owner, GuildSettings settings, int experience = 0)
    {
        // What is stored below are the values that Checked returns, not the settings as they came
        // in.
        var (name, isOpen, metadata, maxInactiveDays) = settings.Checked();
        var id = Secrets.CreateID();
        context.Db.Execute(
            $"INSERT INTO guilds VALUES ({id}, {CreateKey(context)}, {name}, {isOpen}, {metadata}, {maxInactiveDays}, {experience})"
        );
        // Writes the guild and the rank of owner into the player's row. The guilds table itself
        // does not record who owns a guild.
        context.Admit(id, owner, GuildMemberRank.Owner);
        return id;
    }

    internal static StoredGuild? FindGuild(this ServiceContext context, string? id) =>
        context.Db.Find<StoredGuild>($"SELECT * FROM guilds WHERE id = {id}");

    internal static StoredGuild GetGuild(this ServiceContext context, string? id) =>
        context.FindGuild(id) ?? throw new RefusalException(CohortisReasonCodes.GuildNotFound, "The team does not exist");

    /// <summary>
    /// A guild of capacity 20 takes another member at 19 and none at 20.
    /// </summary>
    internal static bool HasRoom(this ServiceContext context, StoredGuild guild) => context.MemberIDsOf(guild.ID).Count < guild.Capacity;

    /// <param name="forMember">Adds the members and applicants.</param>
    internal static object? Describe(this ServiceContext context, StoredGuild? guild, bool forMember)
    {
        if (guild is null)
            return null;

        // Versions are whole days since 1970. At noon on 3 January 1970 the version is 2, so the
        // last challenge is version 1 and the next reset is the start of version 3, midnight on 4
        // January.
        var version = ChallengeClock.VersionAt(context.Now);
        // For outsiders, members and applicants are null rather than empty, while the member count
        // is filled in for everyone.
        return new
        {
            guildID = guild.ID,
            guildKey = guild.Key,
            guild.Name,
            guild.IsOpen,
            guild.Metadata,
            guild.Capacity,
            memberCount = context.MemberIDsOf(guild.ID).Count,
            memberMaxInactiveDays = guild.MaxInactiveDays,
            stats = new GuildStatsData
            {
                leaderboardVersion = version,
                currentChallengePoints = context.TotalOf(guild.ID, version),
                lastChallengePoints = context.TotalOf(guild.ID, version - 1),
                nextResetDateTime = ChallengeClock.StartOf(version + 1),
                guildExperience = guild.Experience,
            },
            members = forMember ? context.MembersOf(guild.ID).ConvertAll(static member => member.Describe()) : null,
            applicants = forMember ? context.ApplicantsOf(guild.ID).ConvertAll(static applicant => applicant.Describe()) : null,
        };
    }

    /// <summary>Makes the members' games refresh the guild.</summary>
    /// <param name="except">A member whose game learns of the change from the answer to its own request.</param>
    internal static void AnnounceChange(this ServiceContext context, string guild, string? except = null)
    {
        // With no exception given, the comparison with null holds for every member, so all are
        // told.
        foreach (var member in context.MemberIDsOf(guild).Where(member => member != except))
            context.AnnounceChangeTo(member);
    }

    /// <summary>
    /// Also reaches players whom the announcement to a guild would miss, such as a rejected
    /// applicant or a member just removed.
    /// </summary>
    internal static void AnnounceChangeTo(this ServiceContext context, string player) =>
        context.Push(player, GuildWebSocketMessenger.ModuleID, ModifiedMessage);

    private static string CreateKey(ServiceContext context)
    {
        // Draws again until the key is free. The UNIQUE column would refuse a duplicate, and
        // founding the guild would then fail.
        var key = RandomNumberGenerator.GetString(KeyAlphabet, KeyLength);
        return context.Db.Exists($"SELECT 1 FROM guilds WHERE key = {key}") ? CreateKey(context) : key;
    }
}
