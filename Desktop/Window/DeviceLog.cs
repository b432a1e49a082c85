using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>Forwards the window library's warnings and errors to the game's log.</summary>
internal static unsafe class DeviceLog
{
    /// <summary>The error codes for a missing API, version and pixel format, and the library's own verdict.</summary>
    private static readonly string[] FatalProblems = ["Error: 65542", "Error: 65543", "Error: 65545", "Failed to initialize"];

    private static bool isOpeningWindow;

    /// <summary>The last logged problem, which explains the failure of a call that reports no reason.</summary>
    public static string LastProblem { get; private set; } = "";

    public static void Connect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    /// <summary>
    /// Opens the window, or ends the process with a message. When the library gets no OpenGL context it logs the failure and then
    /// crashes without returning, so its log callback is the last chance to tell the user.
    /// </summary>
    public static void OpenWindow(int width, int height, string title)
    {
        isOpeningWindow = true;
        Raylib.InitWindow(width, height, title);
        isOpeningWindow = false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        var problem = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (isOpeningWindow && FatalProblems.Any(problem.Contains))
        {
            Console.Error.WriteLine($"The window cannot open. The game needs a graphics driver with OpenGL 3.3.\n{problem}");
            Environment.Exit(1);
        }

        LastProblem = problem;
        EngineLog.Warning(LastProblem);
    }
}
