/*
 * Decides whom the player races and returns it as a Found, a result code with the game data.
 * GetReplayAsync tries the sources in order of precedence: the event's scripted bot, a forced
 * timed bot, an online opponent if the constants allow it, and last the plain timed bot.
 * MatchAsync runs the online branch, either through matchmaking or by fetching one configured
 * game, and turns failures, timeouts and cancellation into result codes.
 */
using Engine.Json;
using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.GameData;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Tuning;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;
using static PDLX.AsyncMultiplayer.AsyncMultiplayerAPIService;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Gameplay.Opponents;

/// <summary>Finds the opponent: the event's scripted one, or a match for the player's target win rate.</summary>
public sealed class OpponentSearch(
    GarageModel garage,
    AsyncMultiplayerAPIService multiplayer,
    AppConfiguration configuration,
    GameplayConfigurationConstantsManager constantsManager,
    MultiplayerDataManager history,
    RaceResultsManager results,
    RaceSetupData raceSetup,
    RaceEventColor? raceColor
)
{
    /// <summary>
    /// Answer to a cancelled search or a failed match. It carries an empty game, whereas a timeout
    /// carries null.
    /// </summary>
    private static readonly Found Nobody = new(RaceSetupOpponentService.Result.Failed, new GetNextGameResult());

    // Null unless an opponent was matched.

    public int? LossStreak { get; private set; }

    public float? BaseWinRate { get; private set; }

    public float? WinRateModifier { get; private set; }

    public float? FinalTargetWinRate { get; private set; }

    private GameplayConfigurationConstants Constants => (GameplayConfigurationConstants)constantsManager.Constants;

    /// <param name="cancellation">Ends the search early, without an opponent.</param>
    public async Task<Found> GetReplayAsync(CancellationToken cancellation)
    {
        if (raceSetup.OpponentModifier.Type == RaceEventOpponentModifier.OpponentType.Bot)
            return new Found(CreateScriptedBotResult());

        var bot = Constants.TimedBot;
        if (bot.Forced)
        {
            Log.D($"forcing play against a timed bot: (time:{bot.TargetTime})");
            return new Found(CreateTimedBotResult());
        }

        if (Constants.TryToRaceAgainstAsyncReplays)
            return await MatchAsync(cancellation);

        Log.D($"playing against a bot: (timedBot:{bot.Enabled}, time:{bot.TargetTime})");
        return new Found(CreateTimedBotResult());
    }

    /// <summary>
    /// Fills in player data as well as the target, so that OpponentSetup.GetPlayerData returns the
    /// scripted name and not a random one.
    /// </summary>
    private GetNextGameResult CreateScriptedBotResult()
    {
        var script = raceSetup.OpponentModifier;
        var avatar = new AvatarSelection { AvatarId = script.OpponentAvatar?.ID, BannerId = script.OpponentBanner?.ID };
        return new GetNextGameResult
        {
            BotTargets =
            [
                new GameResultBotTarget
                {
                    Track = raceSetup.Track?.ID,
                    TargetTime = script.OpponentTime,
                    ExplicitVehicleId = script.Vehicle?.ID,
                },
            ],
            BotPlayerData = new ReplayPlayerData
            {
                Name = script.OpponentName,
                Avatar = JsonRecord.Write(avatar),
                Level = 1,
            },
        };
    }

    private GetNextGameResult CreateTimedBotResult()
    {
        var bot = Constants.TimedBot;
        // A target of 12 with a variance of 0.5 gives a time between 11.5 and 12.5. With neither
        // flag set the time is 0, and OpponentSetup.AddDriver gives a bot without a positive time
        // to the AI driver.
        var time = bot.Enabled || bot.Forced ? bot.TargetTime + SeededRandom.Shared.Between(-bot.Variance, bot.Variance) : 0f;
        return new GetNextGameResult { BotTargets = [new GameResultBotTarget { Track = raceSetup.Track?.ID, TargetTime = time }] };
    }

    private async Task<Found> MatchAsync(CancellationToken cancellation)
    {
        // A configured game id replaces matchmaking; a blank one counts as none.
        var wantedGame = Constants.OverrideRemoteAsyncReplayId;
        var isMatched = string.IsNullOrWhiteSpace(wantedGame);
        GetNextGameResult? game;
        try
        {
            game = isMatched ? await AskForMatchAsync(cancellation) : await FetchAsync(wantedGame!);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            Log.E("unable to fetch replay!");
            // Checked before the fallback below, so that a search given up does not turn into a
            // bot race.
            if (cancellation.IsCancellationRequested)
                return Nobody;
            // A configured game that can't be fetched falls back to the timed bot, while a failed
            // match ends as Failed.
            if (!isMatched)
                return new Found(CreateTimedBotResult());

            Log.E("aborting race: exception fetching next game");
            return Nobody;
        }

        // AskForMatchAsync returns null for a timeout and for a cancellation alike, so
        // cancellation must be ruled out before null is read as TimedOut.
        if (cancellation.IsCancellationRequested)
            return Nobody;
        if (game is null)
            return new Found(RaceSetupOpponentService.Result.TimedOut, null);

        // Only a matched game is held to this; a replay or a single bot target is enough to pass.
        if (isMatched && game is { Replay: null, BotTargets: null or [] })
        {
            Log.E("aborting race: next game returned no replay and no bot target");
            return new Found(RaceSetupOpponentService.Result.Failed, game);
        }

        // Bot games and replays without an id stay out of the history.
        if (game.Replay is not null && !string.IsNullOrWhiteSpace(game.GameId))
            history.AddOpponentGameToHistory(game.GameId);
        return new Found(game);
    }

    /// <returns>Null when nobody was found in time.</returns>
    private async Task<GetNextGameResult?> AskForMatchAsync(CancellationToken cancellation)
    {
        var streakModifiers = configuration.LossStreakMatchmaking?.ColorModifiers;
        // These four numbers are stored before the request goes out, so the report can show them
        // even when the search then fails. Only the final rate is sent.
        LossStreak = results.CurrentLossStreak;
        BaseWinRate = raceSetup.OpponentModifier.BaseWinRate;
        WinRateModifier = LossStreakCalculator.GetWinRateModifier(streakModifiers, raceColor, LossStreak.Value);
        FinalTargetWinRate = LossStreakCalculator.GetAdjustedWinRate(streakModifiers, BaseWinRate.Value, raceColor, LossStreak.Value);

        var body = garage.VehicleSelection.VehicleBody!;
        // Started without awaiting, so that it can race against the time limit below.
        var search = multiplayer.GetNextGameAsync(
            body.ShortId,
            body.VehicleConfiguration!.PerformanceGroup,
            configuration.RaceTracks.GetAllTracksWithSameClass(raceSetup.Track!),
            FinalTargetWinRate.Value,
            raceSetup.OpponentModifier.RaceTimeOffset
        );

        var seconds = configuration.AsyncMultiplayerConfig?.SearchTimeoutSeconds ?? 0f;
        // A limit of 0, or none configured, waits as long as the request takes. Otherwise WhenAny
        // returns the task that ends first. Cancelling ends the delay too, which is why null can
        // also mean cancelled and the timeout is then not logged.
        if (seconds > 0f && await Task.WhenAny(search, Task.Delay(TimeSpan.FromSeconds(seconds), World.Time, cancellation)) != search)
        {
            if (!cancellation.IsCancellationRequested)
                Log.E($"timed out searching for opponent after {seconds}s");
            return null;
        }

        // Awaiting the finished task yields its answer or rethrows its failure for MatchAsync to
        // handle.
        var game = await search;
        Log.D($"playing against the server: (replay:{game.GameId}, bots:{game.BotTargets?.Count})");
        return game;
    }

    private async Task<GetNextGameResult> FetchAsync(string gameId)
    {
        Log.W($"overriding replay request: {gameId}");
        return new GetNextGameResult
        {
            GameId = gameId,
            Replay = await multiplayer.GetGameAsync(Constants.OverrideRemoteAsyncReplayVersion, gameId, fromCheat: true),
        };
    }

    /// <param name="Game">Null when the search was given up.</param>
    public sealed record Found(RaceSetupOpponentService.Result Result, GetNextGameResult? Game)
    {
        public Found(GetNextGameResult game)
            : this(RaceSetupOpponentService.Result.Success, game) { }
    }
}
