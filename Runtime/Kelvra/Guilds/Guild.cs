using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Guilds.Players;
using Lattix.Util.Json;

namespace Lattix.Kelvra.Guilds;

/// <summary>One guild as the game works with it: its record, kept current in place, and live objects for its members.</summary>
public partial class Guild
{
    private readonly ILeaderboardIDProvider leaderboardIDs;
    private readonly GuildRoster roster;
    private Task memberFetch = Task.CompletedTask;

    /// <param name="loadGuildObjects">Builds the objects of members and applicants at once.</param>
    public Guild(GuildData data, IGuildService guildService, ILeaderboardIDProvider leaderboardIDs, bool loadGuildObjects)
    {
        Data = data;
        GuildService = guildService;
        this.leaderboardIDs = leaderboardIDs;
        roster = new GuildRoster(this);
        if (loadGuildObjects)
            ReloadMembers(includePendingMembers: true);
    }

    /// <param name="updateIfPending">The change also matters to a player who has only asked to join.</param>
    public delegate void GuildChangedAction(bool updateIfPending);

    public event GuildChangedAction? GuildChanged;

    public GuildData Data { get; }

    public IGuildService GuildService { get; }

    public GuildInstanceManager GuildInstanceManager => GuildService.GuildInstanceManager;

    /// <summary>The members, by user id.</summary>
    public virtual IReadOnlyDictionary<string, IPlayer> Members => roster.Members;

    /// <summary>Those who ask to join, by user id.</summary>
    public IReadOnlyDictionary<string, GuildMembershipRequest> PendingMembers => roster.Requests;

    /// <summary>Null until the logged-in player has been found among the members.</summary>
    public ILocalPlayer? LocalMember => roster.LocalMember;

    /// <summary>The owner last seen.</summary>
    public IPlayer? Owner => roster.Owner;

    private IGuildAPIService Api => GuildService.GuildAPIService;

    /// <summary>Runs after every update of <see cref="Data"/>.</summary>
    public virtual void InvalidateGuildMetadata() { }

    /// <summary>Brings the member objects in line with <see cref="Data"/>.</summary>
    public void ReloadMembers(bool includePendingMembers) => roster.Reload(includePendingMembers);

    /// <summary>Fetches the guild. Only members get its full record, so an answer without one means that the player was kicked.</summary>
    public async Task RefreshAsync(bool includePendingMembers, bool includeGuildChallenge)
    {
        if ((await Api.GetGuildWithIDAsync(Data.guildID)).guild is { } newData)
            await RefreshAsync(newData, includePendingMembers, includeGuildChallenge);
        else
            HandleKick();
    }

    /// <param name="includeGuildChallenge">Loads the challenge anew even though its version is the same.</param>
    public async Task RefreshAsync(GuildData newGuildData, bool includePendingMembers, bool includeGuildChallenge)
    {
        var (oldVersion, newVersion) = (Data.stats?.leaderboardVersion, newGuildData.stats?.leaderboardVersion);
        Log.D(
            $"Refreshing. {nameof(includePendingMembers)}:{includePendingMembers}. {nameof(includeGuildChallenge)}:{includeGuildChallenge}. "
                + $"Old guild challenge version:{oldVersion}. New guild challenge version:{newVersion}. "
        );
        UpdateData(newGuildData, forceUpdateMembers: true);
        if (includeGuildChallenge || oldVersion != newVersion)
            await LoadGuildChallengeAsync(forceNewFetch: true);

        ReloadMembers(includePendingMembers);
        RaiseGuildChanged(updateIfPending: true);
        CheckIfKicked();
    }

    /// <summary>Refreshes the guild if the member is not known yet.</summary>
    public async Task<IPlayer> FetchMemberAsync(string id)
    {
        if (!Members.ContainsKey(id))
        {
            if (memberFetch.IsCompleted)
                memberFetch = RefreshAsync(includePendingMembers: false, includeGuildChallenge: false);
            await memberFetch;
        }

        if (Members.TryGetValue(id, out var member))
            return member;

        Log.D("Failed to find member");
        throw new CohortisGuildAPIException("Guild refresh complete, but failed to find member", CohortisReasonCodes.NotMemberOfGuild);
    }

    /// <summary>Changes the guild's settings. Nothing is sent when they are the same.</summary>
    public async Task SyncWithServerAsync(bool newOpenState, string newName, JsonMap newMetadataDict, int memberMaxInactiveDays)
    {
        Log.D(
            $"{nameof(newOpenState)}:{newOpenState}, {nameof(newName)}:{newName}, {nameof(memberMaxInactiveDays)}:{memberMaxInactiveDays}"
        );
        var isUnchanged =
            (Data.name, Data.isOpen, Data.memberMaxInactiveDays) == (newName, newOpenState, memberMaxInactiveDays)
            && Data.metadata.HasSameContent(newMetadataDict);
        if (isUnchanged)
            return;

        var settings = new GuildInfoRequest
        {
            name = newName,
            metadata = newMetadataDict,
            isOpen = newOpenState,
            memberMaxInactiveDays = memberMaxInactiveDays,
        };
        UpdateData(await Api.UpdateGuildAsync(Data.guildID, settings), forceUpdateMembers: false);
        ServerSyncCompleted(newMetadataDict);
        ReloadMembers(includePendingMembers: true);
        RaiseGuildChanged(updateIfPending: false);
    }

    public void TriggerGuildChangedForTest(bool updateIfPending) => RaiseGuildChanged(updateIfPending);

    internal void RaiseGuildChanged(bool updateIfPending) => GuildChanged?.Invoke(updateIfPending);

    /// <summary>Runs after the service has taken new settings.</summary>
    protected virtual void ServerSyncCompleted(JsonMap newMetadataDict) { }

    private void UpdateData(GuildData newData, bool forceUpdateMembers)
    {
        Data.Update(newData, forceUpdateMembers);
        InvalidateGuildMetadata();
    }
}
