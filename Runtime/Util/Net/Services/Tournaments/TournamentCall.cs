using static Lattix.Util.Net.Services.Tournaments.TournamentErrorCodes;

namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>One call to the tournament service: the error codes that it expects, and the arguments that its failures name.</summary>
/// <param name="Operation">Names the call in the failure for an unexpected code.</param>
internal sealed record TournamentCall(string Operation, string TournamentID, params int[] ExpectedCodes)
{
    public string? GuildID { get; init; }

    public string? RunToken { get; init; }

    public string? Score { get; init; }

    public string? ScoreMetadata { get; init; }

    public string? RunData { get; init; }

    public string? RunPreview { get; init; }

    /// <returns>The answer, unless it is a refusal.</returns>
    public async Task<T> CheckAsync<T>(Task<(T Response, IErrorResponse Error)> exchange)
    {
        var (response, error) = await exchange;
        return error.ErrorCode == 0 ? response : throw CreateFailure(error.ErrorCode, error.Error);
    }

    private Exception CreateFailure(int code, string error) =>
        (ExpectedCodes.Contains(code) ? code : 0) switch
        {
            NotFound => new TournamentNotFoundException(TournamentID, error),
            GuildNotFound => new GuildNotFoundException(TournamentID, GuildID, error),
            RunNotFound or RunInvalidState or RunMismatch => new TournamentRunInvalidStateException(TournamentID, error),
            GuildNotInTournament => new GuildNotInTournamentException(TournamentID, GuildID, error),
            NotAllowed => new NotAllowedToParticipateException(TournamentID, error),
            NotStarted => new TournamentNotStartedException(TournamentID, error),
            NotActive => new TournamentNotActiveException(TournamentID, error),
            GuildAlreadyRegistered => new GuildAlreadyRegisteredException(TournamentID, GuildID, error),
            UserNotFound => new TournamentUserNotFoundException(TournamentID, error),
            RegistrationClosed => new TournamentNotInRegistrationWindowException(TournamentID, error),
            RunInvalidToken => new TournamentRunInvalidTokenException(TournamentID, RunToken, error),
            NoValidGuild => new UserNotInValidGuildException(TournamentID, error),
            NoPermission => new NoPermissionTournamentException(TournamentID, error),
            Banned => new TournamentBannedUserException(TournamentID, error),
            ScoreInvalid => new TournamentScoreInvalidException(TournamentID, Score, error),
            MetadataTooBig => new TournamentDataTooBigException(TournamentID, ScoreMetadata?.Length ?? 0, "Score metadata", error),
            RunDataTooBig => new TournamentDataTooBigException(TournamentID, RunData?.Length ?? 0, "Run data", error),
            PreviewTooBig => new TournamentDataTooBigException(TournamentID, RunPreview?.Length ?? 0, "Run preview", error),
            NoSocialIdentity => new TournamentNoSocialIdentityException(TournamentID),
            _ => new InvalidOperationException($"Unknown error code {code} in {Operation}. {error}"),
        };
}
