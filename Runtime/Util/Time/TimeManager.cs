using Lattix.Util.Notifications;
using static Lattix.Util.Time.Timestamp;

namespace Lattix.Util.Time;

/// <summary>
/// Knows what time it is without trusting the device's clock, which players can change: each source pairs a time that was
/// known once with the boot clock at that moment.
/// </summary>
public sealed class TimeManager
{
    public const string TimestampChangedNotification = "VKTimeManagerTimestampChanged";

    /// <summary>The entry of the notification's details that names the source.</summary>
    public const string TimestampSourceKey = "source";

    /// <summary>The device's clock at the start of the game; the fallback for every source that is not known.</summary>
    public const string SourceWallClock = " wallClock";

    /// <summary>The game was released in this year. An earlier date comes from a clock that is wrong.</summary>
    public const int FirstYear = 2026;

    private readonly Lock gate = new();
    private readonly OrderedDictionary<string, ReferenceTimestamp> references = new(StringComparer.Ordinal);

    public TimeManager() => SetActualTimestamp(NewCurrentWallClockTimestamp(), GetElapsedRealtime(), SourceWallClock);

    public static TimeManager Instance => World.State<TimeManager>();

    /// <summary>The source that wins when several know the time.</summary>
    public string FavoredTimestampSource { get; set; } = "analytics";

    /// <summary>Milliseconds since the device has started, sleep included; -1 when the clock cannot be read.</summary>
    public static long GetElapsedRealtime() => World.Current.Platform.MillisecondsSinceBoot;

    /// <summary>The device's clock, in milliseconds since 1970.</summary>
    public static long CurrentTimeMillis() => (long)(World.Time.GetUtcNow().UtcDateTime - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The current time according to a source.</summary>
    public long CurrentTimeMillis(string? source) => ConvertElapsedRealtime(NewElapsedRealtimeTimestamp(), source).TimestampMillis;

    /// <summary>
    /// Takes the time from a server's answer, unless the server's own clock is plainly wrong: with an empty battery it begins years ago.
    /// </summary>
    /// <inheritdoc cref="SetReceivedTimestampFromServer"/>
    public void LearnServerTime(long timeFromServer, long responseTimeFromClient, string source)
    {
        if (TimeUtil.ConvertMillisecondsSince1970ToDateTime(timeFromServer).Year >= FirstYear)
            SetReceivedTimestampFromServer(timeFromServer, responseTimeFromClient, source);
    }

    /// <param name="timeFromServer">Milliseconds since 1970.</param>
    /// <param name="responseTimeFromClient">The boot clock at that time.</param>
    public void SetReceivedTimestampFromServer(long timeFromServer, long responseTimeFromClient, string source) =>
        SetActualTimestamp(new Timestamp(timeFromServer, TimestampType.ServerTime), responseTimeFromClient, source);

    public void SetActualTimestamp(Timestamp actualTimestamp, long referenceTimestamp, string source)
    {
        lock (gate)
            references[source] = new ReferenceTimestamp(actualTimestamp, referenceTimestamp);

        NotificationCenter.DefaultCenter.PostNotificationOnMainThread(
            TimestampChangedNotification,
            this,
            new Dictionary<string, object?> { [TimestampSourceKey] = source }
        );
    }

    public bool HasServerTime() => AnySourceForTimestampType(TimestampType.ServerTime) is not null;

    /// <param name="source">Null and unknown sources answer with the device's clock.</param>
    public Timestamp ConvertElapsedRealtime(Timestamp timestamp, string? source)
    {
        ReferenceTimestamp? reference;
        lock (gate)
        {
            if (source is null || !references.TryGetValue(source, out reference))
                reference = references[SourceWallClock];
        }

        return timestamp.Convert(reference.Reference, reference.Actual.TimestampMillis, reference.Actual.TimeType);
    }

    /// <summary>The favoured source if it knows such a time, else the last one that does.</summary>
    public string? AnySourceForTimestampType(TimestampType type)
    {
        lock (gate)
        {
            if (references.TryGetValue(FavoredTimestampSource, out var favored) && favored.Actual.TimeType == type)
                return FavoredTimestampSource;

            string? last = null;
            foreach (var (source, reference) in references)
            {
                if (reference.Actual.TimeType == type)
                    last = source;
            }

            return last;
        }
    }

    public void RemoveTimestamp(string source)
    {
        if (source == SourceWallClock)
            throw new ArgumentException("The device's clock is the fallback of all sources and stays.", nameof(source));

        lock (gate)
            references.Remove(source);
    }

    public IReadOnlyList<string> GetAllTimeSources()
    {
        lock (gate)
            return references.Keys.ToArray();
    }

    /// <param name="Reference">The boot clock when <paramref name="Actual"/> was true.</param>
    private sealed record ReferenceTimestamp(Timestamp Actual, long Reference);
}
