using Engine.Platform;

namespace Lattix.Saving.Backings;

/// <summary>A file that is replaced whole or not at all, with the version before the last write kept beside it.</summary>
internal sealed class SaveFile(string path, SaveFolder folder)
{
    public string FilePath => path;

    private string PreviousPath => $"{path}.previous";

    /// <summary>When a crash has left only the previous version, it takes the place of the missing file.</summary>
    public void RestoreLost()
    {
        if (!File.Exists(path) && File.Exists(PreviousPath))
            PatientFile.Move(PreviousPath, path);
    }

    public void Write(byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        AtomicFile.WriteBytes(path, bytes, PreviousPath);
    }

    public void Delete()
    {
        if (!Directory.Exists(Path.GetDirectoryName(path)))
            return;

        PatientFile.Delete(PreviousPath);
        PatientFile.Delete(path);
    }

    /// <summary>Moves the file to the kept saves. The previous version, if there is one, takes its place.</summary>
    public void SetAside()
    {
        if (File.Exists(path))
            folder.KeepFile(path, KeptSaveReason.Damaged);
        RestoreLost();
    }
}
