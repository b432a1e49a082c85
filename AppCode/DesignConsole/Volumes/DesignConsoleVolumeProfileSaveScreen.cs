/*
 * Lists the slots for one volume and profile, and hands both on to the screen of the slot that is
 * picked. The active slot is read from the shared AutosaveSlot.
 */
using Engine.Rendering.PostProcessing;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Slots;
using static PDLX.DesignConsole.Volumes.DesignConsoleVolumeProfilePersistence;

namespace PDLX.DesignConsole.Volumes;

/// <summary>Shows whether the tuned volume is saved automatically, and lists the slots.</summary>
public sealed class DesignConsoleVolumeProfileSaveScreen(Volume volume, VolumeProfile profile) : DesignConsoleScreen("Volume Profile Saves")
{
    public override void OnPush()
    {
        // Passed as a method and not as a finished string, so the text can follow a change of the
        // active slot.
        AddText(Describe);
        // Only clears the choice of slot; the files already written stay.
        AddButton("Disable autosave for volume profile", static () => AutosaveSlot.Number = null);
        foreach (var slot in ActiveSlot.Choices)
            AddScreenButton($"Slot {slot}...", () => new DesignConsoleVolumeProfileSaveSlotScreen(slot, volume, profile));
    }

    private static string Describe() =>
        AutosaveSlot.Number is { } slot
            ? $"Active slot {slot}: snapshot is written when you pop the Volume Profile screen (names must match the saved volume/profile)."
            : "Volume profile is <b>not</b> autosaved. Pick a slot to save, load, or enable autosave when leaving the Volume Profile screen.";
}
