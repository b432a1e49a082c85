using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>Brings what the window library has to complain about into the game's log.</summary>
internal static unsafe class DeviceLog
{
    /// <summary>The latest complaint: the reason, when a call that tells none has failed.</summary>
    public static string LastProblem { get; private set; } = "";

    public static void Connect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        LastProblem = Logging.GetLogMessage((nint)text, (nint)arguments);
        EngineLog.Warning(LastProblem);
    }
}
