using System.Runtime.InteropServices;

namespace Engine.Platform;

/// <summary>
/// The system's clock since it was started. Unlike the runtime's own counters it also runs while the machine sleeps, and
/// unlike the wall clock nobody can set it.
/// </summary>
public static partial class BootClock
{
    private const int LinuxBootTime = 7;

    /// <summary>Goes on during sleep on this system, where Linux' clock of that name does not.</summary>
    private const int MacMonotonic = 6;

    /// <summary>-1 when the system does not tell.</summary>
    public static long Milliseconds
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return GetTickCount64();

            var clock = OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime;
            return GetTime(clock, out var time) == 0 ? (time.Seconds * 1000L) + (time.Nanoseconds / 1_000_000L) : -1L;
        }
    }

    [LibraryImport("kernel32")]
    private static partial long GetTickCount64();

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct TimeSpec
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
