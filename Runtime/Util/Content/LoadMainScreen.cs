using System.Collections;
using Lattix.Analytics;
using Lattix.DesignConsole.Screens.Logging;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Diagnostics;

namespace Lattix.Util.Content;

/// <summary>Stands in the very first scene: it has the device identified, and opens the scene with which the game starts.</summary>
public sealed class LoadMainScreen : Component
{
    /// <summary>Sent with this component to all components of its object right before the scene changes.</summary>
    public const string WillLoadInitialSceneMessage = "WillLoadInitialScene";

    public string SceneName { get; set; } = "";

    protected override void Start()
    {
        if (!SlowStartupDetection.SlowStartupDetectionBegun(SlowStartupDetection.CheckPoint.AppLaunchStart))
            SlowStartupDetection.BeginSlowStartupDetection(SlowStartupDetection.CheckPoint.AppLaunchStart);
        LogCapture.InitializeReadingLogs();
        DeviceUID.CacheDeviceUIDNow();
        Log.D($"Running on device {World.Platform.DeviceModel}, system {ApplicationUtils.OSVersion}");
        UserFunnelLogger.AppLaunch();
        LattixAnalyticsEvents.AppLaunchStarted();
        SlowStartupDetection.EndSlowStartupDetection(SlowStartupDetection.CheckPoint.AppLaunchStart, sendReport: false);
        SlowStartupDetection.BeginSlowStartupDetection(SlowStartupDetection.CheckPoint.AppLaunchSuccessful);
        StartRoutine(LoadWhenIdentified());
    }

    private IEnumerator LoadWhenIdentified()
    {
        // At least one frame, so that the player sees this scene while the next one is built.
        do yield return null;
        while (DeviceUID.GetDeviceUIDNonBlocking() is null);

        SceneObject.SendMessage(WillLoadInitialSceneMessage, this);
        try
        {
            World.Scenes.Load(SceneName);
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            StartupFailure.Show(failure);
        }
    }
}
