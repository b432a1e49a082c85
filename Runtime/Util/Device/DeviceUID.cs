using Lattix.Util.Encodings;

namespace Lattix.Util.Device;

/// <summary>The ids by which this device is known.</summary>
/// <param name="ID">The name of an id, a colon, and the id itself.</param>
public sealed record DeviceUID(string ID)
{
    /// <summary>Starts the lookup, which may take a while.</summary>
    public static void CacheDeviceUIDNow() => DeviceUIDHelperAndroid.CacheDeviceUIDNow();

    /// <summary>Null until the lookup has ended; starts it if nobody has.</summary>
    public static DeviceUID? GetDeviceUIDNonBlocking() =>
        DeviceUIDHelperAndroid.GetCachedDeviceUID() is { } found ? new DeviceUID(found.ID) : null;

    /// <summary>Waits for the lookup.</summary>
    public static DeviceUID GetCachedDeviceUID() => new(DeviceUIDHelperAndroid.GetCacheDeviceUIDNow().ID);

    public static string? GetStandardDeviceID() => GetAndroidID();

    public static string? GetAndroidID() => DeviceUIDHelperAndroid.GetAndroidID();

    public static string? GetVid() => GetAndroidID();

    /// <summary>The ID under which an ad network recognises this device as a test device.</summary>
    public static string GetAdNetworkTestDeviceID() => HashUtil.CalculateMd5Hash(GetAndroidID()!);

    /// <summary>Every id that is known, by its name.</summary>
    public static IReadOnlyDictionary<string, string> GetAllDeviceIDs() => DeviceUIDHelperAndroid.GetAllIDs();
}
