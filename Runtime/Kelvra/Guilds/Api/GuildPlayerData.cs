using System.ComponentModel.DataAnnotations;
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;

namespace Lattix.Kelvra.Guilds.Api;

/// <summary>A player as the guild service describes them, under the service's names.</summary>
public class GuildPlayerData
{
    public event Action? NameChanged;

    public event Action? RankChanged;

    public event Action? SummaryDataChanged;

    public string authUserID { get; set; } = "";

    [MaxLength(GuildData.MaxNameLength)]
    public string playerName { get; set; } = "";

    /// <summary>What the game tells other players about this one.</summary>
    public JsonMap? summaryPlayerData { get; set; }

    public GuildMemberRank guildRank { get; set; }

    public DateTime lastSeenDateTime { get; set; }

    public DateTime guildJoinedDateTime { get; set; }

    [DoNotSerialize]
    public bool HasPlayerSummary { get; set; } = true;

    /// <summary>Takes over a newer record of the same player, except for the values that it leaves empty.</summary>
    public void MergeWith(GuildPlayerData other)
    {
        var (oldName, oldRank, oldSummary) = (playerName, guildRank, summaryPlayerData);
        guildRank = other.guildRank;
        if (!string.IsNullOrEmpty(other.playerName))
            playerName = other.playerName;
        if (other.guildJoinedDateTime != default && other.guildJoinedDateTime != DateTime.UnixEpoch)
            guildJoinedDateTime = other.guildJoinedDateTime;
        if (other.summaryPlayerData is { Count: > 0 })
        {
            summaryPlayerData = other.summaryPlayerData;
            HasPlayerSummary = other.HasPlayerSummary;
        }

        if (playerName != oldName)
            NameChanged?.Invoke();
        if (guildRank != oldRank)
            RankChanged?.Invoke();
        if (!summaryPlayerData.HasSameContent(oldSummary))
            SummaryDataChanged?.Invoke();
    }

    public override string ToString() => ReflectionSerializer.SerializeToJSON(this, allDataOptional: true);
}
