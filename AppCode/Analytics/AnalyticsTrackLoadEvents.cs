using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>How long tracks take to load, and who gives up. One id joins the events of a load.</summary>
public static class AnalyticsTrackLoadEvents
{
    /// <param name="raceEventSelectionId">The choice of races that the event came from.</param>
    public static void TrackLoadStarted(string loadGuid, string? track, string? raceEvent, string? raceEventSelectionId)
    {
        var parameters = Describe("Track Load Started", loadGuid, track, raceEvent);
        parameters["raceEventSelectionID"] = raceEventSelectionId ?? "";
        Send("track load started: ", loadGuid, parameters);
    }

    public static void TrackLoadCompleted(string loadGuid, string? track, string? raceEvent) =>
        Send("track load completed: ", loadGuid, Describe("Track Load Completed", loadGuid, track, raceEvent));

    public static void TrackLoadAbandoned(string loadGuid, string? track, string? raceEvent) =>
        Send("track load abandoned: ", loadGuid, Describe("Track Load Abandoned", loadGuid, track, raceEvent));

    private static EventParameters Describe(string name, string loadGuid, string? track, string? raceEvent) =>
        new(AnalyticsTarget.Backend, name)
        {
            ["loadGuid"] = loadGuid,
            ["track"] = track ?? "",
            ["raceEvent"] = raceEvent ?? "",
        };

    private static void Send(string message, string loadGuid, EventParameters parameters)
    {
        Log.D(message + loadGuid);
        AnalyticsManager.LogEvent(parameters);
    }
}
