using Engine.Json;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>One window of one version of a leaderboard, under the service's names.</summary>
public sealed class LeaderboardResult
{
    public int version { get; set; }

    public DateTime lastResetDateTime { get; set; }

    public DateTime nextResetDateTime { get; set; }

    public string? metricType { get; set; }

    public string? updateType { get; set; }

    /// <summary>The largest score that one player can hold in this version.</summary>
    public int maxTotalScore { get; set; }

    public JsonMap? metadata { get; set; }

    public int divisionID { get; set; }

    public List<LeaderboardScore> scores { get; set; } = [];

    /// <summary>The row of the player who asked, if they have one.</summary>
    public LeaderboardScore? playerScore { get; set; }
}

/// <summary>The answer to a submission.</summary>
public sealed class PostedScore<T>
{
    /// <summary>The player's total after the submission.</summary>
    public T? score { get; set; }

    public int divisionID { get; set; }

    /// <summary>The version that took the score.</summary>
    public int version { get; set; }
}
