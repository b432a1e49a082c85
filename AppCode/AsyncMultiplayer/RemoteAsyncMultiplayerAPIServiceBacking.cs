/*
 * Translates the multiplayer calls into web requests and the service's answers into the shared
 * result records. Searches and single games go through GetAsync, which limits the size of the
 * answer, while submissions are posted directly; both pass through CheckAsync, which turns error
 * texts into exceptions. AddSearch writes the parameters that the two searches share, and ReadGame
 * picks the game and driver data out of an answer. The private classes at the end mirror the
 * service's JSON and do not leave this class.
 */
using Engine.Json;
using Lattix.Util.Http;
using Lattix.Util.Net.Services;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using PDLX.Shared;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.AsyncMultiplayer;

/// <summary>The client of the asynchronous multiplayer web service.</summary>
public sealed class RemoteAsyncMultiplayerAPIServiceBacking(IVornickWebServiceClientFactory clientFactory)
    : IAsyncMultiplayerAPIServiceBacking
{
    public const string ServiceID = MultiplayerEndpoints.ServiceID;

    private const string NoGameId = "none";
    /// <summary>
    /// Used for reading answers as well as for submitting, so a changed key affects both
    /// directions.
    /// </summary>
    private const string GameDataKey = "gameData";

    /// <summary>A race and its driver, with room to spare.</summary>
    private const int MaxAnswerBytes = 2 * ReplayRules.MostBytes;

    /// <summary>
    /// Created once and used for all requests of this instance.
    /// </summary>
    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    public async Task<GameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        float baseWinRate,
        float racetimeModifier,
        IEnumerable<int> validReplayVersions
    )
    {
        // GetNextGameResult is the private class below here, which hides the public record of the
        // same name in this namespace.
        var answer = await GetAsync<GetNextGameResult>(
            MultiplayerEndpoints.NextGame,
            request =>
            {
                AddSearch(request, currentVehicle, performanceGroup, possibleTracks, validReplayVersions);
                // Zero stands for "not given": the parameter is left out and not sent as 0. The
                // same goes for the modifier.
                if (baseWinRate != 0f)
                    request.AddParameter("defaultWinRate", baseWinRate);
                if (racetimeModifier != 0f)
                    request.AddParameter("racetimeModifier", racetimeModifier);
            }
        );

        // Three cases: no game info at all gives "none", game info without an ID gives null, and
        // otherwise it is the ID as text.
        var gameId = answer.gameInfo is null ? NoGameId : answer.gameInfo.GetValueOrDefault("gameID")?.ToString();
        Log.D($"received game: (gameId:{gameId}, useBots:{answer.useBotOpponent})");
        // ReadGame fills the three JSON texts, and this copy adds the ID and the targets. Times
        // arrive as whole milliseconds; dividing by 1000f turns 12345 into 12.345, where an
        // integer division would give 12. Without targets in the answer, BotTargets stays null.
        return ReadGame(answer) with
        {
            GameId = gameId,
            BotTargets = answer.botTargets?.ConvertAll(static target => new GameResultBotTarget
            {
                Track = target.track,
                PerformanceGroup = target.performanceGroup,
                TargetTime = target.targetRaceTime / 1000f,
            }),
        };
    }

    public async Task<GameListResult> GetNextGameMetadatasAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        IEnumerable<int> validReplayVersions,
        int numGames
    )
    {
        var answer = await GetAsync<GetNextGameMetadatasResult>(
            MultiplayerEndpoints.NextGameMetadatas,
            request =>
            {
                AddSearch(request, currentVehicle, performanceGroup, possibleTracks, validReplayVersions);
                request.AddParameter("numGames", numGames);
            }
        );
        // An answer without a list counts as an empty one, so the caller gets an array in either
        // case.
        return new GameListResult([
            .. answer.games?.Select(static game => new AsyncMultiplayerGamePointer(game.replayVersion, game.gameID)) ?? [],
        ]);
    }

    public async Task<GameResult> GetGameAsync(int replayVersion, string gameId, bool fromCheat)
    {
        var game = ReadGame(
            await GetAsync<GetNextGameResult>(
                MultiplayerEndpoints.Game,
                request =>
                {
                    request.AddParameter("replayVersion", replayVersion);
                    // Escaped because the ID comes from the caller: an "&" in it becomes "%26" and
                    // cannot begin another parameter.
                    request.AddParameter("gameID", Uri.EscapeDataString(gameId));
                    request.AddParameter("fromCheat", fromCheat ? 1 : 0);
                }
            )
        );
        // A single game is of use only with both the run and its driver. GetNextGameAsync makes no
        // such check, as its answer may hold targets in place of a recorded race.
        return game is { GameData: not null, PlayerData: not null }
            ? game
            : throw new FormatException($"The answer for game '{gameId}' is incomplete.");
    }

    public async Task<SubmitResult> SubmitGameAsync(AsyncMultiplayerSubmitGameParameters parameters)
    {
        // Turned into text before the request is set up, so the callback only assigns it. The flag
        // for the pool goes out as 1 or 0, and the race times in milliseconds, unlike the seconds
        // used in the replay.
        var body = new JsonMap
        {
            ["userID"] = parameters.UserId,
            ["replayVersion"] = parameters.ReplayVersion,
            ["track"] = parameters.Track,
            ["vehicle"] = parameters.Vehicle,
            ["raceTime"] = parameters.RaceTimeMs,
            ["playerLevel"] = parameters.PlayerLevel,
            ["eventID"] = parameters.EventId,
            ["insertIntoPool"] = parameters.InsertIntoPool ? 1 : 0,
            ["metadata"] = parameters.Metadata,
            [GameDataKey] = parameters.GameData,
            ["featuresUsed"] = parameters.FeaturesUsed,
            ["opponentGameID"] = parameters.OpponentGameId,
            ["opponentAuthUserID"] = parameters.OpponentAuthUserId,
            ["opponentRaceTime"] = parameters.OpponentRaceTimeMs,
            ["opponentLevel"] = parameters.OpponentLevel,
            ["gameResolution"] = parameters.GameResolution,
        }.ToString();
        var answer = await CheckAsync(
            client.Post<SubmitGameResult>(
                MultiplayerEndpoints.SubmitGame,
                request => request.Body = body,
                treatErrorCodeAsNormalResponse: true
            )
        );
        return new SubmitResult(answer.gameID, answer.submittedDate, answer.downloadURL);
    }

    private static void AddSearch(
        VornickHttpRequest request,
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? tracks,
        IEnumerable<int> versions
    )
    {
        request.AddParameter("currentVehicle", currentVehicle);
        request.AddParameter("possiblePerformanceGroups", performanceGroup.ToString());
        request.AddParameter("replayVersions", string.Join(',', versions));
        // Null and an empty sequence both join to an empty text, and then the parameter is left
        // out, which puts no limit on the tracks. Otherwise the IDs are sent as one list with
        // commas.
        if (string.Join(',', tracks?.Select(static track => track.ID) ?? []) is { Length: > 0 } trackIds)
            request.AddParameter("possibleTracks", trackIds);
    }

    /// <summary>
    /// GameInfo is the whole record, and GameData the part of it under the game data key. If that
    /// key is missing or does not hold a JSON object, GameData is null, which GetGameAsync treats
    /// as incomplete.
    /// </summary>
    private static GameResult ReadGame(GetNextGameResult answer) =>
        new()
        {
            GameInfo = answer.gameInfo?.ToString(),
            GameData = (answer.gameInfo?.GetValueOrDefault(GameDataKey) as JsonMap)?.ToString(),
            PlayerData = answer.playerData?.ToString(),
        };

    /// <summary>An answer with an error text is a failure, whatever its status.</summary>
    private static async Task<T> CheckAsync<T>(Task<(T Response, IErrorResponse Error)> call)
    {
        try
        {
            // The callers ask the client to treat error codes as normal responses, so such an
            // answer arrives here as a pair and its error text can be passed on as the exception's
            // message.
            var (response, error) = await call;
            return string.IsNullOrWhiteSpace(error.Error) ? response : throw new InvalidOperationException(error.Error);
        }
        catch (VornickHttpClientException failure) when (failure.HttpStatusCode == 0)
        {
            // Status 0 means that no HTTP status came back. The new exception marks this in its
            // message and keeps the first one as its cause; failures with a real status pass
            // through unchanged.
            throw new VornickHttpClientException($"network error: {failure.Message}", failure);
        }
    }

    private Task<T> GetAsync<T>(string endpoint, Action<VornickGetRequest> setup)
        where T : class, new() =>
        CheckAsync(
            client.Get<T>(
                endpoint,
                request =>
                {
                    // Set before the caller's setup runs, so each GET has the limit without its
                    // caller having to think of it.
                    request.MaxAnswerBytes = MaxAnswerBytes;
                    setup(request);
                },
                treatErrorCodeAsNormalResponse: true
            )
        );

    // The member names below are the keys of the service's answers.
    private sealed class GetNextGameResult
    {
        /// <summary>
        /// Holds the ID under "gameID" and the recorded run under the game data key, next to
        /// whatever else the service stores.
        /// </summary>
        public JsonMap? gameInfo { get; init; }

        public JsonMap? playerData { get; init; }

        /// <summary>
        /// Only logged; whether there are targets is seen from botTargets.
        /// </summary>
        public bool useBotOpponent { get; init; }

        public List<GetNextGameBotTargets>? botTargets { get; init; }
    }

    private sealed class GetNextGameBotTargets
    {
        public string? track { get; init; }

        public string? performanceGroup { get; init; }

        /// <summary>Milliseconds.</summary>
        public int targetRaceTime { get; init; }
    }

    private sealed class GetNextGameMetadatasResult
    {
        public List<Game>? games { get; init; }

        public sealed class Game
        {
            public int replayVersion { get; init; }

            /// <summary>
            /// Starts as an empty text, so an answer without this key does not leave a null in a
            /// non-nullable property.
            /// </summary>
            public string gameID { get; init; } = "";
        }
    }

    private sealed class SubmitGameResult
    {
        public string gameID { get; init; } = "";

        public string? submittedDate { get; init; }

        public string? downloadURL { get; init; }
    }
}
