/*
 * Shows the race record of one car as plain text lines, with a button that wipes it. Build formats
 * the values into strings once, so a race run while the screen is open shows up only after the
 * next push. The small Add helpers decide how a missing value looks, and ClearHistory replaces the
 * whole screen instead of rebuilding it.
 */
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;

namespace PDLX.DesignConsole.Cars;

/// <summary>The race history of one car, as it was when the screen was opened.</summary>
internal sealed class VehicleHistoryDetailScreen(VehicleInstanceData car) : CheatScreen(car.Vehicle.Name ?? "")
{
    private const string Unset = "—";
    private const float MphPerMeterPerSecond = 2.23694f;

    protected override void Build()
    {
        var history = car.History;
        AddButton("Clear History", ClearHistory);
        AddSpace();
        AddDate("Acquired", history.Acquired);
        AddDate("First Race Started", history.FirstRaceStarted);
        AddDate("First Race Finished", history.FirstRaceFinished);
        AddDate("Last Race Started", history.LastRaceStarted);
        AddDate("Last Race Finished", history.LastRaceFinished);

        AddSpace();
        AddText("Total Races Started", $"{history.TotalRacesStarted}");
        AddText("Total Races Finished", $"{history.TotalRacesFinished}");
        AddCounts(history.RaceResults);

        AddSpace();
        AddSeconds("Best RT", history.BestReactionTime);
        AddSeconds("Total RT", history.TotalReactionTime);
        AddSeconds("Best ET", history.BestElapsedTime);
        AddSeconds("Total ET", history.TotalElapsedTime);
        AddSeconds("Best Total Time", history.BestTotalTime);
        AddSeconds("Total Total Time", history.TotalTotalTime);
        // The speed is stored in metres per second and converted only for display: 100.0 m/s reads
        // as 223.7 mph.
        AddText("Best Top Speed", $"{history.BestTopSpeed:F1} m/s ({history.BestTopSpeed * MphPerMeterPerSecond:F1} mph)");

        AddGrades("Launch RPMs", history.LaunchRPMs, "Best Launch RPM", history.BestLaunchRPM);
        AddGrades("Launch Angles", history.LaunchAngles, "Best Launch Angle", history.BestLaunchAngle);
        AddGrades("Shifts", history.Shifts, "Best Shift", history.BestShift);

        AddSpace();
        AddText("Current Win Streak", $"{history.CurrentWinStreak}");
        AddText("Longest Win Streak", $"{history.LongestWinStreak}");
    }

    /// <summary>
    /// A date that was never set holds the default DateTime, which would print as a day in year 1,
    /// so it becomes a dash.
    /// </summary>
    private void AddDate(string label, DateTime date) => AddText(label, date == default ? Unset : $"{date:g}");

    private void AddSeconds(string label, float? seconds) => AddText(label, seconds is null ? Unset : $"{seconds:F3}s");

    /// <summary>
    /// Only kinds present in the dictionary get a line, so a result that was never recorded is
    /// absent instead of showing 0.
    /// </summary>
    private void AddCounts<TKind>(Dictionary<TKind, int> counts)
        where TKind : Enum
    {
        foreach (var (kind, count) in counts)
            AddText($"  {kind}", $"{count}");
    }

    private void AddGrades(string heading, Dictionary<QTEResult, int> counts, string bestLabel, float? best)
    {
        AddSection(heading);
        AddCounts(counts);
        AddText(bestLabel, best is null ? Unset : $"{best:F3}");
    }

    /// <summary>
    /// Added with AddButton, since AddAction would rebuild the screen afterwards and wipe the
    /// message written here.
    /// </summary>
    private void ClearHistory()
    {
        car.ClearHistory();
        RemoveAllControls();
        AddText("History cleared.");
    }
}
