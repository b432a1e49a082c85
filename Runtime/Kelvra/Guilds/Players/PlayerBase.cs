/*
 * Exposes a player's record through read-only properties and relays its changes to listeners who
 * know only the player. The constructor subscribes to the record's events, and the Raise methods
 * pass them on with the player as argument. Derived classes supply the operations and call the
 * same Raise methods for changes they make themselves.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Players;

/// <summary>Wraps a player's record, and passes its change events on as its own.</summary>
public abstract class PlayerBase : IPlayer
{
    private protected PlayerBase(GuildPlayerData data)
    {
        PlayerData = data;
        // The Raise methods serve as handlers here, so a change event has two sources: the record
        // and a derived class.
        data.NameChanged += RaiseNameChanged;
        data.RankChanged += RaiseRankChanged;
        data.SummaryDataChanged += RaiseSummaryDataChanged;
    }

    public event Action<IPlayer>? Kicked;

    public event Action<IPlayer>? RankChanged;

    public event Action<IPlayer>? SummaryDataChanged;

    public event Action<IPlayer>? NameChanged;

    public event Action<IPlayer>? RemovedRemotely;

    public GuildPlayerData PlayerData { get; }

    public Guild? Guild { get; private protected set; }

    /// <summary>
    /// Read from the record at each access, so a merge shows at once.
    /// </summary>
    public string Name => PlayerData.playerName;

    public string AuthUserId => PlayerData.authUserID;

    public JsonMap? SummaryPlayerData => PlayerData.summaryPlayerData;

    public GuildMemberRank MemberRank => PlayerData.guildRank;

    /// <summary>
    /// ToUniversalTime leaves a UTC value as it is, but treats one of unspecified kind as local
    /// time.
    /// </summary>
    public DateTime JoinedTime => PlayerData.guildJoinedDateTime.ToUniversalTime();

    public abstract bool IsLocalPlayer { get; }

    public abstract bool HasPlayerSummary { get; }

    public abstract void Update(GuildPlayerData data);

    public abstract Task ChangeRankAsync(GuildMemberRank newRank);

    public abstract Task KickAsync();

    /// <summary>
    /// Virtual so that Player can hold the event back during a kick.
    /// </summary>
    public virtual void ReportRemovedRemotely() => RemovedRemotely?.Invoke(this);

    private protected void RaiseKicked() => Kicked?.Invoke(this);

    private protected void RaiseNameChanged() => NameChanged?.Invoke(this);

    private protected void RaiseRankChanged() => RankChanged?.Invoke(this);

    private protected void RaiseSummaryDataChanged() => SummaryDataChanged?.Invoke(this);
}
