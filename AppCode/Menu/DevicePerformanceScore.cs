/*
 * Rates the device by processor clock, core count and memory. Share turns each figure into a value
 * from 0 to 1 within its range, and Compute adds them up by weight.
 */
namespace PDLX.Menu;

/// <summary>How fast the device is, from 0 to 1, as far as its figures tell.</summary>
public static class DevicePerformanceScore
{
    /// <summary>
    /// The three weights add up to 1, which keeps the total between 0 and 1.
    /// </summary>
    public const float WeightCpuFreq = 0.625f;
    public const float WeightCoreCount = 0.125f;
    public const float WeightRam = 0.25f;

    // Megahertz
    private const float CpuFreqMin = 1000f;
    private const float CpuFreqMax = 3200f;

    private const float CoreCountMin = 4f;
    private const float CoreCountMax = 8f;

    // Megabytes
    private const float RamMin = 2048f;
    private const float RamMax = 12288f;

    public static float Compute() => Compute(out _, out _, out _);

    public static float Compute(out float nCpuFreq, out float nCoreCount, out float nRam)
    {
        var hardware = World.Current.Platform.Hardware;
        nCpuFreq = Share(hardware.ProcessorMegahertz, CpuFreqMin, CpuFreqMax);
        nCoreCount = Share(hardware.ProcessorCount, CoreCountMin, CoreCountMax);
        nRam = Share(hardware.MemoryMegabytes, RamMin, RamMax);
        return (WeightCpuFreq * nCpuFreq) + (WeightCoreCount * nCoreCount) + (WeightRam * nRam);
    }

    /// <summary>
    /// Figures outside the range are clamped. 2100 MHz gives (2100 - 1000) / 2200 = 0.5 and adds
    /// 0.3125 to the score; 4 cores or fewer give 0.
    /// </summary>
    private static float Share(float value, float min, float max) => Math.Clamp((value - min) / (max - min), 0f, 1f);
}
