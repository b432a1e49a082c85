/*
 * Moves the state of a volume and its profile to and from one JSON file per slot. Saving captures
 * a snapshot and writes it, while LoadFile only returns a snapshot, which the caller must pass to
 * Apply. AutosaveSlot is shared by the volume screens and names the slot that is saved and loaded
 * without being asked for.
 */
using Engine.Json;
using Engine.Logging;
using Engine.Platform;
using Engine.Rendering.PostProcessing;
using Lattix.DesignConsole.Slots;

namespace PDLX.DesignConsole.Volumes;

/// <summary>Keeps tuned volumes in numbered files. A file operation that fails is logged and reported by its result.</summary>
public static class DesignConsoleVolumeProfilePersistence
{
    public const string FileNamePrefix = "DesignConsoleVolumeProfile";

    public static ActiveSlot AutosaveSlot { get; } = new("DesignConsoleVolumeProfileSaveSlot");

    public static DesignConsoleVolumeProfileSnapshot Capture(Volume volume, VolumeProfile profile)
    {
        var snapshot = new DesignConsoleVolumeProfileSnapshot
        {
            volumeName = volume.Name,
            profileName = profile.Name,
            volumeWeight = volume.Weight,
        };
        // Each effect fills itself in place, so the snapshot returned below holds the captured
        // values.
        foreach (var effect in snapshot.Effects)
            effect.Capture(profile);
        return snapshot;
    }

    /// <summary>Effects that the snapshot does not hold stay as they are.</summary>
    public static void Apply(Volume volume, VolumeProfile profile, DesignConsoleVolumeProfileSnapshot snapshot)
    {
        volume.Weight = snapshot.volumeWeight;
        foreach (var effect in snapshot.Effects)
            effect.Apply(profile);
    }

    public static string PathForSlot(int slot) => Path.Combine(World.Current.Platform.PersistentDataPath, $"{FileNamePrefix}{slot}.json");

    public static bool GetSaveFileExists(int slot) => File.Exists(PathForSlot(slot));

    /// <summary>Local time; the zero date when there is no file.</summary>
    public static DateTime GetSaveFileModificationTime(int slot) =>
        GetSaveFileExists(slot) ? File.GetLastWriteTime(PathForSlot(slot)) : default;

    /// <summary>
    /// The capture also runs inside Attempt, so an exception there gives false just as a failed
    /// write does.
    /// </summary>
    public static bool SaveFile(int slot, Volume volume, VolumeProfile profile) =>
        Attempt(() => AtomicFile.WriteText(PathForSlot(slot), JsonRecord.Write(Capture(volume, profile))));

    /// <summary>
    /// True when no slot is active, since there is then nothing to write; false only when a write
    /// was tried and failed.
    /// </summary>
    public static bool SaveActiveSlotIfAny(Volume volume, VolumeProfile profile) =>
        AutosaveSlot.Number is not { } slot || SaveFile(slot, volume, profile);

    /// <summary>Null when the slot holds no snapshot that can be read.</summary>
    public static DesignConsoleVolumeProfileSnapshot? LoadFile(int slot)
    {
        // Stays null when the file is missing, or when reading or parsing throws, because Attempt
        // swallows the exception after logging it.
        DesignConsoleVolumeProfileSnapshot? snapshot = null;
        if (GetSaveFileExists(slot))
            Attempt(() => snapshot = Parse(File.ReadAllText(PathForSlot(slot))));
        // A format version of 0 or less is refused; 1 and anything higher pass.
        return snapshot is { formatVersion: >= 1 } ? snapshot : null;
    }

    /// <summary>
    /// File.Delete does not throw for a file that is not there, so clearing an empty slot also
    /// counts as success.
    /// </summary>
    public static bool DeleteFile(int slot) => Attempt(() => File.Delete(PathForSlot(slot)));

    /// <summary>
    /// Text that does not begin with a brace, such as an empty file, gives null without reaching
    /// the JSON reader.
    /// </summary>
    private static DesignConsoleVolumeProfileSnapshot? Parse(string text) =>
        text.TrimStart().StartsWith('{') ? JsonRecord.Read<DesignConsoleVolumeProfileSnapshot>(text) : null;

    private static bool Attempt(Action operation)
    {
        try
        {
            operation();
            return true;
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return false;
        }
    }
}
