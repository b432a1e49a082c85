/*
 * Builds a JSON text of memory figures and hands it to the crash reporter as custom keys.
 * LogSnapshot and Sample both take it from GetSnapshot, which joins the native plugin's figures
 * with the runtime's, and pass it to UpdateKeys, which replaces the latest values and moves the
 * peak when it is exceeded. Init connects the triggers: low memory leads to LogSnapshot, and the
 * MemorySampler component calls Sample.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Lattix.Util.Device;

namespace Lattix.Util.Diagnostics;

/// <summary>Keeps crash reports up to date with the memory in use, now and at its peak, and with what the game was doing then.</summary>
public static partial class MemoryStatsBridge
{
    private const long BytesPerMb = 1024 * 1024;
    private const long BytesPerPixel = 4;

    /// <summary>
    /// Call it once: a further call would add another subscription and another sampler.
    /// </summary>
    public static void Init()
    {
        World.Current.MemoryRanLow += OnLowMemory;
        World.Current.Scenes.Persistent.Create(nameof(MemorySampler)).AddComponent<MemorySampler>();
    }

    /// <summary>Takes all figures and writes them to the logs.</summary>
    public static void LogSnapshot(string phase)
    {
        var snapshot = GetSnapshot(light: false, out var metricMb);
        CrashReporter.Log($"[mem] {phase} {snapshot}");
        UpdateKeys(phase, snapshot, metricMb);
        Log.D($"[mem] {phase} {snapshot}");
    }

    /// <summary>Takes the figures that cost little.</summary>
    public static void Sample(string phase)
    {
        var snapshot = GetSnapshot(light: true, out var metricMb);
        UpdateKeys(phase, snapshot, metricMb);
    }

    /// <param name="metricMb">The process's memory, or what the runtime has reserved when the system does not tell.</param>
    public static string GetSnapshot(bool light, out long metricMb)
    {
        var fragment = GetEngineFragment(out metricMb);
        // An empty text, as after a failed read, does not match; the engine's figures then form
        // the whole object.
        if (AskSystem(light) is not [_, .., '}'] system)
            return $"{{{fragment}}}";

        // A missing or zero figure leaves metricMb at the runtime's committed memory.
        if (ExtractLong(system) is >= 1 and var residentMb)
            metricMb = residentMb;
        // Reopens the system's object by dropping its closing brace: {"rssMb":300} becomes
        // {"rssMb":300,"engineTotalMb":...}.
        return $"{system[..^1]},{fragment}}}";
    }

    private static void OnLowMemory() => LogSnapshot("low-memory");

    private static string AskSystem(bool light)
    {
        try
        {
            return light ? NativePlugin.Current.GetLightMemorySnapshotJson() : NativePlugin.Current.GetMemorySnapshotJson();
        }
        catch (Exception failure)
        {
            Log.E($"[mem] Failed to read Android memory snapshot: {failure}");
            return "";
        }
    }

    private static void UpdateKeys(string phase, string snapshot, long metricMb)
    {
        CrashReporter.SetCustomKey("mem_last_phase", phase);
        CrashReporter.SetCustomKey("mem_last", snapshot);
        var peak = World.State<Peak>();
        // An equal value keeps the earlier peak and its phase, and the three peak keys change
        // together so that they describe the same moment.
        if (metricMb <= peak.Mb)
            return;

        peak.Mb = metricMb;
        CrashReporter.SetCustomKey("mem_peak_mb", metricMb.ToString(CultureInfo.InvariantCulture));
        CrashReporter.SetCustomKey("mem_peak_phase", phase);
        CrashReporter.SetCustomKey("mem_peak", snapshot);
    }

    private static string GetEngineFragment(out long reservedMb)
    {
        var memory = GC.GetGCMemoryInfo();
        reservedMb = memory.TotalCommittedBytes / BytesPerMb;
        return $"\"engineTotalMb\":{memory.HeapSizeBytes / BytesPerMb},\"engineReservedMb\":{reservedMb},"
            + $"\"engineManagedMb\":{GC.GetTotalMemory(false) / BytesPerMb},\"texMb\":{TextureBytes() / BytesPerMb}";
    }

    /// <summary>
    /// An estimate from the dimensions alone: 1024 by 1024 counts as 4 MB whatever the format,
    /// without mip levels. The cast comes first so that the product cannot overflow an int.
    /// </summary>
    private static long TextureBytes() =>
        GraphicsAsset.FindLoaded<Texture>().Sum(static texture => (long)texture.Width * texture.Height * BytesPerPixel);

    /// <summary>
    /// Without a match the group is empty, parsing fails and the result is 0.
    /// </summary>
    private static long ExtractLong(string json) =>
        long.TryParse(ResidentMb().Match(json).Groups[1].Value, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>
    /// The opening quote keeps "peakRssMb" from matching; no space may follow the colon.
    /// </summary>
    [GeneratedRegex("\"rssMb\":(\\d+)")]
    private static partial Regex ResidentMb();

    private sealed class Peak
    {
        public long Mb { get; set; }
    }
}
