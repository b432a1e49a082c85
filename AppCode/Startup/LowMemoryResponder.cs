using System.Globalization;
using Lattix.Util.Diagnostics;

namespace PDLX.Startup;

/// <summary>Frees the assets that nothing uses any more when memory runs low: never during a race, and at most every ten seconds.</summary>
public static class LowMemoryResponder
{
    private const double MinSecondsBetweenUnloads = 10.0;

    private static State Current => World.State<State>();

    public static void Initialize() => World.Current.MemoryRanLow += OnLowMemory;

    public static void Suspend() => Current.IsSuspended = true;

    public static void Resume() => Current.IsSuspended = false;

    private static void OnLowMemory()
    {
        var current = Current;
        var count = ++current.LowMemoryCount;
        CrashReporter.SetCustomKey("low_memory_count", count.ToString(CultureInfo.InvariantCulture));
        var now = World.Current.Clock.RealTimeSinceStart;
        if (current.IsSuspended || !current.Unload.IsCompleted || now - current.LastUnloadTime < MinSecondsBetweenUnloads)
            return;

        current.LastUnloadTime = now;
        CrashReporter.Log($"[mem] lowMemory #{count}: unloading unused assets");
        AsyncUtil.FireAndForget(current.Unload = UnloadAsync());
    }

    /// <summary>Assets give their native memory back when they are finalized; the second collection frees what they held.</summary>
    private static async Task UnloadAsync()
    {
        GC.Collect();
        await Task.Run(GC.WaitForPendingFinalizers);
        GC.Collect();
        MemoryStatsBridge.LogSnapshot("post-low-memory-unload");
    }

    private sealed class State
    {
        public int LowMemoryCount { get; set; }

        public double LastUnloadTime { get; set; } = double.NegativeInfinity;

        public Task Unload { get; set; } = Task.CompletedTask;

        public bool IsSuspended { get; set; }
    }
}
