using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Session;

/// <summary>
/// Nobody else has raced here yet, so opponents are made up: about as fast as the player was lately, and slower as often as he should
/// win. Races that are handed in can be raced against by their IDs.
/// </summary>
internal sealed class SessionOpponents(AsyncReplayHandler replays) : IAsyncMultiplayerAPIService
{
    /// <summary>Between the slowest opponent and the fastest.</summary>
    private const float SpreadSeconds = 1.5f;

    /// <summary>How much the last race says about the next.</summary>
    private const float Learning = 0.5f;

    private readonly Dictionary<string, string> games = [];

    /// <summary>The player's usual seconds from green to the finish. He begins as somebody who misses a shift.</summary>
    private readonly Dictionary<PerformanceGroup, float> paces = new()
    {
        [PerformanceGroup.Street] = 10.6f, [PerformanceGroup.Pro] = 8.9f, [PerformanceGroup.Nitro] = 7.4f,
    };

    public Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle, PerformanceGroup performanceGroup, IEnumerable<RaceTrack> possibleTracks, float baseWinRate, float racetimeModifier) =>
        Task.FromResult(new GetNextGameResult
        {
            BotTargets =
            [
                .. possibleTracks.Select(track => new GameResultBotTarget
                {
                    Track = track.ID,
                    PerformanceGroup = performanceGroup.ToString(),
                    TargetTime = paces[performanceGroup] + ((baseWinRate - SeededRandom.Shared.NextSingle()) * SpreadSeconds) + racetimeModifier,
                }),
            ],
        });

    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) =>
        Task.FromResult(games.TryGetValue(gameId, out var game) ? replays.ConvertToReplay(game) : null);

    public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay)
    {
        var id = $"game {games.Count + 1}";
        games[id] = replays.ConvertToString(replay);
        if (replays.IsValidReplay(replay))
            Learn(replay);
        return Task.FromResult<AsyncMultiplayerGamePointer?>(new AsyncMultiplayerGamePointer(replay.ReplayVersion, id));
    }

    private void Learn(IAsyncReplay replay)
    {
        var group = replays.GetVehicleSelection(replay).VehicleBody!.VehicleConfiguration!.PerformanceGroup;
        var seconds = replays.GetLaunchTimeRelativeToGreen(replay) + replays.GetLaunchToFinishTime(replay);
        paces[group] = float.Lerp(paces[group], seconds, Learning);
    }
}
