/*
 * Runs the actions on one slot and shows the result with the current status. A derived screen
 * calls AddActions from OnPush to place the message and the buttons. A click performs the file
 * operation first and then updates the message, so the status describes the new state.
 */
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Slots;

/// <summary>Base of the screens that use, save, load and clear one slot file. The active slot offers no action.</summary>
public abstract class SlotScreen(string windowTitle, ActiveSlot activeSlot, int slot) : DesignConsoleScreen(windowTitle)
{
    private readonly DesignConsoleTextControl message = new("");

    protected int Slot => slot;

    /// <summary>
    /// With autosave off the number is null and equals no slot, so no slot counts as active.
    /// </summary>
    protected bool IsActiveSlot => activeSlot.Number == slot;

    protected abstract bool FileExists { get; }

    protected abstract string Status { get; }

    protected virtual string LoadFailure => "Error loading.";

    private bool CanUseSlot => !IsActiveSlot;

    private bool CanLoadSlot => CanUseSlot && FileExists;

    /// <summary>
    /// Another screen may have changed the active slot or the files since the text was set.
    /// </summary>
    public override void OnAppear() => UpdateMessage();

    protected void AddActions(ActionTexts use, ActionTexts save, ActionTexts load, ActionTexts delete)
    {
        UpdateMessage();
        AddControl(message);
        AddAction(use, () => CanUseSlot, Use);
        AddAction(save, () => CanUseSlot, () => UpdateMessage(Save() ? "Saved." : "Error saving."));
        AddAction(load, () => CanLoadSlot, () => UpdateMessage(Load() ? "Loaded." : LoadFailure));
        AddAction(delete, () => CanLoadSlot, () => UpdateMessage(Delete() ? "Deleted." : "Error deleting."));
    }

    protected abstract bool Save();

    protected abstract bool Load();

    protected abstract bool Delete();

    /// <summary>
    /// The slot becomes active before saving, so the message already describes it as active. It
    /// stays active if the save fails.
    /// </summary>
    private void Use()
    {
        activeSlot.Number = slot;
        UpdateMessage(Save() ? null : "Error saving.");
    }

    private void UpdateMessage(string? outcome = null) => message.Text = outcome is null ? Status : $"{outcome} {Status}";

    /// <summary>
    /// The button and its explanation share one group, so they appear and vanish together.
    /// </summary>
    private void AddAction(
        ActionTexts texts,
        DesignConsoleControlGroup.ShouldBeVisibleChecker isOffered,
        DesignConsoleButtonControl.ClickWithNoParameters click
    ) => AddGroup(isOffered, new DesignConsoleButtonControl(texts.Title, click), new DesignConsoleTextControl(texts.Explanation));

    protected sealed record ActionTexts(string Title, string Explanation);
}
