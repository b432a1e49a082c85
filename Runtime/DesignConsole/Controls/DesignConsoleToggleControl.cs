/*
 * Draws a switch whose state comes from a getter or, without one, from a stored value. In a pass
 * ControlOnGUI draws the current value, and if the toggle returns something else, it assigns the
 * opposite to CurrentValue, whose setter stores it and calls the callback. With a getter the
 * callback has to update the source, or the next pass shows the old state again.
 */
using Engine.Gui;

namespace Lattix.DesignConsole.Controls;

/// <summary>An on/off switch.</summary>
public class DesignConsoleToggleControl(string label, bool value, DesignConsoleToggleControl.OnChanged? changed) : DesignConsoleControl
{
    private static readonly Color OnTint = new(0f, 0.5f, 0f);

    private readonly GetValue? getValue;
    private bool storedValue = value;

    public DesignConsoleToggleControl(string label, GetValue getValue, OnChanged? changed)
        : this(label, false, changed) => this.getValue = getValue;

    public delegate bool GetValue();

    public delegate void OnChanged(bool value);

    public virtual bool CurrentValue
    {
        // The stored value is used only when there is no getter, since a getter's bool is never
        // null.
        get => getValue?.Invoke() ?? storedValue;
        set
        {
            if (value == CurrentValue)
                return;

            storedValue = value;
            changed?.Invoke(value);
        }
    }

    /// <summary>Draws a toggle, and returns its new value.</summary>
    public static bool DisplayOnce(string label, bool value) => Display(label, value, Styles.Toggle, default);

    /// <summary>Draws a smaller toggle for a column of a table, and returns the new value.</summary>
    public static bool DisplayCell(string label, bool value, GuiLayout column) => Display(label, value, Styles.CellToggle, column);

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        var shown = CurrentValue;
        if (DisplayOnce(label, shown) != shown)
            CurrentValue = !shown;
    }

    protected override string GetTitleForMatching() => label;

    private static bool Display(string label, bool value, GuiStyle style, GuiLayout layout)
    {
        // The tint is shared GUI state, so it is put back after drawing to keep later controls
        // from turning green.
        var tint = Gui.BackgroundColor;
        Gui.BackgroundColor = value ? OnTint : DefaultTint;
        value = Gui.Toggle(value, label, style, layout);
        Gui.BackgroundColor = tint;
        return value;
    }
}
