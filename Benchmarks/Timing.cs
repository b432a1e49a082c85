using System.Diagnostics;

namespace Benchmarks;

/// <summary>Times small pieces of work so that the machine's other business does not count.</summary>
public static class Timing
{
    private const int Rounds = 15;
    private const double RoundMilliseconds = 60.0;

    /// <summary>Short enough that some rounds run undisturbed on a busy machine.</summary>
    private const double ComparedRoundMilliseconds = 2.0;

    /// <summary>Long enough for the runtime to finish optimising both sides.</summary>
    private static readonly TimeSpan ComparisonLength = TimeSpan.FromSeconds(6);

    /// <summary>Microseconds that one call takes in the best of several rounds.</summary>
    public static double Measure(Action work)
    {
        var calls = CountCalls(work, RoundMilliseconds);

        return Enumerable.Range(0, Rounds).Min(_ => Time(work, calls)) * 1000.0 / calls;
    }

    /// <summary>Microseconds a call of each. Their rounds alternate, so that both meet the same warm-up and the same load.</summary>
    public static (double First, double Second) Compare(Action first, Action second)
    {
        var (firstCalls, secondCalls) = (CountCalls(first, ComparedRoundMilliseconds), CountCalls(second, ComparedRoundMilliseconds));
        var (firstBest, secondBest) = (double.MaxValue, double.MaxValue);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < ComparisonLength; )
        {
            firstBest = Math.Min(firstBest, Time(first, firstCalls));
            secondBest = Math.Min(secondBest, Time(second, secondCalls));
        }

        return (firstBest * 1000.0 / firstCalls, secondBest * 1000.0 / secondCalls);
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

    private static int CountCalls(Action work, double milliseconds)
    {
        work();
        var calls = 1;
        while (Time(work, calls) < milliseconds)
            calls *= 2;
        return calls;
    }

    private static double Time(Action work, int calls)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < calls; i++)
            work();
        return watch.Elapsed.TotalMilliseconds;
    }
}
