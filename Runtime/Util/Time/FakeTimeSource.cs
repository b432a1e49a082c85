namespace Lattix.Util.Time;

/// <summary>A game clock that stands where it is put, for tests and tools.</summary>
public sealed class FakeTimeSource : ITimeSource
{
    public DateTime Now { get; set; }

    public bool UsingDeviceTime { get; set; }

    public TimeSpan AppCurrentSessionTime { get; set; }

    public TimeSpan AppTotalSessionTime { get; set; }

    public DateTime BuildDate { get; set; }

    public long BestGuessCurrentMillis => (long)(TimeUtil.ToSecondsSince1970(Now) * 1000.0);

    public DateTime BestGuessCurrentDateTime => Now;
}
