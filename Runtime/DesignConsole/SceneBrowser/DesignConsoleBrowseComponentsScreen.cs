/*
 * Draws a two-column table for one scene object: a header, a row for the transform, and a row for
 * each component. The edit buttons push a screen for the chosen item, while the toggles write to
 * the component directly. The rows are read from the object in every pass, so the table follows
 * components that come and go.
 */
using Engine.Gui;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Inspection;

namespace Lattix.DesignConsole.SceneBrowser;

/// <summary>Lists the transform and the components of a scene object, to switch or edit them.</summary>
public sealed class DesignConsoleBrowseComponentsScreen(SceneObject go) : DesignConsoleScreen($"{go.Name} Components")
{
    public override void OnGUI(IDesignConsoleDisplayer displayer)
    {
        // The object can be destroyed while this screen is open, so this check precedes the reads
        // below.
        if (!go.IsAlive())
        {
            DesignConsoleTextControl.DisplayOnce(
                "The game object you were editing has been destroyed. Your current configuration was lost."
            );
            return;
        }

        var gui = ImmediateGui.Current;
        // A window 1000 wide gives 850 to the table: 680 for names and 170 for the edit buttons.
        var width = displayer.WindowRect.Width * 0.85f;
        var (nameColumn, editColumn) = (new GuiLayout(width * 0.8f), new GuiLayout(width * 0.2f));
        using (gui.BeginHorizontal())
        {
            DesignConsoleTextControl.DisplayCell("Enabled", nameColumn);
            gui.Label("Edit", DesignConsoleControl.Styles.Label, editColumn);
        }

        using (gui.BeginHorizontal())
        {
            var typeName = go.Transform.GetType().Name;
            DesignConsoleTextControl.DisplayCell(typeName, nameColumn);
            if (DesignConsoleButtonControl.DisplayOnce("edit", editColumn))
                displayer.PushScreen(new DesignConsoleEditEngineObjectScreen(go.Transform, $"{go.Name}:{typeName}"));
        }

        // Iterates over a copy, because switching a component may run code that changes the
        // collection.
        foreach (var component in go.Components.ToArray())
        {
            using var row = gui.BeginHorizontal();
            // Assigned in every pass, with the unchanged value unless the toggle was clicked.
            component.IsEnabled = DesignConsoleToggleControl.DisplayCell(component.GetType().Name, component.IsEnabled, nameColumn);
            if (DesignConsoleButtonControl.DisplayOnce("edit", editColumn))
                displayer.PushScreen(new DesignConsoleEditComponentScreen(component));
        }
    }
}
