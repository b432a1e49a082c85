using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;

namespace PDLX.Server.Guilds;

/// <summary>What the guild service does by itself as time passes.</summary>
internal static class GuildUpkeep
{
    public const string Schema = "CREATE TABLE challenge_turns (version INTEGER PRIMARY KEY);";

    public static readonly TimeSpan Interval = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan ApprovalDelay = TimeSpan.FromSeconds(30);

    public static void Run(ServiceContext context)
    {
        PullBackFutureDates(context);
        DecideRequests(context);
        var version = ChallengeClock.VersionAt(context.Now);
        if (context.Db.Execute($"INSERT OR IGNORE INTO challenge_turns VALUES ({version})") == 0)
            return;

        // Games read today's scores, and yesterday's for its prizes. A turn more is kept, because one may be due to a clock that was ahead.
        context.Db.Execute(
            $"""
            DELETE FROM challenge_scores
            WHERE version < (SELECT version FROM challenge_turns WHERE version <= {version} ORDER BY version DESC LIMIT 1 OFFSET 2)
            """
        );
        RemoveInactiveMembers(context);
        foreach (var guild in context.Db.Query<string>($"SELECT id FROM guilds"))
            context.AnnounceChange(guild);
    }

    /// <summary>After a clock was ahead, requests and new names would otherwise wait for as long as it was.</summary>
    private static void PullBackFutureDates(ServiceContext context)
    {
        var (now, latestRename) = (context.Now, context.Now + ProfileRoutes.RenameCooldown);
        context.Db.Execute(
            $"""
            UPDATE guild_players
            SET last_seen = min(last_seen, {now}), applied = min(applied, {now}), next_rename = min(next_rename, {latestRename})
            WHERE last_seen > {now} OR applied > {now} OR next_rename > {latestRename}
            """
        );
    }

    /// <summary>The game has no screen for deciding on requests, so the service approves them while there is room.</summary>
    private static void DecideRequests(ServiceContext context)
    {
        var due = context.Db.Query<Profile>(
            $"SELECT * FROM guild_players WHERE applied_to IS NOT NULL AND applied <= {context.Now - ApprovalDelay} ORDER BY applied"
        );
        foreach (var applicant in due)
        {
            if (context.FindGuild(applicant.AppliedTo) is { } guild && context.HasRoom(guild))
                context.Admit(guild.ID, applicant.ID);
            else
                context.Reject(applicant);
        }
    }

    /// <summary>Owners stay, and so do the computer's players, who never log in.</summary>
    private static void RemoveInactiveMembers(ServiceContext context)
    {
        var absent = context.Db.Query<(string Guild, string Player)>(
            $"""
            SELECT g.id, p.id FROM guild_players p JOIN guilds g ON g.id = p.guild
            WHERE p.logins > 0 AND p.rank < {GuildMemberRank.Owner} AND g.max_inactive_days > 0
                AND p.last_seen + g.max_inactive_days * {TimeSpan.MillisecondsPerDay} < {context.Now}
            """
        );
        foreach (var (guild, player) in absent)
            context.Remove(guild, context.GetProfile(player), GuildModifyingChatMessageContent.MessageTypeAutoKicked);
    }
}
