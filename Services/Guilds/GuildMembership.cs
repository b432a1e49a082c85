/*
 * Each change first updates the player's row and then sends what follows from it: the chat
 * channel, a notice in the chat and a refresh for the members. The profiles passed along were read
 * before the update, and later steps rely on the former application or rank they still hold.
 * Removing a member can lead on to SetRank, when an owner leaves, or to Dissolve, when nobody is
 * left.
 */
using Lattix.Kelvra.Guilds.Api;
using static Lattix.Kelvra.Guilds.Chat.GuildModifyingChatMessageContent;

namespace PDLX.Server.Guilds;

/// <summary>Changes who belongs to a guild and at which rank, and tells the members. Whether a player may ask for it is the caller's check.</summary>
public static class GuildMembership
{
    public static void Admit(this ServiceContext context, string guild, string player, GuildMemberRank rank = GuildMemberRank.Member)
    {
        // Has to be read before the update clears applied_to, because the application decides
        // below between "joined" and "approved".
        var profile = context.GetProfile(player);
        context.Db.Execute(
            $"UPDATE guild_players SET guild = {guild}, rank = {rank}, joined = {context.Now}, applied_to = NULL WHERE id = {player}"
        );
        // The history goes out before the notice is posted, so the new member receives the notice
        // once, as a live message.
        context.OpenChannel(guild, player);
        context.PostNotice(guild, profile.AppliedTo is null ? MessageTypeJoined : MessageTypeApproved, profile, "joined the team");
        // Players who join directly learn of it from the answer to their own request. An approved
        // applicant made no request just now and must be told.
        context.AnnounceChange(guild, except: profile.AppliedTo is null ? player : null);
    }

    internal static void DropRequest(this ServiceContext context, Profile applicant)
    {
        context.Db.Execute($"UPDATE guild_players SET applied_to = NULL WHERE id = {applicant.ID}");
        if (applicant.AppliedTo is { } guild)
            context.AnnounceChange(guild);
    }

    internal static void Reject(this ServiceContext context, Profile applicant)
    {
        context.DropRequest(applicant);
        // An applicant is not a member, so the announcement to the guild does not reach them.
        context.AnnounceChangeTo(applicant.ID);
    }

    /// <summary>A guild has one owner: the former one steps down to admin.</summary>
    internal static void SetRank(this ServiceContext context, string guild, Profile member, GuildMemberRank rank)
    {
        // The former owner must step down first. After the promotion this update would match the
        // new owner too and demote both.
        if (rank == GuildMemberRank.Owner)
            context.Db.Execute($"UPDATE guild_players SET rank = {GuildMemberRank.Admin} WHERE guild = {guild} AND rank = {rank}");
        context.Db.Execute($"UPDATE guild_players SET rank = {rank} WHERE id = {member.ID}");
        context.PostNotice(guild, MessageTypeRankChanged, member, $"is now {rank}");
        context.AnnounceChange(guild);
    }

    /// <summary>The next in rank succeeds an owner, and a guild ends with its last member.</summary>
    internal static void Remove(this ServiceContext context, string guild, Profile member, string noticeType)
    {
        // Comes first so that the member no longer counts when the remaining ones are listed, told
        // or promoted.
        context.Db.Execute($"UPDATE guild_players SET guild = NULL, rank = {GuildMemberRank.Member} WHERE id = {member.ID}");
        context.Db.Execute($"DELETE FROM chat_reactions WHERE player = {member.ID}");
        context.OpenChannel(guild: null, member.ID);
        context.AnnounceChangeTo(member.ID);
        if (context.MembersOf(guild) is not [var successor, ..])
        {
            Dissolve(context, guild);
            return;
        }

        context.PostNotice(guild, noticeType, member, noticeType == MessageTypeLeft ? "left the team" : "was removed from the team");
        // SetRank announces the change itself, so only the other branch has to. The rank tested is
        // the one held before the removal, since the row already says Member.
        if (member.Rank == GuildMemberRank.Owner)
            context.SetRank(guild, successor, GuildMemberRank.Owner);
        else
            context.AnnounceChange(guild);
    }

    private static void Dissolve(ServiceContext context, string guild)
    {
        // Applicants are released first, so that none is left waiting for a guild that is gone.
        // Deleting the messages takes their reactions along through the trigger.
        context.ApplicantsOf(guild).ForEach(context.Reject);
        context.Db.Execute($"DELETE FROM chat_messages WHERE guild = {guild}");
        context.Db.Execute($"DELETE FROM guilds WHERE id = {guild}");
    }
}
