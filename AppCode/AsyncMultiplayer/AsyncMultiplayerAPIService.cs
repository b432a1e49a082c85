/*
 * Fetches opponents' races and submits the player's own through either the remote or the local
 * backing, as the game's constants choose. Each public request runs inside TryAsync, which logs an
 * exception and turns it into null; GetNextGameAsync then swaps the null for an empty result.
 * Replay text that comes back passes through ReadReplay, which parses it with AsyncReplayHandler
 * and then adds the player data. The handler also supplies the replay versions to ask for and the
 * parameters of a submission.
 */
using Lattix.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.AsyncMultiplayer;

/// <summary>Finds opponents among the races of other players, and submits the player's own. Failures are logged and give an empty answer.</summary>
public sealed class AsyncMultiplayerAPIService(
    AsyncReplayHandler replays,
    LocalAsyncMultiplayerAPIServiceBacking localBacking,
    RemoteAsyncMultiplayerAPIServiceBacking remoteBacking,
    GameplayConfigurationConstantsManager constantsManager
)
{
    /// <summary>
    /// How many games one metadata listing asks the backing for.
    /// </summary>
    private const int ListedGames = 10;

    /// <summary>
    /// Chosen anew at each access, so a change of the constants takes effect with the next request.
    /// The requests read it inside TryAsync, where an unknown value ends as a logged failure.
    /// </summary>
    public IAsyncMultiplayerAPIServiceBacking Backing =>
        ((GameplayConfigurationConstants)constantsManager.Constants).AsyncMpBacking switch
        {
            AsyncMPBacking.Remote => remoteBacking,
            AsyncMPBacking.Local => localBacking,
            var unknown => throw new ArgumentOutOfRangeException(nameof(GameplayConfigurationConstants.AsyncMpBacking), unknown, null),
        };

    /// <inheritdoc cref="IAsyncMultiplayerAPIServiceBacking.GetNextGameAsync"/>
    public async Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        float baseWinRate,
        float racetimeModifier
    ) =>
        await TryAsync(
            "failed to get next game",
            async () =>
            {
                var game = await Backing.GetNextGameAsync(
                    currentVehicle,
                    performanceGroup,
                    possibleTracks,
                    baseWinRate,
                    racetimeModifier,
                    replays.ValidReplayVersions
                );
                // Blank game data is no failure: Replay stays null and the bot targets still reach
                // the caller. Data that can't be parsed throws instead, and the whole answer, with
                // its id and targets, gives way to the empty result.
                return new GetNextGameResult
                {
                    GameId = game.GameId,
                    Replay = string.IsNullOrWhiteSpace(game.GameData) ? null : ReadReplay(game),
                    BotTargets = game.BotTargets,
                };
            }
        ) ?? new GetNextGameResult();

    /// <returns>Null on failure.</returns>
    public Task<AsyncMultiplayerGamePointer[]?> GetNextGameMetadatasAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks
    ) =>
        TryAsync(
            "failed to get next game metadatas",
            async () =>
                (
                    await Backing.GetNextGameMetadatasAsync(
                        currentVehicle,
                        performanceGroup,
                        possibleTracks,
                        replays.ValidReplayVersions,
                        ListedGames
                    )
                ).Games
        );

    /// <returns>Null on failure.</returns>
    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) =>
        TryAsync("failed to get game", async () => ReadReplay(await Backing.GetGameAsync(replayVersion, gameId, fromCheat)));

    /// <returns>Null on failure.</returns>
    public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay) =>
        TryAsync(
            "failed to submit game",
            async () =>
            {
                var submitted = await Backing.SubmitGameAsync(replays.GetSubmitParameters(replay));
                // Joins the replay's own version to the id from the backing, the pair that
                // GetGameAsync needs to fetch the race again.
                return new AsyncMultiplayerGamePointer(replay.ReplayVersion, submitted.GameId);
            }
        );

    private static async Task<T?> TryAsync<T>(string failureMessage, Func<Task<T>> operation)
        where T : class
    {
        try
        {
            // Awaited here rather than returned as a task, because a failure after the operation's
            // first await would otherwise escape the catch.
            return await operation();
        }
        catch (Exception failure)
        {
            Log.E(failureMessage);
            Log.Ex(failure);
            return null;
        }
    }

    private IAsyncReplay ReadReplay(GameResult game)
    {
        var replay = replays.ConvertToReplay(game.GameData);
        // Must follow the parsing, since it overwrites player values inside the replay object.
        replays.UpdatePlayerData(replay, game.PlayerData);
        return replay;
    }

    /// <summary>An opponent: a recorded race, or targets for a computer driver.</summary>
    public sealed record GetNextGameResult
    {
        public string? GameId { get; init; }

        public IAsyncReplay? Replay { get; init; }

        public List<GameResultBotTarget>? BotTargets { get; init; }

        /// <summary>Who drives an opponent that the game has made up.</summary>
        public ReplayPlayerData? BotPlayerData { get; init; }
    }
}
