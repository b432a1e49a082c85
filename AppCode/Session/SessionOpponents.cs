using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Session;

/// <summary>Nobody else has raced here yet, so computer drivers come to the line. Races that are handed in can be raced against by their IDs.</summary>
internal sealed class SessionOpponents(AsyncReplayHandler replays) : IAsyncMultiplayerAPIService
{
    private readonly Dictionary<string, string> games = [];

    public Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle, PerformanceGroup performanceGroup, IEnumerable<RaceTrack> possibleTracks, float baseWinRate, float racetimeModifier) =>
        Task.FromResult(new GetNextGameResult
        {
            BotTargets = [.. possibleTracks.Select(track => new GameResultBotTarget { Track = track.ID, PerformanceGroup = performanceGroup.ToString() })],
        });

    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) =>
        Task.FromResult(games.TryGetValue(gameId, out var game) ? replays.ConvertToReplay(game) : null);

    public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay)
    {
        var id = $"game {games.Count + 1}";
        games[id] = replays.ConvertToString(replay);
        return Task.FromResult<AsyncMultiplayerGamePointer?>(new AsyncMultiplayerGamePointer(replay.ReplayVersion, id));
    }
}
