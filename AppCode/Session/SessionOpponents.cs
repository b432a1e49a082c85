using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Session;

/// <summary>
/// Nobody else has raced here yet, so players meet made-up drivers who are about as fast, and now and then one of their own earlier races.
/// </summary>
internal sealed class SessionOpponents(AsyncReplayHandler replays) : IAsyncMultiplayerAPIService
{
    /// <summary>Seconds by which opponents differ from each other, in both directions.</summary>
    private const float Spread = 0.5f;

    private const float UsualReactionSeconds = 0.3f;

    /// <summary>Seconds by which an earlier race may miss the wished time.</summary>
    private const float Likeness = 1f;

    /// <summary>So many new races make one of them worth meeting.</summary>
    private const int RacesToChooseFrom = 2;

    /// <summary>How much a race says about the next one.</summary>
    private const float NewestShare = 0.4f;

    /// <summary>What an earlier race calls its driver.</summary>
    private const string EarlierSelf = """{ "playerName": "You, earlier" }""";

    private readonly Dictionary<string, string> games = [];

    /// <summary>Fair races since the player last met one of his own.</summary>
    private readonly List<RecordedGame> newGames = [];

    /// <summary>Seconds from green to the finish; those of a beginner at first.</summary>
    private readonly Dictionary<PerformanceGroup, float> paces = new()
    {
        [PerformanceGroup.Street] = 10.8f,
        [PerformanceGroup.Pro] = 9.1f,
        [PerformanceGroup.Nitro] = 7.6f,
    };

    public Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack> possibleTracks,
        float baseWinRate,
        float racetimeModifier
    )
    {
        var time =
            paces[performanceGroup]
            + racetimeModifier
            + (((2f * baseWinRate) - 1f) * Spread)
            + SeededRandom.Shared.Between(-Spread, Spread);
        if (FindEarlierGame(performanceGroup, time) is { } game)
        {
            newGames.Clear();
            var replay = replays.ConvertToReplay(games[game.Id]);
            replays.UpdatePlayerData(replay, EarlierSelf);
            return Task.FromResult(new GetNextGameResult { GameId = game.Id, Replay = replay });
        }

        return Task.FromResult(
            new GetNextGameResult
            {
                BotTargets =
                [
                    .. possibleTracks.Select(track => new GameResultBotTarget
                    {
                        Track = track.ID,
                        PerformanceGroup = performanceGroup.ToString(),
                        TargetTime = time,
                    }),
                ],
            }
        );
    }

    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) =>
        Task.FromResult(games.TryGetValue(gameId, out var game) ? replays.ConvertToReplay(game) : null);

    public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay)
    {
        var id = $"game {games.Count + 1}";
        games[id] = replays.ConvertToString(replay);
        if (
            replays.IsValidReplay(replay)
            && replays.GetVehicleSelection(replay).VehicleBody?.VehicleConfiguration is { PerformanceGroup: var group }
        )
        {
            var seconds = replays.GetLaunchToFinishTime(replay) + UsualReactionSeconds;
            paces[group] = float.Lerp(paces[group], seconds, NewestShare);
            if (replays.GetSubmitParameters(replay) is { InsertIntoPool: true })
                newGames.Add(new RecordedGame(id, group, seconds));
        }

        return Task.FromResult<AsyncMultiplayerGamePointer?>(new AsyncMultiplayerGamePointer(replay.ReplayVersion, id));
    }

    private RecordedGame? FindEarlierGame(PerformanceGroup group, float seconds) =>
        newGames.Count < RacesToChooseFrom
            ? null
            : newGames.Find(game => game.Group == group && Math.Abs(game.Seconds - seconds) <= Likeness);

    private sealed record RecordedGame(string Id, PerformanceGroup Group, float Seconds);
}
