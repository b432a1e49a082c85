/*
 * Moves and clicks the mouse of an X11 screen, and asks a window to close, by calling libX11 and
 * libXtst directly. One connection serves all calls, from construction until Dispose. Set and
 * CloseWindow both end with XSync, so the server has handled their requests when they return. The
 * target window is looked up at its first use and then remembered, so that use must come while the
 * pointer is over the window.
 */
using System.Runtime.InteropServices;

namespace Tests.Desktop.RealProgram;

/// <summary>The mouse of a virtual screen. Programs cannot tell its events from those of a real one.</summary>
internal sealed partial class ScreenMouse(VirtualScreen screen) : IDisposable
{
    private const string Core = "libX11.so.6";
    private const string Testing = "libXtst.so.6";
    private const int LeftButton = 1;
    private const int ClientMessage = 33;

    private readonly nint display = XOpenDisplay(screen.Name);
    private bool isPressed;

    /// <summary>
    /// Needs no screen or instance: it only tries to load the library, so a test can ask before it
    /// makes a mouse.
    /// </summary>
    public static bool IsAvailable => NativeLibrary.TryLoad(Testing, out _);

    /// <summary>The window that was under the mouse at first. Both start in the middle of the screen.</summary>
    private nint Window
    {
        get
        {
            // The pointer query yields the child of the root window that holds the pointer, or 0
            // when there is none. A 0 is not kept as an answer: the next read asks again.
            if (field == 0)
                _ = XQueryPointer(display, XDefaultRootWindow(display), out _, out field, out _, out _, out _, out _, out _);
            return field;
        }
    }

    /// <summary>Returns when the screen has passed the events on.</summary>
    public void Set(Mouse mouse)
    {
        // The mouse's place counts from the window's corner, but the fake motion needs screen
        // coordinates. With the window at (100, 50), a mouse at (20, 10) becomes (120, 60).
        _ = XTranslateCoordinates(display, Window, XDefaultRootWindow(display), mouse.X, mouse.Y, out var x, out var y, out _);
        // The motion goes before the button event, so that a press or release happens at the new
        // place. Screen -1 means the one that the pointer is on.
        _ = XTestFakeMotionEvent(display, screen: -1, x, y, delay: 0);
        if (mouse.IsPressed != isPressed)
            _ = XTestFakeButtonEvent(display, LeftButton, mouse.IsPressed ? 1 : 0, delay: 0);
        // Remembered so that a held button sends no second press: moving with it down is a drag.
        isPressed = mouse.IsPressed;
        _ = XSync(display, discard: 0);
    }

    /// <summary>Sends what a window manager sends for a click on the window's close button.</summary>
    public void CloseWindow()
    {
        // This is a request and not a kill: the program receives it as an event and can still save
        // before it ends.
        var message = new MessageEvent
        {
            Kind = ClientMessage,
            Window = Window,
            Subject = XInternAtom(display, "WM_PROTOCOLS", onlyIfKnown: 0),
            BitsPerValue = 32,
            Value = XInternAtom(display, "WM_DELETE_WINDOW", onlyIfKnown: 0),
        };
        _ = XSendEvent(display, Window, propagate: 0, mask: 0, ref message);
        _ = XSync(display, discard: 0);
    }

    public void Dispose() => _ = XCloseDisplay(display);

    [LibraryImport(Core, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string name);

    [LibraryImport(Core)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Core)]
    private static partial nint XDefaultRootWindow(nint display);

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

    /// <summary>The screen's events share one size; only what is set here has a name.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct MessageEvent
    {
        /// <summary>
        /// The offsets follow Xlib's client message where longs and pointers take 8 bytes: type,
        /// serial, send flag and display fill 0 to 31, so the window starts at 32. The size of 192
        /// is that of Xlib's whole event union, 24 longs.
        /// </summary>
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
