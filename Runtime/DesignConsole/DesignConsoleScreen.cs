using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole;

/// <summary>A console screen made of a list of controls, which the builders in the other parts of this class append to.</summary>
public partial class DesignConsoleScreen(string windowTitle = "Design Console") : IDesignConsoleScreen
{
    private readonly List<DesignConsoleControl> controls = [];

    public string WindowTitle { get; set; } = windowTitle;

    /// <summary>Looks for a title in the list, then reads it as an index, and otherwise searches the containers.</summary>
    public static DesignConsoleControl? FindControl(IReadOnlyList<DesignConsoleControl> controls, string title)
    {
        if (controls.FirstOrDefault(control => control.MatchTitle(title)) is { } match)
            return match;
        if (int.TryParse(title, out var index))
            return controls.ElementAtOrDefault(index);

        return controls
            .OfType<IDesignConsoleMultiControl>()
            .Select(container => container.FindControl(title))
            .FirstOrDefault(static found => found is not null);
    }

    public DesignConsoleControl? FindControl(string title) => FindControl(controls, title);

    public List<DesignConsoleControl> GetControls() => [.. controls];

    public T AddControl<T>(T control)
        where T : DesignConsoleControl
    {
        controls.Add(control);
        return control;
    }

    public void RemoveAllControls() => controls.Clear();

    public virtual void OnGUI(IDesignConsoleDisplayer displayer)
    {
        // A click may rebuild the list in the middle of the pass.
        for (int i = 0, count = controls.Count; i < count && i < controls.Count; i++)
        {
            if (ShouldShowControl(controls[i]))
                controls[i].OnGUI(displayer, this);
        }
    }

    public virtual bool ShouldShowControl(DesignConsoleControl control) => true;

    public virtual void OnPush() { }

    public virtual void OnPop() { }

    public virtual void OnDisappear() { }

    public virtual void OnAppear() { }

    public virtual void OnHide() { }

    public virtual void OnShow() { }
}
