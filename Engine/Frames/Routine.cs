using System.Collections;

namespace Engine.Frames;

/// <summary>A sequence of steps that runs over several frames.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> steps = new();
    private readonly TaskCompletionSource completion = new();
    private readonly FrameClock clock;
    private object? awaited;
    private double waitUntil;
    private long awaitedSinceFrame = -1;
    private bool isStepping;

    internal Routine(object? host, IEnumerator first, FrameClock clock)
    {
        Host = host;
        this.clock = clock;
        steps.Push(first);
    }

    public bool IsDone { get; private set; }

    /// <summary>Completes when the routine ends, also when it was stopped.</summary>
    public Task Completion => completion.Task;

    internal object? Host { get; }

    internal RoutineMoment Moment =>
        awaited switch
        {
            WaitForFixedStep => RoutineMoment.FixedStep,
            WaitForEndOfFrame => RoutineMoment.EndOfFrame,
            _ => RoutineMoment.Frame,
        };

    /// <summary>Stops the routine. Called from inside it, the current step still finishes.</summary>
    public void Stop()
    {
        if (IsDone)
            return;

        IsDone = true;
        if (!isStepping)
            DisposeSteps();
        completion.TrySetResult();
    }

    /// <summary>Runs up to the next wait, if the current one is over.</summary>
    internal void Advance()
    {
        if (IsDone || isStepping || !IsWaitOver())
            return;

        awaited = null;
        isStepping = true;
        try
        {
            while (!IsDone && Step()) { }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure, Host);
            Stop();
        }
        finally
        {
            isStepping = false;
            if (IsDone)
                DisposeSteps();
        }
    }

    /// <summary>True when the next step may follow at once.</summary>
    private bool Step()
    {
        var current = steps.Peek();
        if (!current.MoveNext())
        {
            steps.Pop();
            (current as IDisposable)?.Dispose();
            if (steps.Count == 0)
                Stop();
            return true;
        }

        if (current.Current is IEnumerator nested)
        {
            steps.Push(nested);
            return true;
        }

        awaited = current.Current;
        awaitedSinceFrame = clock.FrameCount;
        waitUntil = awaited switch
        {
            WaitSeconds wait => clock.Time + wait.Seconds,
            WaitRealSeconds wait => clock.RealTimeSinceStart + wait.Seconds,
            _ => 0.0,
        };
        return false;
    }

    private bool IsWaitOver() =>
        awaited switch
        {
            null => clock.FrameCount > awaitedSinceFrame,
            WaitSeconds => clock.Time >= waitUntil,
            WaitRealSeconds => clock.RealTimeSinceStart >= waitUntil,
            WaitUntil wait => wait.IsMet(),
            Task task => task.IsCompleted,
            Routine routine => routine.IsDone,
            _ => true,
        };

    private void DisposeSteps()
    {
        while (steps.TryPop(out var rest))
            (rest as IDisposable)?.Dispose();
    }
}

/// <summary>When in a frame a waiting routine may go on.</summary>
internal enum RoutineMoment
{
    Frame,
    FixedStep,
    EndOfFrame,
}
