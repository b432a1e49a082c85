using Lattix.Saving.Serialization;
using PDLX.Crates;

namespace PDLX.SaveData;

/// <summary>The latest crate openings and zaps, as text for support. The game never reads them.</summary>
public sealed class CrateHistoryData : ReflectionSerializable
{
    public const int MaxEntries = 15;

    /// <summary>Oldest first.</summary>
    public List<Entry> Entries { get; private set; } = [];

    public void Record(Crate crate, IEnumerable<CrateSlotResult> slotResults) =>
        Add(
            crate,
            [$"Crate opened: {crate.ID}:{crate.Name}", .. slotResults.Select(static (slot, i) => $"  Slot {i}: {slot.GetDebugString()}")]
        );

    public void RecordZap(Crate crate, CrateSlotResult oldResult, CrateSlotResult newResult) =>
        Add(
            crate,
            [$"Crate slot zapped: {crate.ID}:{crate.Name}", $"  old: {oldResult.GetDebugString()}", $"  new: {newResult.GetDebugString()}"]
        );

    public void CleanEntries() => Entries.RemoveRange(0, Math.Max(0, Entries.Count - MaxEntries));

    private void Add(Crate crate, string[] lines)
    {
        var summary = string.Join('\n', lines) + '\n';
        Log.D(summary);
        Entries.Add(
            new Entry
            {
                CrateID = crate.ID,
                Summary = summary,
                Timestamp = World.Time.GetLocalNow().DateTime,
            }
        );
        CleanEntries();
    }

    public sealed class Entry : ReflectionSerializable
    {
        public string CrateID { get; set; } = "";

        public string Summary { get; set; } = "";

        /// <summary>By the device's clock.</summary>
        public DateTime Timestamp { get; set; }
    }
}
