using Lattix.Startup;
using Lattix.Util.Encodings;

namespace Lattix.Util.Device;

/// <summary>Tells whether this machine may use developer features. One launch with the access code enables them permanently.</summary>
public static class TestDevice
{
    /// <summary>The argument of the program that the access code follows.</summary>
    public const string AccessCodeArgument = "--access-code";

    private const string PreferenceKey = "isATestDevice";

    public static bool IsTestDevice() => World.State<State>().IsTestDevice;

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

    private sealed class State
    {
        public bool IsTestDevice { get; } = World.Current.Preferences.GetInt(PreferenceKey) == 1 || TryUnlock();
    }
}
