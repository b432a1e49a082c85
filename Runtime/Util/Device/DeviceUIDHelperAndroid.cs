namespace Lattix.Util.Device;

/// <summary>
/// Looks up the IDs of this device. The advertising ID can be slow, so it is fetched once in the background. Without one, an ID generated
/// at the first launch is used.
/// </summary>
public static class DeviceUIDHelperAndroid
{
    private const string DevIDPrefKey = "devid";

    private static State Current => World.State<State>();

    /// <summary>Has an effect only once.</summary>
    public static void CacheDeviceUIDNow()
    {
        var current = Current;
        lock (current)
        {
            if (current.Lookup is not null)
                return;

            var devID = GetDevID();
            current.Lookup = Task.Run(() => Find(devID));
        }
    }

    public static DeviceUID? GetCachedDeviceUID()
    {
        CacheDeviceUIDNow();
        return Current.Lookup is { IsCompleted: true } done ? done.Result : null;
    }

    /// <summary>Waits for the lookup.</summary>
    public static DeviceUID GetCacheDeviceUIDNow()
    {
        // Preferences must be read on the main thread.
        if (Current.Lookup is null)
            ThreadingUtil.Instance.RunOnEngineMainThread(CacheDeviceUIDNow, waitForCompletion: true);
        return Current.Lookup!.GetAwaiter().GetResult();
    }

    public static string? GetAndroidID() => NativePlugin.Current.AndroidID;

    /// <summary>The id that the game gave this device.</summary>
    public static string GetDevID()
    {
        var preferences = World.Current.Preferences;
        var id = preferences.GetString(DevIDPrefKey);
        if (id.Length > 0)
            return id;

        id = Guid.NewGuid().ToString();
        preferences.Set(DevIDPrefKey, id);
        preferences.Save();
        return id;
    }

    public static string? GetSigID() => NativePlugin.Current.SignatureID;

    /// <summary>Every id that is known, by its name; none at all when one of them can't be read.</summary>
    public static IReadOnlyDictionary<string, string> GetAllIDs()
    {
        try
        {
            return CollectIDs();
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return new Dictionary<string, string>();
        }
    }

    /// <summary>Lets the next request look again.</summary>
    public static void Forget() => Current.Lookup = null;

    private static OrderedDictionary<string, string> CollectIDs()
    {
        var device = GetCacheDeviceUIDNow();
        var ids = new OrderedDictionary<string, string>();
        Add("androidID", GetAndroidID());
        if (device.IsUsingAdvertisingID && device.ID.Split(':', 2) is [var name, var id])
            Add(name, id);
        Add("androidDevID", GetDevID());
        Add("androidSigID", GetSigID());
        return ids;

        void Add(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                ids[key] = value;
        }
    }

    private static DeviceUID Find(string devID)
    {
        try
        {
            if (NativePlugin.Current.AdvertisingID is { Length: > 0 } advertisingID)
                return new DeviceUID(true, $"androidAdID:{advertisingID}");
        }
        catch (Exception failure)
        {
            Log.E($"Error getting Advertising ID {failure}");
        }

        return new DeviceUID(false, $"androidID:{devID}");
    }

    /// <param name="ID">"androidAdID:" and the advertising id, or "androidID:" and the id that the game gave.</param>
    public sealed record DeviceUID(bool IsUsingAdvertisingID, string ID);

    private sealed class State
    {
        public Task<DeviceUID>? Lookup { get; set; }
    }
}
