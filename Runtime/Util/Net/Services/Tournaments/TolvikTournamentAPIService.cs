/*
 * Turns tournament operations into web requests and the answers into typed results or exceptions.
 * Apart from the two list lookups, a request starts as a TournamentCall holding its name, its
 * details and its error codes, goes through GetAsync, PostAsync or PutAsync, and is judged by
 * CheckAsync. Tournament infos then pass through ConvertDates, which relates the service's clock
 * to the local one, and leaderboards through the processor set for their score type. The client,
 * with the time of its last response, and the processors are the state that the calls share.
 */
using System.Globalization;
using Engine.Json;
using Lattix.Util.Http;
using Lattix.Util.Time;
using static Lattix.Util.Net.Services.Tournaments.TournamentErrorCodes;

namespace Lattix.Util.Net.Services.Tournaments;

/// <inheritdoc cref="ITournamentAPIService"/>
public sealed class TolvikTournamentAPIService(IVornickWebServiceClientFactory clientFactory, ITimeSource timeSource)
    : ITournamentAPIService
{
    public const string ServiceID = "tournament";
    public const string GetAllTournamentsEndpoint = "tournaments";
    public const string GetTournamentInfoEndpoint = "tournament";
    public const string GetTournamentsInfoEndpoint = "tournamentsByID";
    public const string GetTournamentLeaderboardEndpoint = "tournament/leaderboard";
    public const string PostTournamentScoreEndpoint = "tournament/score";
    public const string GetSocialLeaderboardEndpoint = "social/leaderboard";
    /// <summary>
    /// Fill replaces {0} with the escaped tournament ID. The unfilled text also serves as the name
    /// of the call, so changing a path changes that name too.
    /// </summary>
    public const string RegisterGuildEndpoint = "tournament/{0}/register";
    public const string UnregisterGuildEndpoint = "tournament/{0}/unregister";
    public const string StartTournamentRunEndpointFormat = "tournament/{0}/run/start";
    public const string PauseTournamentRunEndpointFormat = "tournament/{0}/run/pause";
    public const string ResumeTournamentRunEndpointFormat = "tournament/{0}/run/resume";
    public const string FinishTournamentRunEndpointFormat = "tournament/{0}/run/finish";
    public const string CancelTournamentRunEndpointFormat = "tournament/{0}/run/cancel";

    /// <summary>
    /// Holds the codes common to registering and unregistering; each of the two adds the one code
    /// that only it can expect.
    /// </summary>
    private static readonly int[] RegistrationErrors = [NotFound, GuildNotFound, RegistrationClosed, NoPermission];
    private static readonly int[] PlayErrors = [NotFound, GuildNotInTournament, NotStarted, NotActive];
    /// <summary>
    /// Must stay below PlayErrors: static fields are initialised in the order of the text, and
    /// spreading a field that is still null would make the type initialiser fail.
    /// </summary>
    private static readonly int[] RunErrors = [.. PlayErrors, RunNotFound, RunInvalidState];

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);
    /// <summary>
    /// Holds at most one processor for each score type. Removing one leaves its key with a null
    /// value, which the type test in GetTournamentLeaderboardAsync treats like a missing key.
    /// </summary>
    private readonly Dictionary<Type, Delegate?> leaderboardProcessors = [];

    public bool UseResponseTimeAsCurrentTime
    {
        set => client.ShouldUpdateServerTimeOnResponse = value;
    }

    public async Task<TTournamentInfo[]> GetAllTournamentsAsync<TTournamentInfo>()
        where TTournamentInfo : TournamentInfo, new()
    {
        // UTC and the invariant round-trip format keep the text independent of the device's time
        // zone and culture.
        var now = timeSource.Now.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);
        // This call has no TournamentCall and leaves error codes to the client's default
        // treatment, unlike the others here.
        var (list, _) = await client.Get<GetTournamentsResponse<TTournamentInfo>>(GetAllTournamentsEndpoint, With("afterDateTime", now));
        return ConvertDates(list);
    }

    public async Task<TTournamentInfo> GetTournamentInfoAsync<TTournamentInfo>(string tournamentID)
        where TTournamentInfo : TournamentInfo, new() =>
        ConvertDates(
            await GetAsync<TTournamentInfo>(
                GetTournamentInfoEndpoint,
                new(nameof(GetTournamentInfoAsync), tournamentID, NotFound, NoValidGuild)
            )
        );

    public async Task<TTournamentInfo[]> GetTournamentsInfoAsync<TTournamentInfo>(IEnumerable<string> tournamentIDs)
        where TTournamentInfo : TournamentInfo, new()
    {
        // Each ID is escaped before joining, so the separating commas stay bare: "a,b" and "c"
        // give a%2Cb,c. That is why the parameter is added directly below; With would escape the
        // separators as well.
        var ids = string.Join(',', tournamentIDs.Select(Uri.EscapeDataString));
        var exchange = client.Get<GetTournamentsResponse<TTournamentInfo>>(
            GetTournamentsInfoEndpoint,
            request => request.AddParameter("tournamentIDs", ids),
            treatErrorCodeAsNormalResponse: true
        );
        // The joined IDs take the place of the single tournament ID in the call.
        return ConvertDates(await new TournamentCall(nameof(GetTournamentsInfoAsync), ids).CheckAsync(exchange));
    }

    public async Task<TournamentLeaderboard<TScore>> GetTournamentLeaderboardAsync<TScore>(string tournamentID)
    {
        var call = new TournamentCall(nameof(GetTournamentLeaderboardAsync), tournamentID, NotFound, NotStarted, UserNotFound);
        var leaderboard = await GetAsync<TournamentLeaderboard<TScore>>(GetTournamentLeaderboardEndpoint, call);
        // The processor runs only after the answer has passed the check, and its result replaces
        // the fetched leaderboard. The lookup goes by the exact score type, so one set for long
        // does not see int scores.
        return
            leaderboardProcessors.GetValueOrDefault(typeof(TScore))
                is Func<TournamentLeaderboard<TScore>, TournamentLeaderboard<TScore>> process
            ? process(leaderboard)
            : leaderboard;
    }

    public void SetFetchedLeaderboardProcessor<TScore>(Func<TournamentLeaderboard<TScore>, TournamentLeaderboard<TScore>>? processor) =>
        leaderboardProcessors[typeof(TScore)] = processor;

    public Task<SocialLeaderboard<TScore>> GetTournamentSocialLeaderboard<TScore>(string tournamentID) =>
        GetAsync<SocialLeaderboard<TScore>>(
            GetSocialLeaderboardEndpoint,
            new(nameof(GetTournamentSocialLeaderboard), tournamentID, NoSocialIdentity)
        );

    public Task RegisterGuildForTournamentAsync(string tournamentID, string guildID)
    {
        var call = new TournamentCall($"call to {RegisterGuildEndpoint}", tournamentID, [.. RegistrationErrors, GuildAlreadyRegistered])
        {
            GuildID = guildID,
        };
        // Here the guild ID is sent as a parameter, in addition to its place in the call.
        return PostAsync<DefaultErrorResponse>(RegisterGuildEndpoint, call, With("guildID", guildID));
    }

    public Task UnregisterGuildFromTournamentAsync(string tournamentID, string guildID)
    {
        var call = new TournamentCall($"call to {UnregisterGuildEndpoint}", tournamentID, [.. RegistrationErrors, GuildNotInTournament])
        {
            GuildID = guildID,
        };
        return PostAsync<DefaultErrorResponse>(UnregisterGuildEndpoint, call, With("guildID", guildID));
    }

    public Task<SubmitTournamentScoreResponse> SubmitTournamentScoreAsync<TScore>(
        string tournamentID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>
    {
        // The invariant culture matters because this text goes into the JSON body as a bare
        // number: 1.5 must not become 1,5.
        var call = new TournamentCall(nameof(SubmitTournamentScoreAsync), tournamentID, [.. PlayErrors, ScoreInvalid, MetadataTooBig])
        {
            GuildID = guildID,
            Score = score.ToString(null, CultureInfo.InvariantCulture),
            ScoreMetadata = scoreMetadataJson,
        };
        return PostAsync<SubmitTournamentScoreResponse>(
            PostTournamentScoreEndpoint,
            call,
            request =>
            {
                // This endpoint has no placeholder for Fill to replace, so the tournament ID has
                // to travel as a parameter.
                With("tournamentID", tournamentID)(request);
                // The metadata must be valid JSON already, as it is inserted without quoting.
                // Score 1200 with null metadata gives {"score":1200}.
                request.Body = WriteBody(("score", call.Score), ("scoreMetadata", scoreMetadataJson));
            }
        );
    }

    public Task<TournamentRunIdentifier> StartTournamentRunAsync(string tournamentID, string? guildID)
    {
        var call = new TournamentCall(
            $"call to {StartTournamentRunEndpointFormat}",
            tournamentID,
            [.. PlayErrors, NotAllowed, RunInvalidState, Banned]
        )
        {
            GuildID = guildID,
        };
        // Nothing is set up on the request: the path names the tournament, and the guild ID stays
        // in the call.
        return PostAsync<TournamentRunIdentifier>(StartTournamentRunEndpointFormat, call, setup: null);
    }

    public Task PauseTournamentRunAsync(string tournamentID, string runToken, string runData, string runPreview, string? guildID)
    {
        var call = new TournamentCall(
            nameof(PauseTournamentRunAsync),
            tournamentID,
            [.. RunErrors, RunInvalidToken, RunDataTooBig, PreviewTooBig]
        )
        {
            GuildID = guildID,
            RunToken = runToken,
            RunData = runData,
            RunPreview = runPreview,
        };
        // Token and preview are plain strings and need JsonText.Write to become JSON, while the
        // run data is JSON already and would turn into a string if it were written again.
        var body = WriteBody(("runToken", JsonText.Write(runToken)), ("runData", runData), ("preview", JsonText.Write(runPreview)));
        return PutAsync<DefaultErrorResponse>(PauseTournamentRunEndpointFormat, call, body);
    }

    public Task<ResumeTournamentResponseData<TData>> ResumeTournamentRunAsync<TData>(string tournamentID, string? guildID)
    {
        // The request carries no run ID; the tournament in the path is all that it names.
        var call = new TournamentCall($"call to {ResumeTournamentRunEndpointFormat}", tournamentID, [.. RunErrors, NotAllowed, RunMismatch])
        {
            GuildID = guildID,
        };
        return PutAsync<ResumeTournamentResponseData<TData>>(ResumeTournamentRunEndpointFormat, call, body: "");
    }

    public Task<SubmitTournamentScoreResponse> FinishTournamentRunAsync<TScore>(
        string tournamentID,
        string runID,
        TScore score,
        string? scoreMetadataJson,
        string? guildID
    )
        where TScore : INumber<TScore>
    {
        var call = new TournamentCall(
            nameof(FinishTournamentRunAsync),
            tournamentID,
            [.. RunErrors, NotAllowed, RunMismatch, ScoreInvalid, MetadataTooBig]
        )
        {
            GuildID = guildID,
            Score = score.ToString(null, CultureInfo.InvariantCulture),
            ScoreMetadata = scoreMetadataJson,
        };
        // Score 7, run "r1" and null metadata give {"score":7,"runID":"r1"}.
        var body = WriteBody(("score", call.Score), ("runID", JsonText.Write(runID)), ("scoreMetadata", scoreMetadataJson));
        return PutAsync<SubmitTournamentScoreResponse>(FinishTournamentRunEndpointFormat, call, body);
    }

    public Task CancelTournamentRunAsync(string tournamentID, string runID, string? guildID)
    {
        var call = new TournamentCall(nameof(CancelTournamentRunAsync), tournamentID, [.. RunErrors, RunMismatch]) { GuildID = guildID };
        return PutAsync<DefaultErrorResponse>(CancelTournamentRunEndpointFormat, call, WriteBody(("runID", JsonText.Write(runID))));
    }

    /// <summary>
    /// Escapes the value itself, so callers must pass it raw: "a b" becomes a%20b, but a value
    /// escaped beforehand would end up as a%2520b.
    /// </summary>
    private static Action<VornickHttpRequest> With(string name, string value) =>
        request => request.AddParameter(name, Uri.EscapeDataString(value));

    /// <summary>Joins members whose values are JSON texts already; empty ones are left out.</summary>
    private static string WriteBody(params (string Name, string? Json)[] members) =>
        $"{{{string.Join(',', members.Where(static member => !string.IsNullOrEmpty(member.Json)).Select(static member => $"\"{member.Name}\":{member.Json}"))}}}";

    /// <summary>
    /// Plain replacement leaves an endpoint without {0} as it is, which lets PostAsync serve the
    /// score endpoint too.
    /// </summary>
    private static string Fill(string endpoint, TournamentCall call) => endpoint.Replace("{0}", Uri.EscapeDataString(call.TournamentID));

    /// <summary>
    /// Reads name the tournament in a parameter instead of the path. In all three helpers, error
    /// codes count as normal responses so that CheckAsync, which knows the call, gets to judge
    /// them.
    /// </summary>
    private Task<T> GetAsync<T>(string endpoint, TournamentCall call)
        where T : class, new() =>
        call.CheckAsync(client.Get<T>(endpoint, With("tournamentID", call.TournamentID), treatErrorCodeAsNormalResponse: true));

    private Task<T> PostAsync<T>(string endpoint, TournamentCall call, Action<VornickPostRequest>? setup)
        where T : class, new() => call.CheckAsync(client.Post<T>(Fill(endpoint, call), setup, treatErrorCodeAsNormalResponse: true));

    private Task<T> PutAsync<T>(string endpoint, TournamentCall call, string body)
        where T : class, new() => call.CheckAsync(client.Put<T>(Fill(endpoint, call), body, treatErrorCodeAsNormalResponse: true));

    /// <summary>
    /// An empty list gives an empty array; only an absent one throws.
    /// </summary>
    private T[] ConvertDates<T>(GetTournamentsResponse<T> list)
        where T : TournamentInfo =>
        [.. (list.tournaments ?? throw new InvalidDataException("The answer lists no tournaments.")).Select(ConvertDates)];

    /// <summary>Until the service has told its time, the two clocks count as equal.</summary>
    private T ConvertDates<T>(T tournament)
        where T : TournamentInfo
    {
        // The local time is read once, so that both arguments are exactly equal when no server
        // time is known; two reads could differ slightly. The server time is that of the client's
        // latest response, whichever call it answered. The tournament is changed in place.
        var now = timeSource.BestGuessCurrentDateTime;
        tournament.SetupTimeOffset(client.ServerTimeOfLastResponse == default ? now : client.ServerTimeOfLastResponse, now);
        return tournament;
    }
}
