/*
 * Opens its own connection to the X server and asks for raw button presses on the root window, so
 * they arrive wherever the pointer is. Watch sets this up and hands the open connection to the new
 * instance, or returns null. Each Take then empties the queue and sums up what it found, so it
 * must be called regularly, and not after Dispose has closed the connection.
 */
using System.Runtime.InteropServices;

namespace PDLX.Desktop.Window;

/// <summary>
/// Counts the mouse's events between two frames. The window library only keeps the last state, so it misses a click that begins and
/// ends within one frame, and all wheel steps but the last. Under X11 the server reports every one to whoever listens.
/// </summary>
internal sealed unsafe partial class RawMouse : IDisposable
{
    private const int RawButtonPress = 15;
    private const int AllMasterDevices = 1;
    private const int LeftButton = 1;
    /// <summary>
    /// X has no separate wheel event here: each wheel step arrives as a press of button 4 or 5.
    /// </summary>
    private const int WheelUp = 4;
    private const int WheelDown = 5;

    private readonly nint display;
    private readonly int extension;

    private RawMouse(nint display, int extension) => (this.display, this.extension) = (display, extension);

    /// <summary>Null where there is no X11 or no such extension.</summary>
    public static RawMouse? Watch()
    {
        if (!OperatingSystem.IsLinux())
            return null;

        // Native libraries are bound at the first call into them, so a missing one only shows
        // inside this block.
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0)
                return null;

            // The version the client asks for; the call overwrites both numbers with what the
            // server supports, and returns zero on success.
            var (major, minor) = (2, 2);
            if (
                XQueryExtension(display, "XInputExtension", out var extension, out _, out _) != 0
                && XIQueryVersion(display, ref major, ref minor) == 0
            )
            {
                // One bit per event type: 1 << 15 is 32768, which fits the four bytes given as the
                // mask's length.
                var bits = 1 << RawButtonPress;
                var mask = new EventMask(AllMasterDevices, sizeof(int), &bits);
                _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
                return new RawMouse(display, extension);
            }

            _ = XCloseDisplay(display);
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
            EngineLog.Info($"Very short clicks and fast wheel turns may be missed: {failure.Message}");
        }

        return null;
    }

    /// <summary>What happened anywhere on the display since the last call. Wheel steps count upwards.</summary>
    public (bool HasClick, int WheelSteps) Take()
    {
        var (hasClick, wheelSteps) = (false, 0);
        // XNextEvent blocks on an empty queue, so XPending must be asked first. It also flushes
        // requests still buffered, such as the selection made in Watch.
        while (XPending(display) > 0)
        {
            GenericEvent received;
            _ = XNextEvent(display, &received);
            // The server assigns the extension's number at run time, hence the comparison with the
            // stored one. Data can only be read after XGetEventData succeeds, and until
            // XFreeEventData.
            if (received.Extension != extension || XGetEventData(display, &received) == 0)
                continue;

            hasClick |= received.Data->Button == LeftButton;
            // Opposite steps cancel out: three up and one down give 2.
            wheelSteps += received.Data->Button switch
            {
                WheelUp => 1,
                WheelDown => -1,
                _ => 0,
            };
            XFreeEventData(display, &received);
        }

        return (hasClick, wheelSteps);
    }

    public void Dispose() => _ = XCloseDisplay(display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, GenericEvent* received);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, GenericEvent* received);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, GenericEvent* received);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);

    /// <summary>
    /// Passed to the library as it stands, so field order and types must match the native mask;
    /// Length counts bytes.
    /// </summary>
    private readonly struct EventMask(int device, int length, int* bits)
    {
        public readonly int Device = device;
        public readonly int Length = length;
        public readonly int* Bits = bits;
    }

    /// <summary>The server's events share one size; only what is read here has a name.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct GenericEvent
    {
        /// <summary>
        /// The offsets here and in RawEvent fit the 64-bit layout, with eight-byte longs and
        /// pointers.
        /// </summary>
        [FieldOffset(32)]
        public int Extension;

        [FieldOffset(48)]
        public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)]
        public int Button;
    }
}
