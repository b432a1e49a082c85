/*
 * Find prefers the system's zone, whose data may be newer, and falls back to Build, which
 * assembles one from a fixed table. Each row covers whole years, both ends included, and adds one
 * hour to the base of UTC-6. Years without a row, such as 1942 to 1944 or those after 2037, have
 * standard time throughout. Rows must stay in order and must not overlap, or creating the zone
 * throws.
 */
using static System.TimeZoneInfo;

namespace Lattix.Util.Time;

/// <summary>US Central time, also on devices whose time-zone database lacks it.</summary>
public static class CentralTimeZone
{
    private const string Id = "America/Chicago";
    /// <summary>
    /// As the week of a floating rule, 5 means the last one in the month, even if it has only four.
    /// </summary>
    private const int Last = 5;

    public static TimeZoneInfo Find()
    {
        if (TryFindSystemTimeZoneById(Id, out var zone))
            return zone;

        Log.D($"TimeUtil: TimeZone {Id} not found. Trying Serialized TimeZone");
        return Build();
    }

    /// <summary>The zone by its rules since 1937, except for the war years.</summary>
    public static TimeZoneInfo Build() =>
        CreateCustomTimeZone(
            Id,
            TimeSpan.FromHours(-6),
            Id,
            "CST",
            "CDT",
            [
                Summer(1937, 1941, Sunday(4, Last), Sunday(9, Last)),
                Summer(1945, 1945, TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 17, 0, 0), 8, 14), Sunday(9, Last)),
                Summer(1946, 1954, Sunday(4, Last), Sunday(9, Last)),
                Summer(1955, 1973, Sunday(4, Last), Sunday(10, Last)),
                Summer(1974, 1974, Sunday(1, 1), Sunday(10, Last)),
                Summer(1975, 1975, Sunday(2, Last), Sunday(10, Last)),
                Summer(1976, 1986, Sunday(4, Last), Sunday(10, Last)),
                Summer(1987, 2006, Sunday(4, 1), Sunday(10, Last)),
                Summer(2007, 2037, Sunday(3, 2), Sunday(11, 1)),
            ]
        );

    private static AdjustmentRule Summer(int firstYear, int lastYear, TransitionTime start, TransitionTime end) =>
        AdjustmentRule.CreateAdjustmentRule(
            new DateTime(firstYear, 1, 1),
            new DateTime(lastYear, 12, 31),
            TimeSpan.FromHours(1),
            start,
            end
        );

    /// <summary>
    /// The change comes at 2:00 local time; Sunday(3, 2) is the second Sunday of March, 8 March in
    /// 2026.
    /// </summary>
    private static TransitionTime Sunday(int month, int week) =>
        TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, 2, 0, 0), month, week, DayOfWeek.Sunday);
}
