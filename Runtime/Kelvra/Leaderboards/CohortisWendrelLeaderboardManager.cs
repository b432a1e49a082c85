using Lattix.GameData;
using Lattix.Kelvra.Guilds;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>Hands out one watched leaderboard for each id, window, version and guild, until the save game changes.</summary>
public sealed class CohortisWendrelLeaderboardManager
{
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly IGuildService guildService;
    private readonly Dictionary<(string ID, Window Window, int Version, string? GuildID), CohortisWendrelLeaderboard> leaderboards = [];
    private (int MaxSize, TimeSpan RefreshInterval)? settings;
    private TaskCompletionSource? readiness;

    public CohortisWendrelLeaderboardManager(GameplayConfigurationConstantsManager constantsManager, IGuildService guildService)
    {
        this.constantsManager = constantsManager;
        this.guildService = guildService;
        guildService.AuthenticationFailure += failure => readiness?.TrySetException(failure);
    }

    /// <summary>Called after every login.</summary>
    public void Initialize(int maxLargeWindowLeaderboardSize, TimeSpan refreshInterval)
    {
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
        if (!guildService.Authenticated || settings is null)
            await WaitForAuthenticationAsync();

        var key = (leaderboardId, window, version, guildID);
        if (leaderboards.TryGetValue(key, out var watched))
            return watched;

        Log.D($"Started watching leaderboard: {leaderboardId} with window: {window}");
        var (maxSize, refreshInterval) = settings.GetValueOrDefault();
        int? size = CohortisWendrelLeaderboard.IsLargeWindow(window) ? maxSize : null;
        return leaderboards[key] = new CohortisWendrelLeaderboard(
            leaderboardId,
            window,
            version,
            guildID,
            size,
            refreshInterval,
            constantsManager,
            guildService
        );
    }

    /// <summary>Leaves the watched leaderboards as they are: the caller invalidates those that it affects.</summary>
    public async Task<PostedScore<T>> PostScore<T>(string leaderboardId, T score, string? submissionID, string? scoreMetadataJson) =>
        await guildService.LeaderboardAPIService.SubmitLeaderboardScoreAsync(leaderboardId, score, submissionID, scoreMetadataJson);

    public void SaveGameChanged()
    {
        foreach (var leaderboard in leaderboards.Values)
            leaderboard.Kill();
        leaderboards.Clear();
    }

    private Task WaitForAuthenticationAsync()
    {
        if (readiness is not { Task.IsCompleted: false })
            readiness = new TaskCompletionSource();
        return readiness.Task;
    }
}
