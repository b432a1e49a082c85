using Engine.Json;

namespace Lattix.Util.Net.Services.Tournaments;

// What the real-time service pushes about tournaments, under its own names.

public sealed class TournamentUpdateMessage<TTournamentInfo>
{
    public string? tournamentID { get; init; }

    public TournamentInfo.TournamentServiceState status { get; init; }

    /// <summary>Only the fields that have changed are filled.</summary>
    public TTournamentInfo? config { get; init; }
}

public sealed class TournamentRegistrationMessage
{
    public string? tournamentID { get; init; }

    public string? guildID { get; init; }
}

public sealed class LeaderboardUpdateEntry
{
    /// <summary>The scores of the players, by user id.</summary>
    public Dictionary<string, ScoreUpdateEntry>? scores { get; init; }

    public Dictionary<string, int>? guildScores { get; init; }

    public DateTime timestamp { get; init; } = DateTime.UnixEpoch;
}

public sealed class ScoreUpdateEntry
{
    public long score { get; init; }

    public JsonMap? scoreMetadata { get; init; }

    public string? guildID { get; init; }
}
