/*
 * Shows each part of the performance score beside its weight and raw hardware value, then the
 * graphics card and its family. The constructor takes the figures once and adds them as fixed
 * text, so newer figures need a new screen.
 */
using Lattix.DesignConsole;
using PDLX.Menu;

namespace PDLX.DesignConsole.Picture;

/// <summary>Shows the figures by which the game chooses its default graphics quality.</summary>
public sealed class DesignConsoleDevicePerformanceScreen : DesignConsoleScreen
{
    public DesignConsoleDevicePerformanceScreen()
        : base("Device Performance Score")
    {
        var hardware = World.Current.Platform.Hardware;
        var score = DevicePerformanceScore.Compute(out var frequency, out var cores, out var memory);
        AddText($"<b>cpuFreq</b>:   {frequency:F3}  (w={DevicePerformanceScore.WeightCpuFreq:F3}, raw={hardware.ProcessorMegahertz} MHz)");
        AddText($"<b>coreCount</b>: {cores:F3}  (w={DevicePerformanceScore.WeightCoreCount:F3}, raw={hardware.ProcessorCount})");
        AddText($"<b>ram</b>:       {memory:F3}  (w={DevicePerformanceScore.WeightRam:F3}, raw={hardware.MemoryMegabytes} MB)");
        AddText($"<b>Score</b>:     {score:F3}");
        AddSpace();
        AddText($"<b>GPU</b>:       {World.Current.Rendering.Device?.CardName}");
        AddText($"<b>Family</b>:    {DescribeFamily(score)}");
    }

    private static string DescribeFamily(float score)
    {
        // Without a recognised family neither of the checks below is made, whatever the score.
        if (!AndroidDefaultGraphicsQuality.TryGetGpuFamily(out var family, out var model))
            return "unrecognized";

        // The order decides which remark wins: a card that meets both conditions shows only
        // "[WEAK]", and the score is looked at only for cards that are not weak.
        var remark =
            AndroidDefaultGraphicsQuality.IsWeakGpuGeneration() ? "  [WEAK]"
            : AndroidDefaultGraphicsQuality.IsInflatedScoreOnSd845ClassGpu(score) ? "  [inflated score]"
            : "";
        return $"{family} {model}{remark}";
    }
}
