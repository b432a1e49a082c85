/*
 * Keeps the record of another player in step with the guild service and announces the outcome
 * through the events of its base class. Update merges a newer record, while ChangeRankAsync and
 * KickAsync ask the service first and raise their event after it has answered. A kick and a remote
 * removal can overlap, so KickAsync and ReportRemovedRemotely share two flags that decide which
 * one is announced.
 */
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Json;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>A member or applicant other than the local player.</summary>
public sealed class Player : PlayerBase
{
    private readonly IGuildService guildService;
    private bool isBeingKicked;
    private bool wasRemovedRemotely;

    public Player(Guild? guild, GuildPlayerData data, IGuildService guildService)
        : base(data)
    {
        Guild = guild;
        this.guildService = guildService;
    }

    public override bool IsLocalPlayer => false;

    public override bool HasPlayerSummary => PlayerData.HasPlayerSummary;

    public override void Update(GuildPlayerData data)
    {
        // Compared before the merge, because Name, SummaryPlayerData and MemberRank read the very
        // record that MergeWith changes.
        var isRenamed = data.playerName != Name;
        var hasNewSummary = !data.summaryPlayerData.HasSameContent(SummaryPlayerData);
        var oldRank = MemberRank;
        PlayerData.MergeWith(data);

        if (isRenamed)
            RaiseNameChanged();
        if (MemberRank != oldRank)
            RaiseRankChanged();
        if (hasNewSummary)
            RaiseSummaryDataChanged();
    }

    public override async Task ChangeRankAsync(GuildMemberRank newRank)
    {
        if (MemberRank == newRank || Guild is not { } guild)
            return;

        await guildService.GuildAPIService.UpdateGuildMemberRankAsync(guild.Data.guildID, AuthUserId, newRank);
        // Reached only if the service accepted the change; an exception leaves the old rank in
        // place.
        PlayerData.guildRank = newRank;
        await guild.RefreshAsync(includePendingMembers: false, includeGuildChallenge: false);
        RaiseRankChanged();
    }

    public override async Task KickAsync()
    {
        // Set before the request is awaited, so that a removal reported meanwhile does not raise
        // RemovedRemotely.
        isBeingKicked = true;
        if (Guild is not { } guild)
            return;

        try
        {
            await guildService.GuildAPIService.KickGuildMemberAsync(guild.Data.guildID, AuthUserId);
        }
        catch (CohortisGuildAPIException refusal) when (refusal.Code == CohortisReasonCodes.TargetPlayerNotInGuild)
        {
            // The player had already left the guild. Without a reported removal this still counts
            // as a kick; other errors go to the caller.
            if (wasRemovedRemotely)
                return;
        }

        RaiseKicked();
    }

    public override void ReportRemovedRemotely()
    {
        wasRemovedRemotely = true;
        if (!isBeingKicked)
            base.ReportRemovedRemotely();
    }
}
