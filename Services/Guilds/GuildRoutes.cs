/*
 * Handles browsing, finding, founding and editing guilds, and supplies the checks and the answer
 * that the membership routes use too. A handler that changes something first runs RequireAdmin or
 * RequireUnattached, which throw a refusal before anything is written, then makes the change and
 * ends in Answer. Answer reads guild and caller from the database again, so what it returns
 * reflects the change just made.
 */
using Lattix.Kelvra.Guilds.Api;
using static Lattix.Kelvra.Guilds.Api.CohortisReasonCodes;

namespace PDLX.Server.Guilds;

/// <summary>Answers the requests that find, found and edit guilds.</summary>
internal static class GuildRoutes
{
    private const int PageSize = CohortisGuildSearchResult.SearchResultsPerPage;

    /// <summary>Lists the guilds that have all the tags, oldest first, so that pages stay stable. Indices count from 1.</summary>
    public static object Browse(ServiceRequest request)
    {
        var start = request.Query<int>("startIndex");
        // EXCEPT leaves the wanted tags that the guild lacks, and NOT EXISTS keeps the guild if
        // none are left: for "a" and "b", a guild with only "a" leaves "b" and drops out. Without
        // wanted tags every guild matches. One row beyond the page is read to learn whether
        // another page follows.
        var matches = request.Db.Query<StoredGuild>(
            $"""
            SELECT * FROM guilds
            WHERE NOT EXISTS (SELECT value FROM json_each({request.QueryList(
                "tags"
            )}) EXCEPT SELECT value FROM json_each(metadata, '$.tags'))
            ORDER BY rowid LIMIT {PageSize + 1} OFFSET {start - 1L}
            """
        );
        // The extra row is cut off again and only decides nextIndex, where 0 means that there are
        // no more pages.
        return new
        {
            guilds = matches.Take(PageSize).Select(guild => request.Describe(guild, forMember: false)).ToList(),
            nextIndex = matches.Count > PageSize ? start + PageSize : 0,
        };
    }

    /// <summary>A guild that does not exist is an empty answer, not an error.</summary>
    public static object Find(ServiceRequest request) =>
        Answer(
            request,
            request.OptionalQuery("authUserID") is { } member
                ? request.FindProfile(member)?.Guild
                : request.OptionalQuery("guildID")
                    ?? request.Db.Find<string>(
                        $"SELECT id FROM guilds WHERE key = {request.OptionalQuery("guildKey")?.Trim().ToUpperInvariant()}"
                    )
        );

    public static object Create(ServiceRequest request)
    {
        RequireUnattached(request);
        return Answer(request, request.FoundGuild(request.Player, request.Body<GuildSettings>()));
    }

    public static object Edit(ServiceRequest request)
    {
        var (guild, _) = RequireAdmin(request);
        // Checked throws before the update, so a bad body changes nothing. All four columns are
        // overwritten: the body is the complete settings, not a patch.
        var (name, isOpen, metadata, maxInactiveDays) = request.Body<GuildSettings>().Checked();
        request.Db.Execute(
            $"UPDATE guilds SET name = {name}, is_open = {isOpen}, metadata = {metadata}, max_inactive_days = {maxInactiveDays} WHERE id = {guild}"
        );
        // The caller is left out because the answer already brings the new state.
        request.AnnounceChange(guild, except: request.Player);
        return Answer(request, guild);
    }

    /// <summary>Anybody sees a guild's surface; only a member gets the full record.</summary>
    public static object Answer(ServiceRequest request, string? guildID)
    {
        var guild = request.FindGuild(guildID);
        // Membership is looked up after the handler's change, so a player who has just left a
        // guild gets only its surface.
        var isMember = request.FindProfile(request.Player)?.Guild == guildID;
        return new
        {
            guildSurfaceInfo = request.Describe(guild, forMember: false),
            guild = isMember ? request.Describe(guild, forMember: true) : null,
        };
    }

    /// <returns>The guild of the route, and the caller's rank in it.</returns>
    public static (string Guild, GuildMemberRank Rank) RequireAdmin(ServiceRequest request)
    {
        var (guild, caller) = (request.GetGuild(request.Route("guild")).ID, request.GetProfile(request.Player));
        if (caller.Guild != guild)
            throw new RefusalException(NotMemberOfGuild, "You are not a member of this team");

        // Ranks compare by their enum values, so the order of those values decides who counts as
        // an admin.
        return caller.Rank >= GuildMemberRank.Admin
            ? (guild, caller.Rank)
            : throw new RefusalException(NoPermission, "Only the team's admins can do this");
    }

    public static void RequireUnattached(ServiceRequest request)
    {
        // A pending request blocks as much as a membership does, which keeps a player from being
        // tied to two guilds at once.
        var caller = request.GetProfile(request.Player);
        if (caller.Guild is not null)
            throw new RefusalException(PlayerAlreadyInGuild, "You are already in a team");
        if (caller.AppliedTo is not null)
            throw new RefusalException(PlayerAlreadyApplicantInGuild, "You have already asked to join a team");
    }
}
