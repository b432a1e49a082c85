using System.Diagnostics;

namespace Benchmarks;

/// <summary>Times small pieces of work so that the machine's other business does not count.</summary>
public static class Timing
{
    private const int Rounds = 15;
    private const double RoundMilliseconds = 60.0;

    /// <summary>Microseconds that one call takes in the best of several rounds.</summary>
    public static double Measure(Action work)
    {
        var calls = 1;
        while (Time(work, calls) < RoundMilliseconds)
            calls *= 2;

        return Enumerable.Range(0, Rounds).Min(_ => Time(work, calls)) * 1000.0 / calls;
    }

    /// <summary>Bytes that one call allocates once everything is warm.</summary>
    public static double MeasureAllocation(Action work, int calls = 100)
    {
        work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < calls; i++)
            work();
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / calls;
    }

    private static double Time(Action work, int calls)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < calls; i++)
            work();
        return watch.Elapsed.TotalMilliseconds;
    }
}
