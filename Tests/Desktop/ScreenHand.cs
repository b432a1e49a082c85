using System.Runtime.InteropServices;

namespace Tests.Desktop;

/// <summary>The mouse and the keyboard of a virtual screen. Programs cannot tell their events from those of real ones.</summary>
/// <param name="screen">Null for the screen of this process.</param>
internal sealed partial class ScreenHand(string? screen = null) : IDisposable
{
    private const string Core = "libX11.so.6";
    private const string Testing = "libXtst.so.6";
    private const int ClientMessage = 33;

    private readonly nint display = XOpenDisplay(screen);

    public static bool IsAvailable => NativeLibrary.TryLoad(Testing, out _);

    /// <summary>The window that was under the mouse at first. Both start in the middle of the screen.</summary>
    private nint Window
    {
        get
        {
            if (field == 0)
                _ = XQueryPointer(display, XDefaultRootWindow(display), out _, out field, out _, out _, out _, out _, out _);
            return field;
        }
    }

    /// <param name="x">In pixels of the window.</param>
    /// <param name="y">From its upper edge.</param>
    public void MoveTo(int x, int y)
    {
        _ = XTranslateCoordinates(display, Window, XDefaultRootWindow(display), x, y, out var screenX, out var screenY, out _);
        _ = XTestFakeMotionEvent(display, screen: -1, screenX, screenY, delay: 0);
    }

    /// <param name="button">1 is the left one; 4 and 5 turn the wheel up and down.</param>
    public void Press(int button = 1) => _ = XTestFakeButtonEvent(display, button, isPressed: 1, delay: 0);

    public void Release(int button = 1) => _ = XTestFakeButtonEvent(display, button, isPressed: 0, delay: 0);

    /// <param name="key">The screen's number for it.</param>
    public void Type(int key)
    {
        _ = XTestFakeKeyEvent(display, key, isPressed: 1, delay: 0);
        _ = XTestFakeKeyEvent(display, key, isPressed: 0, delay: 0);
    }

    /// <summary>Takes the window off the screen, as minimising does, or brings it back.</summary>
    public void ShowWindow(bool isShown)
    {
        _ = isShown ? XMapWindow(display, Window) : XUnmapWindow(display, Window);
        if (isShown)
            _ = XSetInputFocus(display, Window, revertTo: 0, time: 0);
        Finish();
    }

    /// <summary>Returns when the screen has passed all events on.</summary>
    public void Finish() => _ = XSync(display, discard: 0);

    /// <summary>Sends what a window manager sends for a click on the window's close button.</summary>
    public void CloseWindow()
    {
        var message = new MessageEvent
        {
            Kind = ClientMessage,
            Window = Window,
            Subject = XInternAtom(display, "WM_PROTOCOLS", onlyIfKnown: 0),
            BitsPerValue = 32,
            Value = XInternAtom(display, "WM_DELETE_WINDOW", onlyIfKnown: 0),
        };
        _ = XSendEvent(display, Window, propagate: 0, mask: 0, ref message);
        Finish();
    }

    public void Dispose() => _ = XCloseDisplay(display);

    [LibraryImport(Core, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Core)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Core)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Core)]
    private static partial int XMapWindow(nint display, nint window);

    [LibraryImport(Core)]
    private static partial int XUnmapWindow(nint display, nint window);

    [LibraryImport(Core)]
    private static partial int XSetInputFocus(nint display, nint window, int revertTo, nint time);

    [LibraryImport(Core)]
    private static partial int XSync(nint display, int discard);

    [LibraryImport(Core, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(Core)]
    private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, ref MessageEvent message);

    [LibraryImport(Core)]
    private static partial int XQueryPointer(
        nint display,
        nint window,
        out nint root,
        out nint child,
        out int rootX,
        out int rootY,
        out int x,
        out int y,
        out int buttons
    );

    [LibraryImport(Core)]
    private static partial int XTranslateCoordinates(
        nint display,
        nint from,
        nint to,
        int x,
        int y,
        out int toX,
        out int toY,
        out nint child
    );

    [LibraryImport(Testing)]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nint delay);

    [LibraryImport(Testing)]
    private static partial int XTestFakeButtonEvent(nint display, int button, int isPressed, nint delay);

    [LibraryImport(Testing)]
    private static partial int XTestFakeKeyEvent(nint display, int key, int isPressed, nint delay);

    /// <summary>The screen's events share one size; only what is set here has a name.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct MessageEvent
    {
        [FieldOffset(0)]
        public int Kind;

        [FieldOffset(32)]
        public nint Window;

        [FieldOffset(40)]
        public nint Subject;

        [FieldOffset(48)]
        public int BitsPerValue;

        [FieldOffset(56)]
        public nint Value;
    }
}
