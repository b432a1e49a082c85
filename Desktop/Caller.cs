using System.Runtime.InteropServices;
using PDLX.Desktop.Machine;
using SDL;
using static SDL.SDL3;

namespace PDLX.Desktop;

/// <summary>Whoever has started the program: it answers on their console, and failures in a message box where nobody reads one.</summary>
internal static unsafe partial class Caller
{
    private const uint ParentProcess = uint.MaxValue;

    private static bool ReadsErrors =>
        OperatingSystem.IsWindows() ? GetConsoleWindow() != 0
        : OperatingSystem.IsLinux() ? !IsDiscardedOrLogged(new FileInfo("/proc/self/fd/2").LinkTarget)
        : !Console.IsErrorRedirected;

    public static void Tell(string text)
    {
        AttachConsole();
        Console.WriteLine(text);
    }

    /// <param name="details">For the console only.</param>
    public static void TellFailure(string reason, string? details = null)
    {
        AttachConsole();
        Console.Error.WriteLine(details is null ? reason : $"{reason}\n\n{details}");
        if (!ReadsErrors)
            ShowBox(reason);
    }

    /// <summary>The published program for Windows has no console of its own, but may use that of the command line.</summary>
    private static void AttachConsole()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(ParentProcess);
    }

    /// <summary>Desktops start programs with the system's log, or nothing, in place of a console.</summary>
    private static bool IsDiscardedOrLogged(string? errorStream) =>
        errorStream is null or "/dev/null" || errorStream.StartsWith("socket:", StringComparison.Ordinal);

    private static void ShowBox(string reason)
    {
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, DesktopPlatform.Title, reason, null);
        }
        catch (DllNotFoundException)
        {
            // The library of the window is what is missing.
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(uint process);

    [LibraryImport("kernel32")]
    private static partial nint GetConsoleWindow();
}
