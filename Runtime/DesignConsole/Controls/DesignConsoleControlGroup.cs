/*
 * Draws a list of controls in order when an optional check allows it, asking again on every pass.
 * Searching goes through the list without that check.
 */
namespace Lattix.DesignConsole.Controls;

/// <summary>Shows or hides its children together. It has no layout of its own, and hidden children can still be found.</summary>
public class DesignConsoleControlGroup(
    DesignConsoleControlGroup.ShouldBeVisibleChecker? shouldBeVisible,
    params IEnumerable<DesignConsoleControl> controls
) : DesignConsoleControl, IDesignConsoleMultiControl
{
    public DesignConsoleControlGroup(params IEnumerable<DesignConsoleControl> controls)
        : this(null, controls) { }

    public delegate bool ShouldBeVisibleChecker();

    /// <summary>
    /// A list of its own, filled once from the given sequence; later additions go here, as the
    /// filtered list does in its constructor.
    /// </summary>
    public List<DesignConsoleControl> Controls { get; } = [.. controls];

    public ShouldBeVisibleChecker? ShouldBeVisible { get; set; } = shouldBeVisible;

    public DesignConsoleControl? FindControl(string title) => DesignConsoleScreen.FindControl(Controls, title);

    /// <summary>
    /// A copy, so changing the result does not change the group.
    /// </summary>
    public List<DesignConsoleControl> GetControls() => [.. Controls];

    protected override void ControlOnGUI(IDesignConsoleDisplayer displayer, DesignConsoleScreen screen)
    {
        // Without a checker the left side is null, which is not equal to false, so the children
        // are shown.
        if (ShouldBeVisible?.Invoke() == false)
            return;

        // An index loop, since a child's click handler may change Controls while it is drawn;
        // foreach would then throw.
        for (var i = 0; i < Controls.Count; i++)
            Controls[i].OnGUI(displayer, screen);
    }

    protected override string? GetTitleForMatching() => null;
}
