using System.Collections;

namespace Engine.Frames;

/// <summary>Advances all routines, once each per frame, in the order of their starts.</summary>
public sealed class RoutineRunner
{
    private readonly FrameClock clock;
    private readonly List<Routine> routines = [];

    internal RoutineRunner(FrameClock clock) => this.clock = clock;

    /// <param name="host">Ends the routine when it is destroyed or deactivated; null for one that belongs to nobody.</param>
    public Routine Start(object? host, IEnumerator steps)
    {
        var routine = new Routine(host, steps, clock);
        if (host is Component { SceneObject.IsActiveInHierarchy: false })
        {
            EngineLog.Error($"A routine cannot start on '{host}' while its object is inactive.", host);
            routine.Stop();
            return routine;
        }

        // Listed first, because its first step may already deactivate the host.
        routines.Add(routine);
        routine.Advance();
        return routine;
    }

    public void StopAll(object host)
    {
        // By index: the finally block of a routine may start another one.
        for (int i = 0, count = routines.Count; i < count; i++)
        {
            if (ReferenceEquals(routines[i].Host, host))
                routines[i].Stop();
        }
    }

    internal void Advance(RoutineMoment moment)
    {
        for (int i = 0, count = routines.Count; i < count; i++)
        {
            if (routines[i].Moment == moment)
                routines[i].Advance();
        }

        routines.RemoveAll(static routine => routine.IsDone);
    }
}
