using System.ComponentModel;
using System.Diagnostics;
using Engine.Platform;

namespace PDLX.Desktop.Machine;

/// <summary>
/// The player's computer. Each environment keeps its files in a folder of its own, so that trying something out never
/// touches the player's progress.
/// </summary>
public sealed class DesktopPlatform : IPlatform
{
    private readonly IScreen screen;

    /// <param name="environment">The name of the folder with the files that ship for it.</param>
    /// <param name="home">Where the game keeps its files; null for the place that the system has for them.</param>
    public DesktopPlatform(IScreen screen, string environment, IReadOnlyList<string> launchArguments, string? home = null)
    {
        this.screen = screen;
        LaunchArguments = launchArguments;
        ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", environment);
        home ??= Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
            "EmberFlats"
        );
        PersistentDataPath = Directory.CreateDirectory(Path.Combine(home, environment, "Data")).FullName;
        ServicesPath = Directory.CreateDirectory(Path.Combine(home, environment, "Services")).FullName;
        TemporaryCachePath = Directory.CreateDirectory(Path.Combine(home, environment, "Cache")).FullName;
    }

    public string AppVersion { get; } = typeof(DesktopPlatform).Assembly.GetName().Version!.ToString(3);

    public string PackageId => "game.emberflats.raceway";

    public string ProductName => "Ember Flats Raceway";

    public string DeviceModel => Computer.Model;

    public string DeviceName => Environment.MachineName;

    public string OperatingSystem => Computer.System;

    public HardwareInfo Hardware => Computer.Hardware;

    public string PersistentDataPath { get; }

    public string TemporaryCachePath { get; }

    /// <summary>Where the services on this machine keep their state. The game itself does not know the place.</summary>
    public string ServicesPath { get; }

    /// <summary>Turns the address of a page into the one where the browser finds it.</summary>
    public Func<string, string> FindPage { get; set; } = static address => address;

    public string ShippedAssetsPath { get; }

    public IReadOnlyList<string> LaunchArguments { get; }

    public ScreenInfo Screen => screen.Info;

    /// <summary>All services run on this machine, so they are within reach whatever the network does.</summary>
    public Reachability Reachability => Reachability.ViaLocalNetwork;

    public string Clipboard
    {
        get => screen.Clipboard;
        set => screen.Clipboard = value;
    }

    public TimeProvider Time => TimeProvider.System;

    public long MillisecondsSinceBoot => BootClock.Milliseconds;

    public void Resize(int width, int height) => screen.Resize(width, height);

    public void Minimize() => screen.Minimize();

    public bool CanOpenUrl(string url) => WebAddress.Check(FindPage(url)) is not null;

    public bool OpenUrl(string url)
    {
        if (WebAddress.Check(FindPage(url)) is not { } address)
            return false;

        try
        {
            using var opener = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    /// <summary>A computer has nothing to shake.</summary>
    public bool Vibrate(long milliseconds, int? amplitude = null) => false;
}
