using System.Collections;
using System.Runtime.CompilerServices;

namespace Lattix.Util.Objects;

/// <summary>Lets a component call its methods later, and take that back by naming the method.</summary>
public static class ManagedBehaviourExtensions
{
    private static readonly ConditionalWeakTable<Component, Dictionary<Action, Routine>> Calls = [];

    /// <param name="time">Seconds of game time.</param>
    public static void Invoke(this Component behavior, Action method, float time) => behavior.InvokeRepeating(method, time, 0f);

    /// <param name="time">Seconds of game time before the first call.</param>
    /// <param name="repeatRate">Seconds between two calls; 0 or less calls once.</param>
    public static void InvokeRepeating(this Component behavior, Action method, float time, float repeatRate) =>
        Calls.GetOrCreateValue(behavior)[method] = behavior.StartRoutine(CallLater(method, time, repeatRate));

    public static void CancelInvoke(this Component behavior, Action method)
    {
        if (!Calls.TryGetValue(behavior, out var calls))
            return;

        if (calls.Remove(method, out var routine))
            routine.Stop();
        if (calls.Count == 0)
            Calls.Remove(behavior);
    }

    private static IEnumerator CallLater(Action method, float time, float repeatRate)
    {
        yield return new WaitSeconds(time);
        method();
        var pause = new WaitSeconds(repeatRate);
        while (repeatRate > 0f)
        {
            yield return pause;
            method();
        }
    }
}
