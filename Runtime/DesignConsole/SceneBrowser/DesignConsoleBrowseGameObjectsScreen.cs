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

    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        if (root is { IsDestroyed: true })
        {
            DesignConsoleTextControl.DisplayOnce("You've left the scene or reloaded it. Your current configuration was lost.");
            return;
        }

        var width = displayer.WindowRect.Width * 0.85f;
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
            DisplayRows(displayer, scene.RootObjects, "  ", depth: 1);
        }
    }

    private void DisplayHeader()
    {
        using var row = ImmediateGui.Current.BeginHorizontal();
        DesignConsoleTextControl.DisplayOnce("Expand", options: expandColumn);
        DesignConsoleTextControl.DisplayOnce("Active", options: activeColumn);
        DesignConsoleTextControl.DisplayOnce("Edit", options: editColumn);
    }

    private void DisplayRows(IDesignConsoleDisplayer displayer, IReadOnlyList<SceneObject> siblings, string prefix, int depth)
    {
        for (var index = 0; index < siblings.Count; index++)
        {
            var shown = siblings[index];
            DisplayRow(displayer, shown, prefix, (depth, index));
            if (expanded.Contains((depth, index)))
                DisplayRows(displayer, shown.Children, prefix + "    ", depth + 1);
        }
    }

    private void DisplayRow(IDesignConsoleDisplayer displayer, SceneObject shown, string prefix, (int Depth, int Index) position)
    {
        using var row = ImmediateGui.Current.BeginHorizontal();
        if (DesignConsoleToggleControl.DisplayCell(prefix + shown.Name, expanded.Contains(position), expandColumn))
            expanded.Add(position);
        else
            expanded.Remove(position);

        shown.IsActive = DesignConsoleToggleControl.DisplayCell("active", shown.IsActive, activeColumn);
        if (DesignConsoleButtonControl.DisplayOnce("edit", editColumn))
            displayer.PushScreen(new DesignConsoleBrowseComponentsScreen(shown));
    }
}
