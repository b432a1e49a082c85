using Engine.Text;

namespace Engine.Gui;

/// <summary>What one component shows: controls right on the screen, and windows.</summary>
internal sealed class GuiPage(Component component, ITextEngine text)
{
    private readonly Dictionary<int, GuiPane> windows = [];

    public Component Component { get; } = component;

    public GuiPane Screen { get; } = new(text);

    /// <summary>True when the layout is out of date.</summary>
    public bool NeedsLayout { get; set; }

    /// <summary>After a failure nothing more is shown until the next frame.</summary>
    public bool HasFailed { get; set; }

    public bool IsGone { get; set; }

    /// <summary>The visible windows, from back to front.</summary>
    public List<GuiPane> ShownWindows { get; } = [];

    /// <summary>What the layout pass found, in the order of the calls.</summary>
    public List<GuiControl> Controls { get; } = [];

    public void BeginLayout()
    {
        NeedsLayout = false;
        ShownWindows.Clear();
        Controls.Clear();
    }

    public GuiPane Window(int id)
    {
        if (!windows.TryGetValue(id, out var window))
            windows[id] = window = new GuiPane(text);
        return window;
    }
}

/// <summary>One window, or the screen behind the windows.</summary>
internal sealed class GuiPane(ITextEngine text)
{
    public GuiTree Tree { get; } = new(text);

    public GuiRect Area { get; set; }

    /// <summary>How far the pointer has dragged the window in this pass.</summary>
    public Vector2 Dragged { get; set; }

    /// <summary>The number of controls so far in this pass, which gives each control the same ID in every pass.</summary>
    public int ControlCount { get; set; }
}

/// <summary>Identifies a control across passes.</summary>
internal readonly record struct GuiControlId(GuiPane? Pane, int Number);
