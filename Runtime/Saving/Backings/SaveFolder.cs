using Engine.Platform;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Encodings;

namespace Lattix.Saving.Backings;

/// <summary>Why a save was replaced.</summary>
public enum KeptSaveReason
{
    Damaged,

    /// <summary>It belongs to another user.</summary>
    Foreign,

    /// <summary>It requires a newer version of the game.</summary>
    Newer,

    /// <summary>It lost against another save.</summary>
    Conflict,
}

/// <summary>The folder with this environment's saves. Its sub-folder "Kept" holds copies of replaced saves, for recovery.</summary>
public sealed class SaveFolder(TestEnvironmentInstance environment)
{
    private const int KeptPerReason = 10;

    public string EnvironmentPath { get; } = Path.Combine(ApplicationUtils.PersistentDataPath, environment.EnvironmentString);

    public string SavePath => Path.Combine(EnvironmentPath, "SaveGame");

    public string KeptPath => Path.Combine(SavePath, "Kept");

    /// <summary>A kept save that the player has copied here takes the place of the game at the next start.</summary>
    public string RecoveryFile => Path.Combine(SavePath, "Recovery.txt");

    /// <summary>Keeping the same text again changes nothing.</summary>
    public void Keep(string text, KeptSaveReason reason)
    {
        var digest = HashUtil.CalculateMd5Hash(text)[..8];
        if (!FindKept(reason).Any(path => path.EndsWith($"{digest}.txt", StringComparison.Ordinal)))
            AtomicFile.WriteText(MakeRoom(reason, digest), text);
    }

    /// <summary>Moves the file, which also works when it cannot be read.</summary>
    public void KeepFile(string path, KeptSaveReason reason) => PatientFile.Move(path, MakeRoom(reason, Guid.NewGuid().ToString("N")[..8]));

    /// <summary>The oldest first.</summary>
    public IEnumerable<string> FindKept(KeptSaveReason reason) =>
        Directory.Exists(KeptPath) ? Directory.GetFiles(KeptPath, $"{reason}-*.txt").Order(StringComparer.Ordinal) : [];

    private string MakeRoom(KeptSaveReason reason, string suffix)
    {
        Directory.CreateDirectory(KeptPath);
        foreach (var old in FindKept(reason).SkipLast(KeptPerReason - 1))
            PatientFile.Delete(old);

        var path = Path.Combine(KeptPath, $"{reason}-{World.Time.GetUtcNow():yyyyMMdd-HHmmss}-{suffix}.txt");
        SaveLog.Write($"Keeping a copy of a save as {path}");
        return path;
    }
}
