namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>Where a score has put the player, under the service's names.</summary>
public sealed class SubmitTournamentScoreResponse
{
    public int place { get; init; }

    /// <summary>The number of players on the leaderboard.</summary>
    public int size { get; init; }

    public DateTime timestamp { get; init; } = DateTime.UnixEpoch;
}
