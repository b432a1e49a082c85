/*
 * Creates leaderboards on request and shares them by id, window, version and guild.
 * GetOrCreateLeaderboardAsync holds callers back until the player is logged in and Initialize has
 * supplied the size and refresh interval. It then returns the matching entry of the collection or
 * adds a new one. A login failure reported by the guild service faults the pending wait.
 * SaveGameChanged kills and drops the shared leaderboards, while PostScore goes straight to the
 * API service and touches none of them.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>Hands out one watched leaderboard for each id, window, version and guild, until the save game changes.</summary>
public sealed class CohortisWendrelLeaderboardManager
{
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly IGuildService guildService;
    private readonly LeaderboardCollection collection = new();
    private (int MaxSize, TimeSpan RefreshInterval)? settings;
    private TaskCompletionSource? readiness;

    public CohortisWendrelLeaderboardManager(GameplayConfigurationConstantsManager constantsManager, IGuildService guildService)
    {
        this.constantsManager = constantsManager;
        this.guildService = guildService;
        // The field is read when the event fires, so the wait then pending fails; without one, or
        // with one already finished, nothing happens.
        guildService.AuthenticationFailure += failure => readiness?.TrySetException(failure);
    }

    /// <summary>Called after every login.</summary>
    public void Initialize(int maxLargeWindowLeaderboardSize, TimeSpan refreshInterval)
    {
        // Must precede TrySetResult, which can run waiting callers inline, and they read settings
        // at once.
        settings = (maxLargeWindowLeaderboardSize, refreshInterval);
        readiness?.TrySetResult();
    }

    /// <summary>Waits for the login if need be, and fails if that does.</summary>
    public async Task<CohortisWendrelLeaderboard> GetOrCreateLeaderboardAsync(
        string leaderboardId,
        Window window,
        int version,
        string? guildID
    )
    {
        // A login alone is not enough: until the first Initialize there is no size or interval to
        // build with.
        if (!guildService.Authenticated || settings is null)
            await WaitForAuthenticationAsync();

        // No await lies between this lookup and the Add below, so callers resumed one after
        // another share the first one's leaderboard.
        if (collection.ContainsLeaderboard(leaderboardId, window, version, guildID, out var watched))
            return watched;

        Log.D($"Started watching leaderboard: {leaderboardId} with window: {window}");
        var (maxSize, refreshInterval) = settings.GetValueOrDefault();
        // Other windows get null, because the constructor logs a warning for a positive size
        // there.
        int? size = CohortisWendrelLeaderboard.IsLargeWindow(window) ? maxSize : null;
        watched = new CohortisWendrelLeaderboard(
            leaderboardId,
            window,
            version,
            guildID,
            size,
            refreshInterval,
            constantsManager,
            guildService
        );
        collection.Leaderboards.Add(watched);
        return watched;
    }

    /// <summary>Leaves the watched leaderboards as they are: the caller invalidates those that it affects.</summary>
    public async Task<PostedScore<T>> PostScore<T>(string leaderboardId, T score, string? submissionID, string? scoreMetadataJson) =>
        await guildService.LeaderboardAPIService.SubmitLeaderboardScoreAsync(leaderboardId, score, submissionID, scoreMetadataJson);

    public void SaveGameChanged()
    {
        // Killing comes first, so that code still holding an old leaderboard gets an exception
        // instead of another save's rows.
        foreach (var leaderboard in collection.Leaderboards)
            leaderboard.Kill();
        collection.Leaderboards.Clear();
    }

    private Task WaitForAuthenticationAsync()
    {
        // Concurrent callers share a pending source. A finished one, successful or failed, is
        // replaced, so that a new wait lasts until the next Initialize or failure.
        if (readiness is not { Task.IsCompleted: false })
            readiness = new TaskCompletionSource();
        return readiness.Task;
    }

    /// <summary>The watched leaderboards, in the order of their creation.</summary>
    public sealed class LeaderboardCollection
    {
        public List<CohortisWendrelLeaderboard> Leaderboards { get; } = [];

        /// <summary>
        /// All four parts must match exactly; a null guild matches only null, not an empty string.
        /// </summary>
        public CohortisWendrelLeaderboard? GetLeaderboard(string id, Window window, int version, string? guildID) =>
            Leaderboards.Find(board =>
                (board.GetID(), board.GetWindow(), board.GetVersion(), board.GetGuildID()) == (id, window, version, guildID)
            );

        public bool ContainsLeaderboard(
            string id,
            Window window,
            int version,
            string? guildID,
            [NotNullWhen(true)] out CohortisWendrelLeaderboard? leaderboard
        )
        {
            leaderboard = GetLeaderboard(id, window, version, guildID);
            return leaderboard is not null;
        }
    }
}
