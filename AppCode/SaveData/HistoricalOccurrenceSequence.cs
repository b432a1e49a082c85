using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

/// <summary>A saved list of timestamped occurrences, oldest first.</summary>
public sealed class HistoricalOccurrenceSequence : ReflectionSerializable
{
    public List<Entry> Entries { get; private set; } = [];

    public void RecordEntry(DateTime timestamp, Dictionary<string, object?>? metadata = null)
    {
        if (Entries is [.., var last] && last.Timestamp >= timestamp)
            Log.W($"Recording history entry out of order. {timestamp} is before {last.Timestamp}");
        Entries.Add(new Entry { Timestamp = timestamp, Metadata = metadata });
    }

    /// <summary>Drops the entries that are too old, then the oldest of those that are too many.</summary>
    public void Clean(int maxCount, TimeSpan maxAge, DateTime now)
    {
        Entries.RemoveAll(entry => now - entry.Timestamp > maxAge);
        Entries.RemoveRange(0, Math.Clamp(Entries.Count - maxCount, 0, Entries.Count));
    }

    public sealed class Entry : ReflectionSerializable
    {
        public DateTime Timestamp { get; set; }

        public Dictionary<string, object?>? Metadata { get; set; }
    }
}
