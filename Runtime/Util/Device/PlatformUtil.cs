namespace Lattix.Util.Device;

public enum TargetPlatform
{
    Android,
    IPhone,
    Other,
}

/// <summary>Names the platform and its ids. The services know this game as one for Android, also on a desktop.</summary>
public static class PlatformUtil
{
    /// <summary>Whether the code runs in an editor and not in the game.</summary>
    public static bool IsEditor => false;

    public static TargetPlatform GetTargetPlatform() => TargetPlatform.Android;

    public static string GetPlatformString() => "Android";

    public static string GetDeviceIDName() => "androidID";

    public static string GetAdIDName() => "androidAdID";

    /// <summary>The advertising id, or the id that the game gave this device when there is none.</summary>
    public static string GetAdID()
    {
        var id = DeviceUID.GetCachedDeviceUID().ID;
        return id[(id.IndexOf(':') + 1)..];
    }
}
