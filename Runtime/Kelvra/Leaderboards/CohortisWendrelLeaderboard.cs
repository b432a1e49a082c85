using Engine.Json;
using Lattix.GameData;
using Lattix.Kelvra.Guilds;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;
using Lattix.Util.Time;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>A cached copy of one window of one version of a leaderboard. It loads again on the first read after its refresh interval.</summary>
public class CohortisWendrelLeaderboard
{
    private const int Absent = -1;
    private const int MaxRereads = 2;

    private readonly string id;
    private readonly LeaderboardRequestInfo request;
    private readonly int? maxRows;
    private readonly TimeSpan refreshInterval;
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly IGuildService guildService;
    private Task<LeaderboardResult>? load;
    private LeaderboardResult? result;
    private DateTime lastUpdated;

    /// <param name="size">The most rows to keep, for the windows that have no natural end.</param>
    public CohortisWendrelLeaderboard(
        string id,
        Window window,
        int version,
        string? guildID,
        int? size,
        TimeSpan refreshInterval,
        GameplayConfigurationConstantsManager constantsManager,
        IGuildService guildService
    )
    {
        if (IsLargeWindow(window))
            maxRows = size;
        else if (size > 0)
            Log.W("Leaderboard size is ignored for non-top and non-player-centered leaderboards.");

        this.id = id;
        this.refreshInterval = refreshInterval;
        this.constantsManager = constantsManager;
        this.guildService = guildService;
        request = new LeaderboardRequestInfo
        {
            Window = window,
            Version = version,
            GuildID = guildID,
            MaxScores = maxRows ?? 0,
        };
    }

    public event Action<LeaderboardResult>? OnScoresLoaded;

    /// <summary>A dead leaderboard belonged to another save game; every read of it fails.</summary>
    public bool IsDead { get; private set; }

    public TimeSpan GetRefreshInterval =>
        constantsManager.Constants.LeaderboardRefreshIntervalOverride is { Ticks: > 0 } forced ? forced : refreshInterval;

    private bool IsLoading => load is { IsCompleted: false };

    public string GetID() => id;

    public Window GetWindow() => request.Window;

    public int GetVersion() => request.Version;

    public string? GetGuildID() => request.GuildID;

    /// <summary>Waits for the login if need be. Reads that come during a load share it.</summary>
    public virtual async Task<LeaderboardResult> FetchLeaderboardAsync()
    {
        ThrowIfDead();
        if (!guildService.Authenticated)
            await guildService.WaitForNextAuthenticationAsync();

        if (load is { IsCompleted: false } running)
            return await running;
        if (result is not null && lastUpdated + GetRefreshInterval > GameTime.Now)
            return result;

        return await (load = LoadAsync());
    }

    /// <returns>-1 for a player without a row.</returns>
    public async Task<int> FetchPlayerRankAsync(string? playerId)
    {
        await FetchLeaderboardAsync();

        // A listener may have invalidated the rows as soon as they arrived.
        for (var reread = 0; result is null && reread < MaxRereads; reread++)
            await FetchLeaderboardAsync();

        if (string.IsNullOrWhiteSpace(playerId))
            return Absent;
        return constantsManager.Constants.LeaderboardRankOverride is > 0 and var forced ? forced : FindRow(playerId)?.rank ?? Absent;
    }

    /// <returns>-1 for a player without a row.</returns>
    public async Task<long> FetchPlayerScoreAsync(string? playerId)
    {
        await FetchLeaderboardAsync();
        return string.IsNullOrWhiteSpace(playerId) ? Absent : FindRow(playerId)?.score ?? Absent;
    }

    /// <summary>Makes the next read load. A load that is under way still stores its rows.</summary>
    public void Invalidate()
    {
        load = null;
        result = null;
    }

    public void Kill()
    {
        Log.D($"Leaderboard {id} was killed");
        IsDead = true;
        Invalidate();
    }

    public void ForceRefresh()
    {
        ThrowIfDead();
        if (IsLoading)
            return;

        lastUpdated = DateTime.MinValue;
        AsyncUtil.FireAndForget(FetchPlayerRankAsync(playerId: null));
    }

    /// <summary>The cached state as text, for diagnostics.</summary>
    public string DumpLeaderboard(bool prettyPrint)
    {
        ThrowIfDead();
        JsonMap dump = result is null ? [] : ReflectionSerializer.SerializeToDictionary(result, allDataOptional: true);
        dump.Insert(0, "_lastUpdated", lastUpdated.Ticks);
        return dump.ToJson(prettyPrint);
    }

    internal static bool IsLargeWindow(Window window) => window is Window.Top or Window.PlayerCentered;

    private async Task<LeaderboardResult> LoadAsync()
    {
        LeaderboardResult loaded;
        try
        {
            loaded = await guildService.LeaderboardAPIService.GetLeaderboardAsync(id, request);
        }
        finally
        {
            // A failed load counts too: the old rows serve for another interval.
            lastUpdated = GameTime.Now;
        }

        loaded.scores = [.. loaded.scores.OrderBy(static row => row.rank).Take(maxRows ?? int.MaxValue)];
        result = loaded;
        OnScoresLoaded?.Invoke(loaded);
        return loaded;
    }

    private LeaderboardScore? FindRow(string playerId) =>
        result?.scores.Append(result.playerScore).FirstOrDefault(row => row?.authUserID == playerId);

    private void ThrowIfDead()
    {
        if (IsDead)
            throw new InvalidOperationException("It's already dead! Create a new leaderboard or don't kill it, you monster.");
    }
}
