/*
 * Reads the game's, the engine's and the runtime's clocks into labelled lines for the time screen.
 * Read takes all four groups anew on each call and returns them as a finished list. The only state
 * is a pair of starting readings, taken when the object is created, against which ReadRuntime
 * measures drift. The readout therefore has to be kept between calls, or the drift would start
 * again from zero.
 */
using System.Diagnostics;
using Engine.Rendering;
using Lattix.GameData;
using Lattix.Util.Device;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Time;

/// <summary>Every clock that the game keeps, a line each.</summary>
internal sealed class ClockReadout
{
    // The drift between these two clocks is counted from here.
    private readonly long stopwatchAtStart = Stopwatch.GetTimestamp();
    /// <summary>
    /// Initialised directly after the stopwatch reading, so that both baselines stand for nearly
    /// the same moment.
    /// </summary>
    private readonly long elapsedRealtimeAtStart = TimeManager.GetElapsedRealtime();

    public static DateTime LocalGameTime => ToLocal(GameTime.Now);

    public IEnumerable<string> Read(IConstants constants) =>
        [.. ReadTimeUtil(), .. ReadGameTime(constants), .. ReadEngine(World.Current), .. ReadRuntime()];

    private static string[] ReadTimeUtil()
    {
        var manager = TimeManager.Instance;
        var source = manager.AnySourceForTimestampType(Timestamp.TimestampType.ServerTime);
        var now = Timestamp.NewElapsedRealtimeTimestamp();
        // The same instant is converted through both sources, so no time passes between the two
        // values. A positive result means that the server is ahead of the wall clock: 1500 ms is
        // shown as +1.500 s. If the chosen source is the wall clock itself, the offset is zero.
        var offsetMillis =
            manager.ConvertElapsedRealtime(now, source).TimestampMillis
            - manager.ConvertElapsedRealtime(now, TimeManager.SourceWallClock).TimestampMillis;
        return
        [
            "<b>TimeUtil</b>",
            $"  App Running Time: {TimeUtil.AppRunningTime}",
            $"  App Current Session Time: {TimeUtil.AppCurrentSessionTime}",
            $"  App Total Session Time: {TimeUtil.AppTotalSessionTime}",
            ShowDateTime("  Best Guess Current Date/Time", TimeUtil.BestGuessCurrentDateTime),
            $"  Boot Time: {TimeUtil.BootTime}",
            $"  Current Time: {TimeUtil.CurrentTime}",
            ShowDateTime("  Current Date", TimeUtil.CurrentDate),
            $"  Has Server Time: {TimeUtil.HasServerTime}",
            $"  Time Source: {source}",
            $"  Server Time offset: {offsetMillis / 1000.0:+0.000;-0.000} s",
        ];
    }

    private static string[] ReadGameTime(IConstants constants) =>
        [
            "<b>GameTime</b>",
            $"  Manual Offset Seconds: {constants.LocalTimeSecondsOffset}",
            ShowDateTime("  GameTime.Now", GameTime.Now),
            ShowDateTime("  GameTime.Now Local", LocalGameTime),
            "<b>TimeManager</b>",
            $"  Elapsed Realtime: {TimeManager.GetElapsedRealtime()}",
            $"  VKGetMonotonicTime: {World.Current.Platform.MillisecondsSinceBoot}",
        ];

    /// <summary>
    /// Time since level load is a difference on the scaled clock, so it follows the time scale too.
    /// </summary>
    private static string[] ReadEngine(World world)
    {
        var clock = world.Clock;
        var shaders = new ShaderClock(clock);
        return
        [
            "<b>Engine Time</b>",
            $"  Time:{(float)clock.Time}",
            $"  Unscaled Time:{(float)clock.UnscaledTime}",
            $"  Fixed Time:{(float)clock.FixedTime}",
            $"  Realtime Since Startup:{(float)clock.RealTimeSinceStart}",
            $"  Time Since Level Load:{(float)(clock.Time - world.Scenes.Active.LoadTime)}",
            $"  Shader Time:{ShowVector(shaders.Time)}",
            $"  Shader Sin Time:{ShowVector(Vector4.Sin(shaders.Time))}",
            $"  Shader Engine Delta Time:{ShowVector(shaders.DeltaTime)}",
        ];
    }

    /// <summary>
    /// ConvertTime takes the source zone from the value's Kind, so a UTC value is shifted from UTC.
    /// SpecifyKind then only relabels the result and does not shift it again. "Local" here means
    /// TimeUtil's current zone, which need not be the system's.
    /// </summary>
    private static DateTime ToLocal(DateTime time) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTime(time, TimeUtil.CurrentTimeZone), DateTimeKind.Local);

    /// <summary>
    /// The Kind is appended so that a UTC and a local reading can be told apart.
    /// </summary>
    private static string ShowDateTime(string text, DateTime time) =>
        $"{text}: {time.ToString(MobileCurrentRegion.GetCurrentCulture())} {time.Kind}";

    private static string ShowVector(Vector4 vector) => $"({vector.X:F2}, {vector.Y:F2}, {vector.Z:F2}, {vector.W:F2})";

    private string[] ReadRuntime()
    {
        // One stopwatch reading serves both the drift and the milliseconds line.
        var ticks = Stopwatch.GetTimestamp();
        // Milliseconds by which the elapsed realtime has gained on the stopwatch since
        // construction. If one advanced by 10,000 and the other by 9,998.5, the drift is 1.500; a
        // negative value means that the stopwatch is ahead.
        var drift =
            TimeManager.GetElapsedRealtime() - elapsedRealtimeAtStart - Stopwatch.GetElapsedTime(stopwatchAtStart, ticks).TotalMilliseconds;
        return
        [
            "<b>Managed Runtime</b>",
            $"  Environment.TickCount:{Environment.TickCount}",
            $"  Stopwatch millis:{ticks / (Stopwatch.Frequency / TimeSpan.MillisecondsPerSecond)}",
            $"  Stopwatch is high resolution:{Stopwatch.IsHighResolution}",
            $"  Stopwatch frequency:{Stopwatch.Frequency}",
            $"  Stopwatch drift millis:{drift:F3}",
            ShowDateTime("  Device Time", ToLocal(World.Time.GetUtcNow().UtcDateTime)),
        ];
    }
}
