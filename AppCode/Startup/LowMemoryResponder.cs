using System.Globalization;
using Lattix.Util.Diagnostics;

namespace PDLX.Startup;

/// <summary>Frees the assets that nothing uses any more when memory runs low: never during a race, and at most every ten seconds.</summary>
public static class LowMemoryResponder
{
    private const double MinSecondsBetweenUnloads = 10.0;

    private static int lowMemoryCount;
    private static double lastUnloadTime;
    private static Task unload = Task.CompletedTask;
    private static bool isSuspended;

    public static void Initialize()
    {
        lowMemoryCount = 0;
        lastUnloadTime = double.NegativeInfinity;
        unload = Task.CompletedTask;
        isSuspended = false;
        World.Current.MemoryRanLow -= OnLowMemory;
        World.Current.MemoryRanLow += OnLowMemory;
    }

    public static void Suspend() => isSuspended = true;

    public static void Resume() => isSuspended = false;

    private static void OnLowMemory()
    {
        lowMemoryCount++;
        CrashReporter.SetCustomKey("low_memory_count", lowMemoryCount.ToString(CultureInfo.InvariantCulture));
        var now = World.Current.Clock.RealTimeSinceStart;
        if (isSuspended || !unload.IsCompleted || now - lastUnloadTime < MinSecondsBetweenUnloads)
            return;

        lastUnloadTime = now;
        CrashReporter.Log($"[mem] lowMemory #{lowMemoryCount}: unloading unused assets");
        AsyncUtil.FireAndForget(unload = UnloadAsync());
    }

    /// <summary>Assets give their native memory back when they are finalized; the second collection frees what they held.</summary>
    private static async Task UnloadAsync()
    {
        GC.Collect();
        await Task.Run(GC.WaitForPendingFinalizers);
        GC.Collect();
        MemoryStatsBridge.LogSnapshot("post-low-memory-unload");
    }
}
