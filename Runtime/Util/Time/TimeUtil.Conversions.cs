using System.Globalization;
using System.Text.RegularExpressions;

namespace Lattix.Util.Time;

public static partial class TimeUtil
{
    private static readonly TimeZoneInfo CentralTimeZone = Time.CentralTimeZone.Find();

    /// <param name="timeZoneInfo">Null for the device's own.</param>
    public static void OverrideCurrentTimeZone(TimeZoneInfo? timeZoneInfo) => Current.TimeZone = timeZoneInfo;

    /// <summary>A date that is not marked as UTC counts as the device's local time.</summary>
    public static double ToSecondsSince1970(DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Whole days, whatever kind of date it is.</summary>
    public static int ToDaysSince1970(DateTime date) => (int)(date - DateTime.UnixEpoch).TotalDays;

    public static DateTime ConvertMillisecondsSince1970ToDateTime(long millisecondsSince1970) =>
        new(DateTime.UnixEpoch.Ticks + (millisecondsSince1970 * TimeSpan.TicksPerMillisecond), DateTimeKind.Utc);

    public static DateTime ConvertSecondsSince1970ToDateTime(double secondsSince1970) => DateTime.UnixEpoch.AddSeconds(secondsSince1970);

    /// <summary>The time that a clock in <see cref="CurrentTimeZone"/> shows at an instant, as a date of unspecified kind.</summary>
    public static DateTime ToWallClock(DateTime instant) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTime(instant, CurrentTimeZone), DateTimeKind.Unspecified);

    /// <summary>The inverse of <see cref="ToWallClock"/>. A time that the change to daylight saving skips counts as standard time.</summary>
    public static DateTime WallClockToUtc(DateTime local) =>
        DateTime.SpecifyKind(local - CurrentTimeZone.GetUtcOffset(local), DateTimeKind.Utc);

    /// <summary>US Central time, in which dates of offers and news are written.</summary>
    public static DateTime FromUtcToCt(DateTime dateTime) => dateTime.AddHours(CentralTimeZone.IsDaylightSavingTime(dateTime) ? -5 : -6);

    public static DateTime FromCtToUtc(DateTime dateTime) => dateTime.AddHours(CentralTimeZone.IsDaylightSavingTime(dateTime) ? 5 : 6);

    /// <summary>Reads a date in Central time, unless it ends in an offset such as "+05:30".</summary>
    public static DateTime ParseCtStringToUtcDateTime(string dateTimeString)
    {
        if (TimeZoneOffset().IsMatch(dateTimeString))
            return DateTime.Parse(dateTimeString, EnUsCulture).ToUniversalTime();

        var centralTime = DateTime.Parse(dateTimeString, EnUsCulture, DateTimeStyles.AdjustToUniversal);
        return FromCtToUtc(DateTime.SpecifyKind(centralTime, DateTimeKind.Utc));
    }

    /// <summary>The day itself does not count: from a Monday the next Monday is a week away.</summary>
    public static DateTime GetNextDateOnDayOfWeek(DateTime referenceDate, DayOfWeek day)
    {
        var days = day - referenceDate.DayOfWeek;
        return referenceDate.AddDays(days > 0 ? days : days + 7);
    }

    /// <summary>The latest date that falls on the weekday, which may be the reference date itself.</summary>
    public static DateTime GetLastDateOnDayOfWeek(DateTime referenceDate, DayOfWeek day)
    {
        var days = day - referenceDate.DayOfWeek;
        return referenceDate.AddDays(days <= 0 ? days : days - 7);
    }

    /// <summary>Rounds down to a multiple of the span.</summary>
    public static DateTime Truncate(DateTime dateTime, TimeSpan timeSpan) =>
        timeSpan == TimeSpan.Zero ? dateTime : dateTime.AddTicks(-(dateTime.Ticks % timeSpan.Ticks));

    /// <summary>Rounds a long span to its two leading units: it drops minutes beside days, and seconds beside hours.</summary>
    public static TimeSpan Truncate(TimeSpan timeSpan) =>
        timeSpan switch
        {
            { TotalDays: > 1 } => new TimeSpan((int)timeSpan.TotalHours, 0, 0),
            { TotalHours: > 1 } => new TimeSpan(0, (int)timeSpan.TotalMinutes, 0),
            { TotalMinutes: > 1 } => new TimeSpan(0, 0, (int)timeSpan.TotalSeconds),
            _ => timeSpan,
        };

    /// <summary>The first of these times of day that comes after now, today or tomorrow; midnight when there is none.</summary>
    /// <param name="schedule">In ascending order.</param>
    public static DateTime GetNextScheduledTimeOfDay(DateTime now, IEnumerable<TimeSpan>? schedule)
    {
        var first = TimeSpan.Zero;
        var last = TimeSpan.MinValue;
        foreach (var time in schedule ?? [])
        {
            if (time < TimeSpan.Zero || time >= TimeSpan.FromDays(1))
            {
                Log.W($"Schedule time {time.TotalHours:F1} hours is outside valid range of 0-24 hours");
                continue;
            }

            if (time <= last)
            {
                Log.W($"Schedule times must be in ascending order. Found {time.TotalHours:F1} hours after {last.TotalHours:F1} hours");
                continue;
            }

            if (time > now.TimeOfDay)
                return now.Date + time;
            if (last == TimeSpan.MinValue)
                first = time;
            last = time;
        }

        return now.Date.AddDays(1) + first;
    }

    [GeneratedRegex(@"^.*[\-\+][0-9][0-9]\:[0-9][0-9]$")]
    private static partial Regex TimeZoneOffset();
}
