/*
 * Builds the events of a race, from its start over launch and shifts to its completion or forfeit.
 * The class keeps no state: the pending record carries the event, the GUID and the loss streak
 * from one step to the next, and RaceResultsManager holds it in between. A record that is still
 * pending when CheckPendingAnalytics runs is reported as a forfeit. A finished race is read from
 * the live RacingGameManager instead, so it must be reported while the player's car still exists.
 */
using Engine.Json;
using Lattix.Analytics;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;
using static PDLX.RaceEvents.RaceResultSaveData;

namespace PDLX.Analytics;

/// <summary>Analytics events of a race. One GUID joins them; <see cref="RaceEventWatcher"/> sends most of them.</summary>
public static class AnalyticsGameplayEvents
{
    /// <summary>
    /// A missing event or GUID is sent as empty text, so both keys are present in every result
    /// event.
    /// </summary>
    public static void RaceResultShown(RaceResult result, string? raceEvent, string? guid, bool redLight) =>
        BackendEvents.Send(
            "Race Result Shown",
            new()
            {
                ["result"] = result.ToString(),
                ["raceEvent"] = raceEvent ?? "",
                ["GUID"] = guid ?? "",
                ["redLight"] = redLight,
            }
        );

    /// <summary>Reports a race that was left before its end as forfeited, once.</summary>
    public static void CheckPendingAnalytics(RaceResultsManager results)
    {
        if (results.GetPendingAnalyticsData() is not { } pending)
            return;

        PlayModeRaceForfeited(pending);
        // Clearing the record is what makes the report happen once: a second call finds nothing
        // pending and returns.
        results.SetPendingAnalyticsData(null);
        // A license event is also closed in the tutorial events, where leaving the race counts as
        // PlayerQuit.
        if (pending.IsLicenseEvent)
            AnalyticsTutorialEvents.LicenseEventComplete(pending.Event, RaceResult.PlayerQuit);
    }

    /// <summary>
    /// Needs both launch flags and every shift perfect. A car with several gears must also have
    /// shifted at least once: 0 of 0 shifts is enough for a car with one gear, but not for one with
    /// three, and 4 of 5 fails for both.
    /// </summary>
    public static bool IsPerfectRace(DrivingRecord driving, bool hasSeveralGears) =>
        driving is { PerfectLaunchTiming: true, PerfectLaunchRevs: true }
        && driving.PerfectShifts == driving.Shifts
        && (driving.PerfectShifts > 0 || !hasSeveralGears);

    /// <summary>
    /// The texts are fixed here and not taken from the enum, so renaming a member does not change
    /// the reported values. Any other source becomes "none".
    /// </summary>
    public static string OpponentSourceToString(RacingGameManager.OpponentSource source) =>
        source switch
        {
            RacingGameManager.OpponentSource.AsyncReplay => "asyncReplay",
            RacingGameManager.OpponentSource.Bot => "bot",
            _ => "none",
        };

    /// <summary>When two parts share a type, the later one is sent.</summary>
    internal static void PlayModeRaceStarted(PendingAnalyticsData race, GarageModel garage, RaceResultsManager results)
    {
        // A vehicle body must be selected: its ID is the key for the car's level and for its race
        // count.
        var car = garage.VehicleSelection.VehicleBody!.ID;
        // The car body is looked up among these parts too, to find its level. If it is not there,
        // carLevel is sent as -1.
        var parts = garage.GetSelectedParts();
        var parameters = new JsonMap
        {
            ["car"] = car,
            ["carLevel"] = parts.Find(part => part.Part.ID == car)?.Level ?? -1,
            ["playerRaceNumber"] = results.TotalRacesForPlayer(),
            ["carRaceNumber"] = results.TotalRacesForVehicle(car),
            ["raceEvent"] = race.Event,
            ["GUID"] = race.GUID,
            ["lossStreakAtStart"] = race.LossStreak,
        };
        // The part type's ID is the key, and the value is the part's ID with the level directly
        // behind it: a part "turbo" at level 3 is sent as "turbo3".
        foreach (var part in parts)
            parameters[part.Part.PartType!.ID] = $"{part.Part.ID}{part.Level}";
        BackendEvents.Send("Play Mode Race Started", parameters);
    }

    /// <summary>
    /// The launch angle is sent already multiplied: 10 with a fishtail multiplier of 1.5 gives 15.
    /// Without an RPM window, normalizedRPM is 0.
    /// </summary>
    internal static void GameplayLaunch(LaunchData launch, double reactionTime, string? guid) =>
        BackendEvents.Send(
            "Gameplay Launch",
            new()
            {
                ["finalRPM"] = (int)MathF.Round(launch.LaunchRPM),
                ["normalizedRPM"] = (double)(launch.RPMWindowRange?.Normalize(launch.LaunchRPM) ?? 0f),
                ["launchAngle"] = (double)(launch.AngleValue * launch.FishtailMultiplier),
                ["reactionTime"] = reactionTime,
                ["GUID"] = guid,
            }
        );

    /// <summary>
    /// Uses the RPM from before the gear change, rounded for RPM but not for normalizedRPM: 6499.7
    /// is sent as 6500. Without a window, normalizedRPM is 0.
    /// </summary>
    internal static void GameplayShift(ShiftData shift, string? guid) =>
        BackendEvents.Send(
            "Gameplay Shift",
            new()
            {
                ["shiftGear"] = shift.Gear,
                ["RPM"] = (int)MathF.Round(shift.RPMBefore),
                ["normalizedRPM"] = (double)(shift.Window?.Normalize(shift.RPMBefore) ?? 0f),
                ["GUID"] = guid,
            }
        );

    /// <summary>
    /// The record supplies what was fixed earlier, the race supplies the times and the opponent,
    /// and driving supplies the shift counts. elapsedTime leaves out the reaction: a finish time of
    /// 9.8 with a reaction of 0.3 is sent as 9.5, while totalTime stays 9.8.
    /// </summary>
    internal static void PlayModeRaceComplete(
        PendingAnalyticsData record,
        RacingGameManager race,
        RaceResult result,
        DrivingRecord driving,
        float finalTargetWinRate
    )
    {
        var car = race.PlayerHumanCar!;
        BackendEvents.Send(
            "Play Mode Race Complete",
            new()
            {
                ["result"] = result.ToString(),
                ["raceEvent"] = record.Event,
                ["reactionTime"] = (double)car.ReactionTime,
                ["elapsedTime"] = (double)(race.PlayerHumanFinishTime - car.ReactionTime),
                ["totalTime"] = (double)race.PlayerHumanFinishTime,
                ["timeTo60Feet"] = (double)car.StripSplits.TimeTo60Feet,
                ["timeTo330Feet"] = (double)car.StripSplits.TimeTo330Feet,
                ["topSpeedMetersPerSecond"] = (double)car.TopSpeed,
                ["GUID"] = record.GUID,
                ["raceAvgFps"] = record.AvgFPS ?? "",
                ["devicePerfScore"] = DevicePerformanceScore.Compute(),
                ["graphicsQualityLevel"] = AnalyticsPerformanceEvents.GraphicsQualityLevel,
                ["redLight"] = race.PlayerRedLighted,
                ["opponentCar"] = race.OpponentVehicleBodyId ?? "",
                ["opponentTotalTime"] = (double)race.PlayerAITotalTime,
                ["opponentSource"] = OpponentSourceToString(race.CurrentOpponentSource),
                ["shifts"] = driving.Shifts,
                ["perfectShifts"] = driving.PerfectShifts,
                ["perfectLaunchTiming"] = driving.PerfectLaunchTiming,
                ["perfectLaunchRevs"] = driving.PerfectLaunchRevs,
                ["perfectRace"] = IsPerfectRace(driving, hasSeveralGears: car.VehicleConfig.MaxGears > 1),
                ["lossStreakAtStart"] = record.LossStreak,
                ["finalTargetWinRate"] = finalTargetWinRate,
            }
        );
    }

    /// <summary>
    /// Takes times and frame rate from the stored record, so no running race is needed. The device
    /// score and the graphics level are read now, and may differ from those during the race.
    /// </summary>
    private static void PlayModeRaceForfeited(PendingAnalyticsData race) =>
        BackendEvents.Send(
            "Play Mode Race Forfeited",
            new()
            {
                ["raceEvent"] = race.Event,
                ["reactionTime"] = race.ReactionTime,
                ["elapsedTime"] = race.ElapsedTime,
                ["GUID"] = race.GUID,
                ["raceAvgFps"] = race.AvgFPS ?? "",
                ["devicePerfScore"] = DevicePerformanceScore.Compute(),
                ["graphicsQualityLevel"] = AnalyticsPerformanceEvents.GraphicsQualityLevel,
                ["lossStreakAtStart"] = race.LossStreak,
            }
        );
}
