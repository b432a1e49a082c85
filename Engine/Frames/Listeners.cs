namespace Engine.Frames;

/// <summary>Raises events whose listeners do not depend on each other: an exception in one is logged and stops nothing else.</summary>
internal static class Listeners
{
    public static void CallAll(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, listener.Target);
            }
        }
    }

    public static void CallAll<T>(this Action<T>? listeners, T argument)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(argument);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, listener.Target);
            }
        }
    }
}
