namespace PDLX.Missions.Dealing;

/// <summary>The local times at which daily missions are refilled.</summary>
/// <param name="hours">Ascending hours of the day; an empty list means midnight.</param>
public sealed class RefillSchedule(IReadOnlyList<int> hours)
{
    private readonly IReadOnlyList<int> hours = hours.Count > 0 ? hours : [0];

    /// <summary>A time exactly on a refill hour gives the following one.</summary>
    public DateTime GetNextDailyMissionRefillTime(DateTime time) => RefillsAround(time).First(refill => refill > time);

    public DateTime GetPreviousDailyMissionRefillTime(DateTime time) => RefillsAround(time).Last(refill => refill <= time);

    /// <summary>Counts the refills after <paramref name="last"/> and up to now. More than a day gives the limit.</summary>
    public int GetMissedDailyMissionRefillCount(DateTime last, DateTime now, int limit) =>
        now - last > TimeSpan.FromDays(1) ? limit : Math.Min(limit, RefillsAround(now).Count(refill => last < refill && refill <= now));

    private IEnumerable<DateTime> RefillsAround(DateTime time) =>
        from day in Enumerable.Range(-1, 3)
        from hour in hours
        select time.Date.AddDays(day).AddHours(hour);
}
