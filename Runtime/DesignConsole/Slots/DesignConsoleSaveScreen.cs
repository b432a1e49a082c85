/*
 * Reports the autosave state of the constants and leads to a screen for each slot. The state is
 * read from the preference through ConstantsSlot whenever it is asked for, so the description and
 * the button title follow a change made on a slot screen.
 */
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.DesignConsole.Slots;

/// <summary>Shows whether the tweakable constants are kept across launches, and lists their slots.</summary>
public sealed class DesignConsoleSaveScreen : DesignConsoleScreen
{
    /// <summary>
    /// Shared with the slot screens, which compare their number with it and set it when their slot
    /// is put to use.
    /// </summary>
    internal static readonly ActiveSlot ConstantsSlot = new(GameplayConfigurationConstantsManager.PlayerPrefsSaveSlotKey);

    public DesignConsoleSaveScreen()
        : base("Save Design Console")
    {
        AddText(Describe);
        AddButton("Disable Autosave", DisableAutoSave);
        // The manager is injected, so the constructor only captures the access in a lambda, and
        // the click reads it.
        AddButton("Reset To Defaults", () => ConstantsManager.ResetToDefaults());
        foreach (var slot in ActiveSlot.Choices)
            AddScreenButton($"Slot {slot}...", () => new DesignConsoleSaveSlotScreen(slot));
    }

    /// <summary>The title of the button that leads here.</summary>
    public static string ButtonTitle => ConstantsSlot.Number is { } slot ? $"Save: Writing to slot {slot}" : "Save: Not Saving Changes";

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    /// <summary>
    /// Clears only the preference; the slot files stay.
    /// </summary>
    private static void DisableAutoSave() => ConstantsSlot.Number = null;

    private static string Describe() =>
        ConstantsSlot.Number is { } slot
            ? $"Changes are being automatically saved to slot {slot}. On application launch, {slot} will be automatically loaded."
            : "Changes are <b>NOT</b> being autosaved. Console values will revert to their defaults on application launch.";
}
