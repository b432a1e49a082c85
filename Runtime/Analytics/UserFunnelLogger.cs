using System.Collections;
using Engine.Json;
using Lattix.Util.Device;

namespace Lattix.Analytics;

/// <summary>Sends each step of the new-user funnel at most once per installation, and remembers the sent steps in a file.</summary>
public static class UserFunnelLogger
{
    public const string AppLaunchedEvent = "App Launched";
    public const string FunnelFile = "sentFunnel.txt";
    public const string CompleteToken = "--complete";

    /// <summary>Steps that were reached before a funnel was configured.</summary>
    private static readonly List<string> UnknownEvents = [];

    private static UserFunnelOrder? eventOrder;
    private static List<string>? sentEvents;
    private static bool isComplete;

    /// <summary>Supplies the parameters of "App Launched".</summary>
    public static Func<JsonMap?>? AppLaunchParameterProvider { get; set; }

    private static string FilePath => Path.Combine(ApplicationUtils.PersistentDataPath, FunnelFile);

    /// <summary>Reports the first launch only, and every launch once the funnel is complete.</summary>
    public static void AppLaunch()
    {
        SendOnce(AppLaunchedEvent, EventParameters.ToBackend(AppLaunchedEvent, AppLaunchParameterProvider?.Invoke() ?? []));
        Save();
    }

    public static void SetUserFunnelOrder(UserFunnelOrder order)
    {
        eventOrder = order;
        Load();
        if (!isComplete && UnknownEvents.Count > 0)
        {
            Log.D("Sending previously queued funnel events");
            UnknownEvents.ForEach(ActivateFunnelEvent);
        }

        UnknownEvents.Clear();
    }

    /// <summary>Sends the step, after all earlier steps that have not been sent.</summary>
    public static void ActivateFunnelEvent(string name)
    {
        if (isComplete)
            return;

        if (eventOrder is null)
        {
            UnknownEvents.Add(name);
            return;
        }

        if (Load().Contains(name))
            return;

        if (!eventOrder.ContainsKey(name))
        {
            Log.W($"Tried to log invalid event {name} during funnel");
            return;
        }

        LogFailure(() =>
        {
            SendStepsUpTo(name, eventOrder);
            isComplete = eventOrder.Count == 0;
            Save();
        });
    }

    public static void ExitFunnel()
    {
        Load();
        if (isComplete)
            return;

        isComplete = true;
        const string exited = "New User Flow Exited";
        SendOnce(exited, new EventParameters(AnalyticsTarget.Backend, exited));
        Save();
    }

    public static void ResetUserFunnel()
    {
        isComplete = false;
        sentEvents = [];
        if (File.Exists(FilePath))
            LogFailure(static () => File.WriteAllText(FilePath, ""));
    }

    internal static void Reset()
    {
        UnknownEvents.Clear();
        eventOrder = null;
        sentEvents = null;
        isComplete = false;
        AppLaunchParameterProvider = null;
    }

    private static void SendStepsUpTo(string lastStep, UserFunnelOrder order)
    {
        var automaticCount = 0;
        while (order.ContainsKey(lastStep))
        {
            var (name, parameters) = order.Dequeue();
            parameters ??= new EventParameters(AnalyticsTarget.Backend, name);
            if (name != lastStep && !Load().Contains(name))
                parameters["automatic"] = ++automaticCount;
            SendOnce(name, parameters);
        }
    }

    private static void SendOnce(string name, EventParameters parameters)
    {
        if (Load().Contains(name))
            return;

        Load().Add(name);
        AnalyticsManager.LogEvent(parameters);
    }

    /// <summary>The names sent so far. The file is read once.</summary>
    private static List<string> Load()
    {
        if (sentEvents is not null)
            return sentEvents;

        sentEvents = [];
        if (File.Exists(FilePath))
            LogFailure(static () => sentEvents!.AddRange(File.ReadAllLines(FilePath)));
        isComplete = sentEvents is [CompleteToken];
        return sentEvents;
    }

    private static void Save() =>
        LogFailure(static () =>
            File.WriteAllText(FilePath, isComplete ? CompleteToken : string.Concat(Load().Select(static name => $"{name}\n")))
        );

    private static void LogFailure(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    /// <summary>The steps of a funnel, first step first.</summary>
    public sealed class UserFunnelOrder : IEnumerable<string>
    {
        private readonly OrderedDictionary<string, EventParameters?> steps = [];

        public int Count => steps.Count;

        public EventParameters? this[string name] => steps[name];

        /// <param name="parameters">Null for an event of the step's name without parameters.</param>
        public void Add(string name, EventParameters? parameters = null) => steps.Add(name, parameters);

        public bool ContainsKey(string name) => steps.ContainsKey(name);

        public KeyValuePair<string, EventParameters?> Dequeue()
        {
            var first = steps.GetAt(0);
            steps.RemoveAt(0);
            return first;
        }

        public IEnumerator<string> GetEnumerator() => steps.Keys.GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
