using Engine.Drawing;
using Engine.Input;
using Engine.Platform;

namespace Engine.Gui;

/// <summary>
/// Developer windows that components describe anew in every pass (<see cref="Component.OnGui"/>). A frame has a layout pass,
/// one pass for each thing that the user did, and a repaint; what a control returns tells what happened to it in this pass.
/// </summary>
public sealed partial class ImmediateGui : IScreenLayer
{
    private readonly World world;
    private readonly List<GuiPage> pages = [];
    private readonly GuiCanvas canvas = new();
    private readonly HashSet<Key> heldKeys = [];
    private Painter? target;
    private GuiPage? page;
    private GuiPane? pane;
    private GuiPane? hoveredWindow;
    private Vector2 pointer = new(-1f);
    private (Vector2 Place, long Frame) press;
    private bool isPressed;
    private GuiSkin skin = GuiSkin.Default;

    internal ImmediateGui(World world)
    {
        this.world = world;
        world.Layers.Add(this);
    }

    /// <summary>The GUI of the running pass.</summary>
    public static ImmediateGui Current => World.Current.Gui;

    /// <summary>The drawing order: above the game's own UI.</summary>
    public int Order => 1000;

    public GuiEvent Event { get; private set; }

    public bool IsLayout => Event.Kind == GuiEventKind.Layout;

    public bool IsRepaint => Event.Kind == GuiEventKind.Repaint;

    public Vector2 ScreenSize { get; private set; }

    /// <summary>The skin of the controls that follow. Null, and the end of each pass, restore the default.</summary>
    [AllowNull]
    public GuiSkin Skin
    {
        get => skin;
        set => skin = value ?? GuiSkin.Default;
    }

    /// <summary>Multiplies the backgrounds of the controls that follow.</summary>
    public Color BackgroundColor { get; set; } = Color.White;

    /// <summary>Multiplies the texts of the controls that follow.</summary>
    public Color ContentColor { get; set; } = Color.White;

    /// <summary>The canvas for custom drawing during a repaint.</summary>
    public GuiCanvas Canvas => canvas;

    private GuiPane Open => pane ?? throw new InvalidOperationException("Controls are only drawn while the GUI runs a pass.");

    /// <summary>Takes the event away from all controls that follow.</summary>
    public void Consume()
    {
        if (!IsLayout && !IsRepaint)
            Event = Event with { Kind = GuiEventKind.Used };
    }

    void IScreenLayer.Paint(Painter painter)
    {
        TypingArea = null;
        if (pages.Count == 0)
            return;

        target = painter;
        RunPass(new GuiEvent(GuiEventKind.Repaint, pointer));
        target = null;
    }

    internal void Add(Component component) => pages.Add(new GuiPage(component, world.Text) { NeedsLayout = true });

    internal void Remove(Component component)
    {
        if (pages.Find(shown => shown.Component == component) is { } gone)
            gone.IsGone = true;
    }

    /// <summary>Runs the layout pass, then one pass for each input event of the frame.</summary>
    internal void RunFrame(IReadOnlyList<InputEvent> input, ScreenInfo screen)
    {
        pages.RemoveAll(static shown => shown.IsGone);
        ScreenSize = new Vector2(screen.Width, screen.Height);
        if (pages.Count > 0)
        {
            foreach (var shown in pages)
                (shown.NeedsLayout, shown.HasFailed) = (true, false);
            RunPass(new GuiEvent(GuiEventKind.Layout, pointer));
        }

        for (var i = 0; i < input.Count; i++)
        {
            switch (input[i])
            {
                case Touch { Id: 0 } touch:
                    Follow(new Vector2(touch.Position.X, ScreenSize.Y - touch.Position.Y), touch.IsPressed);
                    break;
                case WheelTurn turn:
                    RunPass(new GuiEvent(GuiEventKind.Wheel, pointer, turn.Steps));
                    break;
                case TypedText typed:
                    RunPass(new GuiEvent(GuiEventKind.Text, pointer, Text: typed.Text));
                    break;
                case KeyPress press:
                    heldKeys.Add(press.Key);
                    RunPass(new GuiEvent(GuiEventKind.KeyDown, pointer, Key: press.Key));
                    break;
                case KeyRelease release:
                    heldKeys.Remove(release.Key);
                    break;
            }
        }
    }

    private void Follow(Vector2 place, bool isDown)
    {
        var change = place - pointer;
        pointer = place;
        if (isDown && !isPressed)
        {
            press = (place, world.Clock.FrameCount);
            RunPass(new GuiEvent(GuiEventKind.PointerDown, place, change));
            if (hot != focus)
                ClearFocus();
        }
        else if (isDown && change != Vector2.Zero)
        {
            RunPass(new GuiEvent(GuiEventKind.PointerDrag, place, change));
        }
        else if (!isDown && isPressed)
        {
            // Within one frame nobody aims anew: a hand that presses while it still moves means what it has pressed.
            RunPass(new GuiEvent(GuiEventKind.PointerUp, press.Frame == world.Clock.FrameCount ? press.Place : place, change));
            hot = default;
        }

        isPressed = isDown;
    }

    /// <summary>
    /// Runs one pass over all components, laying out the stale ones first. Returns true when a control consumed the event.
    /// </summary>
    private bool RunPass(GuiEvent passEvent)
    {
        var isUsed = false;
        for (int i = 0, count = pages.Count; i < count && !isUsed; i++)
        {
            var next = pages[i];
            if (next is { NeedsLayout: true, HasFailed: false, IsGone: false })
                RunPage(next, new GuiEvent(GuiEventKind.Layout, pointer));
            if (passEvent.Kind == GuiEventKind.Layout || next.HasFailed || next.IsGone)
                continue;

            RunPage(next, passEvent);
            isUsed = Event.Kind == GuiEventKind.Used;
            next.NeedsLayout |= isUsed;
        }

        return isUsed;
    }

    private void RunPage(GuiPage next, GuiEvent passEvent)
    {
        Event = passEvent;
        page = next;
        scrolls.Clear();
        canvas.Begin(IsRepaint ? target : null, ScreenSize);
        hoveredWindow = FindWindowAt(passEvent.Pointer);
        if (IsLayout)
            next.BeginLayout();

        try
        {
            Enter(next.Screen, style: null);
            next.Component.OnGui(this);
            Leave(new GuiRect(0f, 0f, ScreenSize.X, ScreenSize.Y));
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure, next.Component);
            next.HasFailed = true;
        }
        finally
        {
            (pane, caption) = (null, null);
            (Skin, BackgroundColor, ContentColor) = (null, Color.White, Color.White);
        }
    }

    /// <summary>The topmost window at a point; controls below it get no pointer events.</summary>
    private GuiPane? FindWindowAt(Vector2 point)
    {
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            var windows = pages[i].ShownWindows;
            for (var j = windows.Count - 1; j >= 0; j--)
            {
                if (windows[j].Area.Contains(point))
                    return windows[j];
            }
        }

        return null;
    }
}
