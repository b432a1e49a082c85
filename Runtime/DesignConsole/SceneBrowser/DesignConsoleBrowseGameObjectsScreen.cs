/*
 * Draws scene objects as an indented tree, starting from one root or from the roots of all loaded
 * scenes. OnGUI sets the column layouts before anything else is drawn, because the header and the
 * rows read them from fields. DisplayRows then draws each sibling through DisplayRow, which stores
 * the expand flag, and calls itself for the children of an expanded one.
 */
using Engine.Gui;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.SceneBrowser;

/// <summary>An expandable tree of scene objects, each with a switch for its active flag.</summary>
/// <param name="root">Null shows every loaded scene.</param>
public sealed class DesignConsoleBrowseGameObjectsScreen(string name, SceneObject? root) : DesignConsoleScreen($"{name} Configuration")
{
    /// <summary>Flags belong to positions, not to objects, so siblings with the same structure open together.</summary>
    private readonly HashSet<(int Depth, int Index)> expanded = [];
    private GuiLayout expandColumn;
    private GuiLayout activeColumn;
    private GuiLayout editColumn;

    public bool GetExpanded(int depth, int index) => expanded.Contains((depth, index));

    /// <summary>
    /// Safe to repeat: DisplayRow calls this in every pass with the state its toggle returns, and
    /// the set ignores a second add or remove.
    /// </summary>
    public void SetExpanded(int depth, int index, bool isExpanded)
    {
        if (isExpanded)
            expanded.Add((depth, index));
        else
            expanded.Remove((depth, index));
    }

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        // The pattern matches a destroyed object but not a null root, which means all scenes and
        // goes on below.
        if (root is { IsDestroyed: true })
        {
            DesignConsoleTextControl.DisplayOnce("You've left the scene or reloaded it. Your current configuration was lost.");
            return;
        }

        var width = displayer.WindowRect.Width * 0.85f;
        // The three shares add up to 1. A window 1000 wide gives 850 in all: 510, 212.5 and 127.5.
        expandColumn = new GuiLayout(width * 0.6f);
        activeColumn = new GuiLayout(width * 0.25f);
        editColumn = new GuiLayout(width * 0.15f);
        DisplayHeader();
        if (root is not null)
        {
            DisplayRows(displayer, [root], "", depth: 0);
            return;
        }

        foreach (var scene in World.Current.Scenes.Loaded)
        {
            DesignConsoleTextControl.DisplayOnce($"<b>{scene.Name}</b>");
            // The roots of all scenes sit at depth 1, so expanding the first root of one scene,
            // position (1, 0), expands the first root of the others too.
            DisplayRows(displayer, scene.RootObjects, "  ", depth: 1);
        }
    }

    private void DisplayHeader()
    {
        using var row = ImmediateGui.Current.BeginHorizontal();
        DesignConsoleTextControl.DisplayCell("Expand", expandColumn);
        DesignConsoleTextControl.DisplayCell("Active", activeColumn);
        DesignConsoleTextControl.DisplayCell("Edit", editColumn);
    }

    private void DisplayRows(IDesignConsoleDisplayer displayer, IReadOnlyList<SceneObject> siblings, string prefix, int depth)
    {
        for (var index = 0; index < siblings.Count; index++)
        {
            var shown = siblings[index];
            DisplayRow(displayer, shown, prefix, depth, index);
            // Read after the row is drawn, so a click takes effect in the same pass. Collapsing a
            // row leaves the flags below it in the set, and reopening it restores the deeper
            // levels as they were.
            if (GetExpanded(depth, index))
                DisplayRows(displayer, shown.Children, prefix + "    ", depth + 1);
        }
    }

    private void DisplayRow(IDesignConsoleDisplayer displayer, SceneObject shown, string prefix, int depth, int index)
    {
        using var row = ImmediateGui.Current.BeginHorizontal();
        SetExpanded(depth, index, DesignConsoleToggleControl.DisplayCell(prefix + shown.Name, GetExpanded(depth, index), expandColumn));

        // Assigned in every pass, with the old value unless the toggle was clicked.
        shown.IsActive = DesignConsoleToggleControl.DisplayCell("active", shown.IsActive, activeColumn);
        if (DesignConsoleButtonControl.DisplayOnce("edit", editColumn))
            displayer.PushScreen(new DesignConsoleBrowseComponentsScreen(shown));
    }
}
