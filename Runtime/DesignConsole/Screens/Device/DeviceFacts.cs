/*
 * Gathers machine, display and application values behind plain properties, so that
 * DesignConsoleSystemInfoScreen can pass the objects to PropertyListing. The property names serve
 * as the printed labels and decide the order of the lines, so renaming one changes the output.
 * Each getter reads its source when it is called, and nothing is cached here.
 */
using System.Runtime.InteropServices;
using Engine.Platform;
using Lattix.Util.Device;
using Lattix.Util.UI;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>The machine. The console lists every public property of this class and of the two below.</summary>
internal sealed class SystemFacts(World world)
{
    public string DeviceModel => world.Platform.DeviceModel;

    public string DeviceName => world.Platform.DeviceName;

    public string OperatingSystem => world.Platform.OperatingSystem;

    /// <summary>
    /// This is the architecture of the process: a 32-bit process on a 64-bit system reports the
    /// 32-bit one.
    /// </summary>
    public Architecture Architecture => RuntimeInformation.ProcessArchitecture;

    public int ProcessorCount => world.Platform.Hardware.ProcessorCount;

    public int ProcessorMegahertz => world.Platform.Hardware.ProcessorMegahertz;

    public int MemoryMegabytes => world.Platform.Hardware.MemoryMegabytes;

    /// <summary>
    /// Null while there is no rendering device, which differs from a device that reports false for
    /// RendersInSoftware.
    /// </summary>
    public string? GraphicsCard => world.Rendering.Device?.CardName;

    public bool? RendersInSoftware => world.Rendering.Device?.IsSoftware;

    public bool CanVibrate => world.Platform.Vibrator is not null;

    public bool CanSpeak => world.Platform.SpeechEngine is not null;
}

/// <summary>The pixels of the display, and those that the game draws.</summary>
internal sealed class MainDisplay
{
    /// <summary>
    /// The cast drops any fraction of a pixel: 1079.6 becomes 1079.
    /// </summary>
    public int SystemWidth => (int)ScreenUtils.GetAndroidActualDisplaySize().X;

    public int SystemHeight => (int)ScreenUtils.GetAndroidActualDisplaySize().Y;

    public int RenderingWidth => World.Current.Platform.Screen.Width;

    public int RenderingHeight => World.Current.Platform.Screen.Height;
}

internal sealed class ApplicationFacts(World world)
{
    public string ProductName => world.Platform.ProductName;

    public string Identifier => world.Platform.PackageId;

    public string Version => world.Platform.AppVersion;

    public TargetPlatform Platform => PlatformUtil.GetTargetPlatform();

    public string Runtime => RuntimeInformation.FrameworkDescription;

    public string PersistentDataPath => world.Platform.PersistentDataPath;

    public string TemporaryCachePath => world.Platform.TemporaryCachePath;

    public string ShippedAssetsPath => world.Platform.ShippedAssetsPath;

    /// <summary>
    /// PropertyListing writes one line per argument only if the value also implements IList, as an
    /// array or a List does.
    /// </summary>
    public IReadOnlyList<string> LaunchArguments => world.Platform.LaunchArguments;

    public int TargetFrameRate => world.Rendering.Quality.TargetFrameRate;

    public string Language => MobileCurrentRegion.GetCurrentCulture().EnglishName;

    public Reachability Reachability => world.Platform.Reachability;
}
