/*
 * Tests a guild's dealings with a server whose record, guilds.Remote, and replies the tests
 * control: refreshes, kicks, leaving, joining, join requests, ranks and settings. A test changes
 * the record or replaces an API action, then triggers the code by a direct call or by Notify,
 * which delivers a chat notice that makes the guild fetch its record again. Much of it concerns
 * refusals, where the reason code decides whether the request failed or its goal was already
 * reached.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Guilds.Testing;

namespace Tests.Runtime.Kelvra.Guilds;

public sealed class GuildTests : IDisposable
{
    private readonly OfflineGuilds guilds = new();
    private int timesLeft;

    /// <summary>
    /// Counts departures, so that tests can tell a guild that was left from one whose reference was
    /// merely cleared.
    /// </summary>
    public GuildTests() => guilds.Service.GuildLoader.GuildLeft += () => timesLeft++;

    private Guild Guild => guilds.Guild;

    public void Dispose() => guilds.Dispose();

    [Fact]
    public void A_refresh_keeps_the_objects_of_those_who_stay_and_reports_those_who_are_gone()
    {
        // Held from before the refreshes, because the point is that this same object is updated
        // and not replaced. In the remote list it is the entry at index 1.
        var member = Guild.Members[TestGuildData.MemberID];
        var events = new List<string>();
        member.SummaryDataChanged += _ => events.Add("summary");
        member.RemovedRemotely += _ => events.Add("removed");

        guilds.Remote.members[1].playerName = "Renamed";
        Notify();
        Assert.Same(member, Guild.Members[TestGuildData.MemberID]);
        Assert.Equal("Renamed", member.Name);

        guilds.Remote.members.RemoveAt(1);
        Notify();
        // Renaming the member changed Name but raised no summary event, so the removal is the only
        // entry.
        Assert.Equal(["removed"], events);
        Assert.Single(Guild.Members);
    }

    /// <summary>
    /// The local player is taken off the record in each case. With no refusal the fetched record
    /// shows the kick; with NoPermission the refusal itself does; with GuildNotFound the guild is
    /// kept and GuildLeft is not raised.
    /// </summary>
    [Theory]
    [InlineData("the record no longer lists the player", null, true)]
    [InlineData("access is refused", CohortisReasonCodes.NoPermission, true)]
    [InlineData("any other failure keeps the guild", CohortisReasonCodes.GuildNotFound, false)]
    public void A_notice_in_the_chat_reveals_a_kick(string rule, int? refusal, bool isKicked)
    {
        guilds.Remote.members.RemoveAt(0);
        guilds.Test.ExpectError("Refused");
        if (refusal is { } code)
            guilds.Api.GetGuildWithIDAsyncAction = () => OfflineGuilds.Refuse<GuildResponseInfo>(code);

        Notify();

        // The rule text serves only as the message shown if the case fails.
        Assert.True((isKicked, isKicked ? 1 : 0) == (guilds.Manager.CurrentGuild is null, timesLeft), rule);
    }

    [Theory]
    [InlineData(CohortisReasonCodes.NotMemberOfGuild, true)]
    [InlineData(CohortisReasonCodes.NetworkError, false)]
    public void A_refused_leave_counts_only_if_the_player_is_no_member(int code, bool hasLeft)
    {
        // NotMemberOfGuild means that the goal is already reached, so the call ends normally and
        // the guild is cleared. A network error reaches the caller and the guild stays. Either way
        // the leaving flag is reset.
        guilds.Api.LeaveGuildAsyncAction = _ => OfflineGuilds.Refuse<GuildResponseInfo>(code);

        var failure = Record.Exception(() => guilds.Test.Await(Guild.LeaveAsync()));

        Assert.Equal(
            (hasLeft, hasLeft, false),
            (failure is null, guilds.Manager.CurrentGuild is null, guilds.Manager.CurrentlyLeavingGuild)
        );
    }

    [Theory]
    [InlineData(CohortisReasonCodes.PlayerAlreadyInGuild)]
    [InlineData(CohortisReasonCodes.PlayerAlreadyApplicantInGuild)]
    public void A_player_who_already_has_a_guild_or_a_request_gets_that_one(int code)
    {
        var isMember = code == CohortisReasonCodes.PlayerAlreadyInGuild;
        guilds.Remote.guildID = "theirs";
        guilds.Api.JoinGuildAsyncAction = _ => OfflineGuilds.Refuse<GuildResponseInfo>(code);
        guilds.Api.CreateGuildAsyncAction = _ => OfflineGuilds.Refuse<GuildData>(code);
        // Join and create are both refused, so the guild the player already has can only be
        // learned from a new login, which reports it as a membership or as an application.
        TestGuildAPIService.LoginAsyncAction = () =>
            Task.FromResult(isMember ? new LoginInfo { guild = guilds.Remote } : new LoginInfo { appliedToGuild = guilds.Remote });

        foreach (var request in (Func<Task>[])[() => Guild.JoinAsync(), Guild.CreateAsync])
        {
            // Cleared before each request, so that the second one can't pass on what the first one
            // left behind.
            guilds.Manager.CurrentGuild = guilds.Manager.PendingGuild = null;
            guilds.Test.Await(request());

            Assert.Equal("theirs", (isMember ? guilds.Manager.CurrentGuild : guilds.Manager.PendingGuild)?.Data.guildID);
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData(CohortisReasonCodes.NotMemberOfGuild)]
    public void Withdrawing_a_request_that_was_just_decided_leaves_the_guild(int? refusal)
    {
        guilds.Manager.CurrentGuild = null;
        guilds.Manager.PendingGuild = Guild;
        // This refusal says the request is no longer open, so the player may have been accepted in
        // the meantime. The code then leaves the guild as well.
        guilds.Api.CancelGuildApplicationAsyncAction = static _ =>
            OfflineGuilds.Refuse<GuildResponseInfo>(CohortisReasonCodes.NotApplicantOfGuild);
        guilds.Api.LeaveGuildAsyncAction = _ =>
            refusal is { } code ? OfflineGuilds.Refuse<GuildResponseInfo>(code) : Task.FromResult(new GuildResponseInfo());

        // False says that the request itself was not withdrawn. The result is the same whether
        // leaving works or is refused because the player was no member: nothing is pending and
        // GuildLeft is raised once.
        Assert.False(guilds.Test.Await(Guild.WithdrawJoinRequestAsync()));

        Assert.Equal((null, 1), (guilds.Manager.PendingGuild, timesLeft));
    }

    [Theory]
    [InlineData(CohortisReasonCodes.PlayerAlreadyInGuild, "approved", false)]
    [InlineData(CohortisReasonCodes.NotApplicantOfGuild, "rejected", true)]
    [InlineData(CohortisReasonCodes.GuildFull, "open", true)]
    public void A_refused_approval_ends_as_its_code_says(int code, string expected, bool fails)
    {
        guilds.Remote.applicants.Add(new() { authUserID = "applicant" });
        // Brings the new applicant into Guild.PendingMembers, from which the request is taken.
        Notify();
        var (request, outcome) = (Guild.PendingMembers["applicant"], "open");
        request.Approved += _ => outcome = "approved";
        request.Rejected += _ => outcome = "rejected";
        guilds.Api.UpdateGuildApplicantAsyncAction = (_, _, _) => OfflineGuilds.Refuse<GuildData>(code);

        var failure = Record.Exception(() => guilds.Test.Await(request.ApproveAsync()));

        // An applicant who is already in a guild counts as approved and nothing is thrown. One who
        // is no longer an applicant counts as rejected, and the caller gets the exception. A full
        // guild throws too but leaves the request pending.
        Assert.Equal((expected, fails, expected == "open"), (outcome, failure is not null, Guild.PendingMembers.Count == 1));
    }

    /// <summary>
    /// The other player's rank must be lower than one's own, so an admin can't touch another admin,
    /// and an MVP has no such rights even over a member. An admin may promote a member but not
    /// demote one.
    /// </summary>
    [Theory]
    [InlineData(GuildMemberRank.Owner, GuildMemberRank.Admin, true, true)]
    [InlineData(GuildMemberRank.Admin, GuildMemberRank.Member, true, false)]
    [InlineData(GuildMemberRank.Admin, GuildMemberRank.Admin, false, false)]
    [InlineData(GuildMemberRank.MVP, GuildMemberRank.Member, false, false)]
    public void Admins_act_on_lower_ranks_only(GuildMemberRank own, GuildMemberRank other, bool mayKickAndPromote, bool mayDemote)
    {
        var (local, target) = (Guild.LocalMember!, new TestPlayer { MemberRank = other });
        local.PlayerData.guildRank = own;

        Assert.Equal(
            (mayKickAndPromote, mayKickAndPromote, mayDemote),
            (local.CanKick(target), local.CanChangeRank(target, up: true), local.CanChangeRank(target, up: false))
        );
    }

    [Fact]
    public void Unchanged_settings_are_not_sent_whatever_kind_of_list_holds_the_tags()
    {
        // The stored tags are a List and the new ones an array, so comparing them by reference or
        // by type would see a change where there is none.
        Guild.Data.metadata = new() { ["tags"] = new List<object?> { "Kind" } };
        var same = new JsonMap { ["tags"] = new[] { "Kind" } };

        // Ends without an exception, which shows that no request was made. The second call differs
        // only in the open state, and that is enough for one.
        guilds.Test.Await(Guild.SyncWithServerAsync(newOpenState: true, Guild.Data.name, same, 45));

        // The double fails every request that reaches it.
        Assert.Throws<NotSupportedException>(() =>
            guilds.Test.Await(Guild.SyncWithServerAsync(newOpenState: false, Guild.Data.name, same, 45))
        );
    }

    [Fact]
    public void Only_unknown_players_are_looked_up_and_only_once()
    {
        var asked = new List<string>();
        ((TestGuildInstanceManager)guilds.Manager).GetGuildDataForPlayersFromBaseClass = true;
        // Records the IDs sent to the server over both calls, to show which lookups the manager
        // answers by itself.
        guilds.Api.GetPlayersInfoAsyncAction = ids =>
        {
            asked.AddRange(ids);
            return Task.FromResult(TestGuildData.CreateFriends());
        };
        var friends = TestGuildData.CreateFriends().playersAndGuilds.ConvertAll(static friend => friend.player.authUserID);

        // The member ID is passed last but comes first in the result: known players are answered
        // from the guild at hand, and only the friends are asked for.
        var found = guilds.Test.Await(guilds.Manager.GetGuildDataForPlayersAsync([.. friends, TestGuildData.MemberID]));
        guilds.Test.Await(guilds.Manager.GetGuildDataForPlayersAsync(friends));

        Assert.Equal([TestGuildData.MemberID, .. friends], found.Select(static entry => entry.player.authUserID));
        // The second call has added nothing, because the friends found by the first are
        // remembered.
        Assert.Equal(friends, asked);
    }

    private void Notify()
    {
        // The message is only a trigger and names nobody. What changes is decided by guilds.Remote
        // or the replaced API action, so set those up before calling Notify.
        var notice = new GuildModifyingChatMessageContent(GuildModifyingChatMessageContent.MessageTypeKicked, "Somebody was removed");
        ((TestGuildChatService)guilds.Service.GuildChatService).MockMessagesReceived(
            realTime: true,
            [new DefaultGuildChatMessage(new(), notice, "")]
        );
        // Lets the refresh that the notice started finish before the caller asserts.
        guilds.Test.AdvanceFrames(1);
    }
}
