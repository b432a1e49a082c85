using Engine.Json;
using Lattix.Saving;
using Lattix.Util.Http;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>The client of the cloud save service. The game reads and writes a local copy, which <see cref="SynchronizeAsync"/> reconciles with the server's.</summary>
public sealed partial class HarvaneSaveDataAPIService : IInventoryDeltaReport
{
    public const string ServiceID = "savedata";
    public const string DataEndpoint = "data";
    public const string SaveResultEndpoint = "saveResult";
    public const string VersionParameter = "versionID";
    public const string CommitParameter = "preCommitID";

    private readonly IAuthService auth;
    private readonly CloudRecordStore store;
    private readonly SaveDataEndpoints endpoints;
    private bool ignoreNextInventoryDelta;

    public HarvaneSaveDataAPIService(
        IVornickWebServiceClientFactory clientFactory,
        IAuthService auth,
        ISyncServiceLocalStorage localStorage
    )
    {
        this.auth = auth;
        store = new CloudRecordStore(
            localStorage,
            auth,
            error => OnLoadFailure?.Invoke(error),
            refusal => OnWrite?.Invoke(refusal),
            (user, data) => OnUserIDMismatch?.Invoke(user, data)
        );
        endpoints = new SaveDataEndpoints(clientFactory.CreateClient(ServiceID), auth);
        UploadLogs.BeginCollecting();
    }

    /// <returns>True after calling <see cref="Resolve"/>; false cancels the synchronisation.</returns>
    public delegate bool HarvaneConflictDelegate(
        string localData,
        string remoteData,
        string? localVersion,
        string remoteVersion,
        SaveConflictScenario scenario
    );

    /// <summary>The local copy could not be read; the client goes on with an empty one.</summary>
    public event Action<Error>? OnLoadFailure;

    /// <summary>
    /// The local copy was written, or its storage has refused it, which the argument explains. Raised on any thread. The client goes on
    /// with the copy in memory.
    /// </summary>
    public event Action<Exception?>? OnWrite;

    /// <summary>The local copy belongs to another user, whose ID and data are the arguments. Writing fails until it is wiped.</summary>
    public event Action<string, string>? OnUserIDMismatch;

    /// <summary>The user has changed, and the new user's cloud save is about to replace this data.</summary>
    public event Action<string>? OnForeignDataWillBeReplaced;

    /// <summary>Raised for every answer of the service.</summary>
    public event Action<VornickResponse>? OnUploadFinished;

    /// <summary>The server has sent another save, which is about to be compared with the local copy.</summary>
    public event Action? OnOtherDataArrived;

    /// <summary>Raised after a conflict was resolved.</summary>
    public event Action? OnConflictDetected;

    public HarvaneConflictDelegate? OnConflict { get; set; }

    /// <summary>The text of the main record; empty when there is none.</summary>
    public string AllSerializedData
    {
        get => store.Record.Data ?? "";
        set => WriteRecord(store.Record.WithData(value));
    }

    public bool HasUnsynchronizedData => store.Record.NeedsSync;

    /// <inheritdoc cref="Saving.Backings.SaveBacking.Ownership"/>
    public SaveOwnership Ownership => store.Ownership;

    /// <inheritdoc cref="Saving.Backings.SaveBacking.LastSynchronizedData"/>
    public string? LastSynchronizedData => store.CommonData;

    public IReadOnlyDictionary<string, (int Earned, int Spent)> PendingInventoryDelta =>
        (store.Record.PendingInventoryDelta ?? []).ToDictionary(
            static entry => entry.Key,
            static entry => (entry.Value.Earned, entry.Value.Spent)
        );

    private JsonMap Members => JsonText.TryParseMap(AllSerializedData) ?? [];

    /// <summary>The local copy, loaded on first use. A change takes effect through <see cref="WriteRecord"/>.</summary>
    public Record ReadRecord() => store.Record;

    /// <summary>Replaces the local copy and stores it; inside a transaction, at the commit.</summary>
    /// <exception cref="InvalidOperationException">The stored copy belongs to another user.</exception>
    public void WriteRecord(Record record) => store.Write(record);

    /// <summary>Sets <see cref="AllSerializedData"/> at once, and stores it on a worker thread.</summary>
    public Task SetAllSerializedDataAsync(string text) => store.WriteAsync(store.Record.WithData(text));

    /// <inheritdoc cref="Saving.Backings.SaveBacking.Flush"/>
    public void Flush() => store.Flush();

    /// <returns>The outcome, for the log.</returns>
    /// <exception cref="Saving.Backings.SynchronizeException">The device and the server do not agree yet.</exception>
    public Task<string> SynchronizeAsync() => new CloudSynchronization(this, store, endpoints, auth).RunAsync();

    /// <summary>Settles a conflict with this data.</summary>
    /// <param name="alreadySynchronized">It is the server's own; other data is uploaded on top of the server's version.</param>
    public void Resolve(string? data, string remoteVersionId, bool alreadySynchronized)
    {
        if (JsonText.TryParseMap(data) is null)
            throw new ArgumentException("A conflict cannot be resolved without data.", nameof(data));

        var chosen = store.Record.WithData(data);
        if (alreadySynchronized)
        {
            SaveLog.Write(
                $"Resolving with already-synchronized data. Version: {remoteVersionId}; UserID: {auth.UserId}; Old UserID: {chosen.UserId}"
            );
            WriteRecord(chosen.MarkSynchronized(remoteVersionId, auth.UserId));
        }
        else
        {
            WriteRecord(chosen with { VersionId = remoteVersionId, UserId = auth.UserId });
        }
    }

    /// <summary>The change is stored with the next save, which holds its effect, and is reported with the next upload.</summary>
    public void AddToPendingInventoryDelta(string? key, int earned, int spent)
    {
        if (string.IsNullOrEmpty(key))
            return;

        if (ignoreNextInventoryDelta)
        {
            ignoreNextInventoryDelta = false;
            return;
        }

        var isNew = store.Record.PendingInventoryDelta?.ContainsKey(key) != true;
        store.Record = store.Record.WithDelta(key, earned, spent);
        SaveLog.Write($"{(isNew ? "Creating new delta" : "Adding delta")}: {key} {store.Record.PendingInventoryDelta![key]}");
    }

    public void IgnoreNextInventoryDelta() => ignoreNextInventoryDelta = true;

    /// <summary>One member of the main record; null when it is missing.</summary>
    public string? GetData(string key) => Members.GetValueOrDefault(key) as string;

    public bool HasData(string key) => Members.ContainsKey(key);

    /// <param name="value">Null removes the member.</param>
    public void PutData(string key, string? value)
    {
        SaveLog.Write($"Putting data; key: {key}");
        var members = Members;
        if (value is null ? !members.Remove(key) : value == (members.GetValueOrDefault(key) as string ?? ""))
            return;

        if (value is not null)
            members[key] = value;
        AllSerializedData = members.ToString();
    }

    /// <returns>False when none of the old members exists.</returns>
    public bool RenameData(IReadOnlyDictionary<string, string> oldKeyToNewKey)
    {
        var members = Members;
        var hasMoved = false;
        foreach (var (oldKey, newKey) in oldKeyToNewKey)
        {
            if (!members.Remove(oldKey, out var value))
                continue;

            members[newKey] = value;
            hasMoved = true;
        }

        if (hasMoved)
            AllSerializedData = members.ToString();
        return hasMoved;
    }

    /// <summary>Holds writes back until <see cref="CommitTransaction"/>, which stores them at once.</summary>
    public void BeginTransaction() => store.BeginBatch();

    public void CommitTransaction() => store.CommitBatch();

    /// <summary>Releases the local copy from its user. The next synchronisation uploads it as a new save of the signed-in one.</summary>
    public void DetachData() => WriteRecord(store.Record.Detached());

    /// <summary>Deletes the local copy. The server's stays.</summary>
    public void WipeData() => store.Wipe();

    /// <summary>Takes the local copy out of use and goes back to the one before it, or to none.</summary>
    public void SetAsideDamagedData() => store.SetAside();

    /// <summary>Drops the listeners and whatever is only in memory.</summary>
    public void CleanUp()
    {
        OnLoadFailure = null;
        OnWrite = null;
        OnUserIDMismatch = null;
        OnForeignDataWillBeReplaced = null;
        OnUploadFinished = null;
        OnOtherDataArrived = null;
        OnConflict = null;
        store.Forget();
    }

    internal void RaiseUploadFinished(VornickResponse response) => OnUploadFinished?.Invoke(response);

    internal void RaiseOtherDataArrived() => OnOtherDataArrived?.Invoke();

    internal void RaiseConflictDetected() => OnConflictDetected?.Invoke();

    internal void RaiseForeignDataWillBeReplaced(string data) => OnForeignDataWillBeReplaced?.Invoke(data);
}
