/*
 * Answers the engine's questions about the computer: folders, names, screen, clipboard and links.
 * The constructor settles the paths and creates the writable folders, so later code can rely on
 * them, while screen and clipboard are asked anew on each read and need an open window.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Engine.Platform;
using Raylib_cs;

namespace PDLX.Desktop.Window;

/// <summary>The player's computer. Each environment keeps its files in a folder of its own.</summary>
internal sealed class DesktopPlatform : IPlatform
{
    private const float DpiAtNormalScale = 96f;

    private readonly GameWindow window;

    public DesktopPlatform(GameWindow window, string environment, IReadOnlyList<string> launchArguments)
    {
        this.window = window;
        LaunchArguments = launchArguments;
        ShippedAssetsPath = Path.Combine(AppContext.BaseDirectory, "Environments", environment);
        // Without the Create option, a missing folder would yield an empty string, and the data
        // path would become relative to the working directory.
        var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        PersistentDataPath = Directory.CreateDirectory(Path.Combine(data, "EmberFlats", environment)).FullName;
        TemporaryCachePath = Directory.CreateDirectory(Path.Combine(PersistentDataPath, "Cache")).FullName;
    }

    public string AppVersion { get; } = Assembly.GetExecutingAssembly().GetName().Version!.ToString(fieldCount: 3);

    public string PackageId => "game.emberflats.raceway";

    public string ProductName => GameWindow.Title;

    public string DeviceModel => $"{RuntimeInformation.OSArchitecture} computer";

    public string DeviceName => Environment.MachineName;

    public string OperatingSystem { get; } = $"{Environment.OSVersion.Platform} OS {Environment.OSVersion.Version}";

    public string PersistentDataPath { get; }

    public string TemporaryCachePath { get; }

    public string ShippedAssetsPath { get; }

    public IReadOnlyList<string> LaunchArguments { get; }

    public ScreenInfo Screen
    {
        get
        {
            // Only the current mode of the monitor that holds the window is offered. The density
            // follows the vertical scale, so 1.5 gives 96 * 1.5 = 144, and the whole window counts
            // as usable area.
            var monitor = Raylib.GetCurrentMonitor();
            return new ScreenInfo(
                window.Width, window.Height, DpiAtNormalScale * Raylib.GetWindowScaleDPI().Y, new Engine.UI.Rect(0f, 0f, window.Width, window.Height))
            {
                IsFullScreen = window.IsFullScreen,
                Resolutions = [(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), Raylib.GetMonitorRefreshRate(monitor))],
            };
        }
    }

    /// <summary>The game's servers run on this computer, so they can be reached without any network.</summary>
    public Reachability Reachability => Reachability.ViaLocalNetwork;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public long MillisecondsSinceBoot => BootClock.Milliseconds;

    public void Minimize() => Raylib.MinimizeWindow();

    public bool OpenUrl(string url)
    {
        // The shell would also start programs or open files, so only absolute web and mail
        // addresses get through; a relative address or a file path returns false.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https" or "mailto"))
            return false;

        try
        {
            // Without the shell, the address would be taken for the name of a program. Start may
            // return null when a running browser takes over, which using accepts, so true means
            // only that the request raised no error.
            using var opened = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception failure)
        {
            EngineLog.Warning($"{url} cannot be opened: {failure.Message}");
            return false;
        }
    }

    /// <summary>A computer has nothing to shake.</summary>
    public bool Vibrate(long milliseconds, int? amplitude = null) => false;
}
