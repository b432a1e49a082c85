namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>Where a score has put the player. The fields bear the service's names.</summary>
[SuppressMessage("Style", "IDE0044", Justification = "The deserialiser skips read-only fields.")]
public sealed class SubmitTournamentScoreResponse
{
    private int place;
    private int size;
    private DateTime timestamp = DateTime.UnixEpoch;

    public int Place
    {
        get => place;
        init => place = value;
    }

    /// <summary>The number of players on the leaderboard.</summary>
    public int LeaderboardSize
    {
        get => size;
        init => size = value;
    }

    public DateTime Timestamp
    {
        get => timestamp;
        init => timestamp = value;
    }
}
