/*
 * Draws the member editors directly in OnGUI instead of adding controls for them. The constructor
 * fixes the list of members, taken from an object without its hidden names or from the entries of
 * a dictionary, so keys added later get no editor. Each pass first asks CanShowEditor, which
 * subclasses override to tell whether the object still exists.
 */
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Draws an editor for every member of an object. Values are read in every pass, so the screen follows the running game.</summary>
public class DesignConsoleEditObjectScreen : DesignConsoleScreen
{
    private readonly object? obj;
    private readonly FieldOrProperty[] members;

    public DesignConsoleEditObjectScreen(object? obj, string windowTitle, IEnumerable<string>? hiddenPropertyAndFieldNames)
        : base(windowTitle)
    {
        this.obj = obj;
        var hiddenNames = hiddenPropertyAndFieldNames?.ToHashSet() ?? [];
        members = obj is null ? [] : [.. FieldOrProperty.MembersOf(obj).Where(member => !hiddenNames.Contains(member.Name))];
    }

    public DesignConsoleEditObjectScreen(IDictionary<string, object?>? dictionary, string windowTitle)
        : base(windowTitle)
    {
        obj = dictionary;
        members = dictionary is null ? [] : [.. FieldOrProperty.EntriesOf(dictionary)];
    }

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        // Controls added to the list are drawn above the editors, and stay visible when the object
        // is gone.
        base.OnGUI(displayer);
        if (!CanShowEditor(obj))
        {
            DesignConsoleTextControl.DisplayOnce("The object you were editing has been destroyed. Your current configuration was lost.");
            return;
        }

        foreach (var member in members)
        {
            // The try is inside the loop so that a member that throws shows its message in its own
            // place, and those after it are still drawn.
            try
            {
                FieldEditors.Draw(displayer, member);
            }
            catch (Exception failure)
            {
                DesignConsoleTextControl.DisplayOnce($"{member.Name}=<color=red>{failure.Message}</color>");
            }
        }
    }

    protected virtual bool CanShowEditor(object? edited) => edited is not null;
}
