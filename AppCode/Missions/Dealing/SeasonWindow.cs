namespace PDLX.Missions.Dealing;

/// <summary>The local dates of a season: from the first start weekday of a month to that of the next month.</summary>
/// <param name="End">The first day of the next season.</param>
public readonly record struct SeasonWindow(DateTime Start, DateTime End)
{
    private const int DaysPerWeek = 7;
    private const int ShortSeasonWeeks = 4;

    public bool IsSet => Start != default && End != default;

    public int Weeks => IsSet && (End - Start).Days > ShortSeasonWeeks * DaysPerWeek ? ShortSeasonWeeks + 1 : ShortSeasonWeeks;

    public static SeasonWindow GetSeasonWindowForDate(DateTime date, DayOfWeek startDay)
    {
        var first = FirstDayOfSeason(date, startDay);
        return date.Date < first
            ? new SeasonWindow(FirstDayOfSeason(date.AddMonths(-1), startDay), first)
            : new SeasonWindow(first, FirstDayOfSeason(date.AddMonths(1), startDay));
    }

    /// <summary>From 1 to <see cref="Weeks"/>.</summary>
    public int WeekOf(DateTime date) => IsSet ? Math.Clamp(((date - Start).Days / DaysPerWeek) + 1, 1, Weeks) : 1;

    /// <summary>The first day of the week after the date's; null in the last week.</summary>
    public DateTime? NextWeekAfter(DateTime date) => IsSet && WeekOf(date) < Weeks ? Start.AddDays(WeekOf(date) * DaysPerWeek) : null;

    private static DateTime FirstDayOfSeason(DateTime date, DayOfWeek startDay)
    {
        var first = new DateTime(date.Year, date.Month, 1);
        var weekday = Math.Clamp((int)startDay, (int)DayOfWeek.Sunday, (int)DayOfWeek.Saturday);
        return first.AddDays((weekday - (int)first.DayOfWeek + DaysPerWeek) % DaysPerWeek);
    }
}
