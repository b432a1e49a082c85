/*
 * Presents this computer to the engine as an IPlatform. Most members only pass a question on: to
 * the screen for the window, to the home folder for paths, to Computer and BootClock for the
 * machine. Links and web pages have logic of their own. A link comes from the launch arguments or
 * later through ActivateLink, and a page address goes through FindPage and WebAddress.Check before
 * the system opens it.
 */
using System.ComponentModel;
using System.Diagnostics;
using Engine.Platform;

namespace PDLX.Desktop.Machine;

/// <summary>The player's computer.</summary>
public sealed class DesktopPlatform(IScreen screen, HomeFolder home, IReadOnlyList<string> launchArguments) : IPlatform
{
    public const string Title = "Ember Flats Raceway";
    public const string Identifier = "game.emberflats.raceway";

    public event Action<string>? LinkActivated;

    public string AppVersion { get; } = typeof(DesktopPlatform).Assembly.GetName().Version!.ToString(3);

    public string PackageId => Identifier;

    public string ProductName => Title;

    public string DeviceModel => Computer.Model;

    public string DeviceName => Environment.MachineName;

    public string OperatingSystem => Computer.System;

    public HardwareInfo Hardware => Computer.Hardware;

    public string PersistentDataPath => home.DataPath;

    public string TemporaryCachePath => home.CachePath;

    /// <summary>Turns the address of a page into the one where the browser finds it.</summary>
    public Func<string, string> FindPage { get; set; } = static address => address;

    public string ShippedAssetsPath => home.ShippedAssetsPath;

    public IReadOnlyList<string> LaunchArguments => launchArguments;

    public string? LaunchLink
    {
        // Until ActivateLink stores a link, each read searches the launch arguments; after that
        // the latest link wins.
        get => field ?? ((IPlatform)this).GetLaunchArgument(IPlatform.LinkArgument);
        private set;
    }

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

    public void ShowNotification(string title, string text) => screen.ShowNotification(title, text);

    /// <summary>Passes on a link that the player has opened while the game runs.</summary>
    public void ActivateLink(string link)
    {
        // Stored before the event is raised, so a handler that reads LaunchLink finds the new
        // link, and without a handler it can still be read later.
        LaunchLink = link;
        screen.BringToFront();
        LinkActivated?.Invoke(link);
    }

    /// <summary>
    /// Makes the same check as OpenUrl but starts nothing, so the system may still refuse an
    /// address that passes here.
    /// </summary>
    public bool CanOpenUrl(string url) => WebAddress.Check(FindPage(url)) is not null;

    public bool OpenUrl(string url)
    {
        if (WebAddress.Check(FindPage(url)) is not { } address)
            return false;

        try
        {
            // Only through the shell does an address open in the browser; otherwise it would be
            // taken for the name of a program. The result may be null when a running process takes
            // over, which still counts as opened.
            using var opener = Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
