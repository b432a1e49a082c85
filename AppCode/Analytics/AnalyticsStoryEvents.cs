/*
 * Sends an event to the backend when a car's story opens or closes, and keeps the share of stories
 * read as an analytics variable. The methods are independent of each other and hold no state.
 */
using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>Analytics events for the stories of cars.</summary>
public static class AnalyticsStoryEvents
{
    private const string UserPropertyStoriesReadPct = "Stories Read Pct";

    public static void CarStoryOpened(string? car, int carsOwned, int storiesReadSoFar)
    {
        Log.D($"car story opened: {car}");
        BackendEvents.Send(
            "Car Story Opened",
            new()
            {
                ["car"] = car ?? "",
                ["carsOwned"] = carsOwned,
                ["storiesReadSoFar"] = storiesReadSoFar,
            }
        );
    }

    public static void CarStoryClosed(string? car)
    {
        Log.D($"car story closed: {car}");
        BackendEvents.Send("Car Story Closed", new() { ["car"] = car ?? "" });
    }

    public static void SetStoriesReadPct(int readCount, int totalCars)
    {
        // The factor 100.0 avoids integer division, so 1 of 3 gives 33; with no cars the result is
        // 0.
        var percent = totalCars < 1 ? 0 : (int)Math.Round(100.0 * readCount / totalCars);
        AnalyticsManager.SetVariable(UserPropertyStoriesReadPct, $"{percent}");
    }
}
