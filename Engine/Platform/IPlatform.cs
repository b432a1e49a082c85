namespace Engine.Platform;

public enum Reachability
{
    NotReachable = 0,
    ViaCarrierData = 1,
    ViaLocalNetwork = 2,
}

/// <param name="SafeArea">The part that nothing covers; origin lower left.</param>
public sealed record ScreenInfo(int Width, int Height, float Dpi, UI.Rect SafeArea)
{
    public IReadOnlyList<UI.Rect> Cutouts { get; init; } = [];

    /// <summary>How much of the height lies under panels of the system, such as an on-screen keyboard.</summary>
    public int CoveredHeight { get; init; }

    public bool IsFullScreen { get; init; }

    public IReadOnlyList<(int Width, int Height, int RefreshRate)> Resolutions { get; init; } = [];
}

/// <param name="ProcessorMegahertz">At its fastest.</param>
public sealed record HardwareInfo(int ProcessorMegahertz, int ProcessorCount, int MemoryMegabytes);

/// <summary>What the engine asks of the machine it runs on. The window implements it; <see cref="HeadlessPlatform"/> serves without one.</summary>
public interface IPlatform
{
    /// <summary>The command-line option that precedes a link.</summary>
    const string LinkArgument = "--link";

    /// <summary>A link of the game's own kind was opened while the game runs.</summary>
    event Action<string>? LinkActivated;

    string AppVersion { get; }

    string PackageId { get; }

    string ProductName { get; }

    string DeviceModel { get; }

    string DeviceName { get; }

    /// <summary>The system's description, separated by spaces; the third word is the version.</summary>
    string OperatingSystem { get; }

    HardwareInfo Hardware { get; }

    /// <summary>The folder for lasting files. It exists and is writable, as is the cache folder.</summary>
    string PersistentDataPath { get; }

    string TemporaryCachePath { get; }

    /// <summary>Holds the files that ship with the program, such as "environment.txt".</summary>
    string ShippedAssetsPath { get; }

    IReadOnlyList<string> LaunchArguments { get; }

    /// <summary>The last link that was opened, such as the one that has started the game; null when there was none.</summary>
    string? LaunchLink => GetLaunchArgument(LinkArgument);

    ScreenInfo Screen { get; }

    Reachability Reachability { get; }

    string Clipboard { get; set; }

    /// <summary>The device's date, time zone and timers.</summary>
    TimeProvider Time { get; }

    /// <summary>A monotonic clock that also counts while the machine sleeps; -1 when it cannot be read.</summary>
    long MillisecondsSinceBoot { get; }

    /// <summary>The value that follows an option on the command line; null without that option.</summary>
    string? GetLaunchArgument(string option) => LaunchArguments.SkipWhile(argument => argument != option).ElementAtOrDefault(1);

    /// <summary>Changes the size of the window.</summary>
    void Resize(int width, int height);

    /// <summary>Sends the game to the background without ending it.</summary>
    void Minimize();

    /// <summary>Shows a message outside of the game's window, where the system can.</summary>
    void ShowNotification(string title, string text);

    /// <summary>True for addresses of the web and of mail, and for others that the platform has a page for.</summary>
    bool CanOpenUrl(string url) => WebAddress.Check(url) is not null;

    /// <summary>Hands such an address to the system; false when nothing opened.</summary>
    bool OpenUrl(string url);

    /// <summary>The vibration motor; null when the device has none.</summary>
    IVibrator? Vibrator => null;

    /// <summary>
    /// Starts the speech engine, which reports from any thread whether it is ready. Returns null when the device cannot speak.
    /// </summary>
    Func<Action<bool>, ISpeechEngine>? SpeechEngine => null;
}
