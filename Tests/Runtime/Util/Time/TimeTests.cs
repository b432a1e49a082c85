/*
 * Checks TimeManager, TimeUtil, Timestamp and the built-in central time zone. The first half deals
 * with which clock is believed: server reports are tied to the device's boot clock, stored in
 * preferences and picked up again after restarts. The second half covers calculations with dates
 * and the texts made from time spans. Tests about restarts keep one HeadlessPlatform and one
 * PreferenceStore while they create and dispose several TestWorlds, each being one run of the
 * game.
 */
using System.Globalization;
using Engine.Platform;
using Engine.Preferences;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using static Lattix.Util.Time.Timestamp;

namespace Tests.Runtime.Util.Time;

public sealed class TimeTests
{
    private static readonly DateTime ServerNow = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Without any report the device clock answers. Without a favourite, the source at the end of
    /// the list does: "second", although "first" reported again after it. That repeated report
    /// still replaces the value of "first".
    /// </summary>
    [Fact]
    public void The_clock_follows_the_favoured_server_and_else_the_last_one()
    {
        using var test = new TestWorld();
        var manager = TimeManager.Instance;

        Assert.InRange(
            TimeUtil.CurrentDate,
            World.Time.GetUtcNow().UtcDateTime.AddSeconds(-5),
            World.Time.GetUtcNow().UtcDateTime.AddSeconds(5)
        );
        Assert.Null(manager.AnySourceForTimestampType(TimestampType.ServerTime));

        manager.SetReceivedTimestampFromServer(1_000_000, TimeManager.GetElapsedRealtime(), "first");
        manager.SetReceivedTimestampFromServer(2_000_000, TimeManager.GetElapsedRealtime(), "second");
        manager.SetReceivedTimestampFromServer(3_000_000, TimeManager.GetElapsedRealtime(), "first");
        test.Advance(5);

        Assert.Equal([" wallClock", "first", "second"], manager.GetAllTimeSources());
        // Five seconds on the boot clock are added to the reported 2,000,000 milliseconds.
        Assert.InRange(TimeUtil.CurrentTime, 2_004_999, 2_005_001);
        manager.FavoredTimestampSource = "first";
        Assert.InRange(TimeUtil.CurrentTime, 3_004_999, 3_005_001);
        // An unknown source name is treated like no name.
        Assert.Equal(manager.CurrentTimeMillis(null), manager.CurrentTimeMillis("never heard of"));
    }

    /// <summary>
    /// The first two arguments of Convert name the same moment: 400 on the boot clock and 10,000 in
    /// server time. The reading of 1000 is 600 later, which gives 10,600, or -600 as time since
    /// now. The result keeps the original reading, 1000, as its second value.
    /// </summary>
    [Fact]
    public void A_reading_of_the_boot_clock_converts_and_nothing_else_does()
    {
        using var test = new TestWorld();
        var reading = new Timestamp(1000, 7, TimestampType.ElapsedRealtime);

        Assert.Equal(new Timestamp(10_600, 1000, TimestampType.ServerTime), reading.Convert(400, 10_000, TimestampType.ServerTime));
        Assert.Equal(new Timestamp(-600, 1000, TimestampType.TimeSinceNow), reading.Convert(400, 10_000, TimestampType.TimeSinceNow));
        var serverTime = new Timestamp(5, TimestampType.ServerTime);
        // A timestamp of another type comes back unchanged, with a warning in the log.
        Assert.Equal(serverTime, serverTime.Convert(400, 10_000, TimestampType.ServerTime));
        Assert.Contains(test.LogLines, line => line.Kind == LogKind.Warning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_time_is_remembered_over_restarts_of_the_game_and_of_the_device(bool isToldEarly)
    {
        // The device and the preferences outlive the worlds below. They carry what a restarted
        // game can still know.
        using var device = new HeadlessPlatform { MillisecondsSinceBoot = 1_000_000 };
        var preferences = new PreferenceStore();
        using (var first = new TestWorld(device, preferences))
        {
            Assert.Equal(World.Time.GetUtcNow().UtcDateTime, TimeUtil.BestGuessCurrentDateTime, TimeSpan.FromSeconds(1));
            var jumps = 0;
            var observer = new Counter(() => jumps++);
            NotificationCenter.DefaultCenter.AddObserver<TimeChangeNotification>(observer.Count);
            // The server may report before or after someone needs the accurate time. In either
            // order, and with repeated reports, one time change is announced.
            if (isToldEarly)
                TellTime();
            TimeUtil.NeedAccurateTime();
            TellTime();
            TellTime();
            first.AdvanceFrames(1);
            Assert.Equal(1, jumps);
        }

        // The uptime has grown by an hour without starting over, so the remembered server time can
        // be moved on by exactly that hour.
        device.MillisecondsSinceBoot += 3_600_000;
        using (new TestWorld(device, preferences))
        {
            Assert.InRange(TimeUtil.BestGuessCurrentDateTime, ServerNow.AddHours(1), ServerNow.AddHours(1).AddSeconds(1));
        }

        // The device starts again: the last pause is the earliest moment that this can have been.
        device.MillisecondsSinceBoot = 20_000;
        using var last = new TestWorld(device, preferences);
        // The last run ended at one hour past ServerNow. The upper bound adds the 20 seconds since
        // boot and one of tolerance.
        Assert.InRange(TimeUtil.BestGuessCurrentDateTime, ServerNow.AddHours(1), ServerNow.AddHours(1).AddSeconds(21));
    }

    /// <summary>
    /// Both numbers fit into a long, so parsing alone does not reject them. As milliseconds they
    /// are about three million years, far outside what a DateTime can hold, and the device clock
    /// has to be used instead.
    /// </summary>
    [Theory]
    [InlineData("-99999999999999999")]
    [InlineData("99999999999999999")]
    public void A_damaged_boot_time_in_the_preferences_counts_as_unknown(string stored)
    {
        using var device = new HeadlessPlatform { MillisecondsSinceBoot = 1_000_000 };
        var preferences = new PreferenceStore();
        preferences.Set("bootTime", stored);
        // Lower than the current uptime, so the device does not appear to have restarted and the
        // boot time is what gets tested.
        preferences.Set("lastUptime", "1");

        using var test = new TestWorld(device, preferences);

        Assert.Equal(World.Time.GetUtcNow().UtcDateTime, TimeUtil.BestGuessCurrentDateTime, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void Only_time_in_the_foreground_counts_as_played()
    {
        using var device = new HeadlessPlatform();
        var preferences = new PreferenceStore();
        using (var test = new TestWorld(device, preferences))
        {
            device.MillisecondsSinceBoot += 6_000;
            test.World.SetPaused(true);
            device.MillisecondsSinceBoot += 100_000;
            // The 100 seconds in the background leave the session at its first 6 seconds.
            Assert.Equal(6000, TimeUtil.AppCurrentSessionTime);
            test.World.SetPaused(false);
            device.MillisecondsSinceBoot += 2_000;
            // Coming back starts a new session at zero. The total adds both, 6000 + 2000, while
            // the running time also includes the background: 6000 + 100,000 + 2000.
            Assert.Equal(2000, TimeUtil.AppCurrentSessionTime);
            Assert.Equal(8000, TimeUtil.AppTotalSessionTime);
            Assert.Equal(108_000, TimeUtil.AppRunningTime);
            test.World.SetPaused(true);
            device.MillisecondsSinceBoot += 1_000_000;
        }

        using var next = new TestWorld(device, preferences);
        // The total comes from the preferences, and the time after the last pause is not in it.
        Assert.Equal(8000, TimeUtil.AppTotalSessionTime);
    }

    /// <summary>
    /// A difference of 299 seconds is tolerated and one of 310 is not, here with the server behind
    /// the device. Before the first report there is nothing to compare with, so the clock is not
    /// called wrong.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(299, false)]
    [InlineData(-310, true)]
    public void A_clock_that_is_minutes_off_is_noticed(int secondsOff, bool isWrong)
    {
        using var test = new TestWorld();
        Assert.False(TimeUtil.IsSystemClockDefinitelySetIncorrectly);

        TimeManager.Instance.SetReceivedTimestampFromServer(
            TimeManager.CurrentTimeMillis() + (secondsOff * 1000L),
            TimeManager.GetElapsedRealtime(),
            "server"
        );

        Assert.Equal(isWrong, TimeUtil.IsSystemClockDefinitelySetIncorrectly);
    }

    /// <summary>
    /// Noon is 18:00 UTC in winter and 17:00 in summer. A numeric offset is respected, so
    /// 12:00+05:30 is 06:30 UTC, but a final Z is not: that row is read as central time like the
    /// ones without it.
    /// </summary>
    [Theory]
    [InlineData("2030-01-15 12:00", "2030-01-15T18:00:00Z")]
    [InlineData("2030-07-15 12:00", "2030-07-15T17:00:00Z")]
    [InlineData("7/15/2030 12:00 PM", "2030-07-15T17:00:00Z")]
    [InlineData("2030-07-15T12:00:00+05:30", "2030-07-15T06:30:00Z")]
    [InlineData("2030-07-15T12:00:00Z", "2030-07-15T17:00:00Z")]
    public void Dates_of_the_content_are_in_central_time(string text, string expectedUtc)
    {
        var utc = TimeUtil.ParseCtStringToUtcDateTime(text);

        Assert.Equal(expectedUtc, utc.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture));
        // The row with its own offset is not noon in central time and is left out.
        if (!text.Contains('+'))
            Assert.Equal(12, TimeUtil.FromUtcToCt(utc).Hour);
    }

    [Fact]
    public void The_built_in_central_time_agrees_with_the_devices_own()
    {
        Assert.SkipUnless(TimeZoneInfo.TryFindSystemTimeZoneById("America/Chicago", out var own), "the device has no time zones");
        var built = CentralTimeZone.Build();

        // 1942 to 1945 are not compared; during those years the United States kept war time, with
        // clocks advanced in winter too.
        foreach (var (first, last) in new[] { (1937, 1941), (1946, 2037) })
        {
            // The steps fall at 00:30 and 12:30 UTC, while the clocks change around 07:00 or 08:00
            // UTC. This checks the day of each change but not its hour. The UTC kind makes both
            // zones convert the time before they judge it.
            for (var time = new DateTime(first, 1, 1, 0, 30, 0, DateTimeKind.Utc); time.Year <= last; time = time.AddHours(12))
                Assert.True(own.IsDaylightSavingTime(time) == built.IsDaylightSavingTime(time), $"{time}");
        }
    }

    /// <summary>
    /// The expected text counts from the start of today, so "1.06:00" is six o'clock tomorrow. A
    /// time equal to now is over and moves to tomorrow. If nothing is left today, the first listed
    /// entry is taken, not the earliest, so the order of a schedule matters. An empty schedule
    /// gives the next midnight.
    /// </summary>
    [Theory]
    [InlineData("14:00", "06:00 12:00 18:00", "18:00")]
    [InlineData("19:00", "06:00 12:00 18:00", "1.06:00")]
    [InlineData("14:00", "14:00", "1.14:00")]
    [InlineData("14:00", "12:00 06:00", "1.12:00")]
    [InlineData("14:00", "1.00:00 20:00", "20:00")]
    [InlineData("14:00", "", "1.00:00")]
    public void The_next_time_of_a_schedule(string now, string schedule, string expected)
    {
        using var test = new TestWorld();
        var today = new DateTime(2030, 5, 1);

        var next = TimeUtil.GetNextScheduledTimeOfDay(
            today + Parse(now),
            schedule.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Parse)
        );

        Assert.Equal(today + Parse(expected), next);

        static TimeSpan Parse(string text) => TimeSpan.Parse(text, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The next weekday is never the date itself, so Monday to Monday is seven days, while the last
    /// one may be the date itself. The time of day is kept.
    /// </summary>
    [Fact]
    public void Weekdays_around_a_date()
    {
        var monday = new DateTime(2030, 4, 29, 8, 0, 0);

        Assert.Equal(monday.AddDays(7), TimeUtil.GetNextDateOnDayOfWeek(monday, DayOfWeek.Monday));
        Assert.Equal(monday.AddDays(6), TimeUtil.GetNextDateOnDayOfWeek(monday, DayOfWeek.Sunday));
        Assert.Equal(monday, TimeUtil.GetLastDateOnDayOfWeek(monday, DayOfWeek.Monday));
        Assert.Equal(monday.AddDays(-6), TimeUtil.GetLastDateOnDayOfWeek(monday, DayOfWeek.Tuesday));
    }

    /// <summary>
    /// Empty units are skipped and do not use up the allowed number, which is why 5 hours and 30
    /// seconds show as "5h 30s" with two units. The first unit is not padded, later ones have two
    /// digits. A limit of 0 still shows one unit, and less than a second shows nothing.
    /// </summary>
    [Theory]
    [InlineData("1.02:03:00", 2, false, "1d 02h")]
    [InlineData("05:00:30", 2, false, "5h 30s")]
    [InlineData("00:03:07", 3, false, "3m 07s")]
    [InlineData("02:00:00", 3, true, "2h 00m 00s")]
    [InlineData("1.00:59:00", 2, false, "1d 59m")]
    [InlineData("00:00:00.4", 2, false, "")]
    [InlineData("1.02:03:04", 9, false, "1d 02h 03m 04s")]
    [InlineData("1.02:03:04", 0, false, "1d")]
    public void Countdowns(string span, int units, bool showsEmpty, string expected) =>
        Assert.Equal(expected, TimeUtil.StringFromTimespan(TimeSpan.Parse(span, CultureInfo.InvariantCulture), units, showsEmpty));

    [Fact]
    public void A_countdown_is_written_anew_only_when_it_shows_something_else()
    {
        // Carries what was last shown from one call to the next, so the order of the calls below
        // matters.
        var shown = TimeSpan.Zero;

        Assert.True(TimeUtil.UpdateTimespanUnits(new TimeSpan(1, 0, 5, 0), 2, ref shown));
        // With a day left, the two units are days and hours, and neither has changed. Once the day
        // is gone they are minutes and seconds, so a single second counts.
        Assert.False(TimeUtil.UpdateTimespanUnits(new TimeSpan(1, 0, 4, 59), 2, ref shown));
        Assert.True(TimeUtil.UpdateTimespanUnits(new TimeSpan(0, 0, 4, 59), 2, ref shown));
        Assert.True(TimeUtil.UpdateTimespanUnits(new TimeSpan(0, 0, 4, 58), 2, ref shown));
    }

    /// <summary>
    /// One unit is shown and the rest is dropped: 15 days are 2 weeks. The longest allowed unit
    /// caps the choice, so 400 days become 13 months instead of 1 year. The unit goes into the
    /// second format, and that text follows the number in the first.
    /// </summary>
    [Theory]
    [InlineData("00:00:40", TimeUtil.TimeIntervalType.Year, "Just now")]
    [InlineData("00:01:10", TimeUtil.TimeIntervalType.Year, "1 Minute ago")]
    [InlineData("3.00:00:00", TimeUtil.TimeIntervalType.Year, "3 Days ago")]
    [InlineData("15.00:00:00", TimeUtil.TimeIntervalType.Year, "2 Weeks ago")]
    [InlineData("15.00:00:00", TimeUtil.TimeIntervalType.Day, "15 Days ago")]
    [InlineData("400.00:00:00", TimeUtil.TimeIntervalType.Year, "1 Year ago")]
    [InlineData("400.00:00:00", TimeUtil.TimeIntervalType.Month, "13 Months ago")]
    public void Ages(string span, TimeUtil.TimeIntervalType longest, string expected) =>
        Assert.Equal(
            expected,
            TimeUtil.FormattedSingleUnitStringFromTimespan(
                TimeSpan.Parse(span, CultureInfo.InvariantCulture),
                "{0}{1}",
                " {0} ago",
                "Just now",
                longest
            )
        );

    /// <summary>
    /// 61,234 is 1 minute, 1 second and 234 milliseconds. Hours appear only when there are any, and
    /// milliseconds are padded to three digits.
    /// </summary>
    [Theory]
    [InlineData(61_234, "01:01.234")]
    [InlineData(3_723_004, "01:02:03.004")]
    public void Race_times(int milliseconds, string expected) => Assert.Equal(expected, TimeUtil.TimeTextFromMilliseconds(milliseconds));

    /// <summary>
    /// Pairs the fixed server time with the present boot clock reading, so each call reports
    /// ServerNow as the time right now.
    /// </summary>
    private static void TellTime() =>
        TimeManager.Instance.SetReceivedTimestampFromServer(
            (long)(ServerNow - DateTime.UnixEpoch).TotalMilliseconds,
            TimeManager.GetElapsedRealtime(),
            "server"
        );

    private sealed class Counter(Action count)
    {
        public void Count(TimeChangeNotification notification) => count();
    }
}
