/*
 * Provides a player whose properties a test sets directly, for code that only reads players.
 * Subscribing to its events has no effect, and the operations that would change a player throw.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Players;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A member made of settable values. Its events are never raised.</summary>
public sealed class TestPlayer : IPlayer
{
    /// <summary>
    /// Empty accessors satisfy the interface without storing handlers, so setting MemberRank or
    /// Name notifies nobody.
    /// </summary>
    public event Action<IPlayer>? Kicked
    {
        add { }
        remove { }
    }

    public event Action<IPlayer>? RankChanged
    {
        add { }
        remove { }
    }

    public event Action<IPlayer>? SummaryDataChanged
    {
        add { }
        remove { }
    }

    public event Action<IPlayer>? NameChanged
    {
        add { }
        remove { }
    }

    public event Action<IPlayer>? RemovedRemotely
    {
        add { }
        remove { }
    }

    public JsonMap? SummaryPlayerData { get; set; }

    public string Name { get; set; } = "";

    public string AuthUserId { get; set; } = "";

    public bool IsLocalPlayer { get; set; }

    public GuildMemberRank MemberRank { get; set; }

    /// <summary>
    /// A fixed UTC default, so that results do not depend on the current time.
    /// </summary>
    public DateTime JoinedTime { get; set; } = new(2021, 8, 9, 0, 0, 0, DateTimeKind.Utc);

    public Guild? Guild { get; set; }

    public bool HasPlayerSummary { get; set; }

    /// <summary>
    /// Built anew at each read from the properties above. Setting guildRank on the returned record
    /// therefore leaves MemberRank as it was; set the property instead.
    /// </summary>
    public GuildPlayerData PlayerData =>
        new()
        {
            authUserID = AuthUserId,
            playerName = Name,
            summaryPlayerData = SummaryPlayerData,
            guildRank = MemberRank,
            guildJoinedDateTime = JoinedTime,
        };

    /// <summary>
    /// Throws, as do the three methods below; use Player for tests of these operations.
    /// </summary>
    public void Update(GuildPlayerData data) => throw Unfaked.Call();

    public Task ChangeRankAsync(GuildMemberRank newRank) => throw Unfaked.Call();

    public Task KickAsync() => throw Unfaked.Call();

    public void ReportRemovedRemotely() => throw Unfaked.Call();
}
