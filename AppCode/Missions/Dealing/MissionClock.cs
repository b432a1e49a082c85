using Lattix.Util.Time;

namespace PDLX.Missions.Dealing;

/// <summary>The game clock as local wall-clock time, in which refill hours and seasons are defined.</summary>
internal sealed class MissionClock(ITimeSource time, ScheduledAction.Builder scheduler)
{
    public DateTime Now => ToLocal(time.Now);

    public DateTime Today => Now.Date;

    public static DateTime ToLocal(DateTime instant) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTime(instant, TimeUtil.CurrentTimeZone), DateTimeKind.Unspecified);

    /// <summary>A time that the change to daylight saving skips counts as standard time.</summary>
    public static DateTime ToUtc(DateTime local) =>
        DateTime.SpecifyKind(local - TimeUtil.CurrentTimeZone.GetUtcOffset(local), DateTimeKind.Utc);

    public TimeSpan TimeUntil(DateTime local) => ToUtc(local) - time.Now.ToUniversalTime();

    public ScheduledAction Schedule(Action action, DateTime local) => scheduler.Build(action, ToUtc(local));
}
