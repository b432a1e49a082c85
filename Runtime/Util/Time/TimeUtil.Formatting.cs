using System.Globalization;
using System.Text;
using Lattix.MessageQueue;

namespace Lattix.Util.Time;

public static partial class TimeUtil
{
    private const int MostUnits = 4;

    public enum TimeIntervalType
    {
        Second = 0,
        Minute = 1,
        Hour = 2,
        Day = 3,
        Week = 4,
        Month = 5,
        Year = 6,
    }

    /// <summary>A countdown's text, such as "1d 02h". Empty when the span is shorter than its smallest unit.</summary>
    /// <param name="showSmallestEmptyUnits">Shows "2h 00m" instead of "2h".</param>
    /// <param name="stringFetcher">Has the players' words for the units; null for their first letters.</param>
    public static string StringFromTimespan(
        TimeSpan duration,
        int unitsToDisplay,
        bool showSmallestEmptyUnits = false,
        IStringFetcher? stringFetcher = null
    )
    {
        var units = LimitUnits(unitsToDisplay);
        var left = units;
        var text = new StringBuilder();
        var (hours, minutes, seconds) = (duration.Hours, duration.Minutes, duration.Seconds);

        if (duration.TotalDays >= 1)
            Append("day", (int)duration.TotalDays);
        if (
            left > 0
            && duration.TotalHours >= 1
            && (showSmallestEmptyUnits || hours > 0 || (minutes > 0 && left > 1) || (seconds > 0 && left > 2))
        )
            Append("hour", hours);
        if (left > 0 && duration.TotalMinutes >= 1 && (showSmallestEmptyUnits || minutes > 0 || (seconds > 0 && left > 1)))
            Append("minute", minutes);
        if (left > 0 && (seconds > 0 || showSmallestEmptyUnits))
            Append("second", seconds);
        return text.ToString().TrimEnd(' ');

        void Append(string unit, int count)
        {
            var isFirst = left == units;
            var format = (isFirst ? "{0}" : "{0:D2}") + unit[0];
            if (stringFetcher is not null)
                format = stringFetcher.Get($"time_util_{unit}{(count == 1 ? "" : "s")}{(isFirst ? "_first" : "")}", format);
            text.Append(CultureInfo.InvariantCulture, $"{string.Format(CultureInfo.InvariantCulture, format, count)} ");
            left--;
        }
    }

    /// <summary>For views that count down every frame: true when the text of <see cref="StringFromTimespan"/> has changed.</summary>
    /// <param name="displayedTimespan">What the view shows; kept between the calls.</param>
    public static bool UpdateTimespanUnits(TimeSpan duration, int unitsToDisplay, ref TimeSpan displayedTimespan)
    {
        var left = LimitUnits(unitsToDisplay);
        var kept = TimeSpan.Zero;
        if (duration.TotalDays >= 1)
            Keep(TimeSpan.FromDays((int)duration.TotalDays));
        if (left > 0 && duration.TotalHours >= 1)
            Keep(TimeSpan.FromHours(duration.Hours));
        if (left > 0 && duration.TotalMinutes >= 1)
            Keep(TimeSpan.FromMinutes(duration.Minutes));
        if (left > 0)
            Keep(TimeSpan.FromSeconds(duration.Seconds));

        var hasChanged = kept != displayedTimespan;
        displayedTimespan = kept;
        return hasChanged;

        void Keep(TimeSpan unit)
        {
            kept += unit;
            left--;
        }
    }

    /// <summary>"01:01.234", with hours in front when there are any.</summary>
    public static string TimeTextFromMilliseconds(int milliseconds)
    {
        var hours = milliseconds / 3_600_000;
        var text = $"{milliseconds / 60_000 % 60:D2}:{milliseconds / 1000 % 60:D2}.{milliseconds % 1000:D3}";
        return hours > 0 ? $"{hours:D2}:{text}" : text;
    }

    /// <summary>The largest unit alone, such as "3 Days ago".</summary>
    /// <param name="format">Puts the count, {0}, and the unit, {1}, together.</param>
    /// <param name="unitSubformat">Dresses the unit's word, {0}.</param>
    /// <param name="subMinuteString">Stands in place of the count below a minute.</param>
    /// <param name="maxInterval">The largest unit to use.</param>
    public static string FormattedSingleUnitStringFromTimespan(
        TimeSpan timeSpan,
        string format,
        string unitSubformat,
        string subMinuteString,
        TimeIntervalType maxInterval
    )
    {
        if (timeSpan < TimeSpan.FromMinutes(1))
            return string.Format(CultureInfo.InvariantCulture, format, subMinuteString, "");

        var days = (int)timeSpan.TotalDays;
        var (count, unit) = maxInterval switch
        {
            >= TimeIntervalType.Year when days >= 365 => (days / 365, "Year"),
            >= TimeIntervalType.Month when days >= 30 => (days / 30, "Month"),
            >= TimeIntervalType.Week when days >= 7 => (days / 7, "Week"),
            >= TimeIntervalType.Day when days >= 1 => (days, "Day"),
            >= TimeIntervalType.Hour when timeSpan.Hours >= 1 => (timeSpan.Hours, "Hour"),
            _ => (timeSpan.Minutes, "Minute"),
        };
        var word = string.Format(CultureInfo.InvariantCulture, unitSubformat, count == 1 ? unit : unit + "s");
        return string.Format(CultureInfo.InvariantCulture, format, count, word);
    }

    private static int LimitUnits(int unitsToDisplay) => Math.Clamp(unitsToDisplay, 1, MostUnits);
}
