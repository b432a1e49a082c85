using Engine.Json;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Serialization;
using Lattix.Util.Encodings;

namespace Lattix.Util.Net.Services.CloudSave;

public sealed partial class HarvaneSaveDataAPIService
{
    /// <summary>
    /// The device's copy of the cloud save, with the state of its synchronisation. It is stored under these member names. It is
    /// immutable, because worker threads store and upload it; every operation returns a changed copy.
    /// </summary>
    public sealed record Record
    {
        /// <summary>The server's version that the data is based on.</summary>
        public string? VersionId { get; init; }

        /// <summary>The data equals that version.</summary>
        public bool Synchronized { get; init; }

        public string? UserId { get; init; }

        /// <summary>The text of the main record.</summary>
        public string? Data { get; init; }

        /// <summary>Names an upload whose outcome is not known. It is stored before the upload starts, so that it can be asked about after a crash.</summary>
        public string? SynchronizingCommitID { get; init; }

        public Dictionary<string, PendingDeltaEntry>? SynchronizingPostedInventoryDelta { get; init; }

        /// <summary>Gains and spending that the server has not acknowledged, by item ID or currency name.</summary>
        public Dictionary<string, PendingDeltaEntry>? PendingInventoryDelta { get; init; }

        /// <summary>Of the data that the upload carries, to tell whether the game has saved again since.</summary>
        public string? SynchronizingDataHash { get; init; }

        public bool HasData => !string.IsNullOrEmpty(Data);

        public bool NeedsSync => !Synchronized;

        public bool Synchronizing => !string.IsNullOrEmpty(SynchronizingCommitID);

        /// <summary>Whether the saved game names an account that its player can sign in to.</summary>
        public bool IsLinkedToAccount()
        {
            try
            {
                return ReflectionDeserializer.DeserializeFromJSON<IdentityData>(RecordTexts.Parse(Data ?? "").IdentityBytes ?? "")
                    is { HasAny: true };
            }
            catch (Exception failure) when (failure is FormatException or InvalidDataException)
            {
                // The save manager reports the damage when it loads the data.
                return false;
            }
        }

        public Record WithData(string? data) => MarkNotSynchronized() with { Data = data ?? "" };

        public Record WithDelta(string key, int earned, int spent)
        {
            var pending = PendingInventoryDelta?.ToDictionary() ?? [];
            var before = pending.GetValueOrDefault(key);
            pending[key] = new PendingDeltaEntry(before.Earned + earned, before.Spent + spent);
            return this with { PendingInventoryDelta = pending };
        }

        /// <summary>The data is the server's own, so nothing is left to report.</summary>
        public Record MarkSynchronized(string? versionId, string? userId) =>
            WithoutUpload() with
            {
                VersionId = versionId,
                UserId = userId,
                Synchronized = true,
                PendingInventoryDelta = null,
            };

        public Record MarkNotSynchronized() => this with { Synchronized = false };

        public Record MarkSyncStarted() =>
            this with
            {
                SynchronizingCommitID = Guid.NewGuid().ToString(),
                SynchronizingPostedInventoryDelta = PendingInventoryDelta,
                SynchronizingDataHash = HashData(),
            };

        public Record WithoutUpload() =>
            this with
            {
                SynchronizingCommitID = null,
                SynchronizingPostedInventoryDelta = null,
                SynchronizingDataHash = null,
            };

        /// <summary>What was saved or gained while the upload was on its way still waits for the next one.</summary>
        public Record MarkSynchronizedAfterSuccessfulPostFromPersistedSnapshot(string versionId, string? userId) =>
            WithoutUpload() with
            {
                VersionId = versionId,
                UserId = userId,
                Synchronized = SynchronizingDataHash == HashData(),
                PendingInventoryDelta = SubtractPostedDelta(),
            };

        /// <summary>The data as that of a new save, which no server knows.</summary>
        public Record Detached() => WithoutUpload() with { VersionId = null, UserId = null, Synchronized = false };

        /// <summary>Null when nothing was gained or spent.</summary>
        public static JsonMap? PendingDeltaToJSONObject(IReadOnlyDictionary<string, PendingDeltaEntry>? delta)
        {
            var json = new JsonMap();
            Add("inventoryEarned", static entry => entry.Earned);
            Add("inventorySpent", static entry => entry.Spent);
            return json.Count > 0 ? json : null;

            void Add(string name, Func<PendingDeltaEntry, int> amountOf)
            {
                var amounts = delta
                    ?.Where(entry => amountOf(entry.Value) != 0)
                    .Select(entry => KeyValuePair.Create(entry.Key, (object?)amountOf(entry.Value)));
                if (new JsonMap(amounts ?? []) is { Count: > 0 } map)
                    json[name] = map;
            }
        }

        private string HashData() => HashUtil.CalculateMd5Hash(Data ?? "");

        private Dictionary<string, PendingDeltaEntry>? SubtractPostedDelta()
        {
            var left = new Dictionary<string, PendingDeltaEntry>();
            foreach (var (key, pending) in PendingInventoryDelta ?? [])
            {
                var posted = SynchronizingPostedInventoryDelta?.GetValueOrDefault(key) ?? default;
                if (pending != posted)
                    left[key] = new PendingDeltaEntry(pending.Earned - posted.Earned, pending.Spent - posted.Spent);
            }

            return left.Count > 0 ? left : null;
        }

        public record struct PendingDeltaEntry(int Earned, int Spent)
        {
            public override readonly string ToString() => $"(+{Earned}, -{Spent})";
        }
    }
}
