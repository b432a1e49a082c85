/*
 * Sends frame rate samples as events, but keeps the device score and the graphics quality as
 * analytics variables. Both variables are set at launch; later changes of quality arrive through
 * NotifyGraphicsQualityChanged.
 */
using Lattix.Analytics;
using PDLX.Menu;

namespace PDLX.Analytics;

/// <summary>Reports the frame rate, the device's performance score and the graphics quality.</summary>
public static class AnalyticsPerformanceEvents
{
    private const string PerfSampleEventName = "Performance Sample";
    private const string UserPropertyDevicePerfScore = "Dev Perf Score";
    private const string UserPropertyGraphicsQuality = "Gfx Quality";

    /// <summary>
    /// Read from the renderer on each use, so race events report the level in force when they are
    /// sent.
    /// </summary>
    internal static int GraphicsQualityLevel => World.Current.Rendering.Quality.LevelIndex;

    /// <param name="averageFpsLastMinute">A bucket of <see cref="AnalyticsPerformanceSampling.GetFPSBucket"/>.</param>
    public static void LogPerfSample(string averageFpsLastMinute) =>
        BackendEvents.Send(PerfSampleEventName, new() { ["avgFps1m"] = averageFpsLastMinute });

    public static void SyncPerformanceUserPropertiesOnLaunch()
    {
        SetDevicePerfScoreUserProperty(DevicePerformanceScore.Compute());
        SetGraphicsQualityUserProperty(GraphicsQualityLevel);
    }

    /// <summary>
    /// Rounds to at most two decimals and drops trailing zeros: 1.256 is rounded up in the second
    /// decimal, and 2 stays "2".
    /// </summary>
    public static void SetDevicePerfScoreUserProperty(float score) =>
        AnalyticsManager.SetVariable(UserPropertyDevicePerfScore, $"{score:0.##}");

    public static void SetGraphicsQualityUserProperty(int level) => AnalyticsManager.SetVariable(UserPropertyGraphicsQuality, $"{level}");

    public static void NotifyGraphicsQualityChanged(int level) => SetGraphicsQualityUserProperty(level);
}
