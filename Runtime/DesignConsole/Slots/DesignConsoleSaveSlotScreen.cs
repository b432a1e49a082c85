/*
 * Connects the general slot screen to the files of the constants manager. OnPush supplies the
 * wording of the four actions, while the base class decides when each is offered, calls Save, Load
 * or Delete here and reports the outcome from the returned bool.
 */
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.DesignConsole.Slots;

/// <summary>One slot of the tweakable constants.</summary>
public sealed class DesignConsoleSaveSlotScreen(int slot) : SlotScreen($"Save Slot {slot}", DesignConsoleSaveScreen.ConstantsSlot, slot)
{
    /// <summary>
    /// Asked anew each time, so loading and clearing are offered as soon as a save has created the
    /// file, and withdrawn once it is deleted.
    /// </summary>
    protected override bool FileExists => GameplayConfigurationConstantsManager.GetSaveFileExists(Slot);

    /// <summary>
    /// The active slot is tested first, so its text appears whether or not the file exists. The
    /// modification time is only asked for when there is a file.
    /// </summary>
    protected override string Status =>
        IsActiveSlot ? "Changes are being saved automatically to this slot and it will be reloaded on application launch"
        : FileExists ? $"Data last saved in this slot on {GameplayConfigurationConstantsManager.GetSaveFileModificationTime(Slot)}"
        : "No data exists in this file.";

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    public override void OnPush() =>
        AddActions(
            use: new(
                "Use slot",
                "Using a slot saves the current configuration to it immediately (overwriting existing values, if any.) "
                    + "Changes are automatically saved to this slot and this slot is used automatically on the next launch"
            ),
            save: new(
                "Save current configuration to slot",
                "Saving the current configuration writes the current configuration to another slot you are not using"
            ),
            load: new(
                "Load configuration from slot",
                "Loads the configuration in this slot, but does not automatically save to this slot or load it on a future launch. "
                    + "If you are already using a different save slot, pressing this button will copy the data from this slot to that slot."
            ),
            delete: new("Clear this slot", "Deletes all saved data for this slot.")
        );

    protected override bool Save() => ConstantsManager.SaveFile(Slot);

    /// <summary>
    /// LoadFile signals failure with null, which becomes the false that the base class reports as
    /// an error.
    /// </summary>
    protected override bool Load() => ConstantsManager.LoadFile(Slot) is not null;

    protected override bool Delete() => GameplayConfigurationConstantsManager.DeleteFile(Slot);
}
