namespace Lattix.Util.Time;

/// <summary>A time in milliseconds with its kind. A value that was derived from the boot clock remembers the reading.</summary>
public readonly struct Timestamp : IEquatable<Timestamp>
{
    public Timestamp(long timestamp, TimestampType timeType)
        : this(timestamp, 0, timeType) { }

    public Timestamp(long timestamp, long elapsedRealtimeTimestamp, TimestampType timeType)
    {
        TimestampMillis = timestamp;
        TimeType = timeType;
        ElapsedRealtimeTimestamp = timeType == TimestampType.ElapsedRealtime ? timestamp : elapsedRealtimeTimestamp;
    }

    public enum TimestampType
    {
        /// <summary>Since 1970, as told by a server.</summary>
        ServerTime = 1,

        /// <summary>Since 1970, as told by the device.</summary>
        WallClockTime = 2,

        /// <summary>Before a reference moment.</summary>
        TimeSinceNow = 3,

        /// <summary>A reading of the boot clock.</summary>
        ElapsedRealtime = 4,
    }

    public long TimestampMillis { get; }

    public TimestampType TimeType { get; }

    public long ElapsedRealtimeTimestamp { get; }

    public static Timestamp NewCurrentWallClockTimestamp() => new(TimeManager.CurrentTimeMillis(), TimestampType.WallClockTime);

    /// <summary>Keep one of these when something happens, and convert it once a server time is known.</summary>
    public static Timestamp NewElapsedRealtimeTimestamp() => new(TimeManager.GetElapsedRealtime(), TimestampType.ElapsedRealtime);

    /// <summary>Converts a reading of the boot clock, given one reading at which the actual time was known.</summary>
    public Timestamp Convert(long referenceTimestamp, long actualTimestamp, TimestampType newTimeType)
    {
        if (TimeType != TimestampType.ElapsedRealtime)
        {
            Log.W("Attempt to covert non-ElapsedRealtime timestamp");
            return this;
        }

        var converted =
            newTimeType == TimestampType.TimeSinceNow
                ? referenceTimestamp - TimestampMillis
                : TimestampMillis + actualTimestamp - referenceTimestamp;
        return new Timestamp(converted, TimestampMillis, newTimeType);
    }

    public long Check() => (TimestampMillis / 1000) + (long)TimeType;

    public static bool operator ==(Timestamp left, Timestamp right) => left.Equals(right);

    public static bool operator !=(Timestamp left, Timestamp right) => !left.Equals(right);

    public bool Equals(Timestamp other) =>
        TimestampMillis == other.TimestampMillis
        && TimeType == other.TimeType
        && ElapsedRealtimeTimestamp == other.ElapsedRealtimeTimestamp;

    public override bool Equals(object? obj) => obj is Timestamp other && Equals(other);

    public override int GetHashCode() => (int)Check();

    public override string ToString() => $"Timestamp: {TimestampMillis} - {TimeType}";
}
