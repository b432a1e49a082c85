/*
 * Carries one row, and optionally its player's profile, under the service's own lower-case names.
 * CohortisWendrelLeaderboard orders rows by rank and finds a player's row by authUserID.
 */
using Engine.Json;
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>One row of a leaderboard.</summary>
[SuppressMessage("Naming", "CA1708", Justification = "The service names the member playerData.")]
public sealed class LeaderboardScore
{
    /// <summary>
    /// The leaderboard turns away blank IDs before it searches, so a row left at this default is
    /// not found.
    /// </summary>
    public string authUserID { get; set; } = "";

    public long score { get; set; }

    public int rank { get; set; }

    public string? scoreMetadata { get; set; }

    public PlayerData? playerData { get; set; }

    public sealed class PlayerData
    {
        public string playerName { get; set; } = "";

        public JsonMap? summaryPlayerData { get; set; }

        public string? guildID { get; set; }

        public GuildMemberRank guildRank { get; set; }

        public DateTime guildJoinedDateTime { get; set; }

        public DateTime lastSeenDateTime { get; set; }
    }
}
