using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace PDLX.Desktop.Machine;

/// <summary>What kind of computer this is.</summary>
internal static class Computer
{
    private const string LinuxModelFile = "/sys/devices/virtual/dmi/id/product_name";
    private const string WindowsModelKey = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS";

    /// <summary>The maker's name for it, or how it is built when nobody says.</summary>
    public static string Model { get; } = ReadModel() is { Length: > 0 } model ? model : $"{RuntimeInformation.OSArchitecture} computer";

    /// <summary>The third word is the version.</summary>
    public static string System { get; } = $"{SystemName} {RuntimeInformation.OSArchitecture} {Environment.OSVersion.Version}";

    private static string SystemName =>
        OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsMacOS() ? "macOS"
        : "Linux";

    private static string? ReadModel()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                return Registry.GetValue(WindowsModelKey, "SystemProductName", null) as string;

            return File.Exists(LinuxModelFile) ? File.ReadAllText(LinuxModelFile).Trim() : null;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException or global::System.Security.SecurityException)
        {
            return null;
        }
    }
}
