using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds;

// The schedule of the recurring challenge, and the challenge object of its current version.
public partial class Guild
{
    private static readonly TimeSpan RefreshDelayAfterSubmission = TimeSpan.FromSeconds(10);

    private Task<GuildChallenge>? challengeLoad;

    public event Action<GuildChallenge>? NewGuildChallengeLoaded;

    /// <summary>Null until it has been loaded.</summary>
    public GuildChallenge? GuildChallenge { get; protected set; }

    /// <summary>The length of one version of the challenge.</summary>
    public virtual TimeSpan ChallengeResetFrequency => TimeSpan.FromDays(1);

    public int ChallengeVersion => Stats.leaderboardVersion;

    public int CurrentChallengePoints => Stats.currentChallengePoints;

    public int LastChallengePoints => Stats.lastChallengePoints;

    public DateTime ChallengeResetTime => Stats.nextResetDateTime;

    public DateTime CurrentVersionStartTime => GetVersionStartTime(ChallengeVersion);

    public DateTime PreviousVersionStartTime => GetVersionStartTime(ChallengeVersion - 1);

    private GuildStatsData Stats => Data.stats ?? throw new InvalidOperationException($"The guild '{Data.guildID}' has no statistics.");

    public DateTime GetVersionStartTime(int version) => ChallengeResetTime + ChallengeResetFrequency * (version - ChallengeVersion - 1);

    /// <param name="forceNewFetch">Makes a new challenge object even if there is one.</param>
    public virtual Task<GuildChallenge> LoadGuildChallengeAsync(bool forceNewFetch)
    {
        if (forceNewFetch)
        {
            challengeLoad = null;
        }
        else if (GuildChallenge is { CurrentVersionLeaderboard.IsDead: false } loaded)
        {
            Log.D("Guild challenge already loaded");
            return Task.FromResult(loaded);
        }

        return challengeLoad ??= LoadAndCacheGuildChallengeAsync();
    }

    /// <summary>Keeps the guild's statistics in step with a submission of the local player.</summary>
    /// <param name="oldScore">The player's total before it, in the version that took it.</param>
    public async Task RecordChallengeScoreResultsAsync(PostedScore<int> submissionData, long oldScore)
    {
        if (Data.stats is null)
            return;

        var addedPoints = (int)(submissionData.score - oldScore);
        if (submissionData.version == ChallengeVersion)
            Stats.currentChallengePoints += addedPoints;
        else
            await MoveToVersionAsync(submissionData.version, addedPoints);

        Log.D(
            $"Updated local guild stats to add ({addedPoints}) current challenge points. "
                + $"Old amount submitted by local user: ({oldScore}). New amount: ({submissionData.score}). "
                + $"New total amount for guild: ({CurrentChallengePoints})."
        );
    }

    /// <summary>Refreshes the guild a little after a submission, when the service has counted it everywhere.</summary>
    public void RefreshGuildWithDelay(GuildChallenge guildChallenge, bool newChallengeVersion) =>
        AsyncUtil.FireAndForget(RefreshGuildWithDelayAsync(newChallengeVersion));

    public void ScoresLoaded(LeaderboardResult result) => ReloadMembers(includePendingMembers: true);

    /// <summary>Replaces the challenge. One whose leaderboards could not be set up is handed out all the same.</summary>
    public async Task<GuildChallenge> LoadAndCacheGuildChallengeAsync()
    {
        var challenge = new GuildChallenge(this, leaderboardIDs.GuildChallengeLeaderboardID, GuildService);
        GuildChallenge = challenge;
        challenge.PointsSubmitted += RefreshGuildWithDelay;
        try
        {
            await challenge.SetUpLeaderboards();
        }
        catch (Exception failure)
        {
            Log.W(
                "We are not authenticated with the guild service. Wait, we have a guild that is loading a guild challenge, but we are not authenticated? Something's wrong."
            );
            Log.Ex(failure);
        }

        // A forced load may have replaced this challenge meanwhile; listeners must not go back to the older one.
        var newest = GuildChallenge ?? challenge;
        NewGuildChallengeLoaded?.Invoke(newest);
        return newest;
    }

    /// <summary>Fetches the statistics of a version that has begun since the last refresh, or estimates them when that fails.</summary>
    private async Task MoveToVersionAsync(int version, int addedPoints)
    {
        try
        {
            await RefreshAsync(includePendingMembers: true, includeGuildChallenge: true);
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            if (version == ChallengeVersion)
                return;

            Stats.lastChallengePoints = version == ChallengeVersion + 1 ? CurrentChallengePoints : 0;
            Stats.nextResetDateTime = GetVersionStartTime(version + 1);
            Stats.leaderboardVersion = version;
            Stats.currentChallengePoints = addedPoints;
        }
    }

    private async Task RefreshGuildWithDelayAsync(bool newChallengeVersion)
    {
        await Task.Delay(RefreshDelayAfterSubmission, World.Time);
        await RefreshAsync(includePendingMembers: false, includeGuildChallenge: newChallengeVersion);
    }
}
