/*
 * Matches the player objects with the guild's record at each Reload: known IDs are updated in
 * place, new ones get an object, and vanished ones are removed. Objects therefore keep their
 * identity and their subscribers across refreshes. Between reloads, the events of members and
 * requests keep the collections, the owner and the guild's record in step with what this device
 * does.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>Keeps one object for each member and applicant in a guild's record, for as long as the record lists them.</summary>
internal sealed class GuildRoster(Guild guild)
{
    public OrderedDictionary<string, IPlayer> Members { get; } = [];

    public OrderedDictionary<string, GuildMembershipRequest> Requests { get; } = [];

    public ILocalPlayer? LocalMember { get; private set; }

    public IPlayer? Owner { get; private set; }

    public void Reload(bool includePendingMembers)
    {
        Log.D("reloading members");
        // The loops run over copies, because updating a member raises events whose handlers may
        // change the guild's own lists.
        ReloadMembers([.. guild.Data.members]);
        if (includePendingMembers)
            ReloadRequests([.. guild.Data.applicants]);
        foreach (var member in Members.Values)
            guild.GuildInstanceManager.UpdatePlayerCache(member.PlayerData, guild);
    }

    /// <summary>
    /// Returns a finished list, so callers can remove entries while looping over it. With the IDs
    /// a, b and c and records for a and c, it gives b.
    /// </summary>
    private static List<string> Missing(IEnumerable<string> ids, GuildPlayerData[] records) =>
        [.. ids.Except(records.Select(static record => record.authUserID))];

    private void ReloadMembers(GuildPlayerData[] records)
    {
        foreach (var record in records)
        {
            if (Members.TryGetValue(record.authUserID, out var member))
                member.Update(record);
            else
                member = AddMember(record);

            if (record.guildRank == GuildMemberRank.Owner)
                Owner = member;
        }

        foreach (var id in Missing(Members.Keys, records))
        {
            // Reported before the removal, so handlers can still find the player among the
            // members.
            Members[id].ReportRemovedRemotely();
            Members.Remove(id);
            guild.GuildInstanceManager.RemovePlayerFromCache(id);
        }
    }

    private IPlayer AddMember(GuildPlayerData record)
    {
        IPlayer member;
        // The local player is represented by the object from the login, so that its rank and
        // rights are the same wherever it is used.
        if (guild.GuildService.LoggedInUser is { } local && local.AuthUserId == record.authUserID)
        {
            member = LocalMember = local;
            local.Update(record, guild);
        }
        else
        {
            member = new Player(guild, record, guild.GuildService);
        }

        Members[record.authUserID] = member;
        // Subscribed after the first update, so a rank change from that update does not reach
        // MemberRankChanged; ReloadMembers sets the owner itself.
        member.Kicked += MemberKicked;
        member.RankChanged += MemberRankChanged;
        return member;
    }

    private void ReloadRequests(GuildPlayerData[] records)
    {
        foreach (var record in records)
        {
            if (Requests.TryGetValue(record.authUserID, out var request))
            {
                request.Player.Update(record);
                continue;
            }

            request = new GuildMembershipRequest(new Player(guild, record, guild.GuildService), guild.GuildService);
            request.Approved += MemberApproved;
            request.Rejected += RemoveRequest;
            Requests[record.authUserID] = request;
        }

        foreach (var id in Missing(Requests.Keys, records))
            Requests.Remove(id);
    }

    private void MemberKicked(IPlayer member)
    {
        Log.D($"id:{member.AuthUserId}, Name:{member.Name}");
        // A member who is already gone must not be subtracted a second time.
        if (!Members.Remove(member.AuthUserId))
            return;

        // Subtracts the number of records really removed: 12 members become 11, but the count
        // stays if the record no longer listed the player.
        guild.Data.memberCount -= guild.Data.members.RemoveAll(record => record.authUserID == member.AuthUserId);
        guild.RaiseGuildChanged(updateIfPending: true);
        guild.GuildInstanceManager.RemovePlayerFromCache(member.AuthUserId);
    }

    private void MemberRankChanged(IPlayer member)
    {
        Log.D($"id:{member.AuthUserId}, Name:{member.Name}, MemberRank:{member.MemberRank}");
        if (member.MemberRank != GuildMemberRank.Owner)
            return;

        Owner = member;
        // A guild has one owner, so a local owner steps down when another member takes over. That
        // raises RankChanged and enters this method again, where the rank of admin ends it at the
        // check above.
        if (LocalMember != member)
            LocalMember?.ReleaseOwnership();
        guild.RaiseGuildChanged(updateIfPending: false);
    }

    private void MemberApproved(GuildMembershipRequest request)
    {
        RemoveRequest(request);
        guild.GuildChallenge?.CurrentVersionLeaderboard?.Invalidate();
    }

    private void RemoveRequest(GuildMembershipRequest request)
    {
        Log.D($"id:{request.Player.AuthUserId}, Name:{request.Player.Name}");
        // The refresh before the event may already have removed the entry; removing it again does
        // nothing.
        Requests.Remove(request.Player.AuthUserId);
    }
}
