/*
 * Sends the decision on an applicant to the service, refreshes the guild with the answer, and then
 * raises the event by which GuildRoster drops the request. A withdrawn application skips the
 * refresh.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>A player's request to join a closed guild, as the guild's members see it.</summary>
public sealed class GuildMembershipRequest(IPlayer aPlayer, IGuildService guildService)
{
    public event Action<GuildMembershipRequest>? Approved;

    public event Action<GuildMembershipRequest>? Rejected;

    public IPlayer Player { get; } = aPlayer;

    private Guild Guild => Player.Guild ?? throw new InvalidOperationException($"The applicant '{Player.AuthUserId}' has no guild.");

    /// <summary>A player who has joined meanwhile counts as approved; one who has withdrawn raises <see cref="Rejected"/> and fails the task.</summary>
    public async Task ApproveAsync()
    {
        GuildData? newData;
        try
        {
            newData = await DecideAsync(approve: true);
        }
        catch (CohortisGuildAPIException refusal) when (refusal.Code == CohortisReasonCodes.PlayerAlreadyInGuild)
        {
            // A refusal brings no guild record; null makes RefreshGuildAsync choose the overload
            // that works without one.
            newData = null;
        }
        catch (CohortisGuildAPIException refusal) when (refusal.Code == CohortisReasonCodes.NotApplicantOfGuild)
        {
            // Raised before the exception goes on, so that the roster drops the request while the
            // caller still learns of the failure.
            Rejected?.Invoke(this);
            throw;
        }

        await RefreshGuildAsync(newData);
        Approved?.Invoke(this);
    }

    public async Task RejectAsync()
    {
        // If the service refuses, the exception leaves here before the event, and the request
        // stays listed.
        await RefreshGuildAsync(await DecideAsync(approve: false));
        Rejected?.Invoke(this);
    }

    private Task<GuildData> DecideAsync(bool approve) =>
        guildService.GuildAPIService.UpdateGuildApplicantAsync(Guild.Data.guildID, Player.AuthUserId, approve);

    private Task RefreshGuildAsync(GuildData? newData) =>
        newData is null
            ? Guild.RefreshAsync(includePendingMembers: true, includeGuildChallenge: false)
            : Guild.RefreshAsync(newData, includePendingMembers: true, includeGuildChallenge: false);
}
