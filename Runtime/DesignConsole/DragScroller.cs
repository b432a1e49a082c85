using Engine.Gui;

namespace Lattix.DesignConsole;

/// <summary>Scrolls the console's content when the pointer drags it, and keeps the end of such a drag from clicking.</summary>
internal sealed class DragScroller
{
    /// <summary>A drag longer than this share of the screen's height is no longer a click.</summary>
    private const float ClickTolerance = 1f / 32f;

    private Vector2 downLocation;
    private bool scrolling;

    /// <summary>Call it before the controls are drawn.</summary>
    public void FilterClicks(ImmediateGui gui)
    {
        if (gui.Event.Kind == GuiEventKind.PointerDown)
        {
            downLocation = gui.Event.Pointer;
            scrolling = false;
        }
        else if (gui.Event.Kind == GuiEventKind.PointerUp && scrolling)
        {
            gui.Consume();
        }
    }

    /// <summary>Call it after the controls are drawn: sliders, text selection, the scroll bar and the title bar keep their own drags.</summary>
    public void Scroll(ImmediateGui gui, ref Vector2 position)
    {
        if (gui.Event.Kind != GuiEventKind.PointerDrag)
            return;

        position -= gui.Event.Change;
        scrolling |= Vector2.Distance(downLocation, gui.Event.Pointer) > gui.ScreenSize.Y * ClickTolerance;
        gui.Consume();
    }
}
