namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Named blobs on this device, in which the cloud save client keeps its local copy. Reading one that does not exist fails.</summary>
public interface ISyncServiceLocalStorage
{
    bool Exists(string name);

    string Read(string name);

    byte[] ReadBytes(string name);

    void Write(string name, string text);

    void WriteBytes(string name, byte[] bytes);

    void Delete(string name);

    /// <summary>Takes a damaged blob out of use. Its version before the last write takes its place, where the storage has one.</summary>
    void SetAside(string name);
}
