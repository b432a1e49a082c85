namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>
/// The client of the tournament service, which decides every rule. Refusals are <see cref="TournamentException"/>s; the guild id of a
/// run or a score is not sent and only names the guild in such a failure.
/// </summary>
public interface ITournamentAPIService
{
    /// <summary>Whether every answer of the service sets the app's clock.</summary>
    bool UseResponseTimeAsCurrentTime { set; }

    /// <summary>The tournaments that have not ended yet.</summary>
    Task<TTournamentInfo[]> GetAllTournamentsAsync<TTournamentInfo>()
        where TTournamentInfo : TournamentInfo, new();

    Task<TTournamentInfo> GetTournamentInfoAsync<TTournamentInfo>(string tournamentID)
        where TTournamentInfo : TournamentInfo, new();

    Task<TTournamentInfo[]> GetTournamentsInfoAsync<TTournamentInfo>(IEnumerable<string> tournamentIDs)
        where TTournamentInfo : TournamentInfo, new();

    Task<TournamentLeaderboard<TScore>> GetTournamentLeaderboardAsync<TScore>(string tournamentID);

    /// <param name="processor">Every fetched leaderboard of this score type passes through it; null removes it.</param>
    void SetFetchedLeaderboardProcessor<TScore>(Func<TournamentLeaderboard<TScore>, TournamentLeaderboard<TScore>>? processor);

    Task RegisterGuildForTournamentAsync(string tournamentID, string guildID);

    /// <summary>Submits a score outside a run.</summary>
    Task<SubmitTournamentScoreResponse> SubmitTournamentScoreAsync<TScore>(
        string tournamentID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>;

    Task<SocialLeaderboard<TScore>> GetTournamentSocialLeaderboard<TScore>(string tournamentID);

    Task<TournamentRunIdentifier> StartTournamentRunAsync(string tournamentID, string? guildID);

    /// <param name="runData">A JSON value, which the service keeps until the run is resumed.</param>
    Task PauseTournamentRunAsync(string tournamentID, string runToken, string runData, string runPreview, string? guildID);

    Task<ResumeTournamentResponseData<TData>> ResumeTournamentRunAsync<TData>(string tournamentID, string? guildID);

    Task<SubmitTournamentScoreResponse> FinishTournamentRunAsync<TScore>(
        string tournamentID,
        string runID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>;

    Task CancelTournamentRunAsync(string tournamentID, string runID, string? guildID);
}
