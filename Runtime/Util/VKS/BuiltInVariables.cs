/*
 * Fills a variable context with the names that formulas may use without anyone setting them. The
 * global context calls AddTo once while it is being created and then reserves every name found, so
 * a name added here can no longer be set or removed by other code. Clocks and calendar parts are
 * stored as getters and computed at each read; the rest are plain numbers fixed at that moment.
 */
using Lattix.GameData;
using Lattix.Util.Text;
using Lattix.Util.Time;

namespace Lattix.Util.VKS;

/// <summary>The variables that every formula can read: clocks, the calendar, constants and the facts of the build.</summary>
internal static class BuiltInVariables
{
    /// <summary>
    /// Each entry packs part of a time into one number that sorts in time order within its range.
    /// On 7 March at 14:05:09, HHMMSS is 140509, MMDD is 307 and MMDD.HHMMSS is 307.140509; leading
    /// zeros are lost.
    /// </summary>
    private static readonly (string Name, Func<DateTime, double> Read)[] Calendar =
    [
        ("DayOfWeek", static time => (double)time.DayOfWeek),
        ("DayOfYear", static time => time.DayOfYear),
        ("Year", static time => time.Year),
        ("Month", static time => time.Month),
        ("Day", static time => time.Day),
        ("Hour", static time => time.Hour),
        ("Minute", static time => time.Minute),
        ("Second", static time => time.Second),
        ("HHMMSS", static time => (time.Hour * 10000) + (time.Minute * 100) + time.Second),
        ("YYYYMMDD", static time => YearMonthDay(time)),
        ("YYYYMMDD.HHMMSS", static time => WithTimeOfDay(YearMonthDay(time), time)),
        ("MMDD", static time => MonthDay(time)),
        ("MMDD.HHMMSS", static time => WithTimeOfDay(MonthDay(time), time)),
    ];

    public static void AddTo(EvaluatorVariables variables)
    {
        variables.SetVariable("Time.BestGuess", static () => TimeUtil.ToSecondsSince1970(TimeUtil.BestGuessCurrentDateTime));
        variables.SetVariable("Time.GameTime", static () => TimeUtil.ToSecondsSince1970(GameTime.Now));
        variables.SetVariable("Time.Time", static () => World.IsRunning ? (float)World.Current.Clock.Time : 0.0);
        variables.SetVariable("Time.Delta", static () => World.IsRunning ? World.Current.Clock.DeltaTime : 0.0);
        // Every entry becomes three variables, such as Time.Hour, Time.Local.Hour and
        // Time.CT.Hour. Each read asks for the time again, so two of them in one formula can fall
        // on either side of a change of minute or day.
        foreach (var (name, read) in Calendar)
        {
            variables.SetVariable($"Time.{name}", () => read(GameTime.Now));
            variables.SetVariable($"Time.Local.{name}", () => read(TimeZoneInfo.ConvertTime(GameTime.Now, TimeUtil.CurrentTimeZone)));
            variables.SetVariable($"Time.CT.{name}", () => read(TimeUtil.FromUtcToCt(GameTime.Now)));
        }

        // Sunday is 0 and Saturday 6, the same numbers that Time.DayOfWeek gives, so a formula can
        // compare the two.
        foreach (var day in Enum.GetValues<DayOfWeek>())
            variables[day.ToString()] = (double)day;

        variables["Math.PI"] = Math.PI;
        variables["Math.E"] = Math.E;
        variables["Math.Rad2Deg"] = 180.0 / Math.PI;
        variables["Math.Deg2Rad"] = Math.PI / 180.0;
        variables["Infinity"] = double.PositiveInfinity;
        // The smallest positive double, far too small to serve as a rounding tolerance: 1 plus
        // this is still 1.
        variables["Epsilon"] = double.Epsilon;
        variables["MaxValue"] = double.MaxValue;
        variables["MinValue"] = double.MinValue;
        variables["NaN"] = double.NaN;
        variables["true"] = 1.0;
        variables["false"] = 0.0;
        variables["App.BuildNumber"] = BuildInfo.BuildNumber;
        // Checked only once, unlike in the clock getters above: without a running world the
        // version variables are not created at all, and reading them through the indexer gives 0.
        if (World.IsRunning)
        {
            variables["App.Version.Code"] = VersionUtil.ConvertToInt(
                World.Current.Platform.AppVersion,
                out var major,
                out var minor,
                out var bugfix
            );
            variables["App.Version.Major"] = major;
            variables["App.Version.Minor"] = minor;
            variables["App.Version.Bugfix"] = bugfix;
        }

        variables["Android"] = 1.0;
    }

    private static int YearMonthDay(DateTime time) => (time.Year * 10000) + MonthDay(time);

    private static int MonthDay(DateTime time) => (time.Month * 100) + time.Day;

    /// <summary>Puts the time of day behind the decimal point of the date. The order of the sum decides its last digits.</summary>
    private static double WithTimeOfDay(int date, DateTime time) =>
        (time.Hour / 100.0) + date + (time.Minute / 10000.0) + (time.Second / 1000000.0);
}
