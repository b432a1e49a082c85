using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Lattix.Util.Notifications;

/// <summary>
/// Delivers notifications to observers, filtered by name, sender, both or neither. Observers and senders are held weakly, so a collected
/// observer needs no removal.
/// </summary>
/// <remarks>Observe with a method of an object. A lambda that captures something belongs to nobody and would be forgotten.</remarks>
public sealed class NotificationCenter
{
    private readonly Lock gate = new();
    private readonly List<Row> rowsWithoutName = [];
    private readonly Dictionary<string, List<Row>> rowsByName = new(StringComparer.Ordinal);

    public delegate void NotificationHandler(Notification notification);

    public delegate void NotificationHandler<in T>(T notification)
        where T : Notification;

    /// <summary>The centre that the whole game shares.</summary>
    public static NotificationCenter DefaultCenter => World.State<State>().Center;

    /// <summary>Replaces the shared centre with an empty one.</summary>
    public static void ResetDefaultCenter() => World.State<State>().Center = new NotificationCenter();

    /// <param name="notificationName">Null for every name.</param>
    /// <param name="notificationSender">Null for every sender.</param>
    /// <param name="rethrowInvocationExceptions">Lets a failure of the handler reach the poster.</param>
    /// <returns>The observer, as <see cref="RemoveObserver(object)"/> wants it.</returns>
    public object AddObserver(
        NotificationHandler observerMethod,
        string? notificationName,
        object? notificationSender = null,
        bool rethrowInvocationExceptions = false
    ) => AddRow(observerMethod, notificationName, notificationSender, rethrowInvocationExceptions);

    /// <summary>Observes a typed notification, which bears the name of its class.</summary>
    public object AddObserver<T>(NotificationHandler<T> observerMethod)
        where T : Notification => AddRow(observerMethod, typeof(T).Name, null, rethrows: false);

    public void RemoveObserver(object notificationObserver) => RemoveObserver(notificationObserver, null, null);

    /// <summary>Removes the observer's registrations that have the given name and sender, where these are given.</summary>
    public void RemoveObserver(object notificationObserver, string? notificationName, object? notificationSender)
    {
        lock (gate)
        {
            rowsWithoutName.RemoveAll(Matches);
            foreach (var rows in rowsByName.Values)
                rows.RemoveAll(Matches);
        }

        bool Matches(Row row) =>
            row.Observer.TryGetTarget(out var observer)
            && ReferenceEquals(observer, notificationObserver)
            && (notificationName is null || row.Name == notificationName)
            && (notificationSender is null || row.MayBeFrom(notificationSender));
    }

    public void PostNotification(string notificationName, object? notificationSender, IDictionary<string, object?>? userInfo = null) =>
        PostNotification(new Notification(notificationName, notificationSender, userInfo));

    /// <summary>Calls the observers on this thread, one after another.</summary>
    public void PostNotification(Notification notification)
    {
        foreach (var row in FindRows(notification))
            row.Post(notification);
    }

    public void PostNotificationOnMainThread(
        string notificationName,
        object? notificationSender,
        IDictionary<string, object?>? userInfo = null
    ) => PostNotificationOnMainThread(new Notification(notificationName, notificationSender, userInfo));

    /// <summary>Posts at once when called there, else in the next frame.</summary>
    public void PostNotificationOnMainThread(Notification note)
    {
        if (ThreadingUtil.IsMainThread)
            PostNotification(note);
        else
            ThreadingUtil.Instance.RunOnEngineMainThread(() => PostNotification(note));
    }

    private object AddRow(Delegate handler, string? name, object? sender, bool rethrows)
    {
        ArgumentNullException.ThrowIfNull(handler);
        var observer = handler.Target ?? handler.Method.DeclaringType!;
        if (IsClosure(observer))
            throw new ArgumentException("Observe with a method of an object: what a lambda captures is not kept alive.", nameof(handler));

        lock (gate)
        {
            if (name is null)
                rowsWithoutName.Add(new Row(observer, handler.Method, name, sender, rethrows));
            else if (rowsByName.TryGetValue(name, out var rows))
                rows.Add(new Row(observer, handler.Method, name, sender, rethrows));
            else
                rowsByName[name] = [new Row(observer, handler.Method, name, sender, rethrows)];
        }

        return observer;
    }

    private static bool IsClosure(object observer) =>
        observer.GetType() is { IsNested: true } type
        && type.IsDefined(typeof(CompilerGeneratedAttribute))
        && type.GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0;

    /// <summary>
    /// The matching registrations: those without a sender filter first, and within each group those without a name first.
    /// </summary>
    private List<Row> FindRows(Notification notification)
    {
        var found = new List<Row>();
        lock (gate)
        {
            rowsWithoutName.RemoveAll(static row => row.IsDead);
            rowsByName.GetValueOrDefault(notification.Name)?.RemoveAll(static row => row.IsDead);
            Collect(null);
            if (notification.Sender is { } sender)
                Collect(sender);
        }

        return found;

        void Collect(object? sender)
        {
            Add(rowsWithoutName, sender);
            if (rowsByName.TryGetValue(notification.Name, out var rows))
                Add(rows, sender);
        }

        void Add(List<Row> rows, object? sender)
        {
            foreach (var row in rows)
            {
                if (row.IsFor(sender))
                    found.Add(row);
            }
        }
    }

    private sealed class State
    {
        public NotificationCenter Center { get; set; } = new();
    }

    /// <summary>One registration. It keeps the handler's method and not the handler, which would keep the observer alive.</summary>
    private sealed class Row(object observer, MethodInfo method, string? name, object? sender, bool rethrows)
    {
        private readonly MethodInvoker invoker = MethodInvoker.Create(method);
        private readonly Type notificationType = method.GetParameters()[^1].ParameterType;
        private readonly WeakReference<object>? sender = sender is null ? null : new WeakReference<object>(sender);

        public WeakReference<object> Observer { get; } = new(observer);

        public string? Name { get; } = name;

        public bool IsDead => !Observer.TryGetTarget(out var observer) || !observer.IsAlive() || sender?.TryGetTarget(out _) == false;

        public bool IsFor(object? wanted) =>
            sender is null ? wanted is null : wanted is not null && sender.TryGetTarget(out var own) && ReferenceEquals(own, wanted);

        /// <summary>A filter whose sender is gone matches any sender.</summary>
        public bool MayBeFrom(object other) => sender is not null && (!sender.TryGetTarget(out var own) || ReferenceEquals(own, other));

        public void Post(Notification notification)
        {
            if (!Observer.TryGetTarget(out var observer) || !observer.IsAlive())
                return;

            if (!notificationType.IsInstanceOfType(notification))
            {
                EngineLog.Error(
                    $"{notification} cannot be given to {method.DeclaringType}.{method.Name}, which wants a {notificationType.Name}."
                );
                return;
            }

            try
            {
                invoker.Invoke(method.IsStatic ? null : observer, notification);
            }
            catch (Exception failure)
            {
                var cause = failure.GetBaseException();
                EngineLog.Error($"Exception raised during posting of notification {notification.Name}");
                EngineLog.Exception(cause);
                if (rethrows)
                    ExceptionDispatchInfo.Throw(cause);
            }
        }
    }
}
