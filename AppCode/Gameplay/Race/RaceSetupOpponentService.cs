using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using PDLX.Shared;

namespace PDLX.Gameplay.Race;

/// <summary>Finds out who the player races against, and builds that car.</summary>
public sealed class RaceSetupOpponentService
{
    public enum Result
    {
        Success = 0,
        TimedOut = 1,
        Failed = 2,
        Canceled = 3,
    }

    /// <summary>Tells developers who the opponent is and why.</summary>
    public string DebugString => throw new NotImplementedException();

    public float? LastBaseWinRate => throw new NotImplementedException();

    public float? LastWinRateModifier => throw new NotImplementedException();

    public float? LastFinalTargetWinRate => throw new NotImplementedException();

    /// <summary>Begins the search. <see cref="ClearOpponent"/> must come before the next one.</summary>
    public void StartReadyingOpponentForRace(AbstractRaceEvent raceEvent) => throw new NotImplementedException();

    /// <summary>A race without an opponent is a success without a car.</summary>
    public Task<(Result Result, AbstractCarController? Car)> GetOpponentVehicleAsync(
        RacingGameManager raceManager, RacingGameComponents components, Action? onReplayFetched, CancellationToken cancellation) =>
        throw new NotImplementedException();

    public void ClearOpponent() => throw new NotImplementedException();

    public void SetReplayRecorderOpponentData() => throw new NotImplementedException();

    public ReplayPlayerData? GetOpponentPlayerData() => throw new NotImplementedException();

    public VehicleSelectionData? GetVehicleSelection() => throw new NotImplementedException();
}
