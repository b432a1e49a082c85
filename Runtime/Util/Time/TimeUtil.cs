using System.Globalization;
using static Lattix.Util.Time.Timestamp;

namespace Lattix.Util.Time;

/// <summary>What time it is, how long the game has been played, and conversions between ways to tell a time.</summary>
public static partial class TimeUtil
{
    private const double ToleratedClockErrorMinutes = 5.0;

    private static readonly CultureInfo EnUsCulture = new("en-US", useUserOverride: false);

    public static bool HasServerTime => TimeManager.Instance.HasServerTime();

    /// <summary>Milliseconds since 1970, as told by a server; by the device while no server has been heard.</summary>
    public static long CurrentTime => TimeManager.Instance.CurrentTimeMillis(ServerSource);

    public static DateTime CurrentDate => ConvertMillisecondsSince1970ToDateTime(CurrentTime);

    /// <summary>
    /// The server time if known; otherwise an estimate from the boot time stored by earlier runs. Only a device that has never reached a
    /// server uses its own clock.
    /// </summary>
    public static DateTime BestGuessCurrentDateTime =>
        ConvertMillisecondsSince1970ToDateTime(
            ServerSource is not null || BootTime == 0 ? CurrentTime : BootTime + TimeManager.GetElapsedRealtime()
        );

    /// <summary>When the device has started, in milliseconds since 1970; 0 when unknown.</summary>
    public static long BootTime => Session.DeviceBootTime;

    /// <summary>Milliseconds since the game has started.</summary>
    public static long AppRunningTime => Session.RunningTime;

    /// <summary>Milliseconds in the foreground since the game has started or come back.</summary>
    public static long AppCurrentSessionTime => Session.CurrentTime;

    /// <summary>Milliseconds in the foreground in all runs.</summary>
    public static long AppTotalSessionTime => Session.TotalTime;

    /// <summary>True only when a server says so.</summary>
    public static bool IsSystemClockDefinitelySetIncorrectly
    {
        get
        {
            if (!HasServerTime)
                return false;

            var (actual, device) = (CurrentDate, World.Time.GetUtcNow().UtcDateTime);
            if (Math.Abs((actual - device).TotalMinutes) <= ToleratedClockErrorMinutes)
                return false;

            Log.D($"actualCurrentDate = {actual}");
            Log.D($"deviceDate = {device}");
            Log.D($"Time Source = {ServerSource}");
            return true;
        }
    }

    public static TimeZoneInfo CurrentTimeZone => Current.TimeZone ?? World.Time.LocalTimeZone;

    private static State Current => World.State<State>();

    private static AppSession Session => Current.Session ?? throw new InvalidOperationException("The framework has not been started.");

    private static string? ServerSource => TimeManager.Instance.AnySourceForTimestampType(TimestampType.ServerTime);

    /// <summary>Pretends that the running session began that much later.</summary>
    public static void AddToSessionStartTime(long millis) => Session.StartTime += millis;

    public static void AddToTotalPastSessionTime(long millis) => Session.PastTime += millis;

    /// <summary>Corrects the guess at the device's start as soon as a server tells the time.</summary>
    public static void NeedAccurateTime() => Session.NeedAccurateTime();

    /// <summary>The game begins: from now on its time counts.</summary>
    internal static void Initialize() => Current.Session = new AppSession();

    private sealed class State
    {
        public AppSession? Session { get; set; }

        /// <summary>Null for the device's own.</summary>
        public TimeZoneInfo? TimeZone { get; set; }
    }
}
