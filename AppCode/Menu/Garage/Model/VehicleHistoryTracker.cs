/*
 * Keeps the races of the car selected in the garage in its history, and repairs dates that a wrong
 * clock has left there. The handlers rely on the order of the race's events: the countdown clears
 * the launch and shifts, launching and shifting fill them, and the finish adds them to the history
 * along with the times. Results and win streaks come separately, from the end of the race or from
 * quitting. Dates of the owned cars are corrected only once Initialize has been called.
 */
using System.Runtime.InteropServices;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Timing;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Menu.Garage.Model;

/// <summary>Writes the races of the selected car into its history.</summary>
public sealed class VehicleHistoryTracker
{
    private readonly RaceControlService race;
    private readonly GarageModel garage;
    private readonly ITimeSource time;
    private readonly NotificationCenter notifications;

    // Of the current race; added to the history when it is finished
    private readonly List<ShiftData> shifts = [];
    private LaunchData? launch;

    /// <summary>
    /// Elapsed realtime rather than a date, so that it can be converted to server time later,
    /// whatever the device clock showed.
    /// </summary>
    private Timestamp initializedAt;

    public VehicleHistoryTracker(RaceControlService race, GarageModel garage, ITimeSource time, NotificationCenter notifications)
    {
        this.race = race;
        this.garage = garage;
        this.time = time;
        this.notifications = notifications;
        race.CountdownStarted += OnCountdownStarted;
        race.PlayerLaunched += launched => launch = launched;
        race.PlayerShifted += shifts.Add;
        race.PlayerFinishedRace += OnPlayerFinishedRace;
        race.RaceOver += (result, _, _) => AddResult(result);
        race.PlayerQuit += OnPlayerQuit;
    }

    public VehicleHistoryData History => garage.GetSelectedVehicle().History;

    /// <summary>Corrects dates from a wrong clock, if need be as soon as the right time is known.</summary>
    public void Initialize()
    {
        initializedAt = Timestamp.NewElapsedRealtimeTimestamp();
        if (time.UsingDeviceTime)
            notifications.AddObserver(OnTimestampChanged, TimeManager.TimestampChangedNotification);
        else
            CorrectAllDates(time.Now);
    }

    /// <summary>
    /// A missing key is added with 0 and then incremented through the reference, so the first
    /// occurrence gives 1.
    /// </summary>
    private static void Count<T>(Dictionary<T, int> counts, T key)
        where T : notnull => CollectionsMarshal.GetValueRefOrAddDefault(counts, key, out _)++;

    /// <summary>
    /// With no best yet, the value is taken; on a tie the present one stays. With an ideal of 1, a
    /// best of 0.9 gives way to 1.05, as 0.05 is less than 0.1.
    /// </summary>
    private static float GetCloser(float? best, float value, float ideal) =>
        best is { } present && Math.Abs(present - ideal) <= Math.Abs(value - ideal) ? present : value;

    private static void CorrectDates(VehicleHistoryData history, DateTime now)
    {
        history.Acquired = IsWrong(history.Acquired) ? now : history.Acquired;
        history.FirstRaceStarted = Correct(history.FirstRaceStarted);
        history.LastRaceStarted = Correct(history.LastRaceStarted);
        history.FirstRaceFinished = Correct(history.FirstRaceFinished);
        history.LastRaceFinished = Correct(history.LastRaceFinished);

        // The zero date stays, as it means that the event has not happened. Acquired has no such
        // exception, so a zero date there becomes now.
        DateTime Correct(DateTime date) => date != default && IsWrong(date) ? now : date;

        bool IsWrong(DateTime date) => date.Year < TimeManager.FirstYear || date > now;
    }

    private void CorrectAllDates(DateTime now)
    {
        foreach (var car in garage.OwnedVehicles)
            CorrectDates(car.History, now);
    }

    private void OnTimestampChanged(Notification notification)
    {
        // While the device clock is still in use, the observer stays registered for a later
        // notification.
        if (time.UsingDeviceTime)
            return;

        notifications.RemoveObserver(this);
        var times = TimeManager.Instance;
        var server = times.AnySourceForTimestampType(Timestamp.TimestampType.ServerTime);
        // The latest date accepted is the moment of Initialize in server time, not the moment of
        // this notification.
        CorrectAllDates(
            TimeUtil.ConvertMillisecondsSince1970ToDateTime(times.ConvertElapsedRealtime(initializedAt, server).TimestampMillis)
        );
    }

    private void OnCountdownStarted()
    {
        var (history, now) = (History, time.Now);
        CorrectDates(history, now);
        // Drops what an abandoned race left behind, which would otherwise count in this one.
        launch = null;
        shifts.Clear();
        history.TotalRacesStarted++;
        history.FirstRaceStarted = history.FirstRaceStarted == default ? now : history.FirstRaceStarted;
        history.LastRaceStarted = now;
    }

    private void OnPlayerFinishedRace(AbstractCarController car, double crossingTime)
    {
        var (history, now) = (History, time.Now);
        AddLaunch(history);
        AddShifts(history);
        if (IsPerfect())
            history.PerfectRaces++;

        var total = (float)(crossingTime - race.RaceStartTime);
        AddTimes(history, car.ReactionTime, total);
        history.BestTopSpeed = Math.Max(history.BestTopSpeed, car.TopSpeed);
        history.TotalRacesFinished++;
        history.FirstRaceFinished = history.FirstRaceFinished == default ? now : history.FirstRaceFinished;
        history.LastRaceFinished = now;
    }

    private static void AddTimes(VehicleHistoryData history, float reaction, float total)
    {
        // With a total of 12.5 s and a reaction of 0.5 s, the elapsed time is 12 s and the
        // reaction counts in bucket 500.
        var elapsed = total - reaction;
        history.BestReactionTime = Math.Min(history.BestReactionTime ?? reaction, reaction);
        history.TotalReactionTime += reaction;
        Count(history.ReactionTimes, VehicleHistoryData.GetReactionTimeBucketKey(reaction));
        history.BestElapsedTime = Math.Min(history.BestElapsedTime ?? elapsed, elapsed);
        history.TotalElapsedTime += elapsed;
        // A stored best of 0 or less is treated as absent and replaced, whereas the other two best
        // times give way only to a smaller value.
        history.BestTotalTime = history.BestTotalTime is { } best and > 0f ? Math.Min(best, total) : total;
        history.TotalTotalTime += total;
    }

    private void AddLaunch(VehicleHistoryData history)
    {
        if (launch is null)
            return;

        Count(history.LaunchRPMs, launch.RPMResult);
        Count(history.LaunchAngles, launch.AngleResult);
        if (launch.RPMWindowRange is { } window)
            history.BestLaunchRPM = GetCloser(history.BestLaunchRPM, window.Normalize(launch.LaunchRPM), ideal: 1f);
        history.BestLaunchAngle = GetCloser(history.BestLaunchAngle, launch.AngleValue, ideal: 0f);
    }

    private void AddShifts(VehicleHistoryData history)
    {
        foreach (var shift in shifts)
        {
            Count(history.Shifts, shift.Quality);
            if (shift.Window is { } window)
                history.BestShift = GetCloser(history.BestShift, window.Normalize(shift.RPMBefore), ideal: 1f);
        }
    }

    /// <summary>
    /// A car with 5 gears needs exactly 4 shifts, all perfect; with fewer than 2 gears no race
    /// counts as perfect.
    /// </summary>
    private bool IsPerfect() =>
        garage.GetSelectedVehicle().Vehicle.VehicleConfiguration is { MaxGears: >= 2 and var gears }
        && launch is { Perfect: true }
        && shifts.Count == gears - 1
        && shifts.TrueForAll(static shift => shift.Perfect);

    private void OnPlayerQuit()
    {
        // Once the race is over, its result comes through RaceOver, so quitting must not count a
        // second one.
        if (!race.IsRaceOver)
            AddResult(RaceResult.PlayerQuit);
    }

    private void AddResult(RaceResult result)
    {
        var history = History;
        Count(history.RaceResults, result);
        // A win after two others makes 3; any other result, quitting included, resets this to 0,
        // while the longest streak keeps its 3.
        history.CurrentWinStreak = result == RaceResult.PlayerWon ? history.CurrentWinStreak + 1 : 0;
        history.LongestWinStreak = Math.Max(history.LongestWinStreak, history.CurrentWinStreak);
    }
}
