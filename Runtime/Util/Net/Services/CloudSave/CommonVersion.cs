using Lattix.Saving.Serialization;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Keeps the last version that this device and the server had in common. It tells which of them has moved on since.</summary>
internal sealed class CommonVersion(ISyncServiceLocalStorage storage)
{
    private const string StorageKey = "Common";

    private readonly CloudRecordWriter writer = new(storage, StorageKey, ReportWrite);

    public Task WriteAsync(string version, string data) => writer.WriteAsync(new Record { VersionId = version, Data = data });

    public void Flush() => writer.Flush();

    /// <returns>Null when another version is kept, as after a crash, or none that can be read.</returns>
    public string? Read(string? version)
    {
        try
        {
            return
                storage.Exists(StorageKey)
                && ReflectionDeserializer.DeserializeFromJSON<Record>(storage.Read(StorageKey), allowInconsistentData: true) is { } common
                && common.VersionId == version
                ? common.Data
                : null;
        }
        catch (Exception failure)
        {
            Log.W($"The version that the device and the server had in common cannot be read: {failure.Message}");
            return null;
        }
    }

    public void Delete() => writer.Delete();

    /// <summary>Without it the player is asked more than necessary, so a failure to store it is no error.</summary>
    private static void ReportWrite(Exception? refusal)
    {
        if (refusal is not null)
            Log.W($"The version that the device and the server have in common cannot be kept: {refusal.Message}");
    }
}
