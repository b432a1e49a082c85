/*
 * Holds the handlers of an event in two arrays, those bound by a template and those added by
 * running code, and raises both in turn. Derived events pass typed delegates to BindAny, AddAny
 * and RemoveAny, which store them untyped. Their Invoke hands Tell a callback that casts each
 * entry back and calls it.
 */
namespace Engine.UI;

/// <summary>The two lists behind an event of a control.</summary>
public abstract class UiEventBase : ICopiedWithObject
{
    // Both lists are replaced and never changed, so handlers can be added and removed while the event is raised.
    private object[] bound = [];
    private object[] listeners = [];

    private protected UiEventBase() { }

    /// <summary>Removes all listeners; bound handlers stay.</summary>
    public void Clear() => listeners = [];

    object ICopiedWithObject.CopyFor(Func<object?, object?> translate)
    {
        // CreateEmpty keeps the derived type. Listeners are left out, so the copy starts with
        // bound handlers only.
        var copy = CreateEmpty();
        copy.bound = [.. bound.Select(reaction => translate(reaction)!)];
        return copy;
    }

    object ICopiedWithObject.CopyForTemplate(Func<object?, object?> translate)
    {
        var copy = (UiEventBase)((ICopiedWithObject)this).CopyFor(translate);
        copy.listeners = [.. listeners.Select(listener => translate(listener)!)];
        return copy;
    }

    private protected abstract UiEventBase CreateEmpty();

    private protected void BindAny(object reaction) => bound = [.. bound, reaction];

    private protected void AddAny(Delegate listener) => listeners = [.. listeners, listener];

    /// <summary>
    /// The last equal entry goes: removing a from [a, b, a] leaves [a, b]. Delegates are equal by
    /// target and method, and an unknown listener changes nothing.
    /// </summary>
    private protected void RemoveAny(Delegate listener)
    {
        var place = Array.LastIndexOf(listeners, listener);
        if (place >= 0)
            listeners = [.. listeners[..place], .. listeners[(place + 1)..]];
    }

    private protected void Tell<T>(Action<object, T> call, T value)
    {
        // Both arrays are read before the first call, so a listener added by a bound handler is
        // first called at the next raise.
        var (boundNow, listenersNow) = (bound, listeners);
        TellAll(boundNow, call, value);
        TellAll(listenersNow, call, value);
    }

    private static void TellAll<T>(object[] reactions, Action<object, T> call, T value)
    {
        foreach (var reaction in reactions)
        {
            try
            {
                call(reaction, value);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, (reaction as Delegate)?.Target);
            }
        }
    }
}
