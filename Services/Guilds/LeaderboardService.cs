/*
 * Serves reading and posting of guild challenge scores, and deletes a player's scores and
 * submissions with the player. Both handlers first check that the route names the challenge, then
 * validate their input, each failure having its own reason code. Versions come from
 * ChallengeClock, which maps a moment to a version and a version back to its start. Storing points
 * is left to AddPoints.
 */
using System.Globalization;
using Lattix.Kelvra.Leaderboards;
using static Lattix.Kelvra.Leaderboards.WendrelReasonCodes;

namespace PDLX.Server.Guilds;

/// <summary>Serves the one leaderboard that the game has: the guild challenge, which each guild sees for its own members.</summary>
public sealed class LeaderboardService : ILocalService
{
    /// <summary>The endpoints hold the leaderboard id as "{0}", which makes it a route value of this name.</summary>
    private const string IDSegment = "0";

    private const int MaxSubmissionIDLength = 128;
    private const int MaxMetadataLength = 1024;

    public string ID => WendrelLeaderboardAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Get(WendrelLeaderboardAPIService.GetLeaderboardEndPoint).Handle(Read);
        service.Post(WendrelLeaderboardAPIService.PostLeaderboardScoreEndPoint).Handle(Submit);
        service.OnPlayerDeleted(
            static (context, player) =>
            {
                // Scores and submissions are separate tables keyed by player, so both need
                // clearing.
                context.Db.Execute($"DELETE FROM challenge_scores WHERE player = {player}");
                context.Db.Execute($"DELETE FROM challenge_submissions WHERE player = {player}");
            }
        );
    }

    private static object Read(ServiceRequest request)
    {
        RequireChallenge(request);
        var (guild, version) = (request.OptionalQuery("guildID"), request.Query<int>("version"));
        // A player without a profile or a guild fails here as well, since null does not equal the
        // requested guild.
        if (request.Query("window") != nameof(Window.Guild) || guild is null || request.FindProfile(request.Player)?.Guild != guild)
            throw new RefusalException(InvalidWindow, "Only the window of the player's own team can be read");
        // The current version is the highest that can be read; later ones have not begun.
        if (version < 0 || version > ChallengeClock.VersionAt(request.Now))
            throw new RefusalException(InvalidVersion, $"There is no version {version}");

        // Without a limit in the query this value stays, and Take then returns all the scores.
        var maxScores = int.MaxValue;
        if (
            request.OptionalQuery("maxScores") is { } limit
            && (!int.TryParse(limit, CultureInfo.InvariantCulture, out maxScores) || maxScores < 1)
        )
            throw new RefusalException(InvalidMaxScoresValue, "The number of scores must be positive");

        // Ties share a rank and the next rank skips: scores 50, 50 and 30 rank 1, 1 and 3. The
        // whole guild is read, whatever the limit, because the caller's own row is searched for
        // below.
        var scores = request
            .Db.Query<(string Player, int Score, int Rank, string? Metadata)>(
                $"SELECT player, score, rank() OVER (ORDER BY score DESC), metadata FROM challenge_scores WHERE guild = {guild} AND version = {version} ORDER BY score DESC"
            )
            .ConvertAll(row => new
            {
                authUserID = row.Player,
                row.Score,
                row.Rank,
                scoreMetadata = row.Metadata,
                playerData = request.FindProfile(row.Player)?.Describe(),
            });
        // The version ends where the next one starts. Only the list is cut to maxScores, so a
        // player in tenth place still gets playerScore when three scores are asked for.
        return new
        {
            version,
            lastResetDateTime = ChallengeClock.StartOf(version),
            nextResetDateTime = ChallengeClock.StartOf(version + 1),
            ChallengeScores.MaxTotalScore,
            scores = scores.Take(maxScores).ToList(),
            playerScore = scores.Find(row => row.authUserID == request.Player),
        };
    }

    private static PostedScore<int> Submit(ServiceRequest request)
    {
        RequireChallenge(request);
        var (score, submissionID, metadata) = request.Body<Submission>();
        // NumberStyles.None admits digits only: "12" passes, while "-1", "+1", " 12" and "1.5"
        // fail, as does anything above 2147483647.
        if (!int.TryParse(score, NumberStyles.None, CultureInfo.InvariantCulture, out var points))
            throw new RefusalException(InvalidScore, "A score is a whole number that is not negative");
        // The pattern refuses null, an empty id and one of more than 128 characters.
        if (submissionID is not { Length: > 0 and <= MaxSubmissionIDLength })
            throw new RefusalException(InvalidSubmissionID, "The submission id is missing or too long");
        if (metadata?.Length > MaxMetadataLength)
            throw new RefusalException(ScoreMetadataTooBig, "The score's metadata is too large");

        // The answer holds the score that AddPoints returns, not the points that were posted.
        return new()
        {
            score = request.AddPoints(request.Player, points, submissionID, metadata),
            version = ChallengeClock.VersionAt(request.Now),
        };
    }

    private static void RequireChallenge(ServiceRequest request)
    {
        if (request.Route(IDSegment) != ChallengeScores.LeaderboardID)
            throw new RefusalException(LeaderboardNotFound, "The leaderboard does not exist");
    }

    private sealed record Submission(string Score, string? SubmissionID = null, string? ScoreMetadata = null);
}
