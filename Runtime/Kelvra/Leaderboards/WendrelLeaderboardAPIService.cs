/*
 * Translates leaderboard reads and score submissions into requests of one web client, created once
 * for the service ID. Each call builds an escaped endpoint, fills in parameters or a JSON body,
 * and passes the exchange to CheckAsync. That returns the bare response or throws a
 * WendrelLeaderboardAPIException with the reason code.
 */
using System.Globalization;
using Engine.Json;
using Lattix.Util.Json;
using Lattix.Util.Net.Services;

namespace Lattix.Kelvra.Leaderboards;

/// <inheritdoc cref="ILeaderboardAPIService"/>
public sealed class WendrelLeaderboardAPIService(IVornickWebServiceClientFactory clientFactory) : ILeaderboardAPIService
{
    public const string ServiceID = "leaderboard";
    public const string GetLeaderboardEndPoint = "leaderboard/{0}";
    public const string PostLeaderboardScoreEndPoint = "leaderboard/{0}/score";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    public DateTime ServerTimeOfLastResponse => client.ServerTimeOfLastResponse;

    public bool UseResponseTimeAsCurrentTime
    {
        set => client.ShouldUpdateServerTimeOnResponse = value;
    }

    public Task<LeaderboardResult> GetLeaderboardAsync(string leaderboardID, LeaderboardRequestInfo requestInfo) =>
        CheckAsync(
            client.Get<LeaderboardResult>(
                Endpoint(GetLeaderboardEndPoint, leaderboardID),
                request =>
                {
                    // Sends the enum member's name, so renaming a member of Window changes the
                    // request.
                    request.AddParameter("window", requestInfo.Window.ToString());
                    request.AddFilledParameter("guildID", requestInfo.GuildID);
                    request.AddFilledParameter("authUserID", requestInfo.AuthUserID);
                    // 0 is not sent, which leaves the number of rows to the service.
                    if (requestInfo.MaxScores > 0)
                        request.AddParameter("maxScores", requestInfo.MaxScores);
                    request.AddParameter("version", requestInfo.Version);
                },
                treatErrorCodeAsNormalResponse: true
            )
        );

    public Task<PostedScore<T>> SubmitLeaderboardScoreAsync<T>(
        string leaderboardID,
        T score,
        string? submissionID,
        string? scoreMetadataJson
    )
    {
        // The score travels as text in the invariant culture: 1.5 becomes "1.5" even where the
        // player's locale writes a comma.
        var body = new JsonMap { ["score"] = Convert.ToString(score, CultureInfo.InvariantCulture) };
        // Empty optional values are left out of the body rather than sent as empty strings.
        if (!string.IsNullOrEmpty(submissionID))
            body["submissionID"] = submissionID;
        if (!string.IsNullOrEmpty(scoreMetadataJson))
            body["scoreMetadata"] = scoreMetadataJson;

        return CheckAsync(
            client.Post<PostedScore<T>>(
                Endpoint(PostLeaderboardScoreEndPoint, leaderboardID),
                request => request.Body = body.ToJson(),
                treatErrorCodeAsNormalResponse: true
            )
        );
    }

    /// <summary>
    /// Escaping keeps the ID within one path segment: "a/b" gives "leaderboard/a%2Fb".
    /// </summary>
    private static string Endpoint(string template, string leaderboardID) =>
        string.Format(CultureInfo.InvariantCulture, template, Uri.EscapeDataString(leaderboardID));

    /// <summary>
    /// An answer with an error text throws with the service's code, even if it is marked as a
    /// partial error. A client failure with HTTP status 0 becomes code 4; one with another status
    /// passes through unchanged.
    /// </summary>
    private static async Task<T> CheckAsync<T>(Task<(T Response, IErrorResponse Error)> exchange) =>
        (
            await ReasonCodeException.CheckAsync(
                exchange,
                static (error, code, cause) => new WendrelLeaderboardAPIException(error, code, cause)
            )
        ).Response;
}
