using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Device;

/// <summary>
/// Tells the framework and the game that the application is paused, comes back, gains or loses focus, or quits. Pause and
/// shutdown have an order: negative priorities ascending, the plain handlers, positive priorities ascending. A handler that
/// fails is logged and keeps none of the others from running.
/// </summary>
public sealed class Skarnel
{
    private readonly PrioritizedActions pause = new();
    private readonly PrioritizedActions shutdown = new();
    private readonly Dictionary<string, NativeMessageHandler?> callbacks = [];
    private readonly Dictionary<string, NativeMessageHandler?> oneShotCallbacks = [];

    public Skarnel() => World.Current.Scenes.Persistent.Create(nameof(Skarnel)).AddComponent(new SkarnelBehaviour(this));

    /// <param name="userData">The message's details; null when it has none.</param>
    public delegate void NativeMessageHandler(IDictionary<string, object?>? userData);

    public event Action OnPause
    {
        add => pause.Add(value);
        remove => pause.Remove(value);
    }

    public event Action? OnResume;

    public event Action? OnFocus;

    public event Action? OnUnfocus;

    public event Action OnShutdown
    {
        add => shutdown.Add(value);
        remove => shutdown.Remove(value);
    }

    public static Skarnel Instance => World.State<Skarnel>();

    /// <param name="priority">0 joins <see cref="OnPause"/>.</param>
    public void RunOnPause(Action action, int priority = 0) => pause.Add(action, priority);

    /// <param name="priority">The one that the action was added with.</param>
    public void RemoveRunOnPause(Action action, int priority = 0) => pause.Remove(action, priority);

    /// <param name="priority">0 joins <see cref="OnShutdown"/>.</param>
    public void RunOnShutdown(Action action, int priority = 0) => shutdown.Add(action, priority);

    /// <param name="priority">The one that the action was added with.</param>
    public void RemoveRunOnShutdown(Action action, int priority = 0) => shutdown.Remove(action, priority);

    /// <summary>Waits for messages from the system beneath the engine. The newest registration of a name runs first.</summary>
    public void RegisterCallback(string methodName, NativeMessageHandler callback, bool oneShot = false)
    {
        var chosen = oneShot ? oneShotCallbacks : callbacks;
        chosen[methodName] = callback + chosen.GetValueOrDefault(methodName);
    }

    /// <returns>A new name, which the message has to bear.</returns>
    public string RegisterUniqueCallback(NativeMessageHandler callback, bool oneShot = false)
    {
        var name = Guid.NewGuid().ToString();
        RegisterCallback(name, callback, oneShot);
        return name;
    }

    public string RegisterOneShotCallback(NativeMessageHandler callback) => RegisterUniqueCallback(callback, oneShot: true);

    public void UnregisterCallback(string methodName, NativeMessageHandler callback)
    {
        foreach (var registered in new[] { callbacks, oneShotCallbacks })
        {
            if (registered.TryGetValue(methodName, out var handlers))
                registered[methodName] = handlers - callback;
        }
    }

    private static void Invoke(Action? handlers) => InvokeEach(handlers, static handler => handler());

    private static void InvokeEach<T>(T? handlers, Action<T> invoke)
        where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                invoke(handler);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }

    /// <summary>Runs in the order of the priorities, and of adding within one. Any thread may add and remove.</summary>
    private sealed class PrioritizedActions
    {
        private readonly SortedDictionary<int, Action?> actions = [];

        public void Add(Action? action, int priority = 0)
        {
            lock (actions)
                actions[priority] = actions.GetValueOrDefault(priority) + action;
        }

        public void Remove(Action? action, int priority = 0)
        {
            lock (actions)
                actions[priority] = actions.GetValueOrDefault(priority) - action;
        }

        public void Invoke()
        {
            Action? all;
            lock (actions)
                all = (Action?)Delegate.Combine([.. actions.Values]);
            Skarnel.Invoke(all);
        }
    }

    /// <summary>Receives the engine's callbacks.</summary>
    private sealed class SkarnelBehaviour(Skarnel owner) : Component
    {
        protected override void OnPaused(bool isPaused)
        {
            Log.D($"{nameof(OnPaused)} {isPaused}: invoking listeners");
            if (isPaused)
                owner.pause.Invoke();
            else
                Invoke(owner.OnResume);
        }

        protected override void OnFocusChanged(bool hasFocus)
        {
            Log.D($"{nameof(OnFocusChanged)} {hasFocus}: invoking listeners");
            Invoke(hasFocus ? owner.OnFocus : owner.OnUnfocus);
        }

        /// <summary>The system beneath the engine sends its messages here, by the names of this object and method.</summary>
        /// <param name="jsonStr">An object with the members "message", the registered name, and "userData".</param>
        public void NativeCallback(string jsonStr)
        {
            if (JsonText.TryParseMap(jsonStr) is not { } json)
                return;

            var message = json.Get("message", "")!;
            var userData = json.Get<IDictionary<string, object?>>("userData");
            InvokeEach(owner.callbacks.GetValueOrDefault(message), handler => handler(userData));
            if (owner.oneShotCallbacks.Remove(message, out var handlers))
                InvokeEach(handlers, handler => handler(userData));
        }

        protected override void OnQuit()
        {
            Log.D($"{nameof(OnQuit)}: invoking listeners");
            owner.shutdown.Invoke();
        }
    }
}
