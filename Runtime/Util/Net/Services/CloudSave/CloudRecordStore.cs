using Lattix.Saving;
using Lattix.Saving.Serialization;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Holds the cloud record in memory and keeps it in the local storage. It never shows or overwrites a record while another account is signed in.</summary>
internal sealed class CloudRecordStore(
    ISyncServiceLocalStorage storage,
    IAuthService auth,
    Action<Error> reportLoadFailure,
    Action<Exception?> reportWrite,
    Action<string, string> reportUserIDMismatch
)
{
    private const string StorageKey = "Main";

    private readonly CloudRecordWriter writer = new(storage, StorageKey, reportWrite);
    private readonly CommonVersion common = new(storage);
    private Record? liveRecord;
    private string? writeLockedForUser;
    private bool isBatching;
    private bool hasBatchedWrite;

    /// <summary>Setting it changes the record in memory only, until the next <see cref="Write"/>.</summary>
    public Record Record
    {
        get => liveRecord ??= Load();
        set => liveRecord = value;
    }

    /// <summary>Changes whenever the record is dropped, so that an answer to an earlier request can be recognised as stale.</summary>
    public int Generation { get; private set; }

    /// <inheritdoc cref="Saving.Backings.SaveBacking.Ownership"/>
    public SaveOwnership Ownership => GetOwnership(Record);

    /// <inheritdoc cref="Saving.Backings.SaveBacking.LastSynchronizedData"/>
    public string? CommonData => common.Read(Record.VersionId);

    /// <summary>What the last upload has sent; null before the first. The game may have saved again since.</summary>
    public string? PostedData { get; set; }

    private string SignedInUser => auth.UserId ?? "";

    /// <summary>A record that the storage refuses stays in memory, from where it is still uploaded.</summary>
    public void Write(Record record)
    {
        var isDue = BeginWrite();
        liveRecord = record;
        if (isDue)
            writer.Write(record);
    }

    /// <summary>Changes the record in memory at once, and stores it without holding up the frame.</summary>
    public Task WriteAsync(Record record)
    {
        var isDue = BeginWrite();
        liveRecord = record;
        return isDue ? writer.WriteAsync(record) : Task.CompletedTask;
    }

    /// <summary>The device and the server agree on this data now, whatever the game saves next.</summary>
    public void NoteCommonData(string version, string data) => AsyncUtil.FireAndForget(common.WriteAsync(version, data));

    public void Flush()
    {
        writer.Flush();
        common.Flush();
    }

    public void BeginBatch() => isBatching = true;

    public void CommitBatch()
    {
        isBatching = false;
        if (hasBatchedWrite)
            Write(Record);
        hasBatchedWrite = false;
    }

    public void Wipe()
    {
        writer.Delete();
        common.Delete();
        Forget();

        // Otherwise a file that could not be deleted would be loaded again.
        liveRecord = new Record();
    }

    public void SetAside()
    {
        writer.SetAside();
        Forget();
    }

    public void Forget()
    {
        liveRecord = null;
        PostedData = null;
        writeLockedForUser = null;
        isBatching = false;
        hasBatchedWrite = false;
        Generation++;
    }

    /// <returns>False when the write waits for the end of a batch.</returns>
    private bool BeginWrite()
    {
        if (writeLockedForUser == SignedInUser)
            throw new InvalidOperationException($"Not writing: locked for user {writeLockedForUser}");

        SaveLog.Write("Writing record");
        hasBatchedWrite |= isBatching;
        return !isBatching;
    }

    private Record Load()
    {
        var record = ReadStored();
        switch (GetOwnership(record))
        {
            case SaveOwnership.Adoptable:
                SaveLog.Write($"Adopting the save of the anonymous user {record.UserId}");
                return record.Detached();
            case SaveOwnership.Foreign:
                SaveLog.Write($"User ID Mismatch. Expected: {record.UserId}. Locking write.");
                writeLockedForUser = SignedInUser;
                reportUserIDMismatch(record.UserId!, record.Data ?? "");
                return new Record();
            default:
                return record;
        }
    }

    private SaveOwnership GetOwnership(Record record) =>
        SaveOwnership.For(auth.UserId, auth.UserIsAnonymous, record.UserId, record.IsLinkedToAccount);

    private Record ReadStored()
    {
        var failureCode = ErrorCode.IncomprehensibleData;
        try
        {
            if (!storage.Exists(StorageKey))
            {
                SaveLog.Write("No local 'Main'. Using empty record");
                return new Record();
            }

            SaveLog.Write("No live record. Using local 'Main' dataset");
            var text = storage.Read(StorageKey);
            failureCode = ErrorCode.DeserializationError;
            return ReflectionDeserializer.DeserializeFromJSON<Record>(text, allowInconsistentData: true)!;
        }
        catch (Exception failure)
        {
            SaveLog.Write("Error reading 'Main'. Using empty record");
            Log.Ex(failure, logToCrashReport: true);
            reportLoadFailure(new Error(failureCode, failure));
            return new Record();
        }
    }
}
