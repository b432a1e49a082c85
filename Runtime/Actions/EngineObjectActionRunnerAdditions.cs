/*
 * Forwards queueing calls on an object or component to one runner, found or created by
 * GetActionRunner. A runner already present keeps its own settings, so whether new steps wait
 * their turn or run in parallel depends on it.
 */
namespace Lattix.Actions;

/// <summary>Queues steps on any scene object; one that has no runner gets one for as long as there is something to run.</summary>
public static class EngineObjectActionRunnerAdditions
{
    public static ActionRunner GetActionRunner(this SceneObject obj)
    {
        // Searches from the last component back. Destroyed is checked as well because a runner
        // sets it just before destroying itself, and a step queued on it after that would be lost.
        for (var i = obj.Components.Count - 1; i >= 0; i--)
        {
            if (obj.Components[i] is ActionRunner { Destroyed: false, IsDestroyed: false } runner)
                return runner;
        }

        // This runner removes itself after an update that leaves its queue empty, so fetch it anew
        // rather than keeping it.
        return obj.AddComponent(new ActionRunner { DisposeOnFinish = true });
    }

    public static ActionRunner GetActionRunner(this Component obj) => obj.SceneObject.GetActionRunner();

    /// <inheritdoc cref="ActionRunner.AddAction(IAction, bool)"/>
    public static void AddAction(this SceneObject obj, IAction action, bool compositeWithLastAction = false) =>
        obj.GetActionRunner().AddAction(action, compositeWithLastAction);

    /// <inheritdoc cref="ActionRunner.AddAction(IAction, bool)"/>
    public static void AddAction(this Component obj, IAction action, bool compositeWithLastAction = false) =>
        obj.SceneObject.AddAction(action, compositeWithLastAction);

    public static void AddAction(this SceneObject obj, RunnableAction.DoAction action) => obj.GetActionRunner().AddAction(action);

    public static void AddAction(this Component obj, RunnableAction.DoAction action) => obj.SceneObject.AddAction(action);

    public static void AddWait(this SceneObject obj, float duration) => obj.GetActionRunner().AddWait(duration);

    public static void AddWait(this Component obj, float duration) => obj.SceneObject.AddWait(duration);

    /// <summary>
    /// Has no effect on a runner with an empty queue, including one created by this call.
    /// </summary>
    public static void AddBreakPoint(this SceneObject obj) => obj.GetActionRunner().AddBreakPoint();

    public static void AddBreakPoint(this Component obj) => obj.SceneObject.AddBreakPoint();
}
