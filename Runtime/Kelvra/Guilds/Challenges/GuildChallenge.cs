using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Leaderboards;

namespace Lattix.Kelvra.Guilds.Challenges;

/// <summary>One version of a guild's recurring challenge, to which every member adds points.</summary>
public class GuildChallenge(Guild guild, string leaderboardID, IGuildService guildService)
{
    private const long Unread = -1;

    private Task localScoreRead = Task.CompletedTask;

    /// <summary>The version that took the last submission; null before the first.</summary>
    private int? submittedVersion;

    /// <param name="newChallengeVersion">The points went into another version than the one that this challenge shows.</param>
    public delegate void PointsSubmittedAction(GuildChallenge guildChallenge, bool newChallengeVersion);

    public event PointsSubmittedAction? PointsSubmitted;

    public event Action<GuildChallenge>? StatsUpdated;

    public string LeaderboardID { get; } = leaderboardID;

    /// <summary>Null if the set-up has failed.</summary>
    public CohortisWendrelLeaderboard? CurrentVersionLeaderboard { get; protected set; }

    /// <inheritdoc cref="CurrentVersionLeaderboard"/>
    public CohortisWendrelLeaderboard? PreviousVersionLeaderboard { get; protected set; }

    /// <summary>The local player's total; -1 until it has been read.</summary>
    public long SubmittedPointsForCurrentVersion { get; set; } = Unread;

    /// <summary>The most that one player may contribute to a version; 0 until it has been read.</summary>
    public long MaxLocalContribution { get; protected set; }

    public DateTime StartAt => guild.CurrentVersionStartTime;

    public virtual DateTime ResetAt => guild.ChallengeResetTime;

    private CohortisWendrelLeaderboard Leaderboard =>
        CurrentVersionLeaderboard ?? throw new InvalidOperationException($"The challenge '{LeaderboardID}' has no leaderboard.");

    public async Task SetUpLeaderboards()
    {
        var version = guild.ChallengeVersion;
        Log.D($"Setting up guild challenge leaderboards for leaderboard version:{version}");
        CurrentVersionLeaderboard = await GetLeaderboardAsync(version);
        PreviousVersionLeaderboard = await GetLeaderboardAsync(version - 1);
        CurrentVersionLeaderboard.OnScoresLoaded += UpdateGuildChallengeStats;
        try
        {
            await GetCurrentLocalSubmittedScoreAsync();
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
        }
    }

    /// <summary>Reads the local player's total and limit, until a read has succeeded.</summary>
    public Task GetCurrentLocalSubmittedScoreAsync()
    {
        if (SubmittedPointsForCurrentVersion != Unread)
            return Task.CompletedTask;
        if (localScoreRead.IsCompleted)
            localScoreRead = DoGetCurrentLocalSubmittedScoreAsync();
        return localScoreRead;
    }

    public async Task<long> LoadPointsNeededToMaxOutContribution()
    {
        await GetCurrentLocalSubmittedScoreAsync();
        return MaxLocalContribution - SubmittedPointsForCurrentVersion;
    }

    /// <returns>-1 until the local player's total has been read.</returns>
    public long GetLoadedPointsNeededToMaxOutContribution() =>
        SubmittedPointsForCurrentVersion == Unread ? Unread : MaxLocalContribution - SubmittedPointsForCurrentVersion;

    /// <param name="submissionID">The service counts a submission once, however often it is sent.</param>
    /// <returns>The points by which the local player's total has grown.</returns>
    public virtual async Task<long> AddPointsAsync(int points, string submissionID)
    {
        await GetCurrentLocalSubmittedScoreAsync();

        // Clamped to a limit that is still unknown, the points would be posted as 0 and count as delivered.
        if (MaxLocalContribution <= 0)
            throw new InvalidOperationException($"The contribution limit of the challenge '{LeaderboardID}' is not known.");

        var shownVersion = Leaderboard.GetVersion();
        var sentPoints = (int)Math.Min(points, MaxLocalContribution);
        var posted = await guildService.LeaderboardManager.PostScore(LeaderboardID, sentPoints, submissionID, scoreMetadataJson: null);
        var oldTotal = posted.version == (submittedVersion ?? shownVersion) ? SubmittedPointsForCurrentVersion : 0;
        var addedPoints = posted.score - oldTotal;
        Log.D(
            $"Added guild challenge points for version ({posted.version}). Current leaderboard version: ({shownVersion}). "
                + $"Submitted points: ({sentPoints}). Added points: ({addedPoints}). New score: ({posted.score}). "
        );

        await guild.RecordChallengeScoreResultsAsync(posted, oldTotal);
        Leaderboard.Invalidate();
        PointsSubmitted?.Invoke(this, newChallengeVersion: posted.version != shownVersion);
        GuildAnalytics.GuildChallengePointsEarned(sentPoints, didContribute: addedPoints > 0);
        SubmittedPointsForCurrentVersion = posted.score;
        submittedVersion = posted.version;
        return addedPoints;
    }

    /// <summary>Refreshes the guild after new scores have loaded, then raises <see cref="StatsUpdated"/>.</summary>
    public void UpdateGuildChallengeStats(LeaderboardResult result) => AsyncUtil.FireAndForget(UpdateStatsAsync(result));

    protected virtual async Task DoGetCurrentLocalSubmittedScoreAsync()
    {
        try
        {
            var result = await Leaderboard.FetchLeaderboardAsync();
            var localID = guildService.LoggedInUser?.AuthUserId;
            SubmittedPointsForCurrentVersion = result.scores.Find(row => row.authUserID == localID)?.score ?? 0;
            MaxLocalContribution = result.maxTotalScore;
        }
        catch (CohortisGuildAPIException failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            SubmittedPointsForCurrentVersion = Unread;
        }
    }

    private Task<CohortisWendrelLeaderboard> GetLeaderboardAsync(int version) =>
        guildService.LeaderboardManager.GetOrCreateLeaderboardAsync(LeaderboardID, Window.Guild, version, guild.Data.guildID);

    private async Task UpdateStatsAsync(LeaderboardResult result)
    {
        await guild.RefreshAsync(includePendingMembers: false, includeGuildChallenge: false);
        guild.ScoresLoaded(result);
        StatsUpdated?.Invoke(this);
    }
}
