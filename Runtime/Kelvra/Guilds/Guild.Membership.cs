/*
 * Sends the player's create, join, withdraw and leave requests to the service and records the
 * outcome in the shared GuildInstanceManager, whose CurrentGuild and PendingGuild are read back by
 * IsCurrent and IsPending. A join answered with a full record goes through BecomeCurrentAsync, and
 * one without makes the guild pending. If the service refuses because it already counts the player
 * as a member or applicant, the membership is reloaded instead of failing. LeaveAsync and
 * HandleKick both finish in EndMembership.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Chat;

namespace Lattix.Kelvra.Guilds;

// How the guild becomes the local player's pending or current one, and how that ends.
public partial class Guild
{
    private bool IsCurrent => GuildInstanceManager.CurrentGuild == this;

    private bool IsPending => GuildInstanceManager.PendingGuild == this;

    /// <summary>Founds the guild with the settings in <see cref="Data"/>.</summary>
    public async Task CreateAsync()
    {
        Log.D($"name:{Data.name}");
        var settings = new GuildInfoRequest
        {
            name = Data.name,
            metadata = Data.metadata,
            isOpen = Data.isOpen,
            memberMaxInactiveDays = Data.memberMaxInactiveDays,
        };
        GuildData created;
        try
        {
            created = await Api.CreateGuildAsync(settings);
        }
        catch (CohortisGuildAPIException refusal) when (HasGuildOrRequest(refusal))
        {
            // The guild found this way may be a different object from this one, so a normal return
            // does not prove that this guild was founded.
            await GuildService.GuildLoader.ReloadMembershipAsync();
            return;
        }

        // The setter of CurrentGuild caches the player with this Data and raises
        // CurrentGuildLoaded, so the record and the members are filled in first.
        UpdateData(created, forceUpdateMembers: true);
        ReloadMembers(includePendingMembers: true);
        GuildInstanceManager.CurrentGuild = this;
        GuildAnalytics.GuildCreated(Data.guildID);
        RaiseGuildChanged(updateIfPending: false);
        GuildService.GuildLoader.TriggerGuildJoinedEvent();
    }

    /// <summary>Makes an open guild the current one, and a closed guild the pending one.</summary>
    public async Task JoinAsync(JsonMap? additionalAnalyticsParameters = null)
    {
        Log.D($"guildID:{Data.guildID}, already in guild:{GuildInstanceManager.HasGuildOrRequest}");
        // Only local state is checked here. A membership that only the service knows of passes,
        // and comes back as the refusal caught below.
        if (GuildInstanceManager.HasGuildOrRequest)
            throw new CohortisGuildAPIException("Must leave guild first", code: 0);

        GuildResponseInfo response;
        try
        {
            response = await Api.JoinGuildAsync(Data.guildID);
        }
        catch (CohortisGuildAPIException refusal) when (HasGuildOrRequest(refusal))
        {
            await GuildService.GuildLoader.ReloadMembershipAsync();
            return;
        }

        GuildAnalytics.GuildJoined(Data.guildID, isPrivate: response.guild is null, additionalAnalyticsParameters);
        if (response.guild is { } fullRecord)
        {
            await BecomeCurrentAsync(fullRecord);
            return;
        }

        GuildService.GuildLoader.TriggerPrivateGuildJoinRequestedEvent();
        GuildInstanceManager.PendingGuild = this;
        // Setting PendingGuild from null raises nothing, and OnPendingGuildChanged passes a change
        // on only when the flag is true, so this call announces the request.
        RaiseGuildChanged(updateIfPending: true);
    }

    /// <summary>Takes the request back. If it was approved meanwhile, the player leaves the guild.</summary>
    /// <returns>Whether the answer carried this guild's full record.</returns>
    public async Task<bool> WithdrawJoinRequestAsync()
    {
        Log.D($"guildID:{Data.guildID}");
        GuildResponseInfo response;
        try
        {
            response = await Api.CancelGuildApplicationAsync(Data.guildID);
        }
        catch (CohortisGuildAPIException refusal) when (refusal.Code == CohortisReasonCodes.NotApplicantOfGuild && IsPending)
        {
            // If the player turns out not to be a member either, LeaveAsync gets NotMemberOfGuild
            // and still ends normally.
            GuildInstanceManager.PendingGuild = null;
            await LeaveAsync();
            return false;
        }

        Log.D("withdraw success");
        // Another guild may have become the pending one during the await, and that one must stay.
        if (IsPending)
            GuildInstanceManager.PendingGuild = null;
        return response.guild?.guildID == Data.guildID;
    }

    public async Task LeaveAsync()
    {
        Log.D($"guildID:{Data.guildID}");
        GuildInstanceManager.CurrentlyLeavingGuild = true;
        GuildInstanceManager.RemoveGuildFromCache(Data.guildID);
        try
        {
            await Api.LeaveGuildAsync(Data.guildID);
            Log.D("leave group success");
            EndMembership();
        }
        catch (Exception failure)
        {
            Log.D("leave group failure");
            // Not being a member is what leaving aims at, so this refusal ends the membership like
            // a success. Other failures are rethrown and leave CurrentGuild as it was.
            if (failure is not CohortisGuildAPIException { Code: CohortisReasonCodes.NotMemberOfGuild })
                throw;
            EndMembership();
        }
        finally
        {
            GuildInstanceManager.CurrentlyLeavingGuild = false;
        }
    }

    /// <summary>
    /// The guild becomes current before the refresh, which raises GuildChanged near its end. If
    /// loading fails earlier, the catch raises it instead, because the player is a member all the
    /// same.
    /// </summary>
    internal async Task BecomeCurrentAsync(GuildData fullRecord)
    {
        GuildInstanceManager.CurrentGuild = this;
        GuildService.GuildLoader.TriggerGuildJoinedEvent();
        try
        {
            await RefreshAsync(fullRecord, includePendingMembers: false, includeGuildChallenge: true);
        }
        catch (Exception)
        {
            RaiseGuildChanged(updateIfPending: false);
            throw;
        }
    }

    /// <summary>The game knows of neither when the answer to an earlier request was lost.</summary>
    private static bool HasGuildOrRequest(CohortisGuildAPIException refusal) =>
        refusal.Code is CohortisReasonCodes.PlayerAlreadyInGuild or CohortisReasonCodes.PlayerAlreadyApplicantInGuild;

    /// <summary>
    /// Runs at the end of a refresh, after ReloadMembers, so LocalMember is compared with the new
    /// list.
    /// </summary>
    private void CheckIfKicked()
    {
        if (LocalMember is null || !Members.Values.Contains(LocalMember))
            HandleKick();
    }

    private void HandleKick()
    {
        // Guilds that are merely looked at also get here, since the player is not among their
        // members. There is no membership to end for them.
        if (!IsCurrent)
            return;

        Log.D($"guildID:{Data.guildID}");
        GuildInstanceManager.RemoveGuildFromCache(Data.guildID);
        EndMembership();
    }

    /// <summary>
    /// The chat is shut down before the setter of CurrentGuild raises GuildChanged. After a
    /// withdrawn request this guild may never have been current, and then CurrentGuild is left
    /// alone.
    /// </summary>
    private void EndMembership()
    {
        GuildService.GuildChatService.TryShutdown();
        if (IsCurrent)
            GuildInstanceManager.CurrentGuild = null;
        GuildService.GuildLoader.TriggerGuildLeftEvent();
    }
}
