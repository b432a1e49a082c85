using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace PDLX.Desktop.Window;

/// <summary>A message that the desktop shows outside of the window. A click on it arrives as an event.</summary>
internal static partial class DesktopNotification
{
    public static void Show(string title, string text)
    {
        // The desktops of Linux take the text, but not the title, for markup.
        if (OperatingSystem.IsLinux())
            text = text.Replace("&", "&amp;", StringComparison.Ordinal).Replace("<", "&lt;", StringComparison.Ordinal);

        RequestPermission();
        var properties = SDL_CreateProperties();
        SDL_SetStringProperty(properties, "SDL.notification.title", title);
        SDL_SetStringProperty(properties, "SDL.notification.message", text);
        if (Show(properties) == 0)
            EngineLog.Info($"The desktop does not show the notification '{title}': {SDL_GetError()}");
        SDL_DestroyProperties(properties);
    }

    // The package has the event but not the functions.
    [LibraryImport("SDL3", EntryPoint = "SDL_RequestNotificationPermission")]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool RequestPermission();

    [LibraryImport("SDL3", EntryPoint = "SDL_ShowNotificationWithProperties")]
    private static partial uint Show(SDL_PropertiesID properties);
}
