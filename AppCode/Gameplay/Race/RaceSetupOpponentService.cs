/*
 * Holds the one opponent setup of the coming race and passes questions about it on.
 * StartReadyingOpponentForRace creates the setup, GetOpponentVehicleAsync waits for its car, and
 * ClearOpponent disposes of it, in that order. In a race without an opponent no setup exists, so
 * the getters give null and the car request succeeds at once.
 */
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Opponents;
using PDLX.RaceEvents;
using PDLX.Shared;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace PDLX.Gameplay.Race;

/// <summary>Finds out who the player races against, and builds that car.</summary>
public sealed class RaceSetupOpponentService(Func<RaceSetupData, RaceEventColor?, OpponentSetup> createSetup, RaceResultsManager results)
{
    private OpponentSetup? current;
    /// <summary>
    /// Keeps its value after ClearOpponent, so it is checked together with the setup and not
    /// instead of it.
    /// </summary>
    private OpponentType opponentType;
    private string lastDebugString = "empty";

    public enum Result
    {
        Success = 0,
        TimedOut = 1,
        Failed = 2,
        Canceled = 3,
    }

    /// <summary>Describes the current opponent, or the last one, for the developer console.</summary>
    public string DebugString
    {
        get
        {
            // The text is refreshed only on reading. After ClearOpponent the getter repeats what
            // was last read while a setup existed, or "empty" if that never happened.
            if (current is not null)
                lastDebugString = current.GetDebugString();
            return lastDebugString;
        }
    }

    public float? CurrentOpponentSetupAgeSeconds => current?.AgeSeconds;

    // Null when nobody was matched.

    public float? LastBaseWinRate => current?.Search.BaseWinRate;

    public float? LastWinRateModifier => current?.Search.WinRateModifier;

    public float? LastFinalTargetWinRate => current?.Search.FinalTargetWinRate;

    public int? LastLossStreak => current?.Search.LossStreak;

    /// <summary>Begins the search. <see cref="ClearOpponent"/> must come before the next one.</summary>
    public void StartReadyingOpponentForRace(AbstractRaceEvent raceEvent)
    {
        if (current is not null)
            throw new InvalidOperationException("attempting to ready an opponent without clearing the previous one!");

        // The progress picks the race within a series, so it must already point at the race to be
        // run.
        var raceSetup =
            raceEvent.GetCurrentRaceSetup(results.CurrentMultiRaceProgress)
            ?? throw new InvalidOperationException($"The event '{raceEvent.ID}' has no race.");
        opponentType = raceSetup.OpponentModifier.Type;
        if (opponentType == OpponentType.NoOpponent)
            Log.D("No opponent for this race event");
        else
            current = createSetup(raceSetup, (raceEvent as RaceEvent)?.Color);
    }

    /// <summary>A race without an opponent is a success without a car.</summary>
    public async Task<(Result Result, AbstractCarController? Car)> GetOpponentVehicleAsync(
        RacingGameManager raceManager,
        RacingGameComponents components,
        Action? onReplayFetched,
        CancellationToken cancellation
    )
    {
        if (opponentType == OpponentType.NoOpponent || current is null)
        {
            Log.D($"opponent vehicle result: {Result.Success} (no opponent)");
            return (Result.Success, null);
        }

        // The setup stays current whatever the result, so a timeout or failure also needs
        // ClearOpponent before another search.
        var opponent = await current.GetVehicleAsync(raceManager, components, onReplayFetched, cancellation);
        Log.D($"opponent vehicle result: {opponent.Result}");
        return opponent;
    }

    public void ClearOpponent()
    {
        // Setting the field to null is what lets StartReadyingOpponentForRace run again.
        current?.Dispose();
        current = null;
    }

    public void SetReplayRecorderOpponentData()
    {
        // Nobody waits for this task, so the recorder may get the opponent's data after this
        // method has returned.
        if (opponentType != OpponentType.NoOpponent && current is not null)
            AsyncUtil.FireAndForget(current.SetReplayRecorderOpponentDataAsync());
    }

    public ReplayPlayerData? GetOpponentPlayerData() => current?.GetPlayerData();

    public VehicleSelectionData? GetVehicleSelection() => current?.GetVehicleSelection();
}
