/*
 * Stores the save text as UTF-8 in one file under the environment's folder, leaving replacement
 * and the previous version to SaveFile. Disk errors don't escape reads and writes as exceptions:
 * they end up in LoadError or WriteFailure for the caller to check.
 */
using System.Text;
using Engine.Platform;

namespace Lattix.Saving.Backings;

/// <summary>Keeps the record in a file on this device, without a cloud.</summary>
public sealed class LocalFileSaveBacking(SaveFolder folder) : SaveBacking
{
    private const string FileName = "LocalSaveGame";
    private const string NoSyncing = "Local file save backing does not support syncing";

    private readonly SaveFile file = new(Path.Combine(folder.EnvironmentPath, FileName), folder);

    public override bool SupportsSyncing => false;

    public override bool HasUnsynchronizedData => true;

    public override string RecoveryFile => folder.RecoveryFile;

    public override string? GetData()
    {
        try
        {
            // Has to come before the read, or a file lost in a crash would look like an empty
            // install although its previous version still exists.
            file.RestoreLost();
            return PatientFile.ReadText(file.FilePath);
        }
        catch (FileNotFoundException)
        {
            // A missing file is a normal first start: null is returned and LoadError stays
            // untouched. This catch and the next must precede the general one, since both
            // exceptions derive from IOException.
            SaveLog.Write($"Save file {file.FilePath} not found.");
        }
        catch (DirectoryNotFoundException)
        {
            SaveLog.Write($"Directory for save file {file.FilePath} not found.");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A file that exists but cannot be read must not be taken for a fresh install.
            SaveLog.Write($"Exception while loading save file {file.FilePath}: {failure}");
            LoadError = new Error(ErrorCode.IncomprehensibleData, failure);
        }

        return null;
    }

    public override void PutData(string text)
    {
        try
        {
            file.Write(Encoding.UTF8.GetBytes(text));
            // Reporting null clears an earlier failure, and listeners hear of it only if there was
            // one.
            ReportWrite(null);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            ReportWrite(refusal);
        }
    }

    public override void WipeData() => file.Delete();

    public override void KeepCopy(string text, KeptSaveReason reason) => folder.Keep(text, reason);

    public override void SetAsideDamagedData() => file.SetAside();

    public override bool CanSync([NotNullWhen(false)] out string? whyNot)
    {
        whyNot = NoSyncing;
        return false;
    }

    /// <summary>
    /// The failure arrives through the task, so it surfaces on await.
    /// </summary>
    public override Task<string> SynchronizeAsync() => Task.FromException<string>(new SynchronizeException(NoSyncing));
}
