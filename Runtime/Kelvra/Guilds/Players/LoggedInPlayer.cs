/*
 * Represents the local player as a guild member, judges what their rank allows, and uploads their
 * profile. Changes are written into the record received at login, so CurrentLoginInfo shows them
 * too. GuildRoster passes in newer member data through Update, while UpdatePlayerDataAsync takes
 * over the service's answer; both raise events after the record has changed.
 */
using Engine.Json;
using Lattix.Analytics;
using Lattix.IDs;
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>The local player, from one login to the next. It shares its record with the login info.</summary>
public sealed class LoggedInPlayer(LoggedInPlayerData record, IGuildService guildService) : PlayerBase(record), ILocalPlayer
{
    public override bool IsLocalPlayer => true;

    public override bool HasPlayerSummary => true;

    public DateTime LastSeenDateTime => record.lastSeenDateTime.ToUniversalTime();

    public DateTime CreatedAt => record.createdDateTime;

    public bool CanAdministrate => MemberRank is GuildMemberRank.Admin or GuildMemberRank.Owner;

    public bool CanKick(IPlayer target) => Outranks(target);

    /// <summary>
    /// Nobody rises above owner or falls below member. An admin may promote a member, but may not
    /// demote another admin.
    /// </summary>
    public bool CanChangeRank(IPlayer target, bool up) =>
        target.MemberRank != (up ? GuildMemberRank.Owner : GuildMemberRank.Member) && Outranks(target);

    public void ReleaseOwnership()
    {
        if (MemberRank != GuildMemberRank.Owner)
            return;

        // Changes the local record and sends nothing to the service.
        record.guildRank = GuildMemberRank.Admin;
        RaiseRankChanged();
    }

    public void Update(GuildPlayerData memberData, Guild guild)
    {
        // Set first, so that handlers of a rank change already see the new guild.
        Guild = guild;
        Update(memberData);
    }

    public override void Update(GuildPlayerData data)
    {
        // Kept because MergeWith changes the record in place; the event follows only a real change
        // of rank.
        var oldRank = MemberRank;
        record.MergeWith(data);
        if (MemberRank != oldRank)
            RaiseRankChanged();
    }

    public override Task ChangeRankAsync(GuildMemberRank newRank) =>
        throw new NotSupportedException("Players cannot change their own rank.");

    public override Task KickAsync() => throw new NotSupportedException("Players cannot kick themselves.");

    /// <summary>Uploads name and summary. The summary is stored even when the service refuses the name.</summary>
    public async Task<PlayerNameChangeResult> UpdatePlayerDataAsync(string? playerName, JsonMap? summaryPlayerData)
    {
        // If this call throws, the record stays untouched and no event is raised. The fields
        // besides name and summary are repeated from the record.
        var (login, nameResult) = await guildService.GuildAPIService.UpdatePlayerAsync(
            new PlayerInfoRequest
            {
                vornickDeviceID = VornickIDs.VornickDeviceID,
                vornickGlobalID = VornickIDs.VornickGlobalID,
                playerName = playerName,
                summaryPlayerData = summaryPlayerData,
                metadata = record.metadata,
                platforms = record.platforms?.ToList(),
                countryCode = record.countryCode,
                languageCode = record.languageCode,
                timeZoneOffset = record.timeZoneOffset,
            }
        );

        // The name in the service's answer counts, not the one asked for. An answer that repeats
        // the current name raises no event.
        if (login.player.playerName != Name)
        {
            record.playerName = login.player.playerName;
            RaiseNameChanged();
            LattixAnalyticsEvents.SetUsername(Name);
        }

        // Taken over even when the name is unchanged, so the record holds the latest waiting time.
        record.nextAvailableNameChangeDateTime = login.player.nextAvailableNameChangeDateTime;
        record.nameChangeCooldownDurationTicks = login.player.nameChangeCooldownDurationTicks;
        // Stores the argument itself, null included, and raises the event without comparing it to
        // the old summary.
        record.summaryPlayerData = summaryPlayerData;
        RaiseSummaryDataChanged();
        return nameResult;
    }

    /// <summary>
    /// The comparison is strict, so equals cannot act on each other, and it relies on the enum's
    /// values rising with the rank.
    /// </summary>
    private bool Outranks(IPlayer target) => CanAdministrate && target.MemberRank < MemberRank;
}
