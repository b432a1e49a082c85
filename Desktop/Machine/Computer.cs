/*
 * Finds out the model, the system and the hardware once, in static initializers, and keeps the
 * answers for the life of the process. Queries that the system may refuse go through Ask, which
 * turns the expected failures into null, so that the properties can fall back on a substitute.
 * Windows is asked through the registry and other systems through files that Linux provides; where
 * these are missing, the substitutes apply.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Engine.Platform;
using Microsoft.Win32;

namespace PDLX.Desktop.Machine;

/// <summary>What kind of computer this is.</summary>
internal static class Computer
{
    private const string LinuxModelFile = "/sys/devices/virtual/dmi/id/product_name";
    private const string LinuxFrequencyFile = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";
    private const string WindowsProcessorKey = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0";

    /// <summary>The clock speed assumed when the system does not report one.</summary>
    private const int UsualMegahertz = 3000;

    private const string WindowsModelKey = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS";

    /// <summary>The manufacturer's model name, or the architecture when that is unknown.</summary>
    public static string Model { get; } = Ask(ReadModel) is { Length: > 0 } model ? model : $"{RuntimeInformation.OSArchitecture} computer";

    /// <summary>The third word is the version.</summary>
    public static string System { get; } = $"{SystemName} {RuntimeInformation.OSArchitecture} {Environment.OSVersion.Version}";

    /// <summary>
    /// The memory is what the garbage collector may use, in units of 1024 * 1024 bytes:
    /// 17,179,869,184 bytes become 16384.
    /// </summary>
    public static HardwareInfo Hardware { get; } =
        new(
            Ask(ReadMegahertz) ?? UsualMegahertz,
            Environment.ProcessorCount,
            (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024))
        );

    /// <summary>
    /// Whatever is neither Windows nor macOS counts as Linux.
    /// </summary>
    private static string SystemName =>
        OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsMacOS() ? "macOS"
        : "Linux";

    private static string? ReadModel()
    {
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(WindowsModelKey, "SystemProductName", null) as string;

        // Trim removes the line break at the end. A blank file becomes an empty text, which Model
        // replaces by the architecture.
        return File.Exists(LinuxModelFile) ? File.ReadAllText(LinuxModelFile).Trim() : null;
    }

    private static int? ReadMegahertz()
    {
        // A number in the registry arrives as a boxed int; a missing key or another type gives
        // null.
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(WindowsProcessorKey, "~MHz", null) as int?;

        // The file counts in kilohertz, so 3600000 becomes 3600.
        return File.Exists(LinuxFrequencyFile)
            ? int.Parse(File.ReadAllText(LinuxFrequencyFile), CultureInfo.InvariantCulture) / 1000
            : null;
    }

    /// <summary>Runs a system query; a failure gives no value.</summary>
    private static T? Ask<T>(Func<T?> read)
    {
        try
        {
            return read();
        }
        catch (Exception refusal)
            when (refusal is IOException or UnauthorizedAccessException or FormatException or global::System.Security.SecurityException)
        {
            // T is string or int? in the calls above, so this is null and never 0, and the ?? in
            // Hardware can take effect.
            return default;
        }
    }
}
