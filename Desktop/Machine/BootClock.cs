using System.Runtime.InteropServices;

namespace PDLX.Desktop.Machine;

/// <summary>Reads the system's clock that counts from its start, sleep included. The clocks of .NET may stand still in sleep.</summary>
internal static partial class BootClock
{
    private const int LinuxBootTime = 7;
    private const int MacMonotonic = 6;

    /// <summary>-1 when the system does not tell.</summary>
    public static long Milliseconds
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return GetTickCount64();

            var clock = OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime;
            return ReadClock(clock, out var time) == 0 ? (time.Seconds * 1000) + (time.Nanoseconds / 1_000_000) : -1;
        }
    }

    [LibraryImport("kernel32")]
    private static partial long GetTickCount64();

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out SystemTime time);

    private struct SystemTime
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
