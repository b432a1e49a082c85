using Lattix.Startup;
using Lattix.Util.Encodings;

namespace Lattix.Util.Device;

/// <summary>Tells whether this machine may use developer features. One launch with the access code enables them permanently.</summary>
public static class TestDevice
{
    /// <summary>The argument of the program that the access code follows.</summary>
    public const string AccessCodeArgument = "--access-code";

    private const string PreferenceKey = "isATestDevice";

    private static bool? isTestDevice;

    public static bool IsTestDevice() => isTestDevice ??= World.Current.Preferences.GetInt(PreferenceKey) == 1 || TryUnlock();

    internal static void Reset() => isTestDevice = null;

    private static bool TryUnlock()
    {
        var code = World.Current.Platform.LaunchArguments.SkipWhile(argument => argument != AccessCodeArgument).ElementAtOrDefault(1);
        if (
            code is null
            || HashUtil.CalculateMd5Hash(code) != DeploymentSettings.Read<TestDeviceSettings>(TestDeviceSettings.Section).AccessCodeDigest
        )
            return false;

        Log.D("Enabling cheats");
        World.Current.Preferences.Set(PreferenceKey, 1);
        return true;
    }
}
