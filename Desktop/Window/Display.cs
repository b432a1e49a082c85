using System.Runtime.InteropServices;

namespace PDLX.Desktop.Window;

/// <summary>Tells whether there is a screen to open a window on. The window library would crash where there is none.</summary>
public static partial class Display
{
    public static bool IsAvailable()
    {
        if (!OperatingSystem.IsLinux())
            return true;

        try
        {
            var display = XOpenDisplay(null);
            if (display == 0)
                return false;

            _ = XCloseDisplay(display);
            return true;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
