using Lattix.Saving.Serialization;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Stores the cloud record at once or on a worker thread. A write that a later change has overtaken is dropped.</summary>
/// <param name="reportWrite">Called after each write, on its thread: with null, or why the storage has refused it.</param>
internal sealed class CloudRecordWriter(ISyncServiceLocalStorage storage, string storageKey, Action<Exception?> reportWrite)
{
    private readonly Lock gate = new();
    private long lastRequested;
    private long lastDone;
    private (Record Record, long Number)? lastInBackground;

    public void Write(Record record) => Write(record, ++lastRequested);

    public Task WriteAsync(Record record)
    {
        var number = ++lastRequested;
        lastInBackground = (record, number);
        return Task.Run(() => Write(record, number));
    }

    /// <summary>Does the latest background write on the calling thread, unless it is done or overtaken.</summary>
    public void Flush()
    {
        if (lastInBackground is var (record, number))
            Write(record, number);
        lastInBackground = null;
    }

    /// <summary>What the storage refuses to delete stays until the next write replaces it.</summary>
    public void Delete()
    {
        try
        {
            Change(++lastRequested, () => storage.Delete(storageKey));
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            reportWrite(refusal);
        }
    }

    public void SetAside() => Change(++lastRequested, () => storage.SetAside(storageKey));

    private void Write(Record record, long number)
    {
        var text = ReflectionSerializer.SerializeToJSON(record, allDataOptional: true);
        try
        {
            Change(number, () => storage.Write(storageKey, text));
            reportWrite(null);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            reportWrite(refusal);
        }
    }

    private void Change(long number, Action change)
    {
        lock (gate)
        {
            if (number <= lastDone)
                return;

            change();
            lastDone = number;
        }
    }
}
