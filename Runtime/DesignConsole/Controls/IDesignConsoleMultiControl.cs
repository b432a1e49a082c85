namespace Lattix.DesignConsole.Controls;

/// <summary>A control that holds other controls.</summary>
public interface IDesignConsoleMultiControl
{
    DesignConsoleControl? FindControl(string title);

    /// <summary>Returns a copy of the children, in drawing order.</summary>
    List<DesignConsoleControl> GetControls();
}
