using System.Text.Json.Nodes;
using Lattix.Kelvra.Guilds.Api;

namespace PDLX.Server.Guilds;

/// <summary>A row of the guild players table.</summary>
/// <param name="Guild">Null outside a guild, where rank and joining date mean nothing.</param>
/// <param name="AppliedTo">The closed guild that the player has asked to join.</param>
internal sealed record Profile(
    string ID,
    string Name,
    JsonObject? Summary,
    JsonObject? Details,
    DateTime Created,
    DateTime LastSeen,
    int Logins,
    DateTime NextRename,
    string? Guild,
    GuildMemberRank Rank,
    DateTime Joined,
    string? AppliedTo,
    DateTime Applied
)
{
    /// <summary>What other players may see.</summary>
    public object Describe() =>
        new
        {
            authUserID = ID,
            playerName = Name,
            summaryPlayerData = Summary,
            guildID = Guild,
            guildRank = Rank.ToString(),
            lastSeenDateTime = LastSeen,
            guildJoinedDateTime = Joined,
        };
}
