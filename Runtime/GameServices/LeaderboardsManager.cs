namespace Lattix.GameServices;

/// <summary>Submits scores to the platform's leaderboards and fetches their top rows.</summary>
public static class LeaderboardsManager
{
    /// <param name="scores">Null when nothing was loaded. An entry is null when its player's profile is missing.</param>
    public delegate void ScoresCallback(IReadOnlyList<GameServicesLeaderboardScore?>? scores);

    private static LeaderboardCache Cache => World.State<LeaderboardCache>();

    /// <param name="finishedCallback">Is told whether the platform took the score; not called when nobody is signed in.</param>
    public static void SubmitScore(string leaderboardID, long score, object? metadata, Action<bool>? finishedCallback)
    {
        if (GameServices.IsLoggedIn)
            AsyncUtil.FireAndForget(SubmitAsync());

        async Task SubmitAsync()
        {
            var succeeded = await GameServices.Platform.ReportScoreAsync(leaderboardID, score, metadata?.ToString());
            finishedCallback?.Invoke(succeeded);
        }
    }

    public static void ShowLeaderboards()
    {
        if (GameServices.IsLoggedIn)
            GameServices.Platform.ShowLeaderboards();
    }

    /// <summary>Answers from an earlier fetch that is younger than <paramref name="cachedLife"/> and holds enough rows.</summary>
    /// <param name="social">Friends only.</param>
    public static void LoadScores(string id, LeaderboardScope scope, bool social, TimeSpan cachedLife, ScoresCallback callback, int max)
    {
        var key = (id, scope, social);
        if (Cache.TryGetValue(key, out var cached) && World.Time.GetUtcNow() - cached.Fetched < cachedLife && cached.Covers(max))
        {
            callback(cached.Scores);
            return;
        }

        Cache.Remove(key);
        LoadScores(
            id,
            scope,
            social,
            max,
            scores =>
            {
                if (scores is { Count: > 0 })
                    Cache[key] = new CachedLeaderboard(World.Time.GetUtcNow(), scores, max);
                callback(scores);
            }
        );
    }

    public static void LoadScores(string id, LeaderboardScope scope, bool social, int max, ScoresCallback callback)
    {
        AsyncUtil.FireAndForget(LoadAsync());

        async Task LoadAsync() => callback(await FetchAsync(id, scope, social, max));
    }

    private static async Task<IReadOnlyList<GameServicesLeaderboardScore?>?> FetchAsync(
        string id,
        LeaderboardScope scope,
        bool social,
        int max
    )
    {
        var scores = await GameServices.Platform.LoadTopScoresAsync(id, scope, social, max);
        if (scores.Count == 0)
        {
            Log.W("No scores loaded");
            return null;
        }

        var users = await GameServices.Platform.LoadUsersAsync(scores.Select(static score => score.UserID));
        if (users.Count != scores.Count)
            Log.D($"Different number of scores and users! Scores: {scores.Count}, Users: {users.Count}");
        return
        [
            .. scores.Select(score =>
                users.FirstOrDefault(user => user.ID == score.UserID) is { } user ? new GameServicesLeaderboardScore(score, user) : null
            ),
        ];
    }

    private sealed record CachedLeaderboard(DateTimeOffset Fetched, IReadOnlyList<GameServicesLeaderboardScore?> Scores, int RequestedCount)
    {
        /// <summary>A fetch that returned fewer rows than it asked for holds the whole board.</summary>
        public bool Covers(int count) => RequestedCount >= count || Scores.Count < RequestedCount;
    }

    private sealed class LeaderboardCache : Dictionary<(string ID, LeaderboardScope Scope, bool Social), CachedLeaderboard>;
}
