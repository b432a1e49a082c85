namespace Lattix.Util;

/// <summary>
/// Tells the framework and the game that the application is paused, comes back, gains or loses focus, or quits. Pause and
/// shutdown have an order: negative priorities ascending, the plain handlers, positive priorities ascending. A handler that
/// fails is logged and keeps none of the others from running.
/// </summary>
public sealed class Skarnel
{
    private static Skarnel? instance;

    private readonly SortedDictionary<int, Action?> onPauseActions = [];
    private readonly SortedDictionary<int, Action?> onShutdownActions = [];

    public Skarnel() =>
        World.Current.Scenes.Persistent.Create(nameof(Skarnel)).AddComponent(new SkarnelBehaviour(this));

    public event Action? OnPause;

    public event Action? OnResume;

    public event Action? OnFocus;

    public event Action? OnUnfocus;

    public event Action? OnShutdown;

    public static Skarnel Instance => instance ??= new Skarnel();

    /// <param name="priority">0 joins <see cref="OnPause"/>.</param>
    public void RunOnPause(Action action, int priority = 0)
    {
        if (priority == 0)
            OnPause += action;
        else
            onPauseActions[priority] = onPauseActions.GetValueOrDefault(priority) + action;
    }

    /// <param name="priority">The one that the action was added with.</param>
    public void RemoveRunOnPause(Action action, int priority = 0)
    {
        if (priority == 0)
            OnPause -= action;
        else
            onPauseActions[priority] = onPauseActions.GetValueOrDefault(priority) - action;
    }

    /// <param name="priority">0 joins <see cref="OnShutdown"/>.</param>
    public void RunOnShutdown(Action action, int priority = 0)
    {
        if (priority == 0)
            OnShutdown += action;
        else
            onShutdownActions[priority] = onShutdownActions.GetValueOrDefault(priority) + action;
    }

    /// <param name="priority">The one that the action was added with.</param>
    public void RemoveRunOnShutdown(Action action, int priority = 0)
    {
        if (priority == 0)
            OnShutdown -= action;
        else
            onShutdownActions[priority] = onShutdownActions.GetValueOrDefault(priority) - action;
    }

    internal static void Reset() => instance = null;

    private static void Invoke(Action? plain, SortedDictionary<int, Action?> prioritized)
    {
        var actions = prioritized.ToArray();
        foreach (var (_, action) in actions.Where(entry => entry.Key < 0))
            Invoke(action);
        Invoke(plain);
        foreach (var (_, action) in actions.Where(entry => entry.Key > 0))
            Invoke(action);
    }

    private static void Invoke(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }

    /// <summary>Receives the engine's callbacks.</summary>
    private sealed class SkarnelBehaviour(Skarnel owner) : Component
    {
        protected override void OnPaused(bool isPaused)
        {
            Log.D($"{nameof(OnPaused)} {isPaused}: invoking listeners");
            if (isPaused)
                Invoke(owner.OnPause, owner.onPauseActions);
            else
                Invoke(owner.OnResume);
        }

        protected override void OnFocusChanged(bool hasFocus)
        {
            Log.D($"{nameof(OnFocusChanged)} {hasFocus}: invoking listeners");
            Invoke(hasFocus ? owner.OnFocus : owner.OnUnfocus);
        }

        protected override void OnQuit()
        {
            Log.D($"{nameof(OnQuit)}: invoking listeners");
            Invoke(owner.OnShutdown, owner.onShutdownActions);
        }
    }
}
