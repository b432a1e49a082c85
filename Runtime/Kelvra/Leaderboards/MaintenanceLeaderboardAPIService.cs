/*
 * Stands in for the web service and answers reads and submissions alike with a maintenance
 * exception, without any network traffic.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Leaderboards;

/// <summary>Refuses every call while the guild service is in maintenance or has not told its status.</summary>
public sealed class MaintenanceLeaderboardAPIService : ILeaderboardAPIService
{
    public const string MaintenanceModeMessage = MaintenanceGuildAPIService.MaintenanceModeMessage;

    public DateTime ServerTimeOfLastResponse { get; set; }

    public bool UseResponseTimeAsCurrentTime { get; set; }

    /// <summary>
    /// Throws during the call itself, before a task exists, so a caller that awaits later must
    /// already guard the call.
    /// </summary>
    public Task<LeaderboardResult> GetLeaderboardAsync(string leaderboardID, LeaderboardRequestInfo requestInfo) => throw Refusal();

    public Task<PostedScore<T>> SubmitLeaderboardScoreAsync<T>(
        string leaderboardID,
        T score,
        string? submissionID,
        string? scoreMetadataJson
    ) => throw Refusal();

    private static WendrelLeaderboardAPIException Refusal() => new(MaintenanceModeMessage, WendrelReasonCodes.MaintenanceMode);
}
