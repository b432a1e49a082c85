/*
 * Holds blobs in a dictionary that lasts as long as the instance, with texts stored as their UTF-8
 * bytes.
 */
using System.Text;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Keeps the blobs in memory only.</summary>
public sealed class EphemeralSyncServiceLocalStorage : ISyncServiceLocalStorage
{
    private readonly Dictionary<string, byte[]> blobs = [];

    public bool Exists(string name) => blobs.ContainsKey(name);

    public string Read(string name) => Encoding.UTF8.GetString(ReadBytes(name));

    /// <summary>
    /// Throws KeyNotFoundException for an unknown name, so check Exists first.
    /// </summary>
    public byte[] ReadBytes(string name) => blobs[name];

    public void Write(string name, string text) => WriteBytes(name, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Keeps the caller's array itself, not a copy.
    /// </summary>
    public void WriteBytes(string name, byte[] bytes) => blobs[name] = bytes;

    public void Delete(string name) => blobs.Remove(name);

    public void SetAside(string name) => Delete(name);
}
