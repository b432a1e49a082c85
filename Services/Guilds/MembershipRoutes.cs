/*
 * Handles a player's own joining, leaving and cancelling, and the decisions of admins on
 * applicants and members. Each handler checks the caller, then the target, then makes the change
 * through the shared guild operations and returns GuildRoutes.Answer. Joining an open guild admits
 * at once; joining a closed one only stores a request, which an admin settles through Decide or
 * the periodic upkeep settles later. Room is checked both when asking and when approving, since a
 * guild can fill up in between.
 */
using Engine.Maths;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Collections;
using static Lattix.Kelvra.Guilds.Api.CohortisReasonCodes;
using static Lattix.Kelvra.Guilds.Chat.GuildModifyingChatMessageContent;

namespace PDLX.Server.Guilds;

/// <summary>Answers the requests to join and leave, and those of admins about applicants and members.</summary>
internal static class MembershipRoutes
{
    /// <summary>
    /// The first matching case wins, so a body with both a join and a leave only joins. Leave and
    /// cancel need a guild id, and without one they fall through to the refusal. Each case returns
    /// the id of the guild to describe.
    /// </summary>
    public static object ChangeOwn(ServiceRequest request) =>
        GuildRoutes.Answer(
            request,
            request.Body<OwnChange>() switch
            {
                { Join: { } choice } => Join(request, choice),
                { Leave.GuildID: { } guild } => Leave(request, guild),
                { Cancel.GuildID: { } guild } => Cancel(request, guild),
                _ => throw RefusalException.Invalid("The body names no change."),
            }
        );

    public static object Decide(ServiceRequest request)
    {
        var (guild, _) = GuildRoutes.RequireAdmin(request);
        var applicant = request.FindProfile(request.Route("player"));
        // Members are told apart first, for a more exact reason. An unknown player passes this
        // test as null but fails the next, so the applicant exists from there on.
        if (applicant?.Guild == guild)
            throw new RefusalException(PlayerAlreadyInGuild, "The player is already a member");
        if (applicant?.AppliedTo != guild)
            throw new RefusalException(NotApplicantOfGuild, "The player has not asked to join");

        switch (request.Body<Decision>().Action)
        {
            case "approved":
                // Only approval needs room; a full guild can still reject.
                request.Admit(RequireRoom(request, request.GetGuild(guild)).ID, applicant.ID);
                break;
            case "rejected":
                request.Reject(applicant);
                break;
            case var other:
                throw RefusalException.Invalid($"The action '{other}' is unknown.");
        }

        return GuildRoutes.Answer(request, guild);
    }

    /// <summary>Admins act only on lower ranks, and grant no rank above their own.</summary>
    public static object ChangeMember(ServiceRequest request)
    {
        var (guild, ownRank) = GuildRoutes.RequireAdmin(request);
        var member = request.FindProfile(request.Route("player"));
        if (member?.Guild != guild)
            throw new RefusalException(TargetPlayerNotInGuild, "The player is not in the team");

        var change = request.Body<MemberChange>();
        // Null when no rank change was sent; an unknown rank throws here, before anything changes.
        var newRank = change.ModifyRank?.Parse();
        // Comparing a null newRank yields false, so a kick depends on the first test alone. That
        // test also stops callers from acting on themselves, as their rank equals their own. An
        // admin may raise a lower member to admin, but no higher.
        if (member.Rank >= ownRank || newRank > ownRank)
            throw new RefusalException(NoPermission, "Your rank does not allow this");

        // A rank change takes precedence over a kick in the same body. A kick must repeat the id
        // from the route, so a mismatch removes nobody.
        if (newRank is { } rank)
            request.SetRank(guild, member, rank);
        else if (change.Kick == member.ID)
            request.Remove(guild, member, MessageTypeKicked);
        else
            throw RefusalException.Invalid("The body names no change of this member.");
        return GuildRoutes.Answer(request, guild);
    }

    private static string Join(ServiceRequest request, Choice choice)
    {
        GuildRoutes.RequireUnattached(request);
        var guild = RequireRoom(
            request,
            choice.SelectionType == "random" ? Pick(request, choice.ExcludeGuildIDs ?? []) : request.GetGuild(choice.GuildID)
        );
        // An open guild takes the player at once. For a closed one, pending requests are limited
        // to the guild's capacity: with a capacity of 20 and 20 waiting, the next is refused.
        if (guild.IsOpen)
        {
            request.Admit(guild.ID, request.Player);
        }
        else if (request.ApplicantsOf(guild.ID).Count >= guild.Capacity)
        {
            throw new RefusalException(GuildFull, "More players are asking to join this team than it has room for");
        }
        else
        {
            // The time stored in applied is what the upkeep measures its approval delay from.
            request.Db.Execute($"UPDATE guild_players SET applied_to = {guild.ID}, applied = {request.Now} WHERE id = {request.Player}");
            request.AnnounceChange(guild.ID);
        }

        return guild.ID;
    }

    private static string Leave(ServiceRequest request, string guild)
    {
        var caller = request.GetProfile(request.Player);
        if (caller.Guild != guild)
            throw new RefusalException(NotMemberOfGuild, "You are not a member of this team");

        request.Remove(guild, caller, MessageTypeLeft);
        return guild;
    }

    private static string Cancel(ServiceRequest request, string guild)
    {
        // The id must match the pending request, so an outdated cancel cannot drop a newer request
        // to another guild.
        var caller = request.GetProfile(request.Player);
        if (caller.AppliedTo != guild)
            throw new RefusalException(NotApplicantOfGuild, "You have not asked to join this team");

        request.DropRequest(caller);
        return guild;
    }

    private static StoredGuild Pick(ServiceRequest request, string[] excluded)
    {
        // Full and excluded guilds are dropped before the draw, so it cannot land on one that
        // would be refused.
        var candidates = request
            .Db.Query<StoredGuild>($"SELECT * FROM guilds WHERE is_open ORDER BY rowid")
            .FindAll(guild => !excluded.Contains(guild.ID) && request.HasRoom(guild));
        // The seed is the request's time, and the candidates are in a fixed order, so the same
        // moment and candidates give the same guild.
        return candidates.RandomElement(new SeededRandom((ulong)request.Now.Ticks))
            ?? throw new RefusalException(NoGuildSearchResultsAvailable, "No open team has room");
    }

    /// <summary>
    /// Returns the guild itself so that the check can wrap an argument.
    /// </summary>
    private static StoredGuild RequireRoom(ServiceRequest request, StoredGuild guild) =>
        request.HasRoom(guild) ? guild : throw new RefusalException(GuildFull, "The team is full");

    private sealed record OwnChange(Choice? Join = null, Choice? Leave = null, Choice? Cancel = null);

    private sealed record Choice(string? GuildID = null, string? SelectionType = null, string[]? ExcludeGuildIDs = null);

    private sealed record Decision(string Action);

    private sealed record MemberChange(RankChange? ModifyRank = null, string? Kick = null);

    private sealed record RankChange(string GuildRank)
    {
        /// <summary>
        /// TryParse also accepts numbers as text, even ones that no rank has, such as "99";
        /// IsDefined refuses those. Names must match in case.
        /// </summary>
        public GuildMemberRank Parse() =>
            Enum.TryParse<GuildMemberRank>(GuildRank, out var rank) && Enum.IsDefined(rank)
                ? rank
                : throw RefusalException.Invalid($"The rank '{GuildRank}' is unknown.");
    }
}
