using Engine.Json;
using Engine.Platform;
using Lattix.Util.Collections;
using Lattix.Util.Device;
using Lattix.Util.Json;
using static Lattix.Util.LocalNotifications.AndroidLocalNotification;

namespace Lattix.Util.LocalNotifications;

/// <summary>
/// Local notifications on this machine. The desktop shows them while the game runs, above all while it is minimised. Nothing runs
/// while the game is closed: the schedule is kept in a file, and a notification counts as delivered once its time has passed.
/// </summary>
public sealed class FileNotificationPlugin : INotificationPlugin
{
    public const string FileName = "notifications.json";

    /// <summary>On the command line, it names the ID of a delivered notification that counts as opened.</summary>
    public const string OpenArgument = "--notification";

    private static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan ShortestSleep = TimeSpan.FromMinutes(1);

    private readonly string path = Path.Combine(ApplicationUtils.PersistentDataPath, FileName);
    private readonly List<JsonMap> notifications;
    private string? openedID;

    public FileNotificationPlugin()
    {
        notifications = [.. (File.Exists(path) ? JsonText.TryParseList(PatientFile.ReadText(path)) ?? [] : []).OfType<JsonMap>()];
        openedID = World.Current.Platform.GetLaunchArgument(OpenArgument);
        AsyncUtil.FireAndForget(ShowDueAsync());
    }

    /// <summary>While true, new notifications are dropped, as when the player has blocked them in the system's settings.</summary>
    public bool IsBlocked { get; set; }

    /// <summary>Picks those that are still worth showing of what fell due while the machine slept; none by default.</summary>
    public Func<IEnumerable<LocalNotification>, IEnumerable<LocalNotification>> PickAfterSleep { get; set; } = static _ => [];

    public void ScheduleNotification(string notificationJson)
    {
        if (IsBlocked)
            return;

        var notification = (JsonMap)JsonText.Parse(notificationJson)!;
        notification[IdentifierKey] = notifications.Select(static other => other.Get(IdentifierKey, 0)).DefaultIfEmpty().Max() + 1;
        notifications.Add(notification);
    }

    /// <summary>The extras hold a running number, so a late cancel never hits a newer notification with the same ID.</summary>
    public void Cancel(string notificationJson)
    {
        var extras = JsonText.TryParseMap(notificationJson).Get<string>(ExtrasKey);
        notifications.RemoveAll(notification => IsPending(notification) && notification.Get<string>(ExtrasKey) == extras);
    }

    public void CancelAll() => notifications.RemoveAll(IsPending);

    public string GetPendingNotifications() => ToJson(notifications.Where(IsPending));

    public string GetDeliveredNotifications() => ToJson(notifications.Where(IsDelivered));

    public string? PopDeliveredNotification()
    {
        var id = openedID;
        openedID = null;
        return notifications
            .Find(notification => IsDelivered(notification) && new AndroidLocalNotification(notification).ID == id)
            ?.ToJson();
    }

    public void ClearDeliveredNotifications() => notifications.RemoveAll(IsDelivered);

    public void SavePendingNotifications()
    {
        try
        {
            AtomicFile.WriteText(path, ToJson(notifications));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.W($"Could not save the notifications to {path}: {failure.Message}");
        }
    }

    private static string ToJson(IEnumerable<JsonMap> selection) => JsonText.Write(selection.ToList<object?>());

    private static bool IsPending(JsonMap notification) => IsPending(notification, World.Time.GetUtcNow());

    private static bool IsPending(JsonMap notification, DateTimeOffset time) =>
        notification.Get(FireDateKey, 0L) > time.ToUnixTimeMilliseconds();

    private static bool IsDelivered(JsonMap notification) => !IsPending(notification);

    /// <summary>The waits also end while the game is minimised. They are short because timers stand still while the machine sleeps.</summary>
    private async Task ShowDueAsync()
    {
        var platform = World.Current.Platform;
        var shownUntil = World.Time.GetUtcNow();
        while (true)
        {
            await Task.Delay(CheckInterval, World.Time);
            var hasSlept = World.Time.GetUtcNow() - shownUntil > ShortestSleep;
            if (hasSlept)
            {
                // The window may get its focus back a moment after the machine has woken up.
                await Task.Delay(CheckInterval, World.Time);
            }

            var now = World.Time.GetUtcNow();
            var due = notifications
                .Where(notification => IsPending(notification, shownUntil) && !IsPending(notification, now))
                .Select(static notification => new AndroidLocalNotification(notification, readOnly: true));

            // What should have been withdrawn because the game is open may still be there: the timers for that are late after a sleep.
            if (!World.Current.HasFocus)
            {
                foreach (var notification in hasSlept ? PickAfterSleep(due) : due)
                    platform.ShowNotification(notification.Title!, notification.Body!);
            }

            shownUntil = now;
        }
    }
}
