using Engine.Json;
using Lattix.Util.Json;
using Lattix.Util.LocalNotifications;

namespace Lattix.DesignConsole.Screens.Engagement;

/// <summary>A local notification for trying out the scheduler. It replaces a pending one of the same ID.</summary>
/// <param name="Lead">From the device's time, not the game clock's.</param>
/// <param name="IsUtc">Hands the date over as universal time instead of local time.</param>
internal sealed record TestNotification(string Label, string ID, string Name, TimeSpan Lead, bool IsUtc = false)
{
    private const string Title = "Test notification";

    private static readonly TimeSpan ShortDelay = TimeSpan.FromSeconds(30);

    public static IReadOnlyList<TestNotification> All { get; } =
    [
        new("30sec", "TestPlus30sec", "30sec", ShortDelay),
        new("60sec", "TestPlus30sec", "60sec", 2 * ShortDelay),
        new("+5hr", "TestPlus5h", "5hr", ShortDelay + TimeSpan.FromHours(5)),
        new("+6hr", "TestPlus6h", "6hr", ShortDelay + TimeSpan.FromHours(6)),
        new("-6hr", "TestMinus6h", "-6hr", ShortDelay - TimeSpan.FromHours(6)),
        new("-5hr", "TestMinus5h", "-5hr", ShortDelay - TimeSpan.FromHours(5)),
        new("UTC", "TestUtc", "utc", ShortDelay, IsUtc: true),
    ];

    private string Body => $"Test notification body: {Name}";

    private DateTimeOffset FireDate => World.Time.GetUtcNow() + Lead;

    public void SendTestNotification(LocalNotificationService service)
    {
        foreach (var pending in service.ScheduledLocalNotifications.Where(pending => pending.ID == ID))
            service.CancelLocalNotification(pending);

        var notification = service.CreateLocalNotification();
        notification.ID = ID;
        notification.Title = Title;
        notification.Body = Body;
        notification.FireDate = IsUtc ? FireDate.UtcDateTime : FireDate.LocalDateTime;
        service.ScheduleLocalNotification(notification, autoCancel: true);
    }

    /// <summary>Bypasses the service, so it is not withdrawn while the game is open.</summary>
    public void SendRawTestNotification(INotificationPlugin plugin)
    {
        var json = new JsonMap
        {
            ["fireDate"] = FireDate.ToUnixTimeSeconds() * TimeSpan.MillisecondsPerSecond,
            ["title"] = Title,
            ["body"] = Body,
            ["extras"] = new JsonMap { ["ID"] = ID }.ToJson(),
        }.ToJson();
        plugin.Cancel(json);
        plugin.ScheduleNotification(json);
        plugin.SavePendingNotifications();
    }
}
