/*
 * Records launch and shift mistakes in the saved performance data while a race runs, then turns
 * them into wear on the selected car. BecomeCurrentGame connects the handlers to
 * RaceControlService and ResignCurrentGame disconnects them. Both a finished race and a quit lead
 * to EndRace, which announces the record, applies the wear and resets the record, in that order.
 */
using Lattix.Util.VKS;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>Wears the selected car after every race, the more the less cleanly it was driven.</summary>
public sealed class RacePerformanceTracker(
    RaceControlService race,
    SaveData.GameData gameData,
    DurabilityController durability,
    GarageController garage
)
{
    /// <summary>Raised before the car wears; the record is reset right afterwards.</summary>
    public event Action<RacePerformanceData>? RaceEndedWithPerformance;

    private RacePerformanceData Performance => gameData.RaceResults.LastRacePerformanceData;

    public void BecomeCurrentGame()
    {
        // Call this once per ResignCurrentGame; a second subscription would run every handler
        // twice and count each imperfect shift double.
        race.CountdownStarted += StartRace;
        race.PlayerLaunched += RecordLaunch;
        race.PlayerShifted += RecordShift;
        race.PlayerQuit += DegradeDurabilityAfterQuit;
        race.RaceOver += DegradeDurabilityAfterRace;

        // The game was closed during a race.
        if (Performance.InRace)
            EndRace();
    }

    public void ResignCurrentGame()
    {
        race.CountdownStarted -= StartRace;
        race.PlayerLaunched -= RecordLaunch;
        race.PlayerShifted -= RecordShift;
        race.PlayerQuit -= DegradeDurabilityAfterQuit;
        race.RaceOver -= DegradeDurabilityAfterRace;
    }

    public void StartRace() => Performance.StartRace();

    public void RecordLaunch(LaunchData launch) => Performance.RecordLaunch(launch);

    public void RecordShift(ShiftData shift)
    {
        if (shift.Quality != QTEResult.Perfect)
            Performance.LateShiftCount++;
    }

    public void DegradeDurabilityAfterRace(RaceResult result, bool localPlayerFinishedFirst, float duration) => EndRace();

    public void DegradeDurabilityAfterQuit()
    {
        // Quitting after the finish adds no wear here, since the RaceOver handler deals with
        // finished races.
        if (!race.IsRaceOver)
            EndRace();
    }

    private void EndRace()
    {
        RaceEndedWithPerformance?.Invoke(Performance);
        // The wear formulas get the mistakes as numbers: three imperfect shifts and a late launch
        // give LateShiftCount 3 and LateLaunch 1.
        var variables = new EvaluatorVariables(garage.StatsContext)
        {
            ["LateShiftCount"] = Performance.LateShiftCount,
            ["LateLaunch"] = Performance.LateLaunch ? 1 : 0,
        };
        durability.DegradeDurability(garage.GetSelectedVehicleData(), variables);
        // Has to come last, because it clears the counts read above. It also clears InRace, so the
        // next start doesn't charge this race again.
        Performance.EndRace();
    }
}
