using Lattix.Util.Time;

namespace PDLX.Missions.Dealing;

/// <summary>The game clock as local wall-clock time, in which refill hours and seasons are defined.</summary>
internal sealed class MissionClock(ITimeSource time, ScheduledAction.Builder scheduler)
{
    public DateTime Now => TimeUtil.ToWallClock(time.Now);

    public DateTime Today => Now.Date;

    public TimeSpan TimeUntil(DateTime local) => TimeUtil.WallClockToUtc(local) - time.Now.ToUniversalTime();

    public ScheduledAction Schedule(Action action, DateTime local) => scheduler.Build(action, TimeUtil.WallClockToUtc(local));
}
