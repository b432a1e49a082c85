using Engine.Platform;
using Lattix.GameData;

namespace Lattix.Util.Device;

/// <summary>The machine as the framework sees it: folders, reachability, version words, and ways out of the game.</summary>
public static class ApplicationUtils
{
    /// <summary>The address by which an advertisement has led the player here.</summary>
    public static event Action<string>? AttributionDeepLinkResolved
    {
        add => Current.DeepLinkResolved += value;
        remove => Current.DeepLinkResolved -= value;
    }

    public static string PersistentDataPath => World.Current.Platform.PersistentDataPath;

    /// <summary>Exists and can be written.</summary>
    public static string TemporaryCachePath =>
        Directory.Exists(Current.TemporaryCachePath) ? Current.TemporaryCachePath : Current.TemporaryCachePath = FindTemporaryCachePath();

    /// <summary>The device's network reachability, unless a developer overrides it.</summary>
    public static Reachability InternetReachability =>
        Current.ConstantsManager?.Constants.OverrideReachability ?? World.Current.Platform.Reachability;

    public static int AndroidAPILevel => NativePlugin.Current.AndroidApiLevel;

    /// <summary>"0" when the system does not tell.</summary>
    public static string OSVersion => World.Current.Platform.OperatingSystem.Split(' ') is [_, _, var version, ..] ? version : "0";

    /// <summary>Names this build to the services.</summary>
    public static string AppVariationID => $"{BuildInfo.ApplicationName}_{BuildInfo.Store.ToString().ToLowerInvariant()}_lite";

    public static bool IsApplicationPlaying => World.IsRunning;

    /// <summary>Whether an editor is about to end the game, which never happens outside of one.</summary>
    public static bool StoppingEditor => false;

    public static string? AttributionDeepLink => Current.DeepLink;

    private static State Current => World.State<State>();

    public static void RegisterGameplayConfigurationConstantsManager(GameplayConfigurationConstantsManager? manager) =>
        Current.ConstantsManager = manager;

    /// <returns>False when nothing on this machine may open the address. An empty one counts as opened.</returns>
    public static bool OpenURL(string? url) => string.IsNullOrEmpty(url) || (HasActivityForUrl(url) && World.Current.Platform.OpenUrl(url));

    /// <summary>Opens the address for this platform, which counts as Android.</summary>
    /// <returns>False also when it has none.</returns>
    public static bool OpenPlatformSpecificURL(string? androidURL, string? iosURL, string? webGlURL) =>
        androidURL is not null && OpenURL(androidURL);

    /// <summary>True for addresses of the web and of mail, and of the platform's store where it has one.</summary>
    public static bool HasActivityForUrl(string url)
    {
        if (World.Current.Platform.CanOpenUrl(url))
            return true;

        Log.W($"Cannot resolve activity for URL {url}");
        return false;
    }

    /// <summary>Sends the game to the background; it goes on.</summary>
    public static void Background() => ThreadingUtil.Instance.RunOnUiThread(World.Current.Platform.Minimize);

    /// <param name="force">False only sends the game to the background.</param>
    public static void Quit(bool force = true)
    {
        if (force)
            World.Current.RequestQuit();
        else
            Background();
    }

    public static void SetAttributionDeepLink(string? link)
    {
        if (string.IsNullOrWhiteSpace(link))
            return;

        Current.DeepLink = link;
        Current.DeepLinkResolved?.Invoke(link);
    }

    private static string FindTemporaryCachePath()
    {
        var path = World.Current.Platform.TemporaryCachePath;
        try
        {
            Directory.CreateDirectory(path);
            var probe = Path.Combine(path, "testCache");
            File.WriteAllText(probe, "");
            File.Delete(probe);
            return path;
        }
        catch (Exception failure)
        {
            EngineLog.Error($"Exception trying the application's cache path: {failure}. Trying our own instead.");
            return Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), World.Current.Platform.PackageId, "cache")).FullName;
        }
    }

    private sealed class State
    {
        public Action<string>? DeepLinkResolved { get; set; }

        public string? DeepLink { get; set; }

        public string? TemporaryCachePath { get; set; }

        public GameplayConfigurationConstantsManager? ConstantsManager { get; set; }
    }
}
