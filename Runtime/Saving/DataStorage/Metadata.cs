using Lattix.GameData;
using Lattix.Saving.Serialization;
using Lattix.Util.Device;

namespace Lattix.Saving.DataStorage;

/// <summary>When, where and by which version of the game a record was saved.</summary>
public sealed class Metadata
{
    public Metadata() { }

    /// <param name="buildNumber">Negative for the number of the running build.</param>
    public Metadata(int currentAppVersion, int minAppVersion, int buildNumber = -1)
    {
        SaveDate = World.Time.GetUtcNow().UtcDateTime;
        SavingDeviceName = DeviceNameAtLaunch;
        AppVersion = currentAppVersion;
        MinAppVersion = minAppVersion;
        SavingDeviceID = DeviceIDAtLaunch;
        BuildNumber = buildNumber < 0 ? BuildInfo.BuildNumber : buildNumber;
    }

    public static string DeviceNameAtLaunch => World.State<Device>().Name;

    public static string DeviceIDAtLaunch => World.State<Device>().ID;

    /// <summary>In UTC.</summary>
    public DateTime SaveDate { get; set; }

    [NeverNull]
    public string SavingDeviceName { get; set; } = "";

    /// <summary>A version code: 1.2.3 is 10203.</summary>
    public int AppVersion { get; set; }

    /// <summary>The code of the oldest version that may load the record.</summary>
    public int MinAppVersion { get; set; }

    [NeverNull]
    public string SavingDeviceID { get; set; } = "";

    public int BuildNumber { get; set; }

    /// <summary>Notes the name and ID of this device for all records saved from now on.</summary>
    public static void RecordDevice()
    {
        var (platform, device) = (World.Current.Platform, World.State<Device>());
        device.Name = platform.DeviceName is "" or "<unknown>" ? platform.DeviceModel : platform.DeviceName;
        device.ID = DeviceUID.GetStandardDeviceID() ?? "";
    }

    public override string ToString() =>
        $"[Metadata: SaveDate={SaveDate}, SavingDeviceName={SavingDeviceName}, SavedDeviceID={SavingDeviceID} AppVersion={AppVersion}, "
        + $"MinAppVersion={MinAppVersion}, BuildNumber={BuildNumber}]";

    private sealed class Device
    {
        public string Name { get; set; } = "Error, Uninitialized";

        public string ID { get; set; } = "";
    }
}
