/*
 * Binds the general slot screen to volume snapshots. The base class gets the shared AutosaveSlot
 * and the texts for its actions, and the overrides supply the file work by calling the persistence
 * class with the volume and profile given at construction.
 */
using Engine.Rendering.PostProcessing;
using Lattix.DesignConsole.Slots;
using static PDLX.DesignConsole.Volumes.DesignConsoleVolumeProfilePersistence;

namespace PDLX.DesignConsole.Volumes;

/// <summary>One slot of the volume tuner. Loading by hand applies the file whichever volume it was saved from.</summary>
public sealed class DesignConsoleVolumeProfileSaveSlotScreen(int slot, Volume volume, VolumeProfile profile)
    : SlotScreen($"Volume Profile Slot {slot}", AutosaveSlot, slot)
{
    protected override bool FileExists => GetSaveFileExists(Slot);

    /// <summary>
    /// The first match wins, so an active slot shows the autosave text even when it has a file, and
    /// the time of writing appears only for inactive slots.
    /// </summary>
    protected override string Status =>
        IsActiveSlot ? "This slot is active for autosave when you leave the Volume Profile screen."
        : FileExists ? $"Last written {GetSaveFileModificationTime(Slot):G}"
        : "No save in this slot.";

    protected override string LoadFailure => "Nothing to load or read error.";

    public override void OnPush() =>
        AddActions(
            use: new(
                "Use slot (autosave when leaving Volume Profile)",
                "Saves the current profile to this slot, sets it active, and reloads it when you open Volume Profile "
                    + "if volume and profile names match."
            ),
            save: new("Save current profile to slot", "Writes this slot without changing which slot is active."),
            load: new("Load profile from slot", "Applies the snapshot to this volume (adds volume components if needed)."),
            delete: new("Clear this slot", "Deletes the file for this slot.")
        );

    protected override bool Save() => SaveFile(Slot, volume, profile);

    protected override bool Load()
    {
        // Without a readable snapshot the method returns before Apply, so the volume keeps its
        // present values.
        if (LoadFile(Slot) is not { } snapshot)
            return false;

        Apply(volume, profile, snapshot);
        return true;
    }

    /// <summary>
    /// Removes the file only; the tuned volume is not touched.
    /// </summary>
    protected override bool Delete() => DeleteFile(Slot);
}
