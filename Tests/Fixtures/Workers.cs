using System.Diagnostics;

namespace Tests;

/// <summary>Loads, requests and the in-memory server all run on the thread pool; when it is idle, their results are in.</summary>
public static class Workers
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(2);

    [ThreadStatic]
    private static bool isServingTests;

    private static bool AreBusy
    {
        get
        {
            ThreadPool.GetMaxThreads(out var most, out _);
            ThreadPool.GetAvailableThreads(out var free, out _);

            // The test runner starts every test on a thread of the pool; a benchmark has the main thread.
            var takenByTest = Thread.CurrentThread.IsThreadPoolThread || isServingTests ? 1 : 0;
            return most - free > takenByTest || ThreadPool.PendingWorkItemCount > 0;
        }
    }

    /// <summary>Call it on a thread that runs tests while their own threads, which belong to the pool, wait for it.</summary>
    public static void ServeTests() => isServingTests = true;

    public static void WaitUntilIdle()
    {
        var began = Stopwatch.GetTimestamp();
        for (var spinner = new SpinWait(); AreBusy; spinner.SpinOnce())
            Assert.True(Stopwatch.GetElapsedTime(began) < LongestWait, "Work on the thread pool does not end.");
    }
}
