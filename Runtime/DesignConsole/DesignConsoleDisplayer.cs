/*
 * Runs the console window over a stack of screens held in world state, drawing the top one. The
 * component blocks the game's devices while it is enabled and is destroyed on closing, whereas the
 * stack stays for the next opening. In a GUI pass OnGui fits the window, swallows the opening
 * press and calls gui.Window, which draws through DrawContent: the scrolled screen, then a failure
 * message, then the footer. Screens move through PushScreen and PopScreen, which send the
 * lifecycle calls. PopScreen and CloseConsole need a screen on the stack, because Peek throws on
 * an empty one.
 */
using Engine.Gui;
using Engine.Injection;
using Engine.Input;
using Lattix.DependencyInjection;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using Lattix.Saving;

namespace Lattix.DesignConsole;

/// <summary>The console window. It exists only while the console is open, and the game gets no input meanwhile.</summary>
public sealed class DesignConsoleDisplayer : Component, IDesignConsoleDisplayer, IInjectOnLoad, IInjectionCallback
{
    private const int WindowId = 1;
    private const int ActiveSlot = -1;

    private static readonly Color FooterTint = new(0.85f, 0.85f, 0.85f);

    private readonly DragScroller dragScroller = new();
    private readonly ScreenFailure failure = new();
    /// <summary>
    /// Kept in a field so that OnGui passes the same delegate in every pass instead of allocating a
    /// new one.
    /// </summary>
    private readonly Action drawContent;
    private Action<object>? injectFromRoot;
    /// <summary>
    /// The MaxWindowSize of the last fit. It starts at zero, so the first pass differs from it and
    /// fits the window.
    /// </summary>
    private Vector2 fittedScreen;
    private Vector2 scrollPos;
    private bool isOpeningPressHeld;

    public DesignConsoleDisplayer() => drawContent = DrawContent;

    /// <summary>Null for the engine's default look.</summary>
    public static GuiSkin? Skin
    {
        get => World.State<State>().Skin;
        set => World.State<State>().Skin = value;
    }

    /// <summary>Null before the console is first opened.</summary>
    public static IDesignConsoleScreen? CurrentScreen => Screens.TryPeek(out var screen) ? screen : null;

    private static Stack<IDesignConsoleScreen> Screens => World.State<State>().Screens;

    /// <summary>While set, the window stays clear of the on-screen keyboard.</summary>
    public bool TouchScreenKeyboardVisible { get; set; }

    public GuiRect WindowRect { get; private set; }

    public Vector2 WindowSize
    {
        get => WindowRect.Size;
        set => WindowRect = WindowRect with { Width = value.X, Height = value.Y };
    }

    public Vector2 MaxWindowSize
    {
        get
        {
            var screen = World.Platform.Screen;
            if (!TouchScreenKeyboardVisible)
                return new Vector2(screen.Width, screen.Height);

            // If the keyboard's height is not reported, it is taken to cover 40 percent. On a
            // screen 2000 high, a covered height of 700 leaves 1300, and one of 0 leaves 1200.
            return new Vector2(screen.Width, screen.CoveredHeight > 0 ? screen.Height - screen.CoveredHeight : (int)(screen.Height * 0.6f));
        }
    }

    public float RequestedScale
    {
        get;
        set
        {
            // The tolerance is relative, one millionth of the larger value, so rounding noise does
            // not refit and recentre the window.
            if (Math.Abs(value - field) <= 1e-6f * Math.Max(Math.Abs(value), Math.Abs(field)))
                return;

            field = value;
            FitToScreen();
        }
    } = 1f;

    [InjectedProperty]
    private GameplayConfigurationConstantsManager ConstantsManager { get; set; } = null!;

    [InjectedProperty]
    private Func<IDesignConsoleMainScreen> MainScreenCreator { get; set; } = null!;

    public void PostInject(Action<object> inject) => injectFromRoot = inject;

    public void ShowDesignConsole()
    {
        // A first opening sends OnPush and then OnShow; a later one finds the old stack and sends
        // OnShow alone.
        if (Screens.Count == 0)
            PushScreen(MainScreenCreator());
        Screens.Peek().OnShow();
    }

    public void PushScreen(IDesignConsoleScreen screen)
    {
        // Injection comes first, so a screen whose services cannot be had leaves the stack as it is.
        Inject(screen);
        CurrentScreen?.OnDisappear();
        scrollPos = Vector2.Zero;
        LeaveScreen();
        Screens.Push(screen);
        screen.OnPush();
    }

    public void PopScreen()
    {
        // The last screen gets OnPop but stays on the stack while the window is destroyed, so the
        // next opening shows it again.
        Screens.Peek().OnPop();
        if (Screens.Count == 1)
        {
            Destroy();
            return;
        }

        LeaveScreen();
        Screens.Pop();
        Screens.Peek().OnAppear();
    }

    public void CloseConsole()
    {
        Screens.Peek().OnHide();
        Destroy();
        ConstantsManager.SaveFile(ActiveSlot);
    }

    protected override void OnEnabled()
    {
        isOpeningPressHeld = World.Devices.Pointer is { IsPressed: true } or { Began: true };
        World.Ui.Events.Select(null);
        World.Devices.IsBlocked = true;
    }

    protected override void OnDisabled() => World.Devices.IsBlocked = false;

    protected override void OnGui(ImmediateGui gui)
    {
        if (CurrentScreen is not { } screen)
            return;

        gui.Skin = Skin;
        // A rotation or the on-screen keyboard changes the size; refitting also moves a dragged
        // window back to the centre.
        if (fittedScreen != MaxWindowSize)
            FitToScreen();

        // This must precede gui.Window, or the controls would see the press before it is consumed.
        IgnoreOpeningPress(gui);
        var before = WindowRect;
        var drawn = gui.Window(WindowId, before, screen.WindowTitle, drawContent, DesignConsoleControl.Styles.Window);

        // A screen may have resized the window during the pass.
        WindowRect = KeepOnScreen(WindowRect == before ? before with { X = drawn.X, Y = drawn.Y } : WindowRect);
    }

    private void LeaveScreen()
    {
        failure.Clear();
        World.Gui.ClearFocus();
    }

    private void Inject(IDesignConsoleScreen screen)
    {
        // With a save game loaded, the screen gets its services from that game's container,
        // otherwise from the callback that PostInject stored.
        if (AbstractSaveManager.AbstractInstance is { HasCurrentSaveGame: true } saves)
            saves.CurrentSaveGameBase.Resolve<Container>().Inject(screen);
        else
            injectFromRoot?.Invoke(screen);
    }

    /// <summary>Centres an upright window that is three quarters as wide as the screen's shorter side.</summary>
    private void FitToScreen()
    {
        fittedScreen = MaxWindowSize;
        // On 1920 by 1080 the scale is 1080 / 480 = 2.25 and the window 0.75 * (1080, 1320) = 810
        // by 990, with its corner at (555, 45). On 1080 by 1920 the scale is again 2.25, and the
        // window is 810 by 1440.
        var (width, height) = (fittedScreen.X, fittedScreen.Y);
        var isLandscape = height < width;
        var scale = isLandscape ? height / 480f : Math.Min(width / 480f, height / 320f);
        DesignConsoleControl.SetScaleAndSize(scale * RequestedScale, Math.Min(width, height));

        var size = 0.75f * (isLandscape ? new Vector2(height, height * 11f / 9f) : fittedScreen);
        var corner = (fittedScreen - size) / 2f;
        WindowRect = new GuiRect(corner.X, corner.Y, (int)size.X, (int)size.Y);
    }

    /// <summary>
    /// The upper bound is applied last, so it wins when the window is larger than the screen: 1000
    /// wide on 800 gives X = -200. Math.Clamp would throw there, as its minimum would exceed its
    /// maximum.
    /// </summary>
    private GuiRect KeepOnScreen(GuiRect area) =>
        area with
        {
            X = Math.Min(Math.Max(0f, area.X), fittedScreen.X - area.Width),
            Y = Math.Min(Math.Max(0f, area.Y), fittedScreen.Y - area.Height),
        };

    /// <summary>The click that opens the window would otherwise press whatever appears under it.</summary>
    private void IgnoreOpeningPress(ImmediateGui gui)
    {
        if (!isOpeningPressHeld || gui.Event.Kind is not (GuiEventKind.PointerDown or GuiEventKind.PointerDrag or GuiEventKind.PointerUp))
            return;

        isOpeningPressHeld = gui.Event.Kind != GuiEventKind.PointerUp;
        gui.Consume();
    }

    private void DrawContent()
    {
        var gui = World.Gui;
        dragScroller.FilterClicks(gui);
        // Input may have cured the failure. If not, DrawScreen reports it again later in this same
        // pass.
        if (gui.Event.Kind is GuiEventKind.PointerUp or GuiEventKind.Text or GuiEventKind.Command)
            failure.Clear();

        using (gui.BeginScroll(ref scrollPos))
            DrawScreen(gui);
        failure.Draw(gui);
        DrawFooter(gui);
        gui.DragWindow(new GuiRect(0f, 0f, WindowRect.Width, DesignConsoleControl.Styles.Window.Padding.Top));
        dragScroller.Scroll(gui, ref scrollPos);
    }

    private void DrawScreen(ImmediateGui gui)
    {
        // The using scope closes the layout group before the catch runs, so the footer is still
        // drawn and a broken screen can be left.
        try
        {
            using (gui.BeginVertical())
                Screens.Peek().OnGUI(this);
        }
        catch (Exception exception)
        {
            failure.Report(exception);
        }
    }

    private void DrawFooter(ImmediateGui gui)
    {
        var isEscape = gui.Event is { Kind: GuiEventKind.KeyDown, Key: Key.Escape };
        if (isEscape)
            gui.Consume();

        // Read before the buttons, because PopScreen shrinks the stack. With two screens, Escape
        // pops one, and a fresh count of 1 would let the same key press close the console too.
        var canGoBack = Screens.Count > 1;
        gui.Space(0f);
        using var row = gui.BeginHorizontal();
        gui.BackgroundColor = FooterTint;
        if (canGoBack && (DesignConsoleButtonControl.DisplayOnce("Back") || isEscape))
            PopScreen();
        if (DesignConsoleButtonControl.DisplayOnce("Dismiss") || (isEscape && !canGoBack))
            CloseConsole();
        gui.BackgroundColor = Color.White;
    }

    private sealed class State
    {
        /// <summary>The current screen is on top. The stack outlives the window, so the console reopens where it was closed.</summary>
        public Stack<IDesignConsoleScreen> Screens { get; } = new();

        public GuiSkin? Skin { get; set; }
    }
}
