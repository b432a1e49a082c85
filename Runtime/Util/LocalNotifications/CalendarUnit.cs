namespace Lattix.Util.LocalNotifications;

/// <summary>The interval at which a notification repeats. The notification plugin receives the numbers.</summary>
public enum CalendarUnit
{
    None = 0,
    Era = 2,
    Year = 4,
    Month = 8,
    Day = 16,
    Hour = 32,
    Minute = 64,
    Second = 128,
    Week = 256,
    Weekday = 512,
    WeekdayOrdinal = 1028,
    Quarter = 2048,
}
