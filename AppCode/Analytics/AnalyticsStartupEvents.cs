/*
 * Marks the steps from the app's launch to the first car and race. Nothing here remembers what was
 * already sent, so callers must report each one-time step just once.
 */
using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>Analytics events for the way from the launch to the first race.</summary>
public static class AnalyticsStartupEvents
{
    public static void AppSuccessfullyLaunched()
    {
        Log.D("app successfully launched");
        // Goes through the library's own launch event, while the other steps use BackendEvents.
        LattixAnalyticsEvents.AppSuccessfullyLaunched();
    }

    public static void HomeScreenDisplayed()
    {
        Log.D("home screen displayed");
        BackendEvents.Send("Home Screen Displayed");
    }

    public static void LaunchedIntoFirstRace(string? raceEventID)
    {
        Log.D($"launched into first race: {raceEventID}");
        // A null ID is passed on as null, not replaced by empty text.
        BackendEvents.Send("Launched Into First Race", new() { ["raceEvent"] = raceEventID });
    }

    public static void FirstCarLoaded(string? car)
    {
        Log.D($"first car loaded: {car}");
        BackendEvents.Send("First Car Loaded", new() { ["car"] = car });
    }

    public static void PlayClicked(string source)
    {
        Log.D($"play clicked: {source}");
        BackendEvents.Send("Play Clicked", new() { ["source"] = source });
    }
}
