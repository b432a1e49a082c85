/*
 * Writes build data, platform identifiers and service IDs as fixed lines when OnPush runs. The
 * analytics ID and the save backing may be absent, so those two lines are guarded.
 */
using Lattix.GameData;
using Lattix.IDs;
using Lattix.Saving;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Names the build, and the IDs under which the device and the player are known.</summary>
public sealed class DesignConsoleVersionInfoScreen() : DesignConsoleScreen("Version Information")
{
    public override void OnPush()
    {
        var platform = World.Current.Platform;
        AddText($"{platform.ProductName} v. {platform.AppVersion} (build {BuildInfo.BuildNumber})");
        AddText($"Bundle: {platform.PackageId}");
        AddText($"Build name: {BuildInfo.BuildName}");
        AddText($"Built on {BuildInfo.BuildDate} by {BuildInfo.BuildComputer}");
        AddText($"Branch: {BuildInfo.Branch}");
        AddText($"Commit: {BuildInfo.Commit}");
        AddText($"Engine Version: {typeof(World).Assembly.GetName().Version}");
        AddText($"Store: {BuildInfo.Store}");
        // The pattern fails for a null UID and for a null or empty ID alike, and each case gives
        // the text for an uninitialized ID.
        AddText(
            DeviceUID.GetCachedDeviceUID() is { ID: { Length: > 0 } id }
                ? $"Analytics device ID: {id}"
                : "Analytics device ID not initialized"
        );
        AddText($"Vornick Device ID: {VornickIDs.VornickDeviceID}");
        AddText($"Vornick Global ID: {VornickIDs.VornickGlobalID}");
        // The line needs an existing manager with a backing, a non-null IdName and a successful
        // CanSync. The pattern must come first, because it assigns the backing that CanSync is
        // called on.
        if (AbstractSaveManager.AbstractInstance?.Backing is { IdName: { } name } backing && backing.CanSync(out _))
            AddText($"{name}: {backing.SavingId}");
    }
}
