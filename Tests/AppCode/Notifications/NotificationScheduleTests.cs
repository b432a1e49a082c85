/*
 * Checks the schedules of local notifications, which the two builders compute from a configuration
 * alone. One builder plans the reminders to return and the quotes, the other the reminders about
 * crates. Describe reduces a schedule to IDs and delays in hours, in the order of the list. Fixed
 * times and seeds keep the results repeatable.
 */
using PDLX.Notifications;

namespace Tests.AppCode.Notifications;

public class NotificationScheduleTests
{
    private static readonly DateTime Now = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Quotes take multiples of 24 hours that no repeating notification uses: with repeats at 24,
    /// 48 and 72 they move to 96 and 120. A single notification, from a count of 1 or 0, blocks no
    /// hour and gets no numbered suffix. The day-one entry appears only for the first launch. The
    /// null quote is skipped, and both others share an ID, so their random order doesn't show.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "d1_a 20, return_a_1 24, return_a_2 48, return_a_3 72, quote 96, quote 120")]
    [InlineData(2, 1, "return_a 24, quote 24, quote 48")]
    [InlineData(2, 0, "return_a 24, quote 24, quote 48")]
    public void Quotes_avoid_the_hours_of_repeating_notifications(int launch, int repeatCount, string expected)
    {
        var content = new NotificationContentConfiguration
        {
            Day1ReturnNotifications = [new() { Id = "d1_a", DelayHours = 20f }],
            ReturnNotifications =
            [
                new()
                {
                    Id = "return_a",
                    DelayHours = 24f,
                    RepeatCount = repeatCount,
                },
            ],
            QuoteReturnNotifications = [new() { Id = "quote" }, null!, new() { Id = "quote" }],
            QuoteIntervalHours = 24f,
        };

        Assert.Equal(expected, Describe(GeneralNotificationScheduleBuilder.Build(launch, content, new Random(1))));
    }

    [Fact]
    public void A_waiting_crate_gets_only_the_reminders_that_are_still_to_come()
    {
        var content = new NotificationContentConfiguration
        {
            ForgottenCrateNotifications =
            [
                new() { Id = "soon", DelayHoursAfterReady = 1f },
                new()
                {
                    Id = "late",
                    DelayHoursAfterReady = 24f,
                    Body = "Your {crateName}",
                },
            ],
            FreeCrateNotifications = [new() { Id = "free" }],
            NoCrateBeingOpenedNotifications = [new() { Id = "idle" }],
        };
        var state = new CrateNotificationState(Now)
        {
            HasSlottedCrate = true,
            HasReadyCrate = true,
            ForgottenCrateReadyTime = Now.AddHours(-2),
            FreeCrateNextAvailable = Now.AddHours(3),
        };

        var schedule = CrateNotificationScheduleBuilder.Build(state, content, new Random(1));

        // The order isn't by time, as "late" at 22 hours precedes "free" at 3. The idle reminder
        // is absent while a crate sits in a slot.
        Assert.Equal("late 22, free 3", Describe(schedule));
        // No crate name is set in the state, so the placeholder falls back to "crate".
        Assert.Equal("Your crate", schedule[0].Body);
    }

    private static string Describe(List<ScheduledNotification> schedule) =>
        string.Join(", ", schedule.Select(static entry => $"{entry.Id} {entry.Delay.TotalHours}"));
}
