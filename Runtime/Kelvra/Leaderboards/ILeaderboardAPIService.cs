namespace Lattix.Kelvra.Leaderboards;

/// <summary>The web API of the leaderboard service. A refusal or a lost network fails a call with <see cref="WendrelLeaderboardAPIException"/>.</summary>
public interface ILeaderboardAPIService
{
    DateTime ServerTimeOfLastResponse { get; }

    bool UseResponseTimeAsCurrentTime { set; }

    Task<LeaderboardResult> GetLeaderboardAsync(string leaderboardID, LeaderboardRequestInfo requestInfo);

    /// <param name="submissionID">The service counts a submission once, however often it is sent.</param>
    Task<PostedScore<T>> SubmitLeaderboardScoreAsync<T>(string leaderboardID, T score, string? submissionID, string? scoreMetadataJson);
}

/// <summary>Which rows of a leaderboard are read. The names travel to the service.</summary>
public enum Window
{
    Top = 0,
    PlayerCentered = 1,
    Guild = 2,
    Division = 4,
}

public sealed record LeaderboardRequestInfo
{
    public Window Window { get; init; }

    public string? GuildID { get; init; }

    public string? AuthUserID { get; init; }

    /// <summary>0 leaves the number of rows to the service.</summary>
    public int MaxScores { get; init; }

    public int Version { get; init; }
}
