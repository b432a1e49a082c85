using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;

namespace PDLX.AsyncMultiplayer;

/// <summary>Keeps recorded races and chooses opponents among them.</summary>
public interface IAsyncMultiplayerAPIServiceBacking
{
    /// <param name="currentVehicle">The ID of the player's car.</param>
    /// <param name="baseWinRate">How often the player should win, 0 to 1.</param>
    /// <param name="racetimeModifier">Seconds that the opponent may be slower.</param>
    Task<GameResult> GetNextGameAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        float baseWinRate,
        float racetimeModifier,
        IEnumerable<int> validReplayVersions
    );

    Task<GameListResult> GetNextGameMetadatasAsync(
        string currentVehicle,
        PerformanceGroup performanceGroup,
        IEnumerable<RaceTrack>? possibleTracks,
        IEnumerable<int> validReplayVersions,
        int numGames
    );

    /// <param name="fromCheat">A developer asks for it.</param>
    Task<GameResult> GetGameAsync(int replayVersion, string gameId, bool fromCheat);

    Task<SubmitResult> SubmitGameAsync(AsyncMultiplayerSubmitGameParameters parameters);

    /// <summary>One recorded race, or targets for opponents that nobody drives. All texts but the ID are JSON.</summary>
    sealed record GameResult
    {
        /// <summary>Everything that is stored about the race.</summary>
        public string? GameInfo { get; init; }

        public string? GameId { get; init; }

        /// <summary>The recorded run, as JSON.</summary>
        public string? GameData { get; init; }

        /// <summary>The current data of the driver.</summary>
        public string? PlayerData { get; init; }

        public List<GameResultBotTarget>? BotTargets { get; init; }
    }

    /// <summary>An opponent that runs to a set time.</summary>
    sealed record GameResultBotTarget
    {
        /// <summary>The ID of the track that the time was driven on.</summary>
        public string? Track { get; init; }

        public string? PerformanceGroup { get; init; }

        /// <summary>A part of the ID of the car to take; empty for any.</summary>
        public string? ExplicitVehicleId { get; init; }

        /// <summary>Seconds; 0 for a computer driver without a set time.</summary>
        public float TargetTime { get; init; }
    }

    sealed record GameListResult(AsyncMultiplayerGamePointer[] Games);

    sealed record SubmitResult(string GameId, string? SubmittedDate, string? DownloadUrl);
}
