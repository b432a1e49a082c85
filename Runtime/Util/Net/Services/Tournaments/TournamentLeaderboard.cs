using Engine.Json;

namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>The scores of the player's division, under the service's names.</summary>
public sealed class TournamentLeaderboard<TScore>
{
    public long divisionID { get; set; }

    public TournamentType tournamentType { get; set; }

    public TournamentLeaderboardScore<TScore>[]? scores { get; set; }

    public TournamentGuildInfo[]? guilds { get; set; }

    public bool canPlay { get; set; } = true;

    public bool guildParticipating { get; set; }

    public DateTime timestamp { get; set; } = DateTime.UnixEpoch;
}

public class TournamentLeaderboardScore<TScore>
{
    public string? authUserID { get; init; }

    public string? guildID { get; init; }

    public TScore? score { get; init; }

    public JsonMap? scoreMetadata { get; init; }
}

public sealed class TournamentGuildInfo
{
    public string? guildID { get; init; }

    public string? name { get; init; }

    public string? logoID { get; init; }

    public string? key { get; init; }

    public int memberCount { get; init; }

    public int victoryPoints { get; init; }
}
