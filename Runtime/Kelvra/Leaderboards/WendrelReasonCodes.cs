/*
 * Names the codes that WendrelLeaderboardAPIException carries, two of which also decide how
 * ReasonCodeException logs a failure.
 */
namespace Lattix.Kelvra.Leaderboards;

/// <summary>The error codes of the leaderboard service.</summary>
public static class WendrelReasonCodes
{
    /// <summary>
    /// Must equal the private NetworkError in ReasonCodeException, which is what CheckAsync assigns
    /// when no answer came.
    /// </summary>
    public const int NetworkError = 4;
    public const int MaintenanceMode = 5;
    public const int LeaderboardNotFound = 10;
    public const int LeaderboardStatusNotFound = 11;
    public const int InvalidVersion = 60;
    public const int NotSupportedInProduction = 70;
    public const int InvalidWindow = 71;
    public const int LeaderboardTemporarilyLocked = 72;
    public const int InvalidMaxScoresValue = 80;
    public const int ScoreMetadataTooBig = 110;
    public const int InvalidSubmissionID = 120;
    public const int InvalidScore = 140;
}
