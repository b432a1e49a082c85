using Lattix.Util.Collections;

namespace PDLX.Notifications;

/// <summary>Plans the notifications that call an absent player back: day-1 notifications, return notifications and quotes.</summary>
public static class GeneralNotificationScheduleBuilder
{
    private const double SlotMatchToleranceHours = 0.001;

    /// <param name="sessionCount">How often the game has been launched on this device.</param>
    public static List<ScheduledNotification> Build(int sessionCount, NotificationContentConfiguration content, Random rng)
    {
        List<ScheduledNotification> schedule =
        [
            .. content
                .Day1ReturnNotifications.Present()
                .Where(entry => entry.LaunchNumber == sessionCount)
                .Select(static entry => new ScheduledNotification(entry, TimeSpan.FromHours(entry.DelayHours))),
        ];

        var occupiedHours = new List<double>();
        foreach (var entry in content.ReturnNotifications.Present())
            AddReturnNotifications(entry, schedule, occupiedHours);

        if (content.QuoteIntervalHours > 0f)
        {
            var quotes = content.QuoteReturnNotifications.Present().ToShuffledList(rng);
            schedule.AddRange(
                quotes.Zip(
                    FreeSlots(content.QuoteIntervalHours, occupiedHours),
                    static (quote, delay) => new ScheduledNotification(quote, delay)
                )
            );
        }

        return schedule;
    }

    /// <summary>Remote configuration can leave a list or an entry null.</summary>
    internal static IEnumerable<T> Present<T>(this List<T>? entries)
        where T : NotificationContentEntry => entries?.OfType<T>() ?? [];

    /// <summary>Only repeating notifications keep quotes out of their hours.</summary>
    private static void AddReturnNotifications(
        ReturnNotificationEntry entry,
        List<ScheduledNotification> schedule,
        List<double> occupiedHours
    )
    {
        if (entry.RepeatCount <= 1)
        {
            schedule.Add(new ScheduledNotification(entry, TimeSpan.FromHours(entry.DelayHours)));
            return;
        }

        for (var repeat = 1; repeat <= entry.RepeatCount; repeat++)
        {
            var hours = entry.DelayHours * repeat;
            schedule.Add(new ScheduledNotification(entry, TimeSpan.FromHours(hours)) with { Id = $"{entry.Id}_{repeat}" });
            occupiedHours.Add(hours);
        }
    }

    private static IEnumerable<TimeSpan> FreeSlots(double intervalHours, List<double> occupiedHours) =>
        Enumerable
            .InfiniteSequence(1, 1)
            .Select(slot => slot * intervalHours)
            .Where(hours => !occupiedHours.Exists(occupied => Math.Abs(occupied - hours) < SlotMatchToleranceHours))
            .Select(TimeSpan.FromHours);
}
