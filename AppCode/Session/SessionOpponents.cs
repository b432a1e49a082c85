using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Session;

/// <summary>Nobody else has raced here yet, so computer drivers come to the line.</summary>
internal sealed class SessionOpponents : IAsyncMultiplayerAPIService
{
    public Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle, PerformanceGroup performanceGroup, IEnumerable<RaceTrack> possibleTracks, float baseWinRate, float racetimeModifier) =>
        Task.FromResult(new GetNextGameResult
        {
            BotTargets = [.. possibleTracks.Select(track => new GameResultBotTarget { Track = track.ID, PerformanceGroup = performanceGroup.ToString() })],
        });

    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) => Task.FromResult<IAsyncReplay?>(null);
}
