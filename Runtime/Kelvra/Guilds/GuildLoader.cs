/*
 * Carries the service's view of the local player's membership into GuildInstanceManager and raises
 * the events for joining, requesting and leaving. LoadLocalUserGuild works from the login info
 * already at hand and runs to its end once until SaveGameChanged resets Loaded.
 * ReloadMembershipAsync logs in anew, for when local state may lag behind the service. Guild and
 * GuildModificationWatcher call the Trigger methods once they have changed the membership
 * themselves.
 */
using Engine.Json;
using Engine.Platform;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Util.Device;
using Lattix.Util.Notifications;

namespace Lattix.Kelvra.Guilds;

/// <summary>Loads the local player's guild after a login, and other guilds for the browser.</summary>
public sealed class GuildLoader(IGuildService guildService)
{
    public const string GuildLoadedNotification = "GuildLoaded";

    /// <summary>Also raised for a player who is in no guild.</summary>
    public event Action? LoadFinished;

    public event Action? GuildJoined;

    public event Action? PrivateGuildJoinRequested;

    public event Action? GuildLeft;

    /// <summary>Whether the local player's guild has been loaded for the current save game.</summary>
    public bool Loaded
    {
        get;
        set
        {
            // LoadFinished is raised only on the step from false to true. Setting true twice
            // raises it once, and setting false raises nothing.
            if (field == value)
                return;

            field = value;
            if (value)
                LoadFinished?.Invoke();
        }
    }

    public GuildInstanceManager GuildInstanceManager => guildService.GuildInstanceManager;

    /// <summary>Takes the current and the pending guild from the login info.</summary>
    public void LoadLocalUserGuild()
    {
        Log.D($"{nameof(Loaded)}:{Loaded}, {nameof(guildService.Authenticated)}:{guildService.Authenticated}");
        // Loaded stays false on this return, so a later call can try again.
        if (Loaded || !guildService.Authenticated || ApplicationUtils.InternetReachability == Reachability.NotReachable)
            return;

        if (guildService.CurrentLoginInfo is not { } login)
        {
            Log.E("Tried to load the local user guild, but there is no login info. This is unexpected.");
            return;
        }

        if (login.appliedToGuild is not null)
            GuildInstanceManager.PendingGuild = GuildInstanceManager.GetOrConstructGuild(login.appliedToGuild, temporary: false);
        if (login.guild is not null)
        {
            GuildInstanceManager.CurrentGuild = GuildInstanceManager.GetOrConstructGuild(login.guild, temporary: false);
            // Posted only when there is a guild, unlike LoadFinished.
            NotificationCenter.DefaultCenter.PostNotification(GuildLoadedNotification, notificationSender: null);
        }

        // Set after both guilds, because the setter raises LoadFinished and its listeners should
        // find them in place.
        Loaded = true;
        // The setters above do not raise GuildChanged when they go from null to a guild, so it is
        // raised here.
        GuildInstanceManager.TriggerGuildChangedEvent();
    }

    /// <summary>Takes over a change that the service has made, or one whose answer was lost.</summary>
    public async Task ReloadMembershipAsync()
    {
        var pending = GuildInstanceManager.PendingGuild;
        var login = await guildService.GuildAPIService.LoginAsync();
        // If a guild became current or the pending one changed during the login, this answer is
        // out of date and is dropped.
        if (GuildInstanceManager.CurrentGuild is not null || GuildInstanceManager.PendingGuild != pending)
            return;

        // For an approved request, an answer with a guild and no applied guild sets PendingGuild
        // to null here, and the guild becomes current below. The cache finds it by id, so the
        // object that was pending is the one that becomes current.
        GuildInstanceManager.PendingGuild = GuildInstanceManager.GetOrConstructGuild(login.appliedToGuild, temporary: false);
        GuildInstanceManager.TriggerGuildChangedEvent();
        if (login.guild is { } joined)
            await GuildInstanceManager.GetOrConstructGuild(joined, temporary: false).BecomeCurrentAsync(joined);
    }

    public void SaveGameChanged() => Loaded = false;

    public void SetLoadedForTest() => Loaded = true;

    /// <returns>The guild as anybody may see it; null when there is none.</returns>
    public async Task<Guild?> LoadGuildAsync(string guildID)
    {
        Log.D($"guildID:{guildID}");
        var response = await guildService.GuildAPIService.GetGuildWithIDAsync(guildID);
        // For an id already in the cache, the existing object is updated and returned, which may
        // be the current guild itself.
        return GuildInstanceManager.GetOrConstructGuild(response.guildSurfaceInfo, temporary: false);
    }

    /// <inheritdoc cref="IGuildAPIService.GetAvailableGuildsAsync"/>
    public async Task<IGuildSearchResult> GetAvailableGuildsAsync(IGuildSearchResult? existingResult, List<string>? tags) =>
        await guildService.GuildAPIService.GetAvailableGuildsAsync(tags, existingResult);

    /// <summary>
    /// Returns the bare answer. No Guild object is made or cached from it.
    /// </summary>
    public async Task<GuildResponseInfo> GetGuildWithKeyAsync(string key)
    {
        Log.D($"key:{key}");
        return await guildService.GuildAPIService.GetGuildWithKeyAsync(key);
    }

    public async Task JoinRandomGuildAsync(JsonMap? additionalAnalyticsParameters = null)
    {
        Log.D($"Already in guild:{GuildInstanceManager.HasGuildOrRequest}");
        if (GuildInstanceManager.HasGuildOrRequest)
            throw new CohortisGuildAPIException("Already in a guild", CohortisReasonCodes.PlayerAlreadyInGuild);

        var response = await guildService.GuildAPIService.JoinRandomGuildAsync(excludeGuildIDs: null);
        // In JoinAsync an answer without a full record means a pending request, but here it is an
        // error.
        if (response.guild is not { } fullRecord)
            throw new CohortisGuildAPIException("Failed to join guild - unexpected response object", code: -1);

        var guild = GuildInstanceManager.GetOrConstructGuild(fullRecord, temporary: false);
        // The guild already holds this record, so old and new challenge version are equal, and
        // only the true flag gets the challenge loaded. As the guild is not current yet,
        // CheckIfKicked cannot end a membership here.
        await guild.RefreshAsync(fullRecord, includePendingMembers: false, includeGuildChallenge: true);
        GuildInstanceManager.CurrentGuild = guild;
        GuildAnalytics.GuildJoined(guild.Data.guildID, isPrivate: false, additionalAnalyticsParameters);
        // The refresh raised its change before the manager was listening to this guild, so the
        // manager's own event is raised by hand.
        GuildInstanceManager.TriggerGuildChangedEvent();
        TriggerGuildJoinedEvent();
    }

    public void TriggerGuildJoinedEvent() => GuildJoined?.Invoke();

    public void TriggerPrivateGuildJoinRequestedEvent() => PrivateGuildJoinRequested?.Invoke();

    public void TriggerGuildLeftEvent() => GuildLeft?.Invoke();
}
