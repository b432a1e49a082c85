using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>Lets routines wait for tasks and tasks for routines.</summary>
public static class ThreadingUtilExtensionMethods
{
    /// <summary>Ends when the task does, whatever comes of it.</summary>
    public static IEnumerator AsCoroutine(this Task task)
    {
        if (!task.IsCompleted)
            yield return new WaitUntil(() => task.IsCompleted);
    }

    /// <summary>
    /// Runs the routine on the component. The task completes when the routine or the component ends, and at once when either is missing.
    /// </summary>
    public static Task AsTask(this IEnumerator? routine, Component? host) =>
        routine is not null && host.IsAlive() && host.SceneObject.IsActiveInHierarchy
            ? host.StartRoutine(routine).Completion
            : Task.CompletedTask;
}
