/*
 * Keeps a private list of children and draws them in order inside a layout group. Begin chooses
 * the group, so a subclass can change the direction and inherit the rest.
 */
using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>Lays its children out side by side. Null entries are left out.</summary>
public class DesignConsoleControlRow(params IEnumerable<DesignConsoleControl?> children) : DesignConsoleControl, IDesignConsoleMultiControl
{
    private readonly List<DesignConsoleControl> controls = [.. children.OfType<DesignConsoleControl>()];

    public void AddControls(params IEnumerable<DesignConsoleControl?> added) => controls.AddRange(added.OfType<DesignConsoleControl>());

    public void RemoveControls(params IEnumerable<DesignConsoleControl> removed)
    {
        // Takes out the first occurrence of each control; one that is not in the row is ignored.
        foreach (var control in removed)
            controls.Remove(control);
    }

    public void Clear() => controls.Clear();

    public DesignConsoleControl? FindControl(string title) => DesignConsoleScreen.FindControl(controls, title);

    /// <summary>
    /// A copy, so the row changes only through its own methods.
    /// </summary>
    public List<DesignConsoleControl> GetControls() => [.. controls];

    protected virtual GuiGroup Begin() => Gui.BeginHorizontal();

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // Disposal closes the group even when a child throws, which keeps the layout groups
        // paired.
        using var group = Begin();
        // Counts by index because a child's handler may add or remove controls during the loop,
        // which would invalidate an enumerator.
        for (var i = 0; i < controls.Count; i++)
            controls[i].OnGUI(displayer, screen);
    }

    protected override string? GetTitleForMatching() => null;
}
