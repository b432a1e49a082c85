/*
 * Maps each blob name to one file in the save folder and leaves replacing, deleting and setting
 * aside to SaveFile, and reading to PatientFile. Subclasses change the extension and the text
 * format, while the byte methods stay raw.
 */
using System.Text;
using Engine.Platform;
using Lattix.Saving.Backings;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Keeps each blob as a text file in the environment's save folder.</summary>
public class FileSystemSyncServiceLocalStorage : ISyncServiceLocalStorage
{
    private readonly SaveFolder folder;

    public FileSystemSyncServiceLocalStorage(SaveFolder folder)
    {
        this.folder = folder;
        AtomicFile.DeleteUnfinished(folder.SavePath);
    }

    protected virtual string Extension => ".txt";

    public bool Exists(string name)
    {
        // Comes before the check, so that a restored file counts as existing. The read methods do
        // not restore, so call this first.
        FileOf(name).RestoreLost();
        return File.Exists(PathOf(name));
    }

    public virtual string Read(string name) => PatientFile.ReadText(PathOf(name));

    public byte[] ReadBytes(string name) => PatientFile.ReadBytes(PathOf(name));

    public virtual void Write(string name, string text) => WriteBytes(name, Encoding.UTF8.GetBytes(text));

    public void WriteBytes(string name, byte[] bytes) => FileOf(name).Write(bytes);

    public void Delete(string name) => FileOf(name).Delete();

    public void SetAside(string name) => FileOf(name).SetAside();

    private string PathOf(string name) => Path.Combine(folder.SavePath, name + Extension);

    private SaveFile FileOf(string name) => new(PathOf(name), folder);
}
