/*
 * Turns the cars' finish reports into places, times and a result. OnCarFinishedRace collects the
 * reports, and ProcessFinishedCars sorts them after the fixed step: the first car goes to
 * ProcessFirst, which raises RaceOver, and the later one to ProcessSecond, which raises
 * SecondPlaceFinished. GiveUpOnLater closes a race whose other car does not arrive.
 * CompleteSoloDisqualifiedRace closes one in which no car has finished. CurrentRaceState tells
 * these paths whether a first finish has been settled.
 */
using System.Collections;
using PDLX.Gameplay.Cars;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.Race;

public sealed partial class RacingGameManager
{
    private const double LongestWaitForCarSeconds = 20.0;

    /// <summary>
    /// Reports not yet placed, with crossing times on the game clock. Emptied once the whole batch
    /// has been processed.
    /// </summary>
    private readonly List<(AbstractCarController Car, double CrossingTime)> finishedCars = [];
    private Routine? finishProcessing;
    private RaceResult lastRaceResult;

    /// <summary>A developer override: by how many seconds the player wins, whoever crosses first.</summary>
    public static float? CheatOverrideRaceSecondsDifference
    {
        get => World.State<Cheats>().SecondsDifference;
        set => World.State<Cheats>().SecondsDifference = value;
    }

    // Finish times are seconds from green.

    public AbstractCarController? FirstPlaceCar { get; private set; }

    public AbstractCarController? SecondPlaceCar { get; private set; }

    public float FirstCarFinishTime { get; private set; }

    public float SecondCarFinishTime { get; private set; }

    /// <summary>
    /// Any car that is not first gets the second time, so the value means little before
    /// SecondPlaceFinished: until then it can be 0.
    /// </summary>
    public float PlayerHumanFinishTime => FirstPlaceCar == PlayerHumanCar ? FirstCarFinishTime : SecondCarFinishTime;

    public float PlayerAIFinishTime => FirstPlaceCar == PlayerAICar ? FirstCarFinishTime : SecondCarFinishTime;

    /// <summary>-1 without an opponent.</summary>
    public float PlayerAITotalTime => PlayerAICar.IsAlive() ? PlayerAIFinishTime : -1f;

    public OpponentSource CurrentOpponentSource =>
        PlayerAICar.OrNone() switch
        {
            null => OpponentSource.None,
            ReplayCarController => OpponentSource.AsyncReplay,
            _ => OpponentSource.Bot,
        };

    public string? OpponentVehicleBodyId => PlayerAICar.OrNone()?.VehicleSelection.VehicleBody?.ID;

    /// <summary>Only raises <see cref="PlayerQuit"/>; the results manager records the outcome.</summary>
    public void QuitRace() => PlayerQuit?.Invoke();

    /// <summary>Cars that cross in one step are placed by their exact times, not by the order of their reports.</summary>
    private void OnCarFinishedRace(AbstractCarController finishedCar, double crossingTime)
    {
        // A car that has already been stopped cannot finish again.
        if (!finishedCar.CanMove)
            return;

        finishedCar.StopVehicle();
        finishedCars.Add((finishedCar, crossingTime));
        // Each report restarts the wait, so two cars that cross in the same step end up in one
        // batch.
        finishProcessing?.Stop();
        finishProcessing = StartRoutine(ProcessFinishedCars());
    }

    private IEnumerator ProcessFinishedCars()
    {
        yield return new WaitForFixedStep();
        // With green at 100.0 and crossings reported as 112.48 and then 112.45, the car with 12.45
        // is placed first and the other second with 12.48.
        foreach (var (car, crossingTime) in finishedCars.OrderBy(static finish => finish.CrossingTime).ToArray())
            ProcessFinishedCar(car, (float)(crossingTime - RaceStartTime));
        // Not cleared earlier, because ProcessFirst searches the list for the other car.
        finishedCars.Clear();
    }

    private void ProcessFinishedCar(AbstractCarController finishedCar, float time)
    {
        if (CurrentRaceState != RaceState.RaceOver)
        {
            ProcessFirst(finishedCar, time);
            return;
        }

        // Only the later car's time is bent; the places stay as driven. With a difference of 0.5
        // and a first time of 10.0, a player who comes second gets 9.5, and an opponent who comes
        // second gets 10.5.
        if (CheatOverrideRaceSecondsDifference is { } difference)
            time = FirstCarFinishTime + (finishedCar == PlayerHumanCar ? -difference : difference);
        ProcessSecond(finishedCar, time);
        LogTimingSummary();
    }

    private void ProcessFirst(AbstractCarController finishedCar, float time)
    {
        // The setter raises RaceStateChanged before place and time are filled in. Listeners that
        // need those should use RaceOver.
        CurrentRaceState = RaceState.RaceOver;
        FirstPlaceCar = finishedCar;
        FirstCarFinishTime = time;
        var isPlayer = finishedCar == PlayerHumanCar;
        var hasWon = CheatOverrideRaceSecondsDifference is { } difference ? difference >= 0f : isPlayer;
        // Disqualification or a red light outweighs both the crossing order and the override. An
        // override of exactly 0 counts as a win.
        lastRaceResult =
            playerWasDisqualified || PlayerRedLighted ? RaceResult.PlayerDisqualified
            : hasWon ? RaceResult.PlayerWon
            : RaceResult.PlayerLost;
        RaceOver?.Invoke(lastRaceResult, isPlayer, time);

        // A car that is still running, or has crossed in this step, reports its own finish.
        var other = isPlayer ? PlayerAICar.OrNone() : PlayerHumanCar;
        // In both cases ProcessSecond is left to the later report, and the routine is only a time
        // limit. Otherwise there is no opponent or its car has stopped for good, so second place
        // is closed now with time 0.
        if (other is { CanMove: true } || finishedCars.Exists(finish => finish.Car == other))
        {
            StartRoutine(GiveUpOnLater(other!));
            return;
        }

        ProcessSecond(other, 0f);
        LogTimingSummary();
    }

    /// <summary>Ends the race without a car that never reaches the finish.</summary>
    private IEnumerator GiveUpOnLater(AbstractCarController car)
    {
        // Also started for the opponent when the player is disqualified. ReturnToLine stops it
        // with all other routines.
        yield return new WaitSeconds(LongestWaitForCarSeconds);
        if (car.HasFinishedRace)
            yield break;

        car.Disqualified();
        // If the race is over, the first place stands and only the second is missing. If not, the
        // player was disqualified and the opponent never arrived, so nobody has finished.
        if (CurrentRaceState == RaceState.RaceOver)
            ProcessSecond(car, 0f);
        else
            CompleteSoloDisqualifiedRace();
    }

    private void ProcessSecond(AbstractCarController? car, float time)
    {
        SecondPlaceCar = car;
        SecondCarFinishTime = time;
        SecondPlaceFinished?.Invoke(time);
    }

    private void CompleteSoloDisqualifiedRace()
    {
        if (CurrentRaceState == RaceState.RaceOver)
            return;

        // Ends the countdown, beam watches and time limits, so none of them can change the race
        // after this. FirstPlaceCar stays null.
        StopAllRoutines();
        CurrentRaceState = RaceState.RaceOver;
        // With green at 100.0 and the clock at 104.5 this gives 4.5. A disqualification before
        // green gives 0.
        FirstCarFinishTime = RaceStartTime > 0.0 ? (float)(Clock.Time - RaceStartTime) : 0f;
        lastRaceResult = RaceResult.PlayerDisqualified;
        RaceOver?.Invoke(lastRaceResult, false, FirstCarFinishTime);
        ProcessSecond(null, 0f);
        LogTimingSummary();
    }

    private void LogTimingSummary()
    {
        var player = $"player(finish:{PlayerHumanFinishTime:F3}, rt:{PlayerHumanCar.OrNone()?.ReactionTime ?? 0f:F3})";
        var opponent = "opponent:none";
        if (PlayerAICar.IsAlive())
        {
            var recorded = PlayerAICar is ReplayCarController replay ? $", recordedRT:{replay.RecordedReactionTimeFromReplay:F3}" : "";
            opponent =
                $"opponent(finish:{PlayerAIFinishTime:F3}, rt:{PlayerAICar.ReactionTime:F3}{recorded}), "
                + $"playerMinusOpponent:{PlayerHumanFinishTime - PlayerAIFinishTime:F3}";
        }

        Log.D($"race timing summary: result:{lastRaceResult}, {player}, {opponent}, green:{RaceStartTime:F3}");
    }

    private sealed class Cheats
    {
        public float? SecondsDifference { get; set; }
    }
}
