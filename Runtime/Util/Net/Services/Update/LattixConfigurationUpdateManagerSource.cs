using Lattix.GameData;
using Lattix.Util.Device;

namespace Lattix.Util.Net.Services.Update;

/// <summary>Learns of updates from the framework's configuration. It offers them anywhere and any number of times.</summary>
public sealed class LattixConfigurationUpdateManagerSource(LattixConfiguration configuration) : IUpdateManagerSource
{
    public event Action<UpdateMessage>? NewUpdateReceived
    {
        add { }
        remove { }
    }

    public bool IsForcedUpdate => AppVersion.IsOlderThan(configuration.UpdateManager?.ForceUpdate?.ToAppVersion);

    public string? VersionToUpdateTo => GetUpdateVersionInfo(GetUpdateVersion())?.Version;

    public bool ShownUpdatePromptThisSession { get; set; }

    public static int GetAndroidAPI() => ApplicationUtils.AndroidAPILevel;

    public string? GetUpdateVersion() =>
        configuration.UpdateManager switch
        {
            { ForceUpdate.ToAppVersion: { Length: > 0 } forced } => forced,
            { RequestUpdate.ToAppVersion: { Length: > 0 } requested } => requested,
            _ => null,
        };

    public UpdateManagerVersionInfo? GetUpdateVersionInfo(string? version) =>
        string.IsNullOrEmpty(version) ? null : configuration.UpdateManager?.Versions?.GetValueOrDefault(version);

    public bool CanShowUpdatePrompt(bool atPreferredLocationInApp, [NotNullWhen(false)] out string? reason)
    {
        reason = GetUpdateVersionInfo(GetUpdateVersion()) switch
        {
            _ when configuration.UpdateManager is null => "No config found",
            null => "No update version info found",
            var info when !AppVersion.IsOlderThan(info.Version) => "Not an older version than the update",
            var info when IsBelowMinimumOSVersion(info) => "Below the minimum OS requirements",
            _ => null,
        };
        return reason is null;
    }

    private static bool IsBelowMinimumOSVersion(UpdateManagerVersionInfo info)
    {
        var level = GetAndroidAPI();
        Log.D($"minimum OS version: {info.MinAndroidAPI}, currentVersion: {level}");
        return level > 0 && level < info.MinAndroidAPI;
    }
}
