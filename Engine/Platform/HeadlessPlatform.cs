using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Platform;

/// <summary>A platform without a window. Unless folders are given, it uses temporary ones and deletes them when disposed.</summary>
public class HeadlessPlatform : IPlatform, IDisposable
{
    private const string FolderPrefix = "emberflats-";

    private readonly string folder;
    private DateTimeOffset bootedAt = TimeProvider.System.GetUtcNow().AddHours(-1);

    static HeadlessPlatform() => DeleteAbandonedFolders();

    public HeadlessPlatform()
    {
        folder = Directory.CreateTempSubdirectory($"{FolderPrefix}{Environment.ProcessId}-").FullName;
        PersistentDataPath = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
        TemporaryCachePath = Directory.CreateDirectory(Path.Combine(folder, "cache")).FullName;
    }

    public event Action<string>? LinkActivated;

    public string AppVersion { get; set; } = "1.0.0";

    public string PackageId { get; set; } = "game.emberflats.raceway";

    public string ProductName { get; set; } = "Ember Flats Raceway";

    public string DeviceModel { get; set; } = "Headless";

    public string DeviceName { get; set; } = "headless";

    public string OperatingSystem { get; set; } = $"{RuntimeInformation.OSArchitecture} OS {Environment.OSVersion.Version}";

    public HardwareInfo Hardware { get; set; } = new(2000, 4, 4096);

    public string PersistentDataPath { get; set; }

    public string TemporaryCachePath { get; set; }

    public string ShippedAssetsPath { get; set; } = AppContext.BaseDirectory;

    public IReadOnlyList<string> LaunchArguments { get; set; } = [];

    public ScreenInfo Screen { get; set; } = new(1280, 720, 96f, new UI.Rect(0f, 0f, 1280f, 720f));

    public Reachability Reachability { get; set; } = Reachability.ViaLocalNetwork;

    public string Clipboard { get; set; } = "";

    /// <summary>The clock and timers. Replacing them keeps <see cref="MillisecondsSinceBoot"/>.</summary>
    public TimeProvider Time
    {
        get;
        set
        {
            var sinceBoot = MillisecondsSinceBoot;
            field = value;
            MillisecondsSinceBoot = sinceBoot;
        }
    } = TimeProvider.System;

    /// <summary>Follows <see cref="Time"/>.</summary>
    public long MillisecondsSinceBoot
    {
        get => (long)Math.Round((Time.GetUtcNow() - bootedAt).TotalMilliseconds);
        set => bootedAt = Time.GetUtcNow().AddMilliseconds(-value);
    }

    public bool IsMinimized { get; private set; }

    public List<(string Title, string Text)> ShownNotifications { get; } = [];

    /// <summary>False fails to open any address.</summary>
    public bool HasBrowser { get; set; } = true;

    public List<string> OpenedUrls { get; } = [];

    /// <summary>Turns an address that no browser opens, such as the store's, into that of a web page.</summary>
    public Func<string, string> FindPage { get; set; } = static address => address;

    public IVibrator? Vibrator { get; set; }

    public Func<Action<bool>, ISpeechEngine>? SpeechEngine { get; set; }

    /// <summary>Simulates opening a link.</summary>
    public void ActivateLink(string link) => LinkActivated?.Invoke(link);

    /// <summary>Drops the listeners of a game that has ended, as the end of a process would.</summary>
    public void EndProcess() => LinkActivated = null;

    public void Resize(int width, int height) =>
        Screen = Screen with { Width = width, Height = height, SafeArea = new UI.Rect(0f, 0f, width, height) };

    public void Minimize() => IsMinimized = true;

    public void ShowNotification(string title, string text) => ShownNotifications.Add((title, text));

    public bool CanOpenUrl(string url) => WebAddress.Check(FindPage(url)) is not null;

    public bool OpenUrl(string url)
    {
        if (!HasBrowser || !CanOpenUrl(url))
            return false;

        OpenedUrls.Add(url);
        return true;
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>Deletes the temporary folders that killed processes have left behind.</summary>
    private static void DeleteAbandonedFolders()
    {
        var running = Process.GetProcesses().Select(static process => $"{process.Id}").ToHashSet();
        foreach (var found in Directory.GetDirectories(Path.GetTempPath(), $"{FolderPrefix}*-*"))
        {
            try
            {
                if (!running.Contains(Path.GetFileName(found).Split('-')[1]))
                    Directory.Delete(found, recursive: true);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Another process has deleted it first, or the folder belongs to another user.
            }
        }
    }
}
