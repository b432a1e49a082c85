using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Answers each call from the function of the same name. A call whose function is not set fails.</summary>
public sealed class TestLeaderboardAPIService : ILeaderboardAPIService
{
    public Func<string, LeaderboardRequestInfo, Task<LeaderboardResult>>? GetLeaderboardAsyncAction { get; set; }

    /// <summary>Takes the arguments of the call, and answers with a <see cref="PostedScore{T}"/> of the score's type.</summary>
    public Func<string, object?, string?, string?, Task<object>>? SubmitLeaderboardScoreAsyncAction { get; set; }

    public DateTime ServerTimeOfLastResponse => default;

    public bool UseResponseTimeAsCurrentTime { get; set; }

    public static Task CleanupTestUsersAsync(string testUserPrefix, List<string> leaderboardIDs) => throw Unfaked.Call();

    public Task<LeaderboardResult> GetLeaderboardAsync(string leaderboardID, LeaderboardRequestInfo requestInfo) =>
        GetLeaderboardAsyncAction?.Invoke(leaderboardID, requestInfo) ?? throw Unfaked.Call();

    public async Task<PostedScore<T>> SubmitLeaderboardScoreAsync<T>(
        string leaderboardID,
        T score,
        string? submissionID,
        string? scoreMetadataJson
    )
    {
        var submit = SubmitLeaderboardScoreAsyncAction ?? throw Unfaked.Call();
        return (PostedScore<T>)await submit(leaderboardID, score, submissionID, scoreMetadataJson);
    }
}
