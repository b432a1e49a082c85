using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;

namespace PDLX.AsyncMultiplayer;

/// <summary>Finds opponents among the races of other players, and takes in the player's own. Failures are logged and give an empty answer.</summary>
public interface IAsyncMultiplayerAPIService
{
    /// <inheritdoc cref="IAsyncMultiplayerAPIServiceBacking.GetNextGameAsync"/>
    Task<GetNextGameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack> possibleTracks,
        float baseWinRate,
        float racetimeModifier
    );

    /// <returns>Null on failure.</returns>
    Task<IAsyncReplay?> GetGameAsync(int replayVersion, string gameId, bool fromCheat);

    /// <returns>Null on failure.</returns>
    Task<AsyncMultiplayerGamePointer?> SubmitGameAsync(IAsyncReplay replay);
}

/// <summary>An opponent: a recorded race, or targets to choose from.</summary>
public sealed record GetNextGameResult
{
    public string? GameId { get; init; }

    public IAsyncReplay? Replay { get; init; }

    public List<IAsyncMultiplayerAPIServiceBacking.GameResultBotTarget>? BotTargets { get; init; }

    /// <summary>Who drives an opponent that the game has made up.</summary>
    public ReplayPlayerData? BotPlayerData { get; init; }
}
