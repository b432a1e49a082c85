using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Session;

/// <summary>
/// Nobody else has raced here yet, so opponents are made up who are about as fast as the player. Races that are handed in can be raced
/// against by their IDs.
/// </summary>
internal sealed class SessionOpponents(AsyncReplayHandler replays) : IAsyncMultiplayerAPIService
{
    /// <summary>Seconds by which opponents differ from each other, in both directions.</summary>
    private const float Spread = 0.5f;

    private const float UsualReactionSeconds = 0.3f;

    /// <summary>How much a race says about the next one.</summary>
    private const float NewestShare = 0.4f;

    private readonly Dictionary<string, string> games = [];

    /// <summary>Seconds from green to the finish; those of a beginner at first.</summary>
    private readonly Dictionary<PerformanceGroup, float> paces = new()
    {
        [PerformanceGroup.Street] = 10.8f,
        [PerformanceGroup.Pro] = 9.1f,
        [PerformanceGroup.Nitro] = 7.6f,
    };

    public Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle, PerformanceGroup performanceGroup, IEnumerable<RaceTrack> possibleTracks, float baseWinRate, float racetimeModifier)
    {
        var time = paces[performanceGroup] + racetimeModifier + (((2f * baseWinRate) - 1f) * Spread) + SeededRandom.Shared.Between(-Spread, Spread);
        return Task.FromResult(new GetNextGameResult
        {
            BotTargets = [.. possibleTracks.Select(track => new GameResultBotTarget { Track = track.ID, PerformanceGroup = performanceGroup.ToString(), TargetTime = time })],
        });
    }

    public Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat) =>
        Task.FromResult(games.TryGetValue(gameId, out var game) ? replays.ConvertToReplay(game) : null);

    public Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay)
    {
        if (replays.IsValidReplay(replay) && replays.GetVehicleSelection(replay).VehicleBody?.VehicleConfiguration is { PerformanceGroup: var group })
            paces[group] = float.Lerp(paces[group], replays.GetLaunchToFinishTime(replay) + UsualReactionSeconds, NewestShare);

        var id = $"game {games.Count + 1}";
        games[id] = replays.ConvertToString(replay);
        return Task.FromResult<AsyncMultiplayerGamePointer?>(new AsyncMultiplayerGamePointer(replay.ReplayVersion, id));
    }
}
