/*
 * Reports licence races and beginner missions to the backend, without keeping state between calls.
 * RaceEventWatcher calls LicenseEventComplete once both cars have finished a race that its record
 * marks as a licence event. The mission methods test the mission's type themselves, so callers may
 * pass missions of other types.
 */
using Lattix.Analytics;
using PDLX.Missions;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Analytics;

/// <summary>Analytics events for a new player's first steps: licence races and beginner missions.</summary>
public static class AnalyticsTutorialEvents
{
    public static void LicenseEventStarted(string raceEventID) =>
        BackendEvents.Send("License Event Started", new() { ["raceEvent"] = raceEventID });

    public static void LicenseEventComplete(string? raceEventID, RaceResult result)
    {
        // The event's name alone carries the outcome, so PlayerLost arrives as "License Event
        // Lost"; a result without a case of its own counts as ended prematurely.
        var eventName = result switch
        {
            RaceResult.PlayerWon => "License Event Won",
            RaceResult.PlayerLost => "License Event Lost",
            RaceResult.PlayerQuit => "License Event Forfeited",
            RaceResult.PlayerDisqualified => "Disqualified from License Event",
            _ => "License Event Ended Prematurely",
        };
        BackendEvents.Send(eventName, new() { ["raceEvent"] = raceEventID });
    }

    /// <summary>Does nothing for missions of other types.</summary>
    public static void BeginnerMissionCompleted(Mission mission)
    {
        if (mission.MissionType == MissionType.BeginnerDaily)
            BackendEvents.Send("Beginner Mission Completed", new() { ["mission"] = mission.ID });
    }

    /// <inheritdoc cref="BeginnerMissionCompleted"/>
    public static void BeginnerMissionProgress(MissionInstance instance, int progressMade)
    {
        // The caller supplies progress, while totalProgress is read from the instance at the time
        // of the call.
        if (instance.Mission.MissionType == MissionType.BeginnerDaily)
            BackendEvents.Send(
                "Beginner Mission Progress",
                new()
                {
                    ["mission"] = instance.Mission.ID,
                    ["progress"] = progressMade,
                    ["totalProgress"] = instance.Progress,
                }
            );
    }
}
