using System.Globalization;
using Lattix.Util.Device;
using Lattix.Util.Notifications;

namespace Lattix.Util.Time;

/// <summary>
/// Measures foreground time, and stores an estimate of the device's boot time, so that the time is roughly known when the game starts
/// offline. Times are milliseconds.
/// </summary>
internal sealed class AppSession
{
    private const string BootTimeKey = "bootTime";
    private const string LastUptimeKey = "lastUptime";
    private const string PastTimeKey = "totalPastSessionTime";

    /// <summary>A thousand years: the sum of a few such values is still a valid date.</summary>
    private const long LargestStoredTime = 1000 * 365 * TimeSpan.MillisecondsPerDay;

    private readonly long launchTime = TimeManager.GetElapsedRealtime();
    private long endTime;
    private bool isPaused;

    public AppSession()
    {
        StartTime = launchTime;
        DeviceBootTime = Load(BootTimeKey);
        PastTime = Load(PastTimeKey);

        // A boot clock that has gone back means a reboot, which cannot have been before the last pause.
        var lastUptime = Load(LastUptimeKey);
        if (DeviceBootTime != 0 && launchTime < lastUptime)
            SetBootTime(DeviceBootTime + lastUptime);

        Skarnel.Instance.OnPause += OnPause;
        Skarnel.Instance.OnShutdown += OnPause;
        Skarnel.Instance.OnResume += OnResume;
    }

    /// <summary>Since 1970; 0 when unknown.</summary>
    public long DeviceBootTime { get; private set; }

    /// <summary>The boot clock when the session began.</summary>
    public long StartTime { get; set; }

    /// <summary>The length of all sessions that have ended.</summary>
    public long PastTime { get; set; }

    public long RunningTime => TimeManager.GetElapsedRealtime() - launchTime;

    public long CurrentTime => (isPaused ? endTime : TimeManager.GetElapsedRealtime()) - StartTime;

    public long TotalTime => PastTime + CurrentTime;

    public void NeedAccurateTime()
    {
        NotificationCenter.DefaultCenter.RemoveObserver(this);
        if (TimeUtil.HasServerTime)
            TakeServerTime();
        else
            NotificationCenter.DefaultCenter.AddObserver(OnTimestampChanged, TimeManager.TimestampChangedNotification);
    }

    /// <summary>A damaged value reads as 0, which means unknown.</summary>
    private static long Load(string key) =>
        long.TryParse(World.Current.Preferences.GetString(key), CultureInfo.InvariantCulture, out var value)
        && value is >= 0 and <= LargestStoredTime
            ? value
            : 0;

    private static void Store(string key, long value) => World.Current.Preferences.Set(key, value.ToString(CultureInfo.InvariantCulture));

    private void SetBootTime(long bootTime)
    {
        DeviceBootTime = bootTime;
        ThreadingUtil.Instance.RunOnEngineMainThread(() =>
        {
            Store(LastUptimeKey, TimeManager.GetElapsedRealtime());
            Store(BootTimeKey, DeviceBootTime);

            // The next start may come after a crash and without a network.
            World.Current.Preferences.Save();
        });
    }

    private void OnTimestampChanged(Notification notification)
    {
        if (!TimeUtil.HasServerTime)
            return;

        NotificationCenter.DefaultCenter.RemoveObserver(this);
        TakeServerTime();
    }

    private void TakeServerTime()
    {
        SetBootTime(TimeUtil.CurrentTime - TimeManager.GetElapsedRealtime());
        NotificationCenter.DefaultCenter.PostNotificationOnMainThread(new TimeChangeNotification());
    }

    private void OnPause()
    {
        Store(LastUptimeKey, TimeManager.GetElapsedRealtime());

        // The game may quit while it is paused. That time was not played.
        if (isPaused)
            return;

        endTime = TimeManager.GetElapsedRealtime();
        isPaused = true;
        Store(PastTimeKey, TotalTime);
    }

    private void OnResume()
    {
        if (!isPaused)
            return;

        PastTime += CurrentTime;
        StartTime = TimeManager.GetElapsedRealtime();
        isPaused = false;
    }
}
